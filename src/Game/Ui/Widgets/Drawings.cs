namespace Brimquaver.Ui;

/// <summary>Drawings of the content on pages of the interface.</summary>
public static class Drawings
{
    /// <summary>A drawing as it lies in its file: what was drawn in the middle there stands in the middle of the spot.</summary>
    /// <param name="address">Such as "title/cover.svg#left". Large drawings have several pieces.</param>
    /// <param name="middle">Of the file, in its own units.</param>
    public static Rect Drawing(this Rect parent, string address, Spot spot, Vector2 middle = default)
    {
        Rect drawing = parent.Place(spot, address);
        foreach (Picture piece in AddressManager.I.GetSpritePieces(address))
        {
            // Each piece knows its part of the whole.
            Image image = drawing.Place(Spot.Middle(piece.Drawing.Width, piece.Drawing.Height), "Piece").GameObject.Add<Image>();
            image.Picture = piece;
            image.Rect.AnchoredPosition = piece.Drawing.At(0.5f, 0.5f) - middle;
        }
        return drawing;
    }
}
