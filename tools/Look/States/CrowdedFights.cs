/*
 * Opens the boss level of a world with one hero and spawns a row of enemies around that hero, for
 * every pairing of six worlds with six heroes.
 */
namespace Look;

/// <summary>Each hero among many enemies in each world, for judging whether a busy fight stays readable.</summary>
sealed class CrowdedFights : IStateSet
{
    static readonly string[] _kHeroes = ["ash", "daded", "draxie", "garlic", "lexie", "phoenix"];

    static readonly World.Type[] _kEnemyWorlds = [World.Type.BROKEN_WORLD, World.Type.ASCENDED_SKY, World.Type.FROZEN_FRENZY];

    public IEnumerable<LookState> States =>
        from world in _kEnemyWorlds.Concat([World.Type.FIRE_LAIR, World.Type.MIRROR_SANDS, World.Type.EDGE])
        from hero in _kHeroes
        select new LookState($"Crowds/{world}/{hero}", game => Open(game, world, hero), 3f);

    static void Open(HeadlessGame game, World.Type world, string hero)
    {
        game.WaitForBoot();
        game.EnterLevel(G.levels[world].procedural[LevelMeta.ModeType.BOSS], hero);
        LevelSquad.I.AddAbility(LibAbility.I.GetData(LibAbility.Type.WHIRLWIND)!);
        LevelSquad.I.AddAbility(LibAbility.I.GetData(LibAbility.Type.SUN_RAYS)!);
        // Fire Lair, Mirror Sands and Edge are not in the enemy list, so their crowd comes from a
        // world picked from that list.
        World.Type home = _kEnemyWorlds.Contains(world) ? world : _kEnemyWorlds.Pick();
        List<LevelObjectType> kinds = [.. World.NPCs(home)!, .. World.Bosses(home)!.Take(2), .. World.NPCs(home)!];
        foreach ((int index, LevelObjectType kind) in kinds.Index())
        {
            // Spawns stand 1.8 apart and 2 above the hero. With 10 kinds the offsets run from -9
            // to 7.2.
            Vector2 position = game.Hero.Center() + new Vector2(1.8f * (index - kinds.Count / 2f), 2f);
            NPCPortal.Spawn(kind, index % 3, position, portal: null, sequence: null, null, hasSoul: true, 1f);
        }
    }
}
