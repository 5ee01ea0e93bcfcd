using System.Collections.Immutable;

namespace Brimquaver.Heroes;

/// <summary>
/// Kills give berserk time, and enough of it leads from grade to grade. The hero gets faster with each, until his time is up.
/// </summary>
public abstract partial class Hero
{
    /// <summary>In seconds. Nobody can save up more than the last.</summary>
    public static readonly ImmutableArray<float> kBerserkGradeTimes = [4f, 5f, 6f, 7f, 8f];

    /// <summary>What each grade adds to the speed, as a share.</summary>
    const float _kSpeedPerGrade = 0.2f;

    /// <summary>A kill gives a push for a moment, in units a second.</summary>
    const float _kMaxImpulse = 4f;
    const float _kImpulseFading = 10f;

    /// <summary>Holds the hero at a grade as long as it is there. Whoever set it takes it back.</summary>
    [Fresh]
    public (int Grade, GameObject Owner)? berserkOverride;

    readonly Float _berserkSpeedImpulse = new(0f);
    readonly Float _berserkSpeedMultBonus = new(1f);

    /// <summary>The seconds in the current grade.</summary>
    public float BerserkTime { get; private set; }

    /// <summary>−1 outside berserk.</summary>
    public int BerserkGrade { get; private set; } = -1;

    static float MoveSpeedFactor => 1f + LevelSquad.I.GetBoostValue(LibAlchemy.RegularBoostID.MOVESPEED);

    public float GetBerserkSpeedBonus() => _berserkSpeedMultBonus.v;

    /// <param name="power">In seconds. Less than 0 takes time away, except from an overridden grade.</param>
    /// <param name="isImpulse">Gives the hero a push as well.</param>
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

    void WakeBerserk()
    {
        GroundMSComp.Add(_berserkSpeedImpulse, ValueComp.OpType.ADD, shouldUpdate: false);
        AirMSComp.Add(_berserkSpeedImpulse, ValueComp.OpType.ADD, shouldUpdate: false);
        GroundMSComp.Add(_berserkSpeedMultBonus, ValueComp.OpType.MULT, shouldUpdate: false);
        AirMSComp.Add(_berserkSpeedMultBonus, ValueComp.OpType.MULT, shouldUpdate: false);
    }

    /// <summary>What is too much for a grade counts in the next, which begins half full at least.</summary>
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

    /// <summary>It grows with the time in a grade, up to where the next one begins.</summary>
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
