/*
 * Feeds level files written as JSON strings to a headless game and checks how it copes with them.
 * Files that cannot be played must show a reason and lead back to the menu, and files over a size
 * limit must be refused. Files with extreme numbers or single bad records must still load and keep
 * units within bounds. Most cases join the constants EnterPortal and Ground with the records under
 * test, so that the rest of the level is valid.
 */
namespace Brimquaver.Level.Tests;

/// <summary>Level files come from players. Whatever a file contains, the game must be able to return to the menu.</summary>
public class BadLevelTests
{
    const string EnterPortal = """{"id":1,"pos":"0,1.65","type":11}""";
    const string Ground = """{"id":2,"pos":"0,-2","type":27,"width":9}""";

    [Theory]
    [InlineData("no JSON", "so long", "This level is too broken to be played.")]
    [InlineData("a text where objects should be", """{"level_objects":"none"}""", "This level is too broken to be played.")]
    [InlineData("nothing at all", """{"level_objects":[]}""", "This level has no enter portal. Place one in the editor.")]
    [InlineData("only ground", $$"""{"level_objects":[{{Ground}}]}""", "This level has no enter portal. Place one in the editor.")]
    [InlineData("a number in place of a level", "5", "This level is too broken to be played.")]
    public void AnUnplayableLevelReturnsToTheMenu(string what, string file, string reason)
    {
        using HeadlessGame game = HeadlessGame.InLevel(file);
        // Assert.True is used because it can print the case's description when it fails.
        Assert.True(game.Texts.Contains(reason), what);
        game.Click("OK");
        game.Play(2);
        Assert.Equal(SceneSwitch.kSceneMenu, game.Host.Loop.Scenes.Current.Name);
    }

    /// <summary>
    /// The second case asks for 200 * 200 = 40,000 units of ground in total. The third has
    /// kMaxRecords + 1 records, because the enter portal counts as one.
    /// </summary>
    [Theory]
    [InlineData("""{"type":27,"width":200}""", 10_000)]
    [InlineData("""{"type":27,"width":200}""", 200)]
    [InlineData("""{"type":7}""", LevelLimits.kMaxRecords)]
    public void ALevelThatIsTooLargeIsRefused(string record, int count)
    {
        using HeadlessGame game = HeadlessGame.InLevel($$"""{"level_objects":[{{EnterPortal}},{{string.Join(',', Enumerable.Repeat(record, count))}}]}""");
        Assert.Contains(G.lang.levelIsBroken, game.Texts);
    }

    /// <summary>Without the limit, this file freezes the game within seconds.</summary>
    [Fact]
    public void PortalsWaitWhileTooManyEnemiesAreAlive()
    {
        // Each portal asks for 1000 enemies with no delay between them, so the 100 portals ask for
        // 100,000.
        const string Portal = """{"type":6,"pos":"5,2","has_souls":false,"phases":[{"sequences":{"gaps":[0],"npcs":[{"type":7,"count":1000,"period":0}]}}]}""";
        using HeadlessGame game = HeadlessGame.InLevel($$"""{"level_objects":[{{EnterPortal}},{{Ground}},{{string.Join(',', Enumerable.Repeat(Portal, 100))}}]}""");
        game.Play(2);
        // Copied into a new list, because AliveNpcs changes while the enemies are destroyed below.
        List<NPC> first = [.. LevelController.I!.AliveNpcs];
        Assert.Equal(LevelLimits.kMaxPortalEnemies, first.Count);

        first.ForEach(static enemy => enemy.ActDestroy());
        game.Play(2);
        // The portals fill the freed places and stop at the same limit, so waiting enemies are
        // delayed and not lost.
        Assert.Equal(LevelLimits.kMaxPortalEnemies, LevelController.I.AliveNpcs.Count);
    }

    [Theory]
    [InlineData(World.Type.BROKEN_WORLD, LevelMeta.ModeType.SURVIVAL, """{"id":1,"type":11},{"id":2,"type":7},{"id":3,"type":7,"pos":"0,1e7"}""")]
    [InlineData(World.Type.BROKEN_WORLD, LevelMeta.ModeType.SURVIVAL, """{"id":1,"type":11},{"id":2,"type":57,"angle":"NaN"}""")]
    [InlineData(
        World.Type.BROKEN_WORLD, LevelMeta.ModeType.SURVIVAL, """{"id":1,"type":11},{"id":2,"type":7,"level":2000000000},{"id":3,"type":45,"scale":["NaN",1]},{"id":4,"type":29,"scale":"NaN"}""")]
    [InlineData(World.Type.MIRROR_SANDS, LevelMeta.ModeType.BOSS, """{"id":1,"type":11,"pos":"1e8,77"},{"id":2,"type":17}""")]
    [InlineData(World.Type.MIRROR_SANDS, LevelMeta.ModeType.BOSS, """{"id":1,"type":11,"pos":"0,77"},{"id":2,"type":17,"objs":[0]}""")]
    [InlineData(World.Type.FIRE_LAIR, LevelMeta.ModeType.BOSS, """{"id":1,"type":11,"pos":"0,2"},{"id":2,"type":20},{"id":3,"type":18,"pos":"30,0"}""")]
    public void ExtremeValuesKeepEverythingInBounds(World.Type world, LevelMeta.ModeType mode, string records)
    {
        using HeadlessGame game = HeadlessGame.InLevel($$"""{"level_objects":[{{records}}]}""", world, mode);
        // The fire lair must keep units within 50 of the origin. Elsewhere the coordinate limit
        // applies, with 50 to spare for movement.
        float reach = world == World.Type.FIRE_LAIR ? 50f : LevelLimits.kMaxCoordinate + 50f;
        // The loop ends early if the level is left, since the checks make sense only inside it.
        for (int second = 0; second < 12 && game.SceneName == SceneSwitch.kSceneLevel; second++)
        {
            // A NaN position fails as well, because comparison ranks NaN below every number and so
            // outside the range.
            Assert.All(HeadlessGame.FindAll<Unit>(), unit => Assert.InRange(unit.Transform.Position.Length(), 0f, reach));
            // The mirror sands need exactly two floor pieces at every check, and the other worlds
            // none.
            Assert.Equal(world == World.Type.MIRROR_SANDS ? 2 : 0, HeadlessGame.FindAll<LevelLayoutEndlessFloor>().Count);
            game.Play(1);
        }
    }

    /// <summary>Invalid records are skipped or clamped, and the hero still spawns.</summary>
    [Theory]
    [InlineData("null")]
    [InlineData("""{"type":9999}""")]
    [InlineData("""{"type":68}""")]
    [InlineData("""{"type":27,"width":1000000000,"pos":"0,-9"}""")]
    [InlineData("""{"type":27,"pos":"far away","width":"wide"}""")]
    [InlineData("""{"type":45,"pos":"90,0","scale":[1e30,-5]}""")]
    [InlineData("""{"type":17,"pos":"90,0","objs":[1,2,2,3,-7,"x"],"scale":[1]}""")]
    [InlineData("""{"id":3,"type":6,"pos":"9,2.6","phase_ind":99}""")]
    [InlineData("""{"id":3,"type":6,"pos":"9,2.6","phases":[]}""")]
    [InlineData("""{"id":3,"type":6,"pos":"9,2.6","phases":[{"sequences":{"gaps":[],"npcs":[{"type":-1,"count":2000000000},{"type":7,"count":1,"lvl":99}]}}]}""")]
    [InlineData("""{"id":3,"type":6,"pos":"9,2.6","actions":[{"tt":2,"obj_id":"lo","act_id":"destroy","in":{"id":3}},{"act_id":"none"},7]}""")]
    public void InvalidRecordsDoNotBreakTheLevel(string record)
    {
        using HeadlessGame game = HeadlessGame.InLevel($$"""{"level_objects":[{{EnterPortal}},{{Ground}},{{record}}]}""");
        // Ten seconds let the hero arrive and land. His feet are then at 0 on the ground or up to
        // 2 on the object, with a tolerance of 0.02; a hero who fell through would be lower.
        game.Play(10);
        // The hero stands on the ground, or on the clamped object.
        Assert.InRange(game.Feet, -0.02f, 2.02f);
    }
}
