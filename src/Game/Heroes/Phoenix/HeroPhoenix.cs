namespace Brimquaver.Heroes;

/// <summary>He sends birds of fire. An omega attack is a chain of them, and the last stays with him.</summary>
public sealed class HeroPhoenix : HeroKind
{
    public enum SkinType
    {
        FEMALE_BASE = 0,
        MALE_BASE = 1,
        FROZEN_SPARK = 2,
        FROZEN_FLAME = 3,
    }

    /// <summary>How much of a round the guardians fly in a second.</summary>
    const float _kOrbitSpeed = 0.35f;

    /// <summary>The birds that circle him, the oldest first.</summary>
    public List<MagicPhoenix> guardingPhoenixes { get; } = [];

    /// <summary>Where the first of them belongs, as a share of a round.</summary>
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
