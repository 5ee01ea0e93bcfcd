namespace Engine.Ui;

/// <summary>A badge on a button that shows a count of things to collect. It is hidden at zero.</summary>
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
