using System.Text.Json.Nodes;

namespace Look;

/// <summary>A world's sky gradient without its scenery, and the world's lighting for characters.</summary>
sealed class Sky : Visual
{
    static readonly (string Folder, string World)[] _worldsByFolder =
    [
        ("ascended-sky", "ASCENDED_SKY"),
        ("frozen-frenzy", "FROZEN_FRENZY"),
        ("guardians/hatred", "FIRE_LAIR"),
        ("guardians/fear", "MIRROR_SANDS"),
        ("guardians/oracle", "EDGE"),
        ("tutorial", "EDGE"),
    ];

    public Color[] Colors { get; private set; } = [];

    public FigureLight Light { get; private set; } = null!;

    /// <summary>The boxes that are each filled with the whole gradient. If empty, the camera's view is filled.</summary>
    public List<Box> Rows { get; } = [];

    /// <summary>The height of the ground line as a fraction of a row, or null for no line.</summary>
    public float? Floor { get; set; }

    /// <summary>Returns the world that a rig belongs to. Heroes and other shared rigs use the Broken World.</summary>
    public static string WorldOf(string rig)
    {
        return Array.Find(_worldsByFolder, entry => rig.Contains(entry.Folder, StringComparison.Ordinal)).World ?? "BROKEN_WORLD";
    }

    public static Sky Add(string world)
    {
        JsonNode palette = Packs.Read("worlds/palettes.json")[world]!;
        return new GameObject("Sky").Add<Sky>(sky =>
        {
            // Skips the top color, which is the darkest and lies above the characters in a level.
            sky.Colors = [.. palette["sky"]!.AsArray().Skip(1).Select(color => Color.Parse((string)color!))];
            Vector2 towards = new((float)palette["towards"]![0]!, -(float)palette["towards"]![1]!);
            sky.Light = new FigureLight(Color.Parse((string)palette["contour"]!), Color.Parse((string)palette["rim"]!), towards);
        });
    }

    public override void Draw(Batch batch)
    {
        if (Rows.Count == 0)
        {
            DrawRow(batch, WorldView.Current.MainCamera.View);
        }
        foreach (Box row in Rows)
        {
            DrawRow(batch, row);
        }
    }

    void DrawRow(Batch batch, Box row)
    {
        float height = row.Height / (Colors.Length - 1);
        for (int i = 0; i + 1 < Colors.Length; i++)
        {
            float top = row.Top - i * height;
            batch.DrawBox(new Box(row.Left, top - height, row.Right, top), Colors[i + 1], Colors[i]);
        }
        if (Floor is { } floor)
        {
            float ground = row.Bottom + row.Height * floor;
            batch.DrawBox(new Box(row.Left, ground - 2f, row.Right, ground), Light.Contour.Faded(0.4f));
        }
    }
}
