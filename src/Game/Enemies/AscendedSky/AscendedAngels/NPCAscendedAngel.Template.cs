namespace Brimquaver.Enemies;

// Builds the game objects: body, visuals and effects.
public partial class NPCAscendedAngel
{
    protected static readonly Vector2 _kSize = new(1.2f, 2.6f);

    /// <summary>Builds an angel with a kinematic body, so that it passes through obstacles.</summary>
    protected static void Build<T>(GameObject angel, LevelObjectType type, string rig, float scale) where T : NPCAscendedAngel, new()
    {
        Build<T>(angel, type, rig, _kSize * scale);
        angel.Get<Body>()!.Kind = BodyKind.Kinematic;
    }

    [Template("Assets/Prefabs/Level/Objects/NPC/AscendedSky/NPCAscendedAngel")]
    static void Build(GameObject angel)
    {
        Build<NPCAscendedAngel>(angel, LevelObjectType.NPC_ASCENDED_ANGEL, "enemies/ascended-sky/ascended-angel", scale: 1f);
    }
}
