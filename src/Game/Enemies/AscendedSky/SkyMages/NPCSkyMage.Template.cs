namespace Brimquaver.Enemies;

// Builds the game objects: body, visuals and effects.
public partial class NPCSkyMage
{
    protected static readonly Vector2 _kSize = new(1.1f, 2.7f);

    [Template("Assets/Prefabs/Level/Objects/NPC/AscendedSky/NPCSkyMage")]
    static void Build(GameObject mage)
    {
        Build<NPCSkyMage>(mage, LevelObjectType.NPC_SKY_MAGE, "enemies/ascended-sky/sky-mage", _kSize);
    }

    /// <summary>Builds the knockback blast around the mage. Its hit area is slightly smaller than its effect.</summary>
    [Template(_kPush)]
    static void BuildPush(GameObject push)
    {
        push.BuildBlast(Shape.Circle(_kPushRange - 0.4f), "mage_push", 0.8f, VFXHitEffect.EffectColor.CYAN, push: new Vector2(16f, 10f));
    }
}
