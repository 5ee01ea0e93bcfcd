using System.Diagnostics.CodeAnalysis;

namespace Engine.Objects;

/// <summary>Something that can come to an end while others still refer to it. It stays the same key in tables afterwards.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class LifetimeExtensions
{
    /// <summary>
    /// The one test for "there, and not destroyed". It also sees through interfaces: a sound's owner kept as a plain
    /// interface is gone when the component behind it is.
    /// </summary>
    public static bool Exists<T>([NotNullWhen(true)] this T? thing) where T : class
    {
        return thing is not (null or IDestroyable { IsDestroyed: true });
    }
}

/// <summary>Ends at the end of a frame what was destroyed in it, so that nobody loses an object in the middle of a method.</summary>
sealed class Destruction(Lifecycle life)
{
    readonly List<IDestroyable> _due = [];

    public void Add(IDestroyable thing)
    {
        _due.Add(thing);
    }

    public void Run()
    {
        // By index, since hooks may destroy more.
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

    /// <summary>Also takes what the hooks of the ending scene still put into it.</summary>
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
        // Until here, parts could still leave: a fading trail may outlive what drew it.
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
