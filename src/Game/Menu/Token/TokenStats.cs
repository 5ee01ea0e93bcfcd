/*
 * Turns a token's record into texts and bar shares that a panel can show as they are. The
 * constructor first settles which upgrade is next and computes the level bar, because the methods
 * that add cells read those fields. A hero then gets its cells from two methods and an ability
 * from one, and they also choose the line for the upgrade button. Gains stay zero when the
 * matching upgrade is not next, so the number stands alone.
 */
namespace Brimquaver.Menu;

/// <summary>One cell of the stats panel.</summary>
/// <param name="Numbers">The value, followed by what the next upgrade changes.</param>
/// <param name="Bar">The filled share now and after the next upgrade. Null for a value without a bar.</param>
public sealed record TokenStat(string Title, string Numbers, (float Current, float Upgrade)? Bar = null);

/// <summary>The stats shown for a token and its next upgrade: a level while the stars allow one, otherwise a star.</summary>
public sealed class TokenStats
{
    /// <summary>
    /// Takes the current value, the sign and the size of the change. Only the last two are
    /// coloured.
    /// </summary>
    const string _kGainFormat = "{0} <color=#FFBB1B>{1} {2}</color>";

    readonly bool _isLevelNext;
    readonly bool _isStarNext;
    readonly (float Current, float Upgrade) _levelBar;

    public TokenStats(LibToken.Data token)
    {
        _isLevelNext = token.CanLevelUp();
        // A level goes before a star, so the two flags are never both true. Both are false when
        // neither upgrade is left, and then no cell shows a gain.
        _isStarNext = !_isLevelNext && token.StarTokensRequired() > 0;
        // The top is the highest level that the present stars allow. It is at least 1, since a
        // token without stars would otherwise divide by zero. With a top of 20 and a level next,
        // level 7 gives 0.35 and 0.4.
        _levelBar = GetBar(token.level, token.level + _isLevelNext.Bit(1), Math.Max(LibToken.kLevelsPerStar * token.stars, 1));
        if (token is LibHero.Data hero)
        {
            AddLevelStats(hero);
            AddStarStats(hero);
        }
        else if (token is LibAbility.Data ability)
        {
            AddStats(ability);
        }
    }

    /// <summary>The stats above the separator, most of which grow with levels.</summary>
    public List<TokenStat> Upper { get; } = [];

    /// <summary>The stats below the separator, most of which grow with stars.</summary>
    public List<TokenStat> Lower { get; } = [];

    /// <summary>The line at the upgrade button. It may be empty.</summary>
    public string UpgradeDesc { get; private set; } = "";

    /// <summary>
    /// The sign is fixed to a plus, so the gain must not be negative.
    /// </summary>
    public static string GetStatNumberText(int current, int upgrade = 0)
    {
        return upgrade == 0 ? current.ToThousands(' ') : WithGain(current.ToThousands(' '), upgrade);
    }

    /// <param name="isPercentage">False for seconds.</param>
    public static string GetStatNumberText(float current, float upgrade, bool isPercentage)
    {
        // A change can go either way here. The sign is printed separately and the amount without
        // it, so a cooldown change of -0.5 shows one minus and 0.5.
        return upgrade.IsNear(0f) ? Format(current) : _kGainFormat.Format(Format(current), upgrade > 0f ? "+" : "-", Format(upgrade.Abs()));

        string Format(float value) => isPercentage ? value.ToPercent() : $"{value.ToString(2)} {G.lang.shortSeconds}";
    }

    static string WithGain(string text, int gain) => _kGainFormat.Format(text, "+", gain.ToThousands(' '));

    /// <summary>
    /// The casts prevent integer division, which would turn 3 of 10 into 0 instead of 0.3. The top
    /// level must not be zero.
    /// </summary>
    static (float Current, float Upgrade) GetBar(int level, int nextLevel, int topLevel) => ((float)level / topLevel, (float)nextLevel / topLevel);

    void AddLevelStats(LibHero.Data hero)
    {
        (int hpGain, int damageGain, int secondaryGain) = _isLevelNext ? hero.GetLevelPowerUps() : default;
        (int damage, int secondary) = hero.GetDmg();
        Upper.Add(new TokenStat(G.lang.health, GetStatNumberText(hero.GetHp(), hpGain), _levelBar));
        Upper.Add(new TokenStat(G.lang.range, GetStatNumberText(hero.HMeta.range)));
        Upper.Add(new TokenStat(G.lang.damage, GetStatNumberText(damage, damageGain), _levelBar));
        // A hero without secondary damage gets no cell for it.
        if (secondary > 0)
        {
            string title = hero.HMeta.secondaryDmg.Type switch
            {
                LibHero.Meta.SECONDARY_DMG_TYPE.FULL => G.lang.fullDamage,
                LibHero.Meta.SECONDARY_DMG_TYPE.HEAL => G.lang.heal,
                _ => G.lang.projectileDamage,
            };
            Upper.Add(new TokenStat(title, GetStatNumberText(secondary, secondaryGain), _levelBar));
        }
        // When a star is next for an unlocked hero, the text is left to AddStarStats.
        if (_isLevelNext)
        {
            UpgradeDesc = G.lang.heroUpgradeSoulsDesc;
        }
        else if (hero.stars == 0)
        {
            UpgradeDesc = G.lang.unlockSomething.Format(hero.meta.GetTitle(Lang.Case.ACCUSATIVE));
        }
    }

    void AddStarStats(LibHero.Data hero)
    {
        (int speedGain, int capacityGain, int jumpGain) = _isStarNext ? hero.GetStarPowerUps() : default;
        Lower.Add(new TokenStat(G.lang.maniaDrain, GetStatNumberText(hero.HMeta.mania.drain)));
        AddTrait(G.lang.jumpCharges, hero.GetJumpLevel(), jumpGain, LibHero.Meta.GetJumpLevel);
        AddTrait(G.lang.maniaPerSec, hero.GetManiaSpeed(), speedGain, LibHero.Meta.GetManiaSpeedLevel);
        AddTrait(G.lang.maniaCapacity, hero.GetManiaCapacity(), capacityGain, LibHero.Meta.GetManiaCapacityLevel);

        // The number comes from the hero's record, but the bar is worked out from star counts
        // through levelAt.
        void AddTrait(string title, int value, int gain, Func<int, int> levelAt)
        {
            Lower.Add(new TokenStat(title, GetStatNumberText(value, gain), GetStarBar(hero, levelAt)));
            if (gain > 0)
            {
                // Each trait that gains overwrites the line, so the last one added wins: capacity
                // before speed, and speed before jumps.
                UpgradeDesc = WithGain(title, gain);
            }
        }
    }

    void AddStats(LibAbility.Data ability)
    {
        LibAbility.Meta meta = ability.AMeta;
        (int damageGain, float cooldownChange, float durationGain, float drainChange, int maniaGain) =
            _isLevelNext || _isStarNext ? ability.GetLevelPowerUps(_isLevelNext) : default;
        // A starting value of zero marks a stat that the ability does not have, here and in the
        // next two checks.
        if (meta.dmg.Start > 0)
        {
            Upper.Add(new TokenStat(G.lang.damage, GetStatNumberText(ability.dmg, damageGain), _levelBar));
        }
        if (meta.duration.Start > 0f)
        {
            string duration = GetStatNumberText(ability.duration, durationGain, isPercentage: false);
            // A duration that levels do not change keeps its number but has no bar.
            Upper.Add(new TokenStat(G.lang.duration, duration, meta.duration.PerLevel.IsNear(0f) ? null : _levelBar));
        }
        if (meta.maniaDrain.Start > 0f)
        {
            Upper.Add(new TokenStat(G.lang.maniaDrain, GetStatNumberText(ability.maniaDrain, drainChange, isPercentage: true), _levelBar));
        }
        string cooldown = GetStatNumberText(ability.cooldown, cooldownChange, isPercentage: ability.type == LibAbility.Type.EXTRA_SHOT);
        Lower.Add(new TokenStat(G.lang.cooldown, cooldown, GetStarBar(ability, LibAbility.Meta.GetCooldownLevel)));
        Lower.Add(new TokenStat(G.lang.bonusMania, GetStatNumberText(ability.bonusMania, maniaGain), GetStarBar(ability, LibAbility.Meta.GetBonusManiaLevel)));
        // The first match wins, so an upgrade that raises both damage and duration is described by
        // its damage. The locked state comes first because unlocking matters more than any gain.
        UpgradeDesc = ability switch
        {
            { stars: 0 } => G.lang.unlockSomething.Format(meta.GetTitle()),
            _ when damageGain > 0 => G.lang.incDamage,
            _ when !durationGain.IsNear(0f) => G.lang.improveDuration,
            _ when !drainChange.IsNear(0f) => _kGainFormat.Format(G.lang.maniaDrain, "-", drainChange.Abs().ToPercent()),
            _ when maniaGain > 0 => WithGain(G.lang.bonusMania, maniaGain),
            _ when cooldownChange < 0f => G.lang.improveCooldown,
            _ => "",
        };
    }

    /// <param name="levelAt">Returns a trait's level for a number of stars.</param>
    (float Current, float Upgrade) GetStarBar(LibToken.Data token, Func<int, int> levelAt)
    {
        // The full bar is the trait's level at the token's last star. If levelAt gives 1 now, 2 at
        // the next star and 4 at the last, the shares are 0.25 and 0.5. Without a star next, both
        // shares are equal.
        return GetBar(levelAt(token.stars), levelAt(token.stars + _isStarNext.Bit(1)), levelAt(token.meta.TotalStars));
    }
}
