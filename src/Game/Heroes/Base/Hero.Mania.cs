using static Brimquaver.Combat.HeroStatsBar;

namespace Brimquaver.Heroes;

// Mania, gained over time and from kills. With enough of it, the next attack spends it and becomes an omega attack.
public abstract partial class Hero
{
    (float Value, int Capacity, float Speed, int Drain) _mania = (0f, 1, 0f, 100);

    public float Mania => _mania.Value;

    /// <summary>True if the next attack will be an omega attack.</summary>
    public bool IsManiaReady => _mania.Value >= _mania.Drain;

    static float ManiaGainsFactor => 1f + LevelSquad.I.GetBoostValue(LibAlchemy.RegularBoostID.MANIA_GAINS);

    /// <param name="value">The amount. A negative value may take mania below zero.</param>
    /// <param name="applyBoosts">True to apply the mania boost to a gain. Regeneration is boosted already.</param>
    public void AddMania(float value, bool applyBoosts)
    {
        if (applyBoosts && value > 0f)
        {
            value *= ManiaGainsFactor;
        }
        _mania.Value = MathF.Min(_mania.Value + value, _mania.Capacity);
    }

    /// <summary>Recomputes the mania regeneration after a boost.</summary>
    public void UpdateManiaSpeed() => _mania.Speed = data?.GetManiaSpeed() ?? 0f;

    /// <summary>Grants berserk time and mania for a defeated enemy.</summary>
    public void OnRewardingNPCExploded(NPC npc)
    {
        int complexity = npc.Profile.complexityLevel;
        AddBerserkTime(complexity * 0.25f, isImpulse: true);
        AddMania(complexity * 2f, applyBoosts: true);
    }

    /// <summary>Sets up mania at full capacity, as at the start of every level.</summary>
    void FillMania(LevelSquad.HeroData heroData)
    {
        int capacity = Math.Max(heroData.GetManiaCapacity(), 1);
        _mania = (capacity, capacity, heroData.GetManiaSpeed(), heroData.meta.mania.drain);
    }

    /// <summary>Regenerates mania at twice the hero's listed speed. The game is balanced around that factor.</summary>
    void GainMania(float delta) => AddMania(2f * _mania.Speed * delta, applyBoosts: false);

    void ShowMania()
    {
        ManiaBarColor color = _mania.Value < 0f ? ManiaBarColor.RED
            : IsManiaReady ? ManiaBarColor.YELLOW
            : ManiaBarColor.BLUE;
        hStatsBar?.SetManiaProgress(MathF.Abs(_mania.Value) / _mania.Capacity, color);
    }

    /// <summary>Returns a description of the hero's own mania bonus, or an empty string.</summary>
    public virtual string GetManiaBonusText() => "";

    /// <summary>Shows the sparkle of a lucky strike above the hero.</summary>
    public void CreateLuckyVFX() => MagicControl.I?.Execute(AddressLib.Level.Hero.magicLuckyStrike, GameObject, Transform.Position);
}
