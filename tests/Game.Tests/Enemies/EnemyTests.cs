/*
 * Checks what an enemy is made of: its armor, its saved form and its asset addresses. The first
 * two tests dress an enemy while the arena creates it, set its level and then start its logic, and
 * the last one only asks the static tables of the enemy class. Results are joined into one string
 * or tuple, so a failure shows the values together.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.Level.LevelObject.Type;

namespace Brimquaver.Enemies.Tests;

public sealed class EnemyTests
{
    /// <summary>Checks an enemy's initial health and shield, and the number of armor layers that each hit removes.</summary>
    [Theory]
    [InlineData(NPC_WITCH, 2, 2, 1f, new[] { 239, 1, 240 }, "240 + 480: 0 1 1, 0 pieces on")]
    [InlineData(NPC_BOSS_WITCH, 0, 3, 1.5f, new[] { 2024, 1, 2025, 1 }, "8100 + 0: 0 1 1 0, 1 pieces on")]
    [InlineData(NPC_SQUID_BALL, 2, 0, 1f, new[] { 50 }, "100 + 0: 0, 0 pieces on")]
    [InlineData(NPC_WITCH, 4, 2, 2f, new[] { 1, 1000 }, "384 + 1536: 0 2, 2 pieces on")]
    [InlineData(NPC_WITCH, 4, 2, 1f, new[] { 960 }, "240 + 960: 4, 0 pieces on")]
    public void ArmorComesOffInLayers(LevelObjectType type, int level, int layers, float difficulty, int[] hits, string expected)
    {
        using Arena arena = new(difficulty);
        List<NpcArmor> pieces = [];
        // The armor is put on inside the callback, and the list of pieces is kept so that the test
        // can count later which still exist.
        Brute enemy = arena.Add<Brute>(x: 0f, made =>
        {
            made.prefType = type;
            pieces = made.WearArmor(layers);
        });
        enemy.SetArmorLevel(level);
        enemy.StartLogic();
        string start = $"{enemy.CurrentHealth} + {enemy.Shield}";
        int lost = 0;
        enemy.onArmorLayerRemoved += count => lost += count;
        // Nothing is hit yet, because the query runs only when it is joined below. It must be read
        // just once, since reading it again would deal the damage again.
        IEnumerable<int> results = hits.Select(hit =>
        {
            lost = 0;
            // A layer falls when the damage adds up to its share. The witch of level 2 has a
            // shield of 480, so 240 per layer: 239 removes none, 1 more removes the first. The
            // boss has no shield and loses a layer per 2025 of its 8100 health.
            enemy.TakeDamage(new DamageInfo(hit));
            return lost;
        });
        string layersLost = string.Join(' ', results);
        // Stops the enemy, then allows 5 seconds for the removed pieces to disappear before the
        // rest are counted.
        enemy.Enabled = false;
        arena.Play(5);
        Assert.Equal(expected, $"{start}: {layersLost}, {pieces.Count(static piece => piece.Exists())} pieces on");
    }

    /// <summary>Duplicates the enemy as the level editor does.</summary>
    [Fact]
    public void ADuplicateSerializesLikeTheOriginal()
    {
        using Arena arena = new();
        Brute enemy = arena.Add<Brute>(x: 0f, static made =>
        {
            made.prefType = NPC_WITCH;
            made.WearArmor(2);
        });
        enemy.LoadJson(JsonValue.Parse("""{ "pos": "3,4", "type": 5, "level": 2, "has_soul": true }"""));
        Brute copy = (Brute)enemy.Duplicate();
        copy.StartLogic();
        Assert.Equal(enemy.Raw().ToString(), copy.Raw().ToString());
        // Equal texts could be equally wrong, so the loaded values are also checked on the copy
        // itself.
        Assert.Equal((new Vector2(3f, 4f), 480, true), (copy.Transform.Position, copy.Shield, copy.hasSoul.v));
    }

    /// <summary>
    /// Expects level prefab, icon and visuals in this order, without their common folders. A boss
    /// may share icon and visuals with the ordinary kind, the obelisk has no visuals, and a type
    /// that is not an NPC leaves all three empty.
    /// </summary>
    [Theory]
    [InlineData(NPC_FROZEN_STATUE, "FrozenFrenzy/NPCFrozenStatue, NPCFrozenStatue_Icon.png, FrozenFrenzy/NPCFrozenStatue_Visuals")]
    [InlineData(NPC_BOSS_WITCH, "BrokenWorld/NPCBossWitch, NPCWitch_Icon.png, BrokenWorld/NPCWitch_Visuals")]
    [InlineData(GUARDIAN_BOSS_FEAR, "MirrorSands/GuardianBossFear, GuardianBossFear_Icon.png, MirrorSands/GuardianBossFear_Visuals")]
    [InlineData(BOSS_OBELISK, "BrokenWorld/BossObelisk, BossObelisk_Icon.png, ")]
    [InlineData(SOUL_SPHERE, ", , ")]
    public void EachTypeHasItsAssetAddresses(LevelObjectType type, string expected)
    {
        Dict<LevelObjectType, LevelObject.ObjectMeta> map = [];
        NPC.AddObjectMetas(map);
        // The total changes with the list of registered types, so adding one means raising this
        // number.
        Assert.Equal(29, map.Count);
        LevelObject.ObjectMeta? meta = map.GetValueOrDefault(type);
        string addresses = $"{meta?.GetLevelPath()}, {meta?.mmIconPath}, {NPC.GetVisualsPath(type)}";
        Assert.Equal(expected, addresses.Replace("Assets/Prefabs/Level/Objects/NPC/", "").Replace("Assets/Textures/Global/NPC/", ""));
    }
}
