namespace Brimquaver.Heroes;

/// <summary>A hero who sends out birds of fire. The omega attack is a chain of birds, the last of which stays to orbit the hero.</summary>
public sealed class HeroPhoenix : HeroKind
{
    /// <summary>Phoenix's skins.</summary>
    public enum SkinType
    {
        FEMALE_BASE = 0,
        MALE_BASE = 1,
        FROZEN_SPARK = 2,
        FROZEN_FLAME = 3,
    }

    /// <summary>Orbit speed of the guarding birds, in turns per second.</summary>
    const float _kOrbitSpeed = 0.35f;

    /// <summary>The birds that orbit the hero, oldest first.</summary>
    public List<MagicPhoenix> guardingPhoenixes { get; } = [];

    /// <summary>Orbit position of the first bird, from 0 to 1.</summary>
    public float flyAroundProgress { get; private set; }

    protected override string SkinSuffix => (SkinType)skinIndex is SkinType.FROZEN_SPARK or SkinType.FROZEN_FLAME ? "_FROZEN" : "";

    protected override void OnFixedStep()
    {
        base.OnFixedStep();
        flyAroundProgress = (flyAroundProgress + _kOrbitSpeed * TimeX.fdtHero) % 1f;
    }

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        ((MagicPhoenix)magic).SetLaunchData(targetPos, data!.GetDmg().Secondary, isOmega);
    }
}
