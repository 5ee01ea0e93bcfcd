namespace Engine.Ui;

/// <summary>The number of things to collect behind a button. It is gone when there are none.</summary>
public sealed class ButtonNotification : Component
{
    public Label Label { get; set; } = null!;

    public int Count
    {
        get;
        set
        {
            field = value;
            Label.Text = value.ToString();
            GameObject.SetActive(value > 0);
        }
    }
}
