namespace Engine.Animation;

/// <summary>A small animation state machine: named states, parameters, and transitions without blending.</summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, float> _floats = [];
    readonly Dictionary<string, int> _ints = [];
    readonly HashSet<string> _bools = [];
    readonly HashSet<string> _triggers = [];

    /// <summary>The states. The first is the entry state.</summary>
    public List<AnimatorState> States { get; set; } = [];

    /// <summary>Scales the animator's time; 0 freezes it.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>The current state, or null until the first update.</summary>
    public AnimatorState? Current { get; private set; }

    /// <summary>How many runs of the current state have played. It grows beyond 1.</summary>
    public float NormalizedTime { get; private set; }

    public float GetFloat(string name) => _floats.GetValueOrDefault(name);

    public void SetFloat(string name, float value) => _floats[name] = value;

    public int GetInt(string name) => _ints.GetValueOrDefault(name);

    public void SetInt(string name, int value) => _ints[name] = value;

    public bool GetBool(string name) => _bools.Contains(name);

    public void SetBool(string name, bool value) => _ = value ? _bools.Add(name) : _bools.Remove(name);

    /// <summary>Sets a trigger, which stays set until a transition consumes it.</summary>
    public void SetTrigger(string name) => _triggers.Add(name);

    /// <summary>Changes to a state at once. For the current state it only sets the time, and no behaviour runs.</summary>
    /// <exception cref="KeyNotFoundException">There is no state with that name.</exception>
    public void Play(string stateName, float normalizedTime = 0f)
    {
        AnimatorState next = FindState(stateName);
        if (ReferenceEquals(next, Current))
        {
            NormalizedTime = normalizedTime;
            return;
        }
        foreach (IStateBehaviour behaviour in Current?.Behaviours ?? [])
        {
            behaviour.OnStateExit(this);
        }
        Current = next;
        NormalizedTime = normalizedTime;
        foreach (IStateBehaviour behaviour in next.Behaviours)
        {
            behaviour.OnStateEnter(this);
        }
    }

    /// <summary>Advances the state, takes at most one transition and poses the object.</summary>
    public void Update(float seconds)
    {
        if (States.Count == 0)
        {
            return;
        }
        if (Current == null)
        {
            Play(States[0].Name);
        }
        NormalizedTime += seconds * Current!.Speed / MathF.Max(Current.Length, 1e-6f);
        if (TakeTransition() is { } transition)
        {
            Play(transition.Target);
        }
        Current.Sample?.Invoke(this, Current.IsLooping ? NormalizedTime % 1f : MathF.Min(NormalizedTime, 1f));
    }

    /// <summary>Clears all parameters. The next update begins with the entry state.</summary>
    public void Rebind()
    {
        _floats.Clear();
        _ints.Clear();
        _bools.Clear();
        _triggers.Clear();
        Current = null;
    }

    protected override void OnEnabled() => Update(0f);

    protected override void OnFrame() => Update(Time.Delta * Speed);

    AnimatorState FindState(string name)
    {
        return States.Find(state => state.Name == name) ?? throw new KeyNotFoundException($"{GameObject} has no animator state \"{name}\".");
    }

    AnimatorTransition? TakeTransition()
    {
        foreach (AnimatorTransition transition in Current!.Transitions)
        {
            bool isAllowed = transition.When?.Invoke(this) ?? (transition.Trigger != null || NormalizedTime >= 1f);
            if (isAllowed && (transition.Trigger == null || _triggers.Remove(transition.Trigger)))
            {
                return transition;
            }
        }
        return null;
    }
}
