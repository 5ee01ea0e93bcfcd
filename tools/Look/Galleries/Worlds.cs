namespace Look;

/// <summary>
/// Every world as a level shows it: its air, its ruins, something to stand on, the hunters and those who live there. A second
/// picture shows their leaders.
/// </summary>
sealed class Worlds : Gallery
{
    const string Start = "Worlds/";
    const string Leaders = " leaders";

    /// <summary>Half of the width that a view of 16 to 9 shows.</summary>
    const float HalfView = 14.2f;

    const float Ground = -4.5f;

    public override IEnumerable<string> Names
    {
        get
        {
            foreach ((string world, _) in Packs.Read("worlds/palettes.json"))
            {
                yield return Start + world;
                if (ResidentsOf(world, areLeaders: true).Any())
                {
                    yield return Start + world + Leaders;
                }
            }
        }
    }

    public override void Show(string name)
    {
        bool areLeaders = name.EndsWith(Leaders, StringComparison.Ordinal);
        string world = name[Start.Length..].Replace(Leaders, "", StringComparison.Ordinal);
        PreviewScene.Open(Enum.Parse<World.Type>(world));
        PreviewScene.AddGround(isBig: true, surface: new Vector2(0f, Ground), tiles: 27);
        if (!areLeaders)
        {
            PreviewScene.AddGround(isBig: false, surface: new Vector2(7f, 0f), tiles: 5);
            PreviewScene.AddGround(isBig: false, surface: new Vector2(-8f, 2.5f), tiles: 7);
        }
        string[] hunters = areLeaders ? ["heroes/ash"] : ["heroes/ash", "heroes/daded", "heroes/draxie", "heroes/garlic", "heroes/lexie", "heroes/phoenix"];
        Line([.. hunters, .. ResidentsOf(world, areLeaders)]);
        PreviewScene.LookAt(-HalfView, -8f, 2f * HalfView, 16f);
    }

    /// <summary>Figures side by side on the ground, each with as much room as it is wide.</summary>
    static void Line(string[] names)
    {
        Rig[] rigs = [.. names.Select(Characters.Read)];
        float[] widths = [.. rigs.Select(rig => new FigureMaker(rig, "", light: null, isLarge: false).SizeAt(1f).X)];
        float spread = (HalfView * 2f - 1f) / widths.Sum();
        float left = -HalfView + 0.5f;
        for (int i = 0; i < rigs.Length; i++)
        {
            Motion motion = rigs[i].Motions.Values.FirstOrDefault(motion => motion.Name.StartsWith("idle", StringComparison.Ordinal)) ?? rigs[i].Motions.Values.First();
            SkeletonAnimation figure = PreviewScene.AddFigure(names[i], "", motion.Name);
            figure.Transform.LocalPosition = new Vector2(left + widths[i] * spread / 2f, Ground);
            figure.LooksLeft = names[i].StartsWith("enemies/", StringComparison.Ordinal);
            left += widths[i] * spread;
        }
    }

    static IEnumerable<string> ResidentsOf(string world, bool areLeaders)
    {
        string start = $"rigs/enemies/{world.ToLowerInvariant().Replace('_', '-')}/";
        return Packs.Content.Texts
            .Where(text => text.StartsWith(start, StringComparison.Ordinal) && !text[start.Length..].Contains('/') && text.EndsWith("-boss", StringComparison.Ordinal) == areLeaders)
            .Select(text => text["rigs/".Length..])
            .Order(StringComparer.Ordinal);
    }
}
