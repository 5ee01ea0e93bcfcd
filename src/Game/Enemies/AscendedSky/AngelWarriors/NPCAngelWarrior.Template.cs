namespace Brimquaver.Enemies;

// Builds the game objects: body, visuals and effects.
public partial class NPCAngelWarrior
{
    protected static readonly Vector2 _kSize = new(1.1f, 2.8f);

    [Template("Assets/Prefabs/Level/Objects/NPC/AscendedSky/NPCAngelWarrior")]
    static void Build(GameObject warrior)
    {
        Build<NPCAngelWarrior>(warrior, LevelObjectType.NPC_ANGEL_WARRIOR, "enemies/ascended-sky/angel-warrior", _kSize);
    }
}
