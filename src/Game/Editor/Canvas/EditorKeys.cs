namespace Brimquaver.Editor;

/// <summary>The editor's shortcuts. They are bound only while it is open, so that Ctrl+D does not swallow D in play.</summary>
sealed class EditorKeys : IDisposable
{
    readonly Controls _controls;
    readonly List<InputAction> _actions = [];

    public EditorKeys(Controls controls)
    {
        _controls = controls;
        Pan = new InputDirection(Add("Left", Key.A), Add("Right", Key.D), Add("Down", Key.S), Add("Up", Key.W));
        ZoomIn = Add("ZoomIn", Key.Equals, Key.KeypadPlus);
        ZoomOut = Add("ZoomOut", Key.Minus, Key.KeypadMinus);
        Duplicate = Add("Duplicate", new Binding(Key.D, Modifiers.Control));
        Remove = Add("Remove", Key.Delete);
        Save = Add("Save", new Binding(Key.S, Modifiers.Control));
    }

    public InputDirection Pan { get; }

    public InputAction ZoomIn { get; }

    public InputAction ZoomOut { get; }

    public InputAction Duplicate { get; }

    public InputAction Remove { get; }

    public InputAction Save { get; }

    public void Dispose() => _actions.ForEach(_controls.Remove);

    InputAction Add(string name, params Binding[] bindings)
    {
        _actions.Add(_controls.Add(new InputAction($"Editor{name}", bindings)));
        return _actions[^1];
    }
}
