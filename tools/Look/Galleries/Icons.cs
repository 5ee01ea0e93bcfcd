namespace Look;

/// <summary>Contact sheets of the static art of menus, levels and the editor. Each part is shown large and at its smallest size.</summary>
sealed class Icons : Gallery
{
    const string Prefix = "Icons/";
    const string Portrait = "/portrait";

    /// <summary>The height in pixels of an icon next to a number on a small screen.</summary>
    const float Smallest = 32f;

    const int Cell = 180;
    const int CellHeight = 225;
    const int Columns = 10;

    public override IEnumerable<string> Names => Drawings.Select(drawing => Prefix + drawing.Key);

    /// <summary>The sprites of each source drawing, excluding rigs, tiles, backgrounds and effects.</summary>
    static IEnumerable<IGrouping<string, (string Name, string Group)>> Drawings =>
        from pages in Packs.AtlasFiles
        from picture in pages.Value.Pictures
        where (picture.Key.Contains(".svg", StringComparison.Ordinal) || IsPortrait(picture.Key)) && !picture.Key.StartsWith("effects/", StringComparison.Ordinal) && picture.Value.Pieces.Length > 0
        group (picture.Key, pages.Key) by SheetOf(picture.Key) into drawing
        orderby drawing.Key
        select drawing;

    /// <summary>Portraits are separate files next to their rigs, so they are gathered on one sheet.</summary>
    static string SheetOf(string picture)
    {
        return IsPortrait(picture) ? "portraits" : picture.Split('#')[0];
    }

    static bool IsPortrait(string picture)
    {
        return picture.Contains(Portrait, StringComparison.Ordinal);
    }

    public override (int Width, int Height) SizeOf(string name)
    {
        int count = Find(name).Length;
        return (Cell * Math.Min(count, Columns), CellHeight * ((count + Columns - 1) / Columns));
    }

    public override void Show(string name)
    {
        Camera camera = WorldView.Current.MainCamera;
        camera.HalfHeight = camera.ScreenSize.Y / 2f;
        camera.Position = camera.ScreenSize / 2f;
        Sky.Add("BROKEN_WORLD");
        (string Name, string Group)[] parts = Find(name);
        for (int i = 0; i < parts.Length; i++)
        {
            float left = i % Columns * Cell;
            float top = i / Columns * CellHeight;
            Vector2 middle = new(left + Cell / 2f, camera.ScreenSize.Y - top);
            Add(parts[i], middle - new Vector2(0f, 84f), Cell - 20f, 140f);
            Add(parts[i], middle - new Vector2(0f, 174f), Smallest * 2f, Smallest);

            // Alternate captions are set lower, so that long names do not overlap.
            string caption = parts[i].Name.Replace(Portrait, " ", StringComparison.Ordinal).Split('#', '/')[^1];
            Captions.Add(caption, left + 6f, top + (i % 2 == 0 ? 192f : 206f));
        }
    }

    /// <summary>Adds a sprite scaled to fit the given size, keeping its aspect ratio.</summary>
    static void Add((string Name, string Group) part, Vector2 middle, float width, float height)
    {
        foreach (Picture piece in Packs.GetAtlas(part.Group).FindPieces(part.Name, Vector2.UnitY))
        {
            Vector2 drawing = piece.Drawing.Size;
            float scale = MathF.Min(width / drawing.X, height / drawing.Y);
            GameObject made = new(part.Name);
            made.Transform.LocalScale = new Vector2(scale);
            made.Transform.LocalPosition = middle + new Vector2(-drawing.X, drawing.Y) * scale / 2f;
            made.Add<Sprite>(sprite =>
            {
                sprite.Picture = piece;
                sprite.SortingLayer = 1;
            });
        }
    }

    static (string Name, string Group)[] Find(string name)
    {
        return Drawings.FirstOrDefault(drawing => Prefix + drawing.Key == name)?.ToArray() ?? throw new ArgumentException($"There is no drawing \"{name}\".");
    }
}
