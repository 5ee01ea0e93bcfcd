using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Any live object can serve as the pattern for others. A copy has the same components with the same authored fields, and
/// what referred to a part of the original refers to that part of the copy. Its hooks have run on return, as for everything new.
/// </summary>
public static class Cloning
{
    /// <summary>The copy stands beside the original, as the last child of the same parent.</summary>
    public static GameObject Copy(this GameObject original)
    {
        return original.Copy(original.Transform.Parent);
    }

    /// <summary>The copy keeps its place as seen from its parent, unless it is given one in the world.</summary>
    public static GameObject Copy(this GameObject original, Transform? parent, Vector2? position = null, float? rotation = null)
    {
        return original.Transform.Copy(parent, position, rotation).GameObject;
    }

    /// <summary>Copies the component's whole object and answers the same component there.</summary>
    public static T Copy<T>(this T original) where T : Component
    {
        return original.Copy(original.Transform.Parent);
    }

    public static T Copy<T>(this T original, Transform? parent, Vector2? position = null, float? rotation = null) where T : Component
    {
        Copier copier = new();
        GameObject.Build(original.GameObject.Name, copy => copier.Copy(original.GameObject, copy), parent, position, rotation);
        return (T)copier.Counterpart(original)!;
    }
}

/// <summary>
/// Makes one copy of a tree of objects. The objects come first and their fields second, so that a field can already refer
/// to any part of the copy.
/// </summary>
sealed class Copier
{
    readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    readonly List<(Component Original, Component Copy)> _components = [];
    GameObject? _root;

    /// <summary>Makes an object that has just been made, and has nothing yet, a copy of the original.</summary>
    public void Copy(GameObject original, GameObject copy)
    {
        _root = copy;
        CopyTree(original, copy);
        foreach ((Component from, Component to) in _components)
        {
            CopyFields(from, to);
        }
    }

    /// <summary>What stands in the copy for something in the original: its own copy, or the thing itself if that is shared.</summary>
    public object? Counterpart(object? value)
    {
        if (value == null)
        {
            return null;
        }
        return _copies.TryGetValue(value, out object? copy) ? copy : CopyRule.Of(value.GetType()).Copy(value, this);
    }

    /// <summary>Known before its own fields are copied, since these may lead back to it.</summary>
    public void Remember(object original, object copy)
    {
        _copies.Add(original, copy);
    }

    public void CopyFields(object from, object to)
    {
        foreach ((FieldInfo info, bool isPlain) in CopyRule.Of(from.GetType()).Fields)
        {
            object? value = info.GetValue(from);
            info.SetValue(to, isPlain ? value : Counterpart(value));
        }
    }

    void CopyTree(GameObject original, GameObject copy)
    {
        copy.Layer = original.Layer;
        copy.SetActive(original.IsActiveSelf);
        copy.Transform.CopyPlace(original.Transform);
        Remember(original, copy);
        Remember(original.Transform, copy.Transform);
        foreach (Component component in original.Components)
        {
            if (component != original.Transform)
            {
                CopyComponent(component, copy);
            }
        }
        foreach (Transform child in original.Transform.Children)
        {
            // The copy may have been asked for somewhere below its original.
            if (child.GameObject != _root)
            {
                CopyTree(child.GameObject, copy.AddChild(child.GameObject.Name));
            }
        }
    }

    void CopyComponent(Component original, GameObject owner)
    {
        Component copy = owner.Add(original.GetType());
        copy.Enabled = original.Enabled;
        Remember(original, copy);
        _components.Add((original, copy));
    }
}
