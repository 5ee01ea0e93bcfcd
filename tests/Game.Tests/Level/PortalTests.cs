/*
 * Runs small levels written as JSON records in a headless game and checks when portals spawn
 * enemies and what their deaths set off. Play wraps a test's records together with the ground
 * records in Stage, and the test then launches a phase itself or lets the portal start on its own.
 * Game time moves only through calls such as Play, Hold and WaitUntil, so a sequence of waits is
 * an exact timetable. The results are read back from LevelController through Enemies, which asks
 * the level anew at each use.
 */
namespace Brimquaver.Level.Tests;

/// <summary>Enemy portals: spawn timing, and the actions that follow a cleared phase. The hero stands far away, out of the enemies' reach.</summary>
public class PortalTests
{
    /// <summary>
    /// These are bare array elements without the outer brackets, because Play joins them to the
    /// test's own records with a comma. They take the ids 1 to 3, so the tests number their objects
    /// from 4.
    /// </summary>
    const string Stage = """
        {"id":1,"pos":"-60,1.65","type":11},{"id":2,"pos":"-60,-2","type":27,"width":9},{"id":3,"pos":"0,-2","type":27,"width":30}
        """;

    /// <summary>
    /// Launches phase 0 of the object with id 5. A test that uses it has to give that id to the
    /// portal it means, as here the portal at x = 9 or the one that its spawn chance removes.
    /// </summary>
    const string StartOther = """{"tt":2,"obj_id":"npc_portal","act_id":"start_phase","in":{"id":5,"i":0}}""";

    /// <summary>
    /// Times are whole seconds, rounded up. In the first case the gap of 2 puts the first enemy in
    /// the third second, the period of 4 gives 7, and the next group's gap of 3 gives 10. In the
    /// second case the empty group's gap of 9 is not waited for, so 3 is followed by 4. In the
    /// third case the group without a gap comes five seconds after the first, at 7.
    /// </summary>
    [Theory]
    [InlineData("in groups", """{"gaps":[2,3],"npcs":[{"type":7,"count":2,"period":4},{"type":7,"count":1}]}""", "3 7 10")]
    [InlineData("without an empty group", """{"gaps":[2,9,1],"npcs":[{"type":7,"count":1},{"type":7,"count":0},{"type":7,"count":1}]}""", "3 4")]
    [InlineData("with a gap left out", """{"gaps":[1],"npcs":[{"type":7,"count":1},{"type":7,"count":1}]}""", "2 7")]
    public void EnemiesSpawnOnSchedule(string how, string sequence, string expected)
    {
        using HeadlessGame game = Play($$"""{"id":4,"pos":"0,2.6","type":6,"phase_ind":-1,"phases":[{"sequences":{{sequence}} }]}""");
        ((NPCPortal)LevelController.I!.GetLoadedLevelObject(4)!).LaunchPhase(0);
        List<int> times = [];
        int known = 0;
        // Samples twelve seconds in steps of a tenth. An enemy first seen at step 21 to 30 is
        // recorded as 3, and two that appear in one step give the same number twice.
        // Enumerable.Repeat throws on a negative count, so no enemy may vanish during the run.
        for (int tenth = 0; tenth < 120; tenth++)
        {
            int count = Enemies.Count;
            times.AddRange(Enumerable.Repeat((int)Math.Ceiling(tenth / 10f), count - known));
            known = count;
            game.Play(0.1);
        }
        Assert.True(expected == string.Join(' ', times), $"{how}: {string.Join(' ', times)}");
    }

    [Theory]
    [InlineData("a hidden portal", 0, 1)]
    [InlineData("a level above the highest", 4, 4)]
    public void APhaseSpawnsDespite(string what, int level, int expected)
    {
        using HeadlessGame game = Play(
            $$$"""{"id":4,"pos":"0,2.6","type":6,"phase_ind":-1,"phases":[{"sequences":{"gaps":[0],"npcs":[{"type":{{{(int)LevelObjectType.NPC_SQUID_BALL}}},"count":1,"lvl":{{{level}}} }]}}]}""");
        NPCPortal portal = (NPCPortal)LevelController.I!.GetLoadedLevelObject(4)!;
        // The level doubles as the switch: the case with level 0 hides the portal before the
        // launch, and the one with level 4 leaves it visible.
        portal.ActSetActive(isActive: level > 0, isAnimated: false);

        portal.LaunchPhase(0);
        game.Play(2);

        // One number is compared with both the enemies present and the portal's own soul count. At
        // level 4 a single spawn has to account for four of each.
        Assert.True((expected, expected) == (Enemies.Count, portal.GetSoulsCount()), $"{what}: {Enemies.Count}");
    }

    /// <summary>The last death of a phase runs its actions, and the exit stays closed while spawns are pending.</summary>
    [Fact]
    public void AClearedPhaseStartsTheNextPortal()
    {
        using HeadlessGame game = Play(
            $$$"""
            {"id":4,"pos":"0,2.6","type":6,"actions":[{{{StartOther}}}],"phases":[{"sequences":{"gaps":[0],"npcs":[{"type":7,"count":2,"period":1}]}}]},
            {"id":5,"pos":"9,2.6","type":6,"phase_ind":-1,"phases":[{"sequences":{"gaps":[1],"npcs":[{"type":7,"count":1}]}}]},
            {"id":6,"pos":"-57,1.65","type":12}
            """);
        game.Play(2);
        Assert.Equal(2, Enemies.Count);
        // One enemy of two is left. Eight seconds are ample for the second portal's gap of 1, so a
        // single enemy afterwards shows that the actions have not run yet.
        Enemies[0].TakeCriticalDmg();
        game.Play(8);
        Assert.Single(Enemies);
        Enemies[0].TakeCriticalDmg();
        game.Play(8.5);
        // The second portal stands at x = 9 and the first at x = 0, so the range tells which of
        // them has spawned this enemy.
        Assert.InRange(Enemies.Single().Transform.Position.X, 3f, 11f);
        game.Hold(Key.D, 0.6);
        Assert.True(LevelController.I!.hero.Exists());

        // The walk has already brought the hero towards the exit, and no key is held from here on.
        // The death of the last enemy alone has to let him leave.
        Enemies[0].TakeCriticalDmg();
        game.Play(11);
        Assert.Equal(SceneSwitch.kSceneMenu, game.Host.Loop.Scenes.Current.Name);
    }

    [Fact]
    public void KillingTheLastEnemyBringsPendingSpawnsForward()
    {
        using HeadlessGame game = Play(
            """
            {"id":4,"pos":"0,2.6","type":6,"phases":[{"sequences":{"gaps":[50],"npcs":[{"type":7,"count":1}]}}]},
            {"id":5,"pos":"9,2.6","type":6,"phases":[{"sequences":{"gaps":[54],"npcs":[{"type":7,"count":1}]}}]},
            {"id":6,"pos":"0,2","type":7}
            """);
        NPCPortal first = (NPCPortal)LevelController.I!.GetLoadedLevelObject(4)!;
        NPCPortal second = (NPCPortal)LevelController.I.GetLoadedLevelObject(5)!;

        // Both portals still have about 50 and 54 seconds to wait. The first must now spawn within
        // ten, and the second must keep its distance of 54 - 50 = 4 seconds.
        Enemies.Single().TakeCriticalDmg();

        Assert.True(game.WaitUntil(first.IsSpawning, seconds: 10));
        Assert.Equal(4f, second.TimeLeftBeforeSpawn(), tolerance: 0.1f);
    }

    [Fact]
    public void AStationaryEnemySpawnsBesideOneThatIsStillAlive()
    {
        using HeadlessGame game = Play("""{"id":4,"pos":"0,2.6","type":6,"phases":[{"sequences":{"gaps":[0],"npcs":[{"type":14,"count":3,"period":12}]}}]}""");
        // Spawns come at about 0, 12 and 24 seconds, so two enemies stand here. The one nearer to
        // the centre is removed, and twelve more seconds bring the third while the outer one is
        // still alive.
        game.Play(13);
        Stationary().MinBy(static enemy => MathF.Abs(enemy.Transform.Position.X))!.TakeCriticalDmg();
        game.Play(12);

        Assert.Equal(2, Stationary().Count);
        Assert.All(Stationary(), static enemy => Assert.InRange(MathF.Abs(enemy.Transform.Position.X), 1f, 2f));

        static List<NPC> Stationary() => Enemies.FindAll(static enemy => enemy.Profile.IsRoot);
    }

    /// <summary>The hero lands in a trigger with the action, and then walks to the exit.</summary>
    [Theory]
    [InlineData("an enemy removed by its spawn chance", """{"id":5,"pos":"0,2","type":7,"spawn_chance":0}""", "")]
    [InlineData("a destroyed enemy", """{"id":5,"pos":"0,2","type":7}""", """{"tt":2,"obj_id":"lo","act_id":"destroy","in":{"id":5}}""")]
    [InlineData("a hidden enemy", """{"id":5,"pos":"0,2","type":7}""", """{"tt":2,"obj_id":"lo","act_id":"set_active","in":{"id":5}}""")]
    [InlineData("a destroyed portal with a spawn pending", """{"id":5,"pos":"0,2.6","type":6}""", """{"tt":2,"obj_id":"lo","act_id":"destroy","in":{"id":5}}""")]
    [InlineData("a portal removed by its spawn chance", """{"id":5,"pos":"0,2.6","type":6,"spawn_chance":0}""", StartOther)]
    [InlineData("destroy aimed at the hero", """{"id":5,"type":18}""", """{"tt":1,"obj_id":"lo","act_id":"destroy"}""")]
    [InlineData("set_active aimed at the hero", """{"id":5,"type":18}""", """{"tt":1,"obj_id":"lo","act_id":"set_active"}""")]
    public void TheHeroCanLeaveAfter(string what, string record, string action)
    {
        using HeadlessGame game = Play($$"""{{record}},{"id":6,"pos":"-53,1.65","type":12},{"id":7,"pos":"-57.5,1.2","type":9,"actions":[{{action}}]}""");
        game.Hold(Key.D, 0.6);
        game.Play(3);
        // Fetched before the second walk, because the message below is built even when the
        // assertion holds, and by then the hero's scene may be gone.
        Hero hero = game.Hero;
        game.Hold(Key.D, 1.2);
        Assert.True(game.WaitUntil(() => game.SceneName == SceneSwitch.kSceneMenu, seconds: 3), $"{what}: x = {hero.Transform.Position.X}");
    }

    static List<NPC> Enemies => LevelController.I!.GetNpcsInBox(new VectorBox(Vector2.Zero, new Vector2(500f)));

    static HeadlessGame Play(string portals) => HeadlessGame.InLevel($$"""{"level_objects":[{{Stage}},{{portals}}]}""");
}
