namespace Brimquaver.Enemies;

/// <summary>The burst in which many magics of the Ascended Sky end.</summary>
static class SkyExplosion
{
    const string _kTemplate = "Assets/Prefabs/Level/Effects/NPC/AscendedSky/Magic_AscendedSky_Explosion";

    /// <summary>Hits the hero once, even if whoever cast the magic is gone by now.</summary>
    public static void Burst(this Magic cause, int dmg, float scale = 1f)
    {
        Magic burst = MagicControl.I!.Prepare(_kTemplate, cause.ownerGo, cause.Transform.Position);
        burst.dmgSource = DamageInfo.Source.NPC;
        burst.Execute(dmg);
        burst.Transform.LocalScale = new Vector2(scale);
    }

    [Template(_kTemplate)]
    static void Build(GameObject burst) => burst.BuildBlast(Shape.Circle(1.5f), "sky_burst", 0.8f, VFXHitEffect.EffectColor.CYAN);
}
