namespace Engine.Assets;

/// <summary>An atlas uploaded to the GPU. Its sprites share one texture and so can share a draw call.</summary>
public sealed class SpriteAtlas : IDisposable
{
    /// <summary>Drawing units per world unit for tiles, plants and props.</summary>
    const float UnitsInWorld = 100f;

    readonly Texture _texture;
    readonly AtlasFile _pages;
    readonly Dictionary<string, Picture> _pictures = [];
    readonly Dictionary<(string Name, Vector2 Pivot), Picture[]> _pieces = [];
    readonly Dictionary<(string Rig, string Skin, string Slot), PartPictures?> _parts = [];
    bool _wasLoaded;

    public SpriteAtlas(GraphicsDevice device, AtlasFile pages)
    {
        _pages = pages;
        _texture = new Texture(device, AtlasFile.PageWidth, pages.PageHeight, Math.Max(pages.PageCount, 1), texture =>
        {
            if (!device.IsHeadless)
            {
                pages.ReadPages(texture.WritePage);
            }
            foreach (Exception error in _wasLoaded ? [] : pages.Errors)
            {
                GameLoop.Current.Report(pages, error);
            }
            _wasLoaded = true;
        });
    }

    /// <summary>Loads the texture now instead of at its first draw, and keeps it loaded until <see cref="MarkUnused"/>.</summary>
    public void Pin()
    {
        _texture.IsPinned = true;
        _texture.Load();
    }

    /// <summary>Makes its texture the first to be unloaded when memory is needed.</summary>
    public void MarkUnused() => _texture.MarkUnused();

    /// <summary>
    /// Returns a sprite such as "worlds/broken-world/tiles.svg#small_edge" with a centered pivot, or null if it is missing or empty.
    /// </summary>
    public Picture? Find(string name)
    {
        if (!_pictures.TryGetValue(name, out Picture? picture) && _pages.Pictures.TryGetValue(name, out PagePicture? stored) && stored.Pieces.Length > 0)
        {
            picture = Make(stored, new Vector2(0.5f));
            _pictures.Add(name, picture);
        }
        return picture;
    }

    /// <summary>Returns a sprite measured in world units, or null if it is missing.</summary>
    /// <param name="pivot">The pivot, normalized from the drawing's lower left corner.</param>
    public Picture? FindForWorld(string name, Vector2 pivot)
    {
        return _pages.Pictures.TryGetValue(name, out PagePicture? stored) ? Make(stored, stored.Piece, pivot, UnitsInWorld) : null;
    }

    /// <summary>Returns all pieces of a large drawing. Drawn at the same position, they form the whole.</summary>
    /// <param name="pivot">The pivot, normalized from the drawing's lower left corner.</param>
    public Picture[] FindPieces(string name, Vector2 pivot)
    {
        if (!_pieces.TryGetValue((name, pivot), out Picture[]? pieces))
        {
            pieces = _pages.Pictures.TryGetValue(name, out PagePicture? stored) ? [.. stored.Pieces.Select(piece => Make(stored, piece, pivot))] : [];
            _pieces.Add((name, pivot), pieces);
        }
        return pieces;
    }

    /// <summary>Returns the sprites of a rig's slot, or null. Their pivot is the drawing's upper left corner, the origin of the bones.</summary>
    public PartPictures? FindPart(string rig, string skin, string slot)
    {
        if (!_parts.TryGetValue((rig, skin, slot), out PartPictures? pictures))
        {
            pictures = _pages.FindPart(rig, skin, slot) is { } part
                ? new PartPictures(MakePart(part.Paint)!, MakePart(part.Contour), MakePart(part.Edge), MakePart(part.Glow))
                : null;
            _parts.Add((rig, skin, slot), pictures);
        }
        return pictures;
    }

    public void Dispose()
    {
        _texture.Dispose();
        _pages.Dispose();
    }

    Picture? MakePart(PagePicture? stored)
    {
        return stored is null or { Pieces: [] } ? null : Make(stored, Vector2.UnitY);
    }

    Picture Make(PagePicture stored, Vector2 pivot)
    {
        return Make(stored, stored.Piece, pivot);
    }

    /// <summary>Creates the sprite of a piece, converting the pivot from the whole drawing to the trimmed piece.</summary>
    Picture Make(PagePicture stored, PagePiece piece, Vector2 pivot, float unit = 1f)
    {
        Vector2 size = new(stored.Width, stored.Height);
        Vector2 fromLowerLeft = pivot * size - new Vector2(piece.Left, stored.Height - piece.Top - piece.Height);
        Fields fields = stored.Fields;
        float density = stored.PixelsPerUnit * unit;
        return new Picture(_texture, piece.Page, piece.X, piece.Y, piece.Width, piece.Height)
        {
            PixelsPerUnit = density,
            Pivot = fromLowerLeft / new Vector2(piece.Width, piece.Height),
            Drawing = new Box(-pivot * size / density, (Vector2.One - pivot) * size / density),
            Border = new Border(fields.Left, fields.Bottom, fields.Right, fields.Top),
        };
    }
}
