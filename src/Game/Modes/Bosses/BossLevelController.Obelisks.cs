namespace Brimquaver.Modes;

// The obelisk hunt. The more trophies it pays, the more of its two obelisks are golden.
public partial class BossLevelController
{
    const int _kObelisks = 2;
    const int _kObeliskArmorLevel = 3;
    const float _kObeliskPortalScale = 1.7f;
    const float _kObeliskThiefPeriod = 0.25f;

    /// <summary>Height above the ground for obelisks that have no mark in the level.</summary>
    const float _kObeliskHeight = 3f;

    void CreateObelisks()
    {
        IEnumerable<Vector2> marked = FindMarks().Select(static mark => mark.Transform.Position);
        IEnumerable<Vector2> spare = _summonPositions.Select(static position => position.pos + new Vector2(0f, _kObeliskHeight)).Reverse();
        int golden = CurrentHunt.GetTrophiesCount() - 1;
        foreach ((int index, Vector2 place) in marked.Concat(spare).Take(_kObelisks).Index())
        {
            _undefeatedBosses++;
            NPCPortal.Spawn(
                LevelObjectType.BOSS_OBELISK, _kObeliskArmorLevel, place, portal: null, sequence: null,
                index < golden ? MakeGolden : null, hasSoul: true, _kObeliskPortalScale);
        }

        static void MakeGolden(List<NPC>? spawned) => spawned?.ForEach(static obelisk => obelisk.SetGoldenBlessing(_kObeliskThiefPeriod));
    }
}
