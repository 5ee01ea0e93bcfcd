namespace Brimquaver.Ui;

/// <summary>Pictures that only menus have. Those of the interface's own kit go by shorter names.</summary>
public static class MenuArt
{
    /// <summary>One piece of a drawing. A spot without a size takes that of the piece.</summary>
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

    /// <summary>It stands for the world's curse too.</summary>
    public static string GetWorldIcon(World.Type world) => $"ui/icons/worlds.svg#WorldIcon {World.GetAbbreviation(world)}";

    /// <summary>The portrait of a chapter's final champion.</summary>
    public static Picture? GetChapterIcon(int chapterIndex)
    {
        return AddressManager.I.GetSprite(LevelObject.kTypeInfoMap[Adventure.kCycleInfos[chapterIndex].finalChampion].mmIconPath);
    }

    /// <summary>For a text that stands before a landscape, and not on a panel.</summary>
    public static Label Outlined(this Label label)
    {
        label.Look = label.Look with { Outline = new Outline(Color.Parse("#0a2029"), 0.1f) };
        return label;
    }
}
