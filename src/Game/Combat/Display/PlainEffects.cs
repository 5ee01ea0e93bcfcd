namespace Brimquaver.Combat;

/// <summary>Templates of pooled effects that need no class of their own.</summary>
static class PlainEffects
{
    [Template(AddressLib.Level.Hero.magicLuckyStrike)]
    static void BuildLucky(GameObject root)
    {
        root.BuildSign("lucky", length: 1f, TimeX.TimeLayer.HERO).prefParticles[0].Transform.LocalPosition = new Vector2(0f, 1.5f);
    }

    [Template(AddressLib.Level.vfxOracleVision)]
    static void BuildOracleVision(GameObject root) => root.BuildSign("oracle_vision", length: 2f, TimeX.TimeLayer.ENVIRONMENT);
}
