namespace Brimquaver.Heroes;

/// <summary>One of Daded's fire bolts. The first bolt of a fan spawns the others, and each flies a different arc to the same point.</summary>
public sealed partial class MagicDadedAttack : Magic
{
    /// <summary>The kind of arc that a bolt flies.</summary>
    public enum BendType
    {
        FRONT = 0,
        UP = 1,
        DOWN = 2,
    }

    /// <summary>The distance that a bolt flies, and Daded's targeting range.</summary>
    public const float kRange = 6f;

    public const int kMinBulletsCount = 3;
    public const int kMaxBulletsCount = 7;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    LaunchData _launchData;
    Action? _launchFromOwner;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <summary>Returns the vector from a bolt's start to its end, which is <see cref="kRange"/> long whatever the target's distance.</summary>
    public static Vector2 GetFlightVector(Vector2 from, Vector2 target)
    {
        return from.IsNear(target, 1e-10f) ? Vector2.Zero : from.DirectionTo(target) * kRange;
    }

    /// <summary>Makes this the first bolt of a fan.</summary>
    public void PrepareSplit(Vector2 target, int count)
    {
        count = Math.Clamp(count, kMinBulletsCount, kMaxBulletsCount);
        // A fan with an even number of bolts has no straight one.
        int bendIndex = count % 2 == 0 ? 1 : 0;
        _launchData = new LaunchData(target, BendType.FRONT, bendIndex, count - kMinBulletsCount, isSplit: true);
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        if (_launchData.isSplit)
        {
            LaunchExtras(_launchData.targetPoint, _launchData.extraShots);
        }
        Delay(0.1f, _launchFromOwner ??= LaunchFromOwner);
    }

    void LaunchFromOwner()
    {
        if (ownerGo.Exists())
        {
            Launch(ownerGo.Transform.Position, _launchData);
        }
        else
        {
            Sleep();
        }
    }

    void LaunchExtras(Vector2 target, int extraShots)
    {
        if (extraShots % 2 == 1)
        {
            LaunchExtra(target, BendType.FRONT, -1);
        }
        else if (extraShots > 0)
        {
            LaunchExtra(target, BendType.FRONT, 2);
            LaunchExtra(target, BendType.FRONT, -2);
        }
        if (extraShots > 2)
        {
            LaunchExtra(target, BendType.UP, 1);
            LaunchExtra(target, BendType.DOWN, 1);
        }
        LaunchExtra(target, BendType.UP, 0);
        LaunchExtra(target, BendType.DOWN, 0);
    }

    void LaunchExtra(Vector2 targetPoint, BendType bend, int bendIndex)
    {
        MagicDadedAttack extra = (MagicDadedAttack)MagicControl.I!.Prepare(path, ownerGo, Transform.Position, spell);
        extra._launchData = new LaunchData(targetPoint, bend, bendIndex, extraShots: 0, isSplit: false);
        extra.Execute(_dmg);
    }

    /// <summary>A bolt's target and arc. <c>isSplit</c> marks the first bolt of a fan.</summary>
    /// <param name="bendIndex">A larger index gives a wider arc. For FRONT, a negative index bends to the other side.</param>
    readonly record struct LaunchData(Vector2 targetPoint, BendType bend, int bendIndex, int extraShots, bool isSplit);
}
