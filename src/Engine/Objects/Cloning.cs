using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Clones game objects. A clone has the same components and authored fields, and references within the original tree are remapped to
/// the clone. Its creation hooks have run when the call returns.
/// </summary>
public static class Cloning
{
    /// <summary>Clones an object as the last child of the same parent.</summary>
    public static GameObject Copy(this GameObject original)
    {
        return original.Copy(original.Transform.Parent);
    }

    /// <summary>Clones an object under a parent. It keeps its local transform unless a world position or rotation is given.</summary>
    public static GameObject Copy(this GameObject original, Transform? parent, Vector2? position = null, float? rotation = null)
    {
        return original.Transform.Copy(parent, position, rotation).GameObject;
    }

    /// <summary>Clones the component's whole object and returns the matching component of the clone.</summary>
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

/// <summary>Performs one clone operation. It creates all objects before copying fields, so that references can be remapped.</summary>
sealed class Copier
{
    readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    readonly List<(Component Original, Component Copy)> _components = [];
    GameObject? _root;

    /// <summary>Fills a new, empty object with a copy of the original.</summary>
    public void Copy(GameObject original, GameObject copy)
    {
        _root = copy;
        CopyTree(original, copy);
        foreach ((Component from, Component to) in _components)
        {
            CopyFields(from, to);
        }
    }

    /// <summary>Returns the clone's equivalent of a value: its copy, or the value itself if it is shared.</summary>
    public object? Counterpart(object? value)
    {
        if (value == null)
        {
            return null;
        }
        return _copies.TryGetValue(value, out object? copy) ? copy : CopyRule.Of(value.GetType()).Copy(value, this);
    }

    /// <summary>Registers a copy. Call it before copying the fields, which may refer back to it.</summary>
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
            // Skip the clone itself, which may be a descendant of the original.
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
