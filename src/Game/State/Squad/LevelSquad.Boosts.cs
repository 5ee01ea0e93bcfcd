namespace Brimquaver.State;

public partial class LevelSquad
{
    const int EpicExpRequired = 1000;

    /// <summary>Each of the first levels takes so much more than the one before, and later ones half of it.</summary>
    const int ExpPerLevel = 70;
    const int FirstLevels = 5;

    public int hunterLevel { get; private set; } = 1;

    /// <summary>Toward the next level.</summary>
    public int hunterExperience { get; private set; }

    /// <summary>Toward the next epic boost. It may be in debt.</summary>
    public int hunterEpicExp { get; private set; }

    static Hero? HeroInLevel => LevelController.I?.hero;

    public void AddBoost(LibAlchemy.BoostID id)
    {
        if (!boosts.TryGetValue(id, out BoostInfo? info))
        {
            boosts[id] = info = new BoostInfo(id);
        }
        info.level++;
    }

    /// <summary>Adds a picked boost. It takes effect at once, or when the hero enters.</summary>
    /// <param name="ignoreExperience">True if it costs no experience and gives no level.</param>
    public void AddUpgrade(LibAlchemy.BoostID id, bool ignoreExperience)
    {
        if (!ignoreExperience)
        {
            LevelUp();
            if (id.Group == LibAlchemy.BoostGroupType.EPIC)
            {
                hunterEpicExp -= EpicExpRequired;
            }
        }
        AddBoost(id);
        if (HeroInLevel is { } hero)
        {
            hero.ApplyUgprade(id);
        }
        else if (id == LibAlchemy.RegularBoostID.ARMOR)
        {
            armor += (LibAlchemy.I.GetBoostValue(id) * heroData.GetScaledMaxHp()).Round();
        }
    }

    /// <summary>Pays for it with experience.</summary>
    public void LevelUp()
    {
        hunterExperience -= GetExpRequired();
        hunterLevel++;
    }

    /// <summary>Of level 0 for a boost that nobody has picked yet.</summary>
    public BoostInfo GetBoostInfo(LibAlchemy.BoostID id) => boosts.GetValueOrDefault(id) ?? new BoostInfo(id);

    /// <summary>0 without that boost. For most, 0.25 is a quarter more.</summary>
    public virtual float GetBoostValue(LibAlchemy.BoostID id)
    {
        return boosts.TryGetValue(id, out BoostInfo? info) ? LibAlchemy.I.GetBoostValue(id) * info.level : 0f;
    }

    /// <summary>Levels rise only when the player has picked something for them.</summary>
    public (int Experience, int Required) AddHunterExperience(int value)
    {
        hunterExperience += value;
        return (hunterExperience, GetExpRequired());
    }

    public void AddEpicHunterExperience(int value) => hunterEpicExp += value;

    public int GetEpicExpRequired() => EpicExpRequired;

    /// <summary>From this level to the next.</summary>
    public int GetExpRequired()
    {
        return ExpPerLevel * hunterLevel.Min(FirstLevels) + ExpPerLevel / 2 * (hunterLevel - FirstLevels).Max(0);
    }

    public void InitHunterLevel(int level) => hunterLevel = level;

    /// <summary>How many times a boost was picked.</summary>
    public sealed class BoostInfo(LibAlchemy.BoostID id)
    {
        public readonly LibAlchemy.BoostID id = id;
        public int level;
    }
}
