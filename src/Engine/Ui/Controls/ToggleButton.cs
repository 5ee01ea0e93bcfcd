namespace Engine.Ui;

/// <summary>A button with two states that change places at each click.</summary>
public class ToggleButton : Button
{
    /// <summary>The player has changed it.</summary>
    public event Action<ToggleButton>? Toggled;

    public bool IsOn { get; set => ChangeState(ref field, value); }

    /// <summary>The look while it is on; <see cref="Button.Look"/> is that of the other state.</summary>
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
