namespace Look;

/// <summary>
/// Every rig in every skin. "Characters/heroes/daded@santa" shows all its motions as rows of moments,
/// "Characters/heroes/daded@santa/attack" one of them: large, and below it as large as in a level.
/// </summary>
sealed class Characters : Gallery
{
    const string Start = "Characters/";

    /// <summary>Pixels for each unit of the world in a window of 1280 x 720.</summary>
    const float GameScale = 45f;

    const int MomentsInRow = 10;
    const int LargeMoments = 6;
    const int SmallMoments = 12;
    const int RowHeight = 220;
    const int StripWidth = 1920;

    /// <summary>The ground of a row, as a share of its height from below.</summary>
    const float Floor = 0.13f;

    public override IEnumerable<string> Names
    {
        get
        {
            // The clip of the start is a rig as well, but it fills the window: "Boot" shows it.
            IEnumerable<string> rigs = Packs.Content.Texts.Where(text => text.StartsWith("rigs/", StringComparison.Ordinal)).Select(text => text["rigs/".Length..]);
            foreach (string name in rigs.Where(name => !name.StartsWith("title/", StringComparison.Ordinal)).Order(StringComparer.Ordinal))
            {
                Rig rig = Read(name);
                foreach (string skin in rig.Skins.Keys.Prepend(""))
                {
                    string figure = Start + name + (skin.Length > 0 ? $"@{skin}" : "");
                    yield return figure;
                    foreach (string motion in rig.Motions.Keys)
                    {
                        yield return $"{figure}/{motion}";
                    }
                }
            }
        }
    }

    public override (int Width, int Height) SizeOf(string name)
    {
        (Rig rig, _, Motion? motion) = Find(name);
        return motion != null ? (StripWidth, 1080) : (RowHeight * MomentsInRow, RowHeight * rig.Motions.Count);
    }

    public override void Show(string name)
    {
        (Rig rig, string skin, Motion? motion) = Find(name);
        Camera camera = WorldView.Current.MainCamera;

        // A unit of this scene is a pixel of the picture, counted from its lower left corner.
        camera.HalfHeight = camera.ScreenSize.Y / 2f;
        camera.Position = camera.ScreenSize / 2f;
        Air air = Air.Add(Air.HomeOf(rig.Name));
        air.Floor = Floor;
        if (motion != null)
        {
            ShowOne(rig, skin, motion, air, camera.ScreenSize);
        }
        else
        {
            ShowAll(new FigureMaker(rig, skin, air.Light, isLarge: false), rig, air, camera.ScreenSize);
        }
    }

    static void ShowAll(FigureMaker maker, Rig rig, Air air, Vector2 size)
    {
        float height = size.Y / rig.Motions.Count;
        float scale = maker.ScaleFor(new Vector2(size.X / MomentsInRow, height) * new Vector2(1.05f, 0.95f));
        float top = size.Y;
        foreach (Motion motion in rig.Motions.Values)
        {
            top -= height;
            air.Rows.Add(new Box(0f, top, size.X, top + height));
            AddRow(maker, motion, MomentsInRow, air.Rows[^1], scale);
            Captions.Add(Describe(motion), 8f, size.Y - top - 21f);
        }
    }

    static void ShowOne(Rig rig, string skin, Motion motion, Air air, Vector2 size)
    {
        FigureMaker maker = new(rig, skin, air.Light, isLarge: true);
        FigureMaker ofLevel = new(rig, skin, air.Light, isLarge: false);
        float small = GameScale * size.X / 1280f;
        float smallHeight = MathF.Min(size.Y * 0.3f, maker.SizeAt(small).Y * 1.15f + 20f);
        float height = (size.Y - smallHeight) / 2f;
        float scale = maker.ScaleFor(new Vector2(size.X / LargeMoments, height) * new Vector2(1.2f, 0.98f));
        air.Rows.AddRange(
        [
            new Box(0f, smallHeight + height, size.X, size.Y),
            new Box(0f, smallHeight, size.X, smallHeight + height),
            new Box(0f, 0f, size.X, smallHeight),
        ]);
        AddRow(maker, motion, LargeMoments, air.Rows[0], scale, 0f, 0.5f);
        AddRow(maker, motion, LargeMoments, air.Rows[1], scale, 0.5f);
        AddRow(ofLevel, motion, SmallMoments, air.Rows[2], small);
        Captions.Add(Describe(motion), 8f, 4f);
    }

    /// <summary>Figures that stand still, each a moment further than the one before.</summary>
    static void AddRow(FigureMaker maker, Motion motion, int count, Box row, float scale, float from = 0f, float to = 1f)
    {
        // A loop ends where it begins.
        float step = (to - from) / (motion.IsLooping || to < 1f ? count : count - 1);
        for (int i = 0; i < count; i++)
        {
            Vector2 feet = row.At((i + 0.5f) / count, Floor);
            maker.Make(motion, motion.Length * (from + i * step), feet, scale);
        }
    }

    static string Describe(Motion motion)
    {
        string events = string.Concat(motion.Events.Select(told => $"   {told.Name} {told.Time:0.00}"));
        return $"{motion.Name}   {motion.Length:0.00} s{(motion.IsLooping ? ", repeats" : "")}{events}";
    }

    public static Rig Read(string name)
    {
        return RigReader.Read(name, Packs.Content.ReadText($"rigs/{name}"));
    }

    /// <summary>Takes "Characters/heroes/daded@santa/attack" apart.</summary>
    static (Rig Rig, string Skin, Motion? Motion) Find(string name)
    {
        string path = name[Start.Length..];
        string rig = path.Split('@')[0];
        string motion = "";
        string skin = "";
        if (path.Contains('@'))
        {
            string[] rest = path[(rig.Length + 1)..].Split('/');
            skin = rest[0];
            motion = rest.ElementAtOrDefault(1) ?? "";
        }
        else if (!Packs.Content.HasText($"rigs/{rig}"))
        {
            int end = Math.Max(rig.LastIndexOf('/'), 0);
            motion = rig[(end + 1)..];
            rig = rig[..end];
        }
        if (!Packs.Content.HasText($"rigs/{rig}"))
        {
            throw new ArgumentException($"There is no character \"{rig}\".");
        }
        Rig read = Read(rig);
        return (read, skin, motion.Length > 0 ? read.FindMotion(motion) : null);
    }
}
