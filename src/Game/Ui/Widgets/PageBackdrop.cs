using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A page's full-screen backdrop: a world or the night sky, darkened at the top and bottom.</summary>
public sealed class PageBackdrop : Visual
{
    static readonly Color _kDark = Color.Parse("#0a0e34");

    BackdropItem[] _items = [];
    double _time;

    /// <summary>Adds a backdrop that also blocks clicks on everything below it.</summary>
    /// <param name="key">An entry of backgrounds.json. Its atlas has the same name in lower case.</param>
    public static PageBackdrop Build(Rect page, string key = "NIGHT")
    {
        page.Cover();
        PageBackdrop backdrop = page.Place(Fill(), "Backdrop").GameObject.Add<PageBackdrop>();
        backdrop._items = WorldLook.ReadItems(GameHost.I.Content, key, key.ToLowerInvariant(), "back");
        Dusk(page, _kDark, top: 0.5f, middle: 0.1f, foot: 0.7f);
        return backdrop;
    }

    /// <summary>Darkens everything below with a gradient, given as opacities at the top, middle and bottom of the page.</summary>
    public static void Dusk(Rect page, Color color, float top, float middle, float foot)
    {
        page.Shade(color.Faded(top), color.Faded(middle), Fill()).Rect.AnchorMin = new Vector2(0f, 0.5f);
        page.Shade(color.Faded(middle), color.Faded(foot), Fill()).Rect.AnchorMax = new Vector2(1f, 0.5f);
    }

    /// <summary>Adds the Edge's eclipse, with <paramref name="strength"/> as its opacity.</summary>
    public static Rect AddEclipse(Rect page, Spot spot, float scale, float strength)
    {
        Rect eclipse = page.Drawing("worlds/landmarks.svg#eclipse", spot);
        eclipse.Transform.LocalScale = new Vector2(scale);
        eclipse.GameObject.Add<Group>().Alpha = strength;
        return eclipse;
    }

    public void Show(World.Type world) => _items = WorldLook.Load(GameHost.I.Content, world).Back;

    public override void Draw(Batch batch)
    {
        BackdropView view = new(Get<Rect>()!.ScreenBox, Offset: Vector2.Zero, (float)_time);
        foreach (BackdropItem item in _items)
        {
            item.Draw(batch, view);
        }
    }

    protected override void OnFrame() => _time += Time.Delta;
}
