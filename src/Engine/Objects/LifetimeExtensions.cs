using System.Diagnostics.CodeAnalysis;

namespace Engine.Objects;

/// <summary>An object that can be destroyed while references to it remain. It stays valid as a dictionary key.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

/// <summary>Checks references for destroyed objects.</summary>
public static class LifetimeExtensions
{
    /// <summary>True if the reference is neither null nor destroyed. It also works through any interface that a component implements.</summary>
    public static bool Exists<T>([NotNullWhen(true)] this T? target) where T : class
    {
        return target is not (null or IDestroyable { IsDestroyed: true });
    }
}

/// <summary>Defers destruction to the end of the frame, so that objects do not disappear in the middle of a method.</summary>
sealed class Destruction(Lifecycle life)
{
    readonly List<IDestroyable> _due = [];

    public void Add(IDestroyable target)
    {
        _due.Add(target);
    }

    public void Run()
    {
        // Iterate by index, since hooks may destroy more objects.
        for (int i = 0; i < _due.Count; i++)
        {
            if (_due[i].IsDestroyed)
            {
                continue;
            }
            if (_due[i] is GameObject gameObject)
            {
                End(gameObject);
            }
            else
            {
                End((Component)_due[i]);
            }
        }
        _due.Clear();
    }

    /// <summary>Destroys all objects of a scene, including those that their final hooks create.</summary>
    public void End(Scene scene)
    {
        while (scene.Roots.Count > 0)
        {
            End(scene.Roots[^1].GameObject);
        }
    }

    void End(GameObject gameObject)
    {
        gameObject.IsEnding = true;
        gameObject.RefreshActivity();
        // OnDisabled could still detach children, such as a trail that outlives its owner. From here on they are destroyed too.
        gameObject.MarkEnding();
        life.CallDestroyed(gameObject);
        gameObject.MarkDestroyed();
        gameObject.Transform.LeaveTree();
    }

    void End(Component component)
    {
        component.IsEnding = true;
        life.Refresh(component);
        Lifecycle.CallDestroyed(component);
        component.IsDestroyed = true;
        component.GameObject.Detach(component);
    }
}
