/*
 * Fills the gallery with preview sheets built from the world keys in worlds/palettes.json and the
 * rig texts in the content packs. Names decides which sheets exist; Show takes such a name apart
 * again, sets up the scene through PreviewScene and hands hero and enemy rigs to LineUp. Both get
 * their enemies from EnemiesOf, so a boss sheet is offered only where it finds a boss.
 */
namespace Look;

/// <summary>One sheet per world with its background, ground, the heroes and its enemies, and a second sheet with its bosses.</summary>
sealed class Worlds : Gallery
{
    const string Prefix = "Worlds/";
    const string BossSuffix = " bosses";

    /// <summary>Half the width of a 16:9 view, in world units.</summary>
    const float HalfView = 14.2f;

    const float Ground = -4.5f;

    public override IEnumerable<string> Names
    {
        get
        {
            foreach ((string world, _) in Packs.Read("worlds/palettes.json"))
            {
                yield return Prefix + world;
                if (EnemiesOf(world, areBosses: true).Any())
                {
                    yield return Prefix + world + BossSuffix;
                }
            }
        }
    }

    public override void Show(string name)
    {
        bool areBosses = name.EndsWith(BossSuffix, StringComparison.Ordinal);
        // What is left must be the name of a World.Type, or Enum.Parse throws: "Worlds/FIRE_LAIR
        // bosses" becomes "FIRE_LAIR".
        string world = name[Prefix.Length..].Replace(BossSuffix, "", StringComparison.Ordinal);
        // Comes before AddGround, which picks its tiles by the world that is stored here.
        PreviewScene.Open(Enum.Parse<World.Type>(world));
        PreviewScene.AddGround(isBig: true, surface: new Vector2(0f, Ground), tiles: 27);
        if (!areBosses)
        {
            PreviewScene.AddGround(isBig: false, surface: new Vector2(7f, 0f), tiles: 5);
            PreviewScene.AddGround(isBig: false, surface: new Vector2(-8f, 2.5f), tiles: 7);
        }
        string[] heroes = areBosses ? ["heroes/ash"] : ["heroes/ash", "heroes/daded", "heroes/draxie", "heroes/garlic", "heroes/lexie", "heroes/phoenix"];
        LineUp([.. heroes, .. EnemiesOf(world, areBosses)]);
        PreviewScene.LookAt(-HalfView, -8f, 2f * HalfView, 16f);
    }

    /// <summary>Lines the rigs up on the ground, spaced in proportion to their widths.</summary>
    static void LineUp(string[] names)
    {
        Rig[] rigs = [.. names.Select(Characters.Read)];
        float[] widths = [.. rigs.Select(rig => new PoseFactory(rig, "", light: null, isLarge: false).SizeAt(1f).X)];
        // Shares out 27.4 units, the view less half a unit at both edges. Widths of 1 and 3 give a
        // spread of 6.85, shares of 6.85 and 20.55, and centres at -10.275 and 3.425.
        float spread = (HalfView * 2f - 1f) / widths.Sum();
        float left = -HalfView + 0.5f;
        for (int i = 0; i < rigs.Length; i++)
        {
            // Falls back to the rig's first motion; a rig without motions makes First throw.
            Motion motion = rigs[i].Motions.Values.FirstOrDefault(motion => motion.Name.StartsWith("idle", StringComparison.Ordinal)) ?? rigs[i].Motions.Values.First();
            SkeletonAnimation figure = PreviewScene.AddFigure(names[i], "", motion.Name);
            figure.Transform.LocalPosition = new Vector2(left + widths[i] * spread / 2f, Ground);
            figure.LooksLeft = names[i].StartsWith("enemies/", StringComparison.Ordinal);
            left += widths[i] * spread;
        }
    }

    static IEnumerable<string> EnemiesOf(string world, bool areBosses)
    {
        // FROZEN_FRENZY becomes "rigs/enemies/frozen-frenzy/". Texts in deeper folders are left
        // out below.
        string start = $"rigs/enemies/{world.ToLowerInvariant().Replace('_', '-')}/";
        return Packs.Content.Texts
            .Where(text => text.StartsWith(start, StringComparison.Ordinal) && !text[start.Length..].Contains('/') && text.EndsWith("-boss", StringComparison.Ordinal) == areBosses)
            .Select(text => text["rigs/".Length..])
            .Order(StringComparer.Ordinal);
    }
}
