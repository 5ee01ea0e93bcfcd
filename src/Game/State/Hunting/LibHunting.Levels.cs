using BossInfo = Brimquaver.Modes.BossLevelController.BossInfo;

namespace Brimquaver.State;

public sealed partial class LibHunting
{
    const int _kBossesPerHunt = 4;

    /// <summary>Every third part of the boss hunt takes place in a guardian's world.</summary>
    const int _kPartsPerGuardian = 3;

    /// <summary>Selects the level of a hunt's next part.</summary>
    public void SetupLevelMeta(Type type)
    {
        G.levelContext.huntingType = type;
        G.levelMeta = type == Type.OBELISK ? PickObeliskLevel() : PickBossLevel();
    }

    /// <summary>Returns the bosses of the current boss hunt level, picked at random from the unlocked worlds.</summary>
    public Queue<BossInfo> GetBossesQueue()
    {
        List<World.Type> worlds = LibAdventure.I.GetUnlockedWorlds().FindAll(static world => !World.IsGuardian(world));
        // Parts that pay more than one trophy are fought against champions.
        bool isGolden = GetData(G.levelContext.huntingType).GetTrophiesCount() > 1;
        Queue<BossInfo> bosses = [];
        for (int i = 0; i < _kBossesPerHunt; i++)
        {
            bosses.Enqueue(new BossInfo { type = World.Bosses(worlds.Pick())!.Pick(), hasTwoAbilities = true, isGolden = isGolden });
        }
        return bosses;
    }

    static LevelMeta PickObeliskLevel()
    {
        // Parts that pay two trophies use a different level.
        int index = I.GetData(Type.OBELISK).GetTrophiesCount().isEven().Bit(1);
        return G.levels[World.Type.BROKEN_WORLD].huntings[index];
    }

    static LevelMeta PickBossLevel()
    {
        bool isGuardian = (I.GetData(Type.BOSS).levelIndex.v + 1) % _kPartsPerGuardian == 0;
        List<World.Type> others = World.Type.COUNT.ToList().FindAll(static world => !World.IsGuardian(world));
        World.Type world = isGuardian ? World.Type.FIRE_LAIR : others.Pick();
        return G.levels[world].procedural[LevelMeta.ModeType.BOSS];
    }
}
