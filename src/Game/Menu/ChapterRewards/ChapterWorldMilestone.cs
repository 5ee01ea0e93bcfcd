/*
 * Draws a world's milestone on the rail: a large emblem with a heading and a name above it, and a
 * small mark on the rail itself. Build leaves the name and pictures empty, and Prepare fills them
 * in each time the element is placed for a world.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>Announces the world that the next chapter on the rail adds.</summary>
public sealed class ChapterWorldMilestone : Component
{
    Image[] _prefIcons = [];
    Label _prefName = null!;

    /// <param name="anchor">A point on the rail.</param>
    public static ChapterWorldMilestone Build(Rect anchor)
    {
        // The light and the emblem share this spot, so the glow stays centred behind the picture.
        Spot emblem = Middle(250f, 250f).Moved(0f, -520f);
        PageLight.Build(anchor, emblem, PageLight.kGolden.Faded(0.3f), radius: 280f);
        Image[] icons = [anchor.Place(emblem, "Emblem").GameObject.Add<Image>(), anchor.Place(Middle(110f, 110f), "Mark").GameObject.Add<Image>()];
        anchor.Bold(G.lang.newWorld, 32f, Middle(440f, 44f).Moved(0f, -350f)).In(Kit.Amber).Outlined();
        Label name = anchor.Title("", 50f, Middle(460f, 70f).Moved(0f, -296f));
        return anchor.GameObject.Add<ChapterWorldMilestone>(milestone =>
        {
            milestone._prefIcons = icons;
            milestone._prefName = name;
        });
    }

    public void Prepare(World.Type world)
    {
        _prefName.Text = World.GetTitle(world);
        // Emblem and mark show the same world icon in two sizes.
        foreach (Image icon in _prefIcons)
        {
            icon.Picture = AddressManager.I.GetSprite(MenuArt.GetWorldIcon(world));
        }
    }
}
