namespace Brimquaver.Ui;

/// <summary>Marks a page's back button, which Escape also presses.</summary>
public sealed class BackButton : Component
{
    /// <summary>Builds the standard back button in the top left corner.</summary>
    public static Button Build(Rect page, Action does)
    {
        Button button = page.Button(ButtonKind.Plain, Spot.TopLeft(72f, 36f, 92f, 84f), icon: "icons/signs.svg#Back", does: does);
        button.GameObject.Add<BackButton>();
        return button;
    }

    protected override void OnCreated()
    {
        if (Get<Button>() is { } button)
        {
            button.FocusPriority = -1;
            button.GoesBack = true;
        }
    }
}
