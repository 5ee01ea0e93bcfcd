namespace Brimquaver.Heroes;

/// <summary>Draws a white line around the hero while he is close to enemies, so that he stands out from a crowd of dark figures.</summary>
sealed class HeroHalo : Component
{
    /// <summary>In world units.</summary>
    const float _kWidth = 0.07f;

    /// <summary>In seconds. It comes at once and goes slowly, so that it does not flicker.</summary>
    const float _kGrowTime = 0.08f;
    const float _kShrinkTime = 0.7f;

    /// <summary>The side of the square around the hero in which enemies count.</summary>
    const float _kReach = 3f;

    public SkeletonAnimation prefSpine = null!;

    protected override void OnFrame()
    {
        bool isCrowded = IsEnemyNear();
        float step = _kWidth * TimeX.dtHero / (isCrowded ? _kGrowTime : _kShrinkTime);
        prefSpine.HaloWidth = prefSpine.HaloWidth.TowardValue(step, isCrowded ? _kWidth : 0f);
    }

    bool IsEnemyNear()
    {
        if (LevelController.I is not { } level)
        {
            return false;
        }
        Box surroundings = Box.Around(Transform.Position, _kReach, _kReach);
        foreach (NPC npc in level.AliveNpcs)
        {
            if (npc.Exists() && npc.Physics?.Collider.Bounds.Overlaps(surroundings) == true)
            {
                return true;
            }
        }
        return false;
    }
}
