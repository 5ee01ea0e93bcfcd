using static Brimquaver.Combat.HeroStatsBar;

namespace Brimquaver.Heroes;

/// <summary>Mania fills up by itself and with every kill. An attack that finds enough of it is an omega attack, and costs it.</summary>
public abstract partial class Hero
{
    (float Value, int Capacity, float Speed, int Drain) _mania = (0f, 1, 0f, 100);

    public float Mania => _mania.Value;

    /// <summary>The next attack is an omega attack.</summary>
    public bool IsManiaReady => _mania.Value >= _mania.Drain;

    static float ManiaGainsFactor => 1f + LevelSquad.I.GetBoostValue(LibAlchemy.RegularBoostID.MANIA_GAINS);

    /// <param name="value">Less than 0 takes it away, and may leave the hero in debt.</param>
    /// <param name="applyBoosts">Only to what is won. The gain over time has its boost already.</param>
    public void AddMania(float value, bool applyBoosts)
    {
        if (applyBoosts && value > 0f)
        {
            value *= ManiaGainsFactor;
        }
        _mania.Value = MathF.Min(_mania.Value + value, _mania.Capacity);
    }

    /// <summary>After a boost that changes it on the way.</summary>
    public void UpdateManiaSpeed() => _mania.Speed = data?.GetManiaSpeed() ?? 0f;

    /// <summary>The reward for an enemy that the hero has made burst.</summary>
    public void OnRewardingNPCExploded(NPC npc)
    {
        int complexity = npc.Profile.complexityLevel;
        AddBerserkTime(complexity * 0.25f, isImpulse: true);
        AddMania(complexity * 2f, applyBoosts: true);
    }

    /// <summary>Every level begins with all the mania there can be.</summary>
    void FillMania(LevelSquad.HeroData heroData)
    {
        int capacity = Math.Max(heroData.GetManiaCapacity(), 1);
        _mania = (capacity, capacity, heroData.GetManiaSpeed(), heroData.meta.mania.drain);
    }

    /// <summary>Twice what the hero's number says: the balance of the game rests on it.</summary>
    void GainMania(float delta) => AddMania(2f * _mania.Speed * delta, applyBoosts: false);

    void ShowMania()
    {
        ManiaBarColor color = _mania.Value < 0f ? ManiaBarColor.RED
            : IsManiaReady ? ManiaBarColor.YELLOW
            : ManiaBarColor.BLUE;
        hStatsBar?.SetManiaProgress(MathF.Abs(_mania.Value) / _mania.Capacity, color);
    }

    /// <summary>Describes a kind's own mania bonus. Empty if it has none.</summary>
    public virtual string GetManiaBonusText() => "";

    /// <summary>Shows the sparkle of a lucky strike above the hero.</summary>
    public void CreateLuckyVFX() => MagicControl.I?.Execute(AddressLib.Level.Hero.magicLuckyStrike, GameObject, Transform.Position);
}
