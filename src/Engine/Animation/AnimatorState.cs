namespace Engine.Animation;

/// <summary>One state of an <see cref="Animator"/>. It holds no playback data, so animators can share it.</summary>
/// <param name="Length">Seconds of one run at speed 1.</param>
/// <param name="Sample">Poses the animated object for a normalized time from 0 to 1.</param>
[Shared]
public sealed record AnimatorState(string Name, float Length, Action<Animator, float>? Sample = null)
{
    public float Speed { get; init; } = 1f;

    public bool IsLooping { get; init; }

    /// <summary>The transitions, checked in order on every update. The first that applies is taken.</summary>
    public AnimatorTransition[] Transitions { get; init; } = [];

    public IStateBehaviour[] Behaviours { get; init; } = [];
}

/// <summary>A change to another state. Without a trigger and a condition it is taken when its state has played through.</summary>
/// <param name="Trigger">A trigger that must be set. The transition consumes it.</param>
/// <param name="When">A condition on the animator's parameters.</param>
public sealed record AnimatorTransition(string Target, string? Trigger = null, Func<Animator, bool>? When = null);

/// <summary>Code that runs when an animator enters or leaves a state.</summary>
public interface IStateBehaviour
{
    void OnStateEnter(Animator animator);

    /// <summary>Called while the animator's normalized time is still that of the state being left.</summary>
    void OnStateExit(Animator animator);
}
