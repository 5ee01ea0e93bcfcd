namespace Brimquaver.Ui;

/// <summary>Marks the button that leads back from its page. Escape presses it too.</summary>
public sealed class BackButton : Component
{
    /// <summary>In its usual place, at the upper left.</summary>
    public static Button Build(Rect page, Action does)
    {
        Button button = page.Button(ButtonKind.Plain, Spot.TopLeft(72f, 36f, 92f, 84f), icon: "icons/signs.svg#Back", does: does);
        button.GameObject.Add<BackButton>();
        return button;
    }

    protected override void OnCreated() => Get<Button>()?.FocusPriority = -1;
}
