namespace Brimquaver.Enemies;

// Builds the game objects: body, visuals and effects.
public partial class NPCAscendedGiant
{
    static readonly Vector2 _kSize = new(1.6f, 3f);

    /// <param name="scale">Size relative to the regular giant.</param>
    protected static void Build<T>(GameObject giant, LevelObjectType type, string rig, float scale) where T : NPCAscendedGiant, new()
    {
        T made = Build<T>(giant, type, rig, _kSize * scale);
        made.prefCastPos = made._prefAppearance!.GameObject.AddChild("CastPos").Transform;
        BoneFollower.Add(made.prefCastPos.GameObject, made._prefSpine.prefSpine, "prefCastPos");
    }

    [Template("Assets/Prefabs/Level/Objects/NPC/AscendedSky/NPCAscendedGiant")]
    static void Build(GameObject giant)
    {
        Build<NPCAscendedGiant>(giant, LevelObjectType.NPC_ASCENDED_GIANT, "enemies/ascended-sky/ascended-giant", scale: 1f);
    }
}
