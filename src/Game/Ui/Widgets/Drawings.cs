namespace Brimquaver.Ui;

/// <summary>Adds large content sprites, which the atlas splits into pieces, to UI pages.</summary>
public static class Drawings
{
    /// <summary>Adds all pieces of a sprite, placed as in the source file, with <paramref name="middle"/> at the center of the spot.</summary>
    /// <param name="address">The sprite's address, such as "title/cover.svg#left".</param>
    /// <param name="middle">The point to center on, in the source file's units.</param>
    public static Rect Drawing(this Rect parent, string address, Spot spot, Vector2 middle = default)
    {
        Rect drawing = parent.Place(spot, address);
        foreach (Picture piece in AddressManager.I.GetSpritePieces(address))
        {
            // Each piece stores its rectangle within the whole sprite.
            Image image = drawing.Place(Spot.Middle(piece.Drawing.Width, piece.Drawing.Height), "Piece").GameObject.Add<Image>();
            image.Picture = piece;
            image.Rect.AnchoredPosition = piece.Drawing.At(0.5f, 0.5f) - middle;
        }
        return drawing;
    }
}
