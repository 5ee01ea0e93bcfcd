using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A square button that opens a page: an icon, a title below it and a count badge.</summary>
public sealed class MenuButton : Button
{
    public ButtonNotification notification = null!;

    Image _prefIcon = null!;
    Label _prefText = null!;

    /// <param name="spot">Holds the button and its title; 140 by 152 fits both.</param>
    /// <param name="icon">A sprite address, or null for a button whose content the caller adds.</param>
    public static MenuButton Build(Rect parent, Spot spot, string title, string? icon, Action does)
    {
        Rect place = parent.Place(spot, title);
        MenuButton button = place.Button<MenuButton>(ButtonKind.Plain, Top(0f, 116f, 112f), does: does);
        button._prefIcon = button.Content.Place(Next(68f, 68f), "Icon").GameObject.Add<Image>();
        button._prefText = button.Rect.Text("", 27f, Bottom(-40f, spot.Size.X, 40f)).In(Kit.Cream);
        button._prefText.CatchesPointers = true;
        button.notification = button.Rect.Badge(0);
        button.SetInfo(title, icon == null ? null : AddressManager.I.GetSprite(icon), notificationsCount: 0);
        return button;
    }

    public void SetInfo(string title, Picture? sprite, int notificationsCount)
    {
        _prefText.Text = title;
        _prefIcon.Picture = sprite;
        _prefIcon.GameObject.SetActive(sprite != null);
        notification.Count = notificationsCount;
    }

    /// <summary>Shows or hides the button together with its title.</summary>
    public void SetVisible(bool isVisible) => Transform.Parent!.GameObject.SetActive(isVisible);
}
