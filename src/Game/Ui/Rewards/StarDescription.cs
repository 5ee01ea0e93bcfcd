/*
 * Builds a two-line text for a star: the level cap it gives, then what it adds to the token. The
 * first star counts as the unlock; for later ones, heroes and abilities compare their stats at
 * this star with those at the star before and report only the first that differs.
 */
namespace Brimquaver.Ui;

/// <summary>Formats the text that describes what a token gains from a star.</summary>
public static class StarDescription
{
    public static string Write(LibToken.Data token, int star)
    {
        return $"{WithHead(G.lang.maxLevel, $"{star * K.tokensPerLevel}")}\n{WithHead(G.lang.starUpgrade, Describe(token, star))}";
    }

    /// <summary>Colors the head and its colon.</summary>
    static string WithHead(string head, string text) => G.lang.labelledF.Format($"<color=#FFBB00>{head}", $"</color>{text}");

    static string Describe(LibToken.Data token, int star)
    {
        // The first star is caught before the type is checked, so the comparisons below don't ask
        // for stats at star 0.
        return token switch
        {
            _ when star == 1 => $"{token.meta.GetTitle()} {G.lang.unlocked}",
            LibHero.Data hero => Describe(hero.HMeta, star),
            LibAbility.Data ability => Describe(ability, star),
            _ => "",
        };
    }

    /// <summary>Describes the first stat that the star improves.</summary>
    static string Describe(LibHero.Meta hero, int star)
    {
        (string Name, int Gain)[] traits =
        [
            (G.lang.jumpCharges, LibHero.Meta.GetJumpLevel(star) - LibHero.Meta.GetJumpLevel(star - 1)),
            (G.lang.maniaPerSec, hero.GetManiaSpeed(star) - hero.GetManiaSpeed(star - 1)),
            (G.lang.maniaCapacity, hero.GetManiaCapacity(star) - hero.GetManiaCapacity(star - 1)),
        ];
        (string name, int gain) = traits.FirstOrDefault(static trait => trait.Gain > 0);
        // If no trait grows, FirstOrDefault yields a gain of 0 and the text is empty.
        return gain > 0 ? $"{name} +{gain}" : "";
    }

    static string Describe(LibAbility.Data ability, int star)
    {
        LibAbility.Meta meta = ability.AMeta;
        int mania = meta.GetBonusMania(star) - meta.GetBonusMania(star - 1);
        if (mania >= 1)
        {
            return $"{G.lang.bonusMania} +{mania}";
        }
        // Both sides use the ability's current level, leaving only the star's effect. Going from 8
        // to 7.5 seconds gives -0.5, which brings its own minus sign.
        float cooldown = meta.GetCooldown(star, ability.level) - meta.GetCooldown(star - 1, ability.level);
        return cooldown == 0f ? "" : $"{G.lang.cooldown} {cooldown.ToString(2)} {G.lang.shortSeconds}";
    }
}
