using System.Text.Json.Nodes;

namespace Look;

/// <summary>The air of a world without its ruins, and the light that it throws on figures.</summary>
sealed class Air : Visual
{
    static readonly (string Folder, string World)[] _homes =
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

    /// <summary>Each has the whole air from top to foot. None: the view.</summary>
    public List<Box> Rows { get; } = [];

    /// <summary>Where feet stand in a row, as a share of its height.</summary>
    public float? Floor { get; set; }

    /// <summary>The world in which a figure lives. Whoever travels is shown in the Broken World.</summary>
    public static string HomeOf(string rig)
    {
        return Array.Find(_homes, home => rig.Contains(home.Folder, StringComparison.Ordinal)).World ?? "BROKEN_WORLD";
    }

    public static Air Add(string world)
    {
        JsonNode palette = Packs.Read("worlds/palettes.json")[world]!;
        return new GameObject("Air").Add<Air>(air =>
        {
            // The upper sky is the darkest. Figures act before the light below it.
            air.Colors = [.. palette["sky"]!.AsArray().Skip(1).Select(color => Color.Parse((string)color!))];
            Vector2 towards = new((float)palette["towards"]![0]!, -(float)palette["towards"]![1]!);
            air.Light = new FigureLight(Color.Parse((string)palette["contour"]!), Color.Parse((string)palette["rim"]!), towards);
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
