namespace Brimquaver.Ui;

/// <summary>Helpers for menu art that is not part of the UI kit.</summary>
public static class MenuArt
{
    /// <summary>Adds a sprite by its full address. A spot without a size takes the sprite's native size.</summary>
    public static Image Art(this Rect parent, string address, Spot spot)
    {
        Image image = parent.Place(spot, address).GameObject.Add<Image>();
        image.Picture = AddressManager.I.GetSprite(address);
        if (spot.Size == Vector2.Zero && spot.Anchor != Anchor.Fill)
        {
            image.TakeNativeSize();
        }
        return image;
    }

    /// <summary>Returns the address of a world's icon.</summary>
    public static string GetWorldIcon(World.Type world) => World.GetUIAssets(world)?.tileIcon ?? "";

    /// <summary>The portrait of a chapter's final champion.</summary>
    public static Picture? GetChapterIcon(int chapterIndex) => GetPortrait(Adventure.kCycleInfos[chapterIndex].finalChampion);

    /// <summary>The portrait of a world's first boss, which marks that world's curse.</summary>
    public static Picture? GetCurseIcon(World.Type world) => GetPortrait(World.Bosses(world)![0]);

    /// <summary>Adds a dark outline, for text over scenery instead of a panel.</summary>
    public static Label Outlined(this Label label)
    {
        label.Look = label.Look with { Outline = new Outline(Color.Parse("#0a2029"), 0.1f) };
        return label;
    }

    static Picture? GetPortrait(LevelObjectType type) => AddressManager.I.GetSprite(LevelObject.kTypeInfoMap[type].mmIconPath);
}
