/*
 * Plays long fights and fails when an enemy stays under the lowest visible ground for too long. A
 * FightingBot drives the hero first, then RunForASecond leads him away from the enemies. After
 * each such step the loop updates a count per enemy, kept across the whole run.
 */
namespace Brimquaver.Enemies.Tests;

/// <summary>Long fights in the shipped levels, against a hero who fights and runs far away in turn.</summary>
public sealed class RunawayHeroTests
{
    const int _kSeconds = 120;
    const int _kMaxSecondsBelow = 12;

    [Theory]
    [InlineData("0_brw_first")]
    [InlineData("brw_survival")]
    [InlineData("brw_boss")]
    [InlineData("as_survival")]
    [InlineData("as_boss")]
    [InlineData("ff_survival")]
    [InlineData("ff_boss")]
    [InlineData("fl_boss")]
    [InlineData("ms_boss")]
    [InlineData("edge_boss")]
    public void NoEnemyStaysBelowTheGround(string levelName)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        game.EnterLevel(G.levels.Values.SelectMany(static world => world.intro.Concat(world.procedural.Values)).First(meta => meta.baseFileName == levelName));
        FightingBot bot = new(game) { IsLucky = true };
        Dictionary<NPC, int> secondsBelow = [];
        for (int second = 0; second < _kSeconds && LevelController.CurrentHero != null; second++)
        {
            // Seconds 0 to 19 are a fight, 20 to 29 a run with D, 30 to 49 a fight, and 50 to 59 a
            // run with A.
            if (second % 30 < 20)
            {
                bot.Play(1);
            }
            else
            {
                RunForASecond(game, second % 60 < 30 ? Key.D : Key.A);
            }
            // A paused level or one without visible ground gives nothing to measure against, so
            // the counts stay as they are.
            if (LevelController.I is not { IsPaused: false, visibleGrounds: [_, ..] } level)
            {
                continue;
            }
            float lowest = level.visibleGrounds.Min(static ground => ground.LeftWalkEdge().Y);
            foreach (NPC enemy in level.AliveNpcs)
            {
                // One sample at or above the ground resets the count, so it takes 12 samples below
                // it in a row to fail.
                secondsBelow[enemy] = enemy.Center().Y < lowest ? secondsBelow.GetValueOrDefault(enemy) + 1 : 0;
                Assert.True(secondsBelow[enemy] < _kMaxSecondsBelow, $"{enemy.prefType} is at {enemy.Center()}, the ground at {lowest}.");
            }
        }
        // Without this, a run that met no enemy would pass.
        Assert.NotEmpty(secondsBelow);
    }

    /// <summary>Keeps the hero healed, because running off the end of the level costs health.</summary>
    static void RunForASecond(HeadlessGame game, Key direction)
    {
        game.TryPickUpgrade();
        for (int step = 0; step < 10; step++)
        {
            game.Hold(direction, 0.1);
            LevelController.CurrentHero?.SetCurrentHP(game.Hero.MaxHealth);
        }
    }
}
