using System.Collections.Immutable;

namespace Brimquaver.Heroes;

// Berserk: kills add time, enough time raises the grade, and each grade makes the hero faster until the time runs out.
public abstract partial class Hero
{
    /// <summary>Seconds that each grade holds. The last is also the overall limit.</summary>
    public static readonly ImmutableArray<float> kBerserkGradeTimes = [4f, 5f, 6f, 7f, 8f];

    /// <summary>Speed bonus per grade, as a fraction.</summary>
    const float _kSpeedPerGrade = 0.2f;

    /// <summary>Maximum of the brief speed boost from a kill, in units per second.</summary>
    const float _kMaxImpulse = 4f;
    const float _kImpulseFading = 10f;

    /// <summary>Forces a grade while set. Its owner must clear it.</summary>
    [Fresh]
    public (int Grade, GameObject Owner)? berserkOverride;

    readonly Float _berserkSpeedImpulse = new(0f);
    readonly Float _berserkSpeedMultBonus = new(1f);

    /// <summary>Seconds left in the current grade.</summary>
    public float BerserkTime { get; private set; }

    /// <summary>The current grade, or -1 when not berserk.</summary>
    public int BerserkGrade { get; private set; } = -1;

    static float MoveSpeedFactor => 1f + LevelSquad.I.GetBoostValue(LibAlchemy.RegularBoostID.MOVESPEED);

    public float GetBerserkSpeedBonus() => _berserkSpeedMultBonus.v;

    /// <param name="power">Seconds to add. A negative value is ignored while the grade is overridden.</param>
    /// <param name="isImpulse">True to also give a brief speed boost.</param>
    public void AddBerserkTime(float power, bool isImpulse)
    {
        if (power < 0f && berserkOverride != null)
        {
            return;
        }
        if (isImpulse)
        {
            float max = _kMaxImpulse * MoveSpeedFactor;
            _berserkSpeedImpulse.v = MathF.Min(_berserkSpeedImpulse.v + max * power, max);
        }
        float time = BerserkTime + power;
        if (time < 0f)
        {
            BerserkTime = 0f;
            BerserkGrade = -1;
        }
        else
        {
            ClimbGrades(MathF.Min(time, kBerserkGradeTimes[^1]));
        }
        _berserkSpeedMultBonus.v = GetSpeedFactor();
        UpdateSpeedComps();
    }

    void InitBerserk()
    {
        GroundMSComp.Add(_berserkSpeedImpulse, ValueComp.OpType.ADD, shouldUpdate: false);
        AirMSComp.Add(_berserkSpeedImpulse, ValueComp.OpType.ADD, shouldUpdate: false);
        GroundMSComp.Add(_berserkSpeedMultBonus, ValueComp.OpType.MULT, shouldUpdate: false);
        AirMSComp.Add(_berserkSpeedMultBonus, ValueComp.OpType.MULT, shouldUpdate: false);
    }

    /// <summary>Carries excess time into higher grades. A new grade starts at least half full.</summary>
    void ClimbGrades(float time)
    {
        while (BerserkGrade < kBerserkGradeTimes.Length - 1 && time > GetGradeTime())
        {
            time -= GetGradeTime();
            BerserkGrade++;
            time = MathF.Max(time, GetGradeTime() * 0.5f);
        }
        BerserkTime = time;
    }

    float GetGradeTime() => BerserkGrade < 0 ? 0f : kBerserkGradeTimes[BerserkGrade];

    /// <summary>Returns the speed multiplier, which rises smoothly within each grade.</summary>
    float GetSpeedFactor()
    {
        float perGrade = _kSpeedPerGrade * MoveSpeedFactor;
        if (berserkOverride is { } forced)
        {
            return 1f + perGrade * (forced.Grade + 1);
        }
        return BerserkGrade < 0 ? 1f : 1f + perGrade * (BerserkGrade + (BerserkTime / GetGradeTime()).Clamp01());
    }

    void FadeBerserkImpulse(float delta)
    {
        if (_berserkSpeedImpulse.v > 0f)
        {
            _berserkSpeedImpulse.v = MathF.Max(_berserkSpeedImpulse.v - _kImpulseFading * delta, 0f);
            UpdateSpeedComps();
        }
    }
}
