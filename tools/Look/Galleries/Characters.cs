namespace Look;

/// <summary>
/// Contact sheets of every rig in every skin. "Characters/heroes/daded@santa" shows each animation as a row of frames.
/// "Characters/heroes/daded@santa/attack" shows one animation enlarged, and at in-game size below.
/// </summary>
sealed class Characters : Gallery
{
    const string Prefix = "Characters/";

    /// <summary>Pixels per world unit in a 1280 x 720 window.</summary>
    const float GameScale = 45f;

    const int FramesPerRow = 10;
    const int LargeFrames = 6;
    const int SmallFrames = 12;
    const int RowHeight = 220;
    const int StripWidth = 1920;

    /// <summary>The height of the ground line as a fraction of a row.</summary>
    const float Floor = 0.13f;

    public override IEnumerable<string> Names
    {
        get
        {
            // The splash animation is a rig too, but it fills the window. The "Boot" state shows it.
            IEnumerable<string> rigs = Packs.Content.Texts.Where(text => text.StartsWith("rigs/", StringComparison.Ordinal)).Select(text => text["rigs/".Length..]);
            foreach (string name in rigs.Where(name => !name.StartsWith("title/", StringComparison.Ordinal)).Order(StringComparer.Ordinal))
            {
                Rig rig = Read(name);
                foreach (string skin in rig.Skins.Keys.Prepend(""))
                {
                    string figure = Prefix + name + (skin.Length > 0 ? $"@{skin}" : "");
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
        return motion != null ? (StripWidth, 1080) : (RowHeight * FramesPerRow, RowHeight * rig.Motions.Count);
    }

    public override void Show(string name)
    {
        (Rig rig, string skin, Motion? motion) = Find(name);
        Camera camera = WorldView.Current.MainCamera;

        // One world unit is one pixel, with the origin at the lower left corner.
        camera.HalfHeight = camera.ScreenSize.Y / 2f;
        camera.Position = camera.ScreenSize / 2f;
        Sky sky = Sky.Add(Sky.WorldOf(rig.Name));
        sky.Floor = Floor;
        if (motion != null)
        {
            ShowOne(rig, skin, motion, sky, camera.ScreenSize);
        }
        else
        {
            ShowAll(new PoseFactory(rig, skin, sky.Light, isLarge: false), rig, sky, camera.ScreenSize);
        }
    }

    static void ShowAll(PoseFactory poses, Rig rig, Sky sky, Vector2 size)
    {
        float height = size.Y / rig.Motions.Count;
        float scale = poses.ScaleFor(new Vector2(size.X / FramesPerRow, height) * new Vector2(1.05f, 0.95f));
        float top = size.Y;
        foreach (Motion motion in rig.Motions.Values)
        {
            top -= height;
            sky.Rows.Add(new Box(0f, top, size.X, top + height));
            AddRow(poses, motion, FramesPerRow, sky.Rows[^1], scale);
            Captions.Add(Describe(motion), 8f, size.Y - top - 21f);
        }
    }

    static void ShowOne(Rig rig, string skin, Motion motion, Sky sky, Vector2 size)
    {
        PoseFactory poses = new(rig, skin, sky.Light, isLarge: true);
        PoseFactory levelPoses = new(rig, skin, sky.Light, isLarge: false);
        float small = GameScale * size.X / 1280f;
        float smallHeight = MathF.Min(size.Y * 0.3f, poses.SizeAt(small).Y * 1.15f + 20f);
        float height = (size.Y - smallHeight) / 2f;
        float scale = poses.ScaleFor(new Vector2(size.X / LargeFrames, height) * new Vector2(1.2f, 0.98f));
        sky.Rows.AddRange(
        [
            new Box(0f, smallHeight + height, size.X, size.Y),
            new Box(0f, smallHeight, size.X, smallHeight + height),
            new Box(0f, 0f, size.X, smallHeight),
        ]);
        AddRow(poses, motion, LargeFrames, sky.Rows[0], scale, 0f, 0.5f);
        AddRow(poses, motion, LargeFrames, sky.Rows[1], scale, 0.5f);
        AddRow(levelPoses, motion, SmallFrames, sky.Rows[2], small);
        Captions.Add(Describe(motion), 8f, 4f);
    }

    /// <summary>Adds a row of frozen poses, evenly spaced over the given part of the animation.</summary>
    static void AddRow(PoseFactory poses, Motion motion, int count, Box row, float scale, float from = 0f, float to = 1f)
    {
        // The last frame of a loop equals its first, so it is left out.
        float step = (to - from) / (motion.IsLooping || to < 1f ? count : count - 1);
        for (int i = 0; i < count; i++)
        {
            Vector2 feet = row.At((i + 0.5f) / count, Floor);
            poses.Make(motion, motion.Length * (from + i * step), feet, scale);
        }
    }

    static string Describe(Motion motion)
    {
        string events = string.Concat(motion.Events.Select(animEvent => $"   {animEvent.Name} {animEvent.Time:0.00}"));
        return $"{motion.Name}   {motion.Length:0.00} s{(motion.IsLooping ? ", repeats" : "")}{events}";
    }

    public static Rig Read(string name)
    {
        return RigReader.Read(name, Packs.Content.ReadText($"rigs/{name}"));
    }

    /// <summary>Parses a name such as "Characters/heroes/daded@santa/attack".</summary>
    static (Rig Rig, string Skin, Motion? Motion) Find(string name)
    {
        string path = name[Prefix.Length..];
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
