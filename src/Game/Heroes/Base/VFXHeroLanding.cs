namespace Brimquaver.Heroes;

/// <summary>The dust raised when the hero lands.</summary>
public sealed class VFXHeroLanding : MagicEffect
{
    public const string kPath = "Assets/Prefabs/Level/Effects/Heroes/VFXHeroLanding";

    /// <summary>Minimum seconds in the air for a landing to raise dust.</summary>
    public const double kLeastFall = 0.3;

    static readonly MagicPoolTier[] _kTiers = [new(Count: 2, Seconds: 30f)];

    public override IReadOnlyList<MagicPoolTier> Reusability => _kTiers;

    [Template(kPath)]
    static void Build(GameObject root) => Build<VFXHeroLanding>(root, "land", length: 0.5f).timeLayer = TimeX.TimeLayer.HERO;
}
