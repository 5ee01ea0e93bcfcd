namespace Brimquaver.Heroes;

/// <summary>Draws a white outline around the hero near enemies, so that the hero stands out in a crowd.</summary>
sealed class HeroHalo : Component
{
    /// <summary>Outline width in world units.</summary>
    const float _kWidth = 0.07f;

    /// <summary>Seconds for the outline to appear. It shrinks much more slowly, to avoid flicker.</summary>
    const float _kGrowTime = 0.08f;
    const float _kShrinkTime = 0.7f;

    /// <summary>Side of the square around the hero in which enemies count.</summary>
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
