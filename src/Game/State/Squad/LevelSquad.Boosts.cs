namespace Brimquaver.State;

public partial class LevelSquad
{
    const int _kEpicExpRequired = 1000;

    /// <summary>The increase in required experience per level. After <see cref="_kFirstLevels"/> it is halved.</summary>
    const int _kExpPerLevel = 70;
    const int _kFirstLevels = 5;

    public int hunterLevel { get; private set; } = 1;

    /// <summary>The experience toward the next level.</summary>
    public int hunterExperience { get; private set; }

    /// <summary>The experience toward the next epic boost. It can be negative.</summary>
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
                hunterEpicExp -= _kEpicExpRequired;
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

    /// <summary>Raises the level and subtracts the required experience.</summary>
    public void LevelUp()
    {
        hunterExperience -= GetExpRequired();
        hunterLevel++;
    }

    /// <summary>Returns a boost's info, with level 0 if it has not been picked.</summary>
    public BoostInfo GetBoostInfo(LibAlchemy.BoostID id) => boosts.GetValueOrDefault(id) ?? new BoostInfo(id);

    /// <summary>Returns a boost's total value, or 0 if it has not been picked. For most boosts 0.25 means +25%.</summary>
    public virtual float GetBoostValue(LibAlchemy.BoostID id)
    {
        return boosts.TryGetValue(id, out BoostInfo? info) ? LibAlchemy.I.GetBoostValue(id) * info.level : 0f;
    }

    /// <summary>Adds experience. The level rises only when the player picks an upgrade.</summary>
    public (int Experience, int Required) AddHunterExperience(int value)
    {
        hunterExperience += value;
        return (hunterExperience, GetExpRequired());
    }

    public void AddEpicHunterExperience(int value) => hunterEpicExp += value;

    public int GetEpicExpRequired() => _kEpicExpRequired;

    /// <summary>Returns the experience needed for the next level.</summary>
    public int GetExpRequired()
    {
        return _kExpPerLevel * hunterLevel.Min(_kFirstLevels) + _kExpPerLevel / 2 * (hunterLevel - _kFirstLevels).Max(0);
    }

    public void InitHunterLevel(int level) => hunterLevel = level;

    /// <summary>A boost and the number of times it was picked.</summary>
    public sealed class BoostInfo(LibAlchemy.BoostID id)
    {
        public readonly LibAlchemy.BoostID id = id;
        public int level;
    }
}
