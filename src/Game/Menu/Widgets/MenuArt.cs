namespace Brimquaver.Menu;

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
}
