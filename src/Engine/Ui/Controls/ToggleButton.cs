namespace Engine.Ui;

/// <summary>A button that switches between on and off with each click.</summary>
public class ToggleButton : Button
{
    /// <summary>Raised when a click changes the state.</summary>
    public event Action<ToggleButton>? Toggled;

    public bool IsOn { get; set => ChangeState(ref field, value); }

    /// <summary>The look while on. <see cref="Button.Look"/> is used while off.</summary>
    public ButtonLook? LookWhenOn { get; set; }

    protected override ButtonLook? CurrentLook => IsOn ? LookWhenOn : Look;

    protected override void OnClick()
    {
        IsOn = !IsOn;
        Toggled?.Invoke(this);
    }

    void ChangeState(ref bool field, bool value)
    {
        field = value;
        ShowState();
    }
}
