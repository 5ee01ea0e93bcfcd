/*
 * Checks the rules of survival levels as plain calculations, without starting a game. They cover
 * the souls that each boss requires, the meter that unlocks bosses, the split of points among
 * enemies and the budget that decides when enemies may spawn. The budget is also driven through a
 * simulated fight, in which only the speed of the kills differs.
 */
namespace Brimquaver.Modes.Tests;

public class SurvivalRuleTests
{
    /// <summary>
    /// The steps between the rows grow by 100: 150, 250, 350, 450. Index -1 stands for no boss yet
    /// and needs 0.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 150)]
    [InlineData(1, 400)]
    [InlineData(2, 750)]
    [InlineData(3, 1200)]
    public void EachBossRequiresMoreSouls(int boss, int souls) => Assert.Equal(souls, BossMeter.GetBossReqProgress(boss));

    [Fact]
    public void TheMeterResumesAfterClaimedBossesAndStopsAtTheLast()
    {
        // Two claimed bosses put the meter at 400, the requirement of index 1. The next one needs
        // 750, so 400 + 349 = 749 is too little and one more soul unlocks it, once.
        BossMeter meter = new(claimed: 2, max: 4);
        Assert.Equal((400, 0f), (meter.Souls, meter.Progress));
        meter.Add(349);
        Assert.False(meter.TryUnlock());
        meter.Add(1);
        Assert.True(meter.TryUnlock());
        Assert.False(meter.TryUnlock());
        meter.Add(5000);
        // The 5000 souls are cut to 1200, the requirement of the last index, 3. The tuple is
        // evaluated from left to right, so the first TryUnlock takes the last boss and the second
        // finds none.
        Assert.Equal((1200, true, true, false), (meter.Souls, meter.TryUnlock(), meter.IsFull, meter.TryUnlock()));
    }

    /// <summary>
    /// The first enemy gets the whole remainder: 5 among 2 is 2 each and 1 left, so 3 and 2. With 2
    /// among 3 each share is 0 and the first takes both points.
    /// </summary>
    [Theory]
    [InlineData(5, 2, "3, 2")]
    [InlineData(2, 3, "2, 0, 0")]
    [InlineData(7, 1, "7")]
    [InlineData(7, 0, "")]
    public void EnemiesSpawnedTogetherShareTheirPoints(int points, int count, string shares)
    {
        Assert.Equal(shares, string.Join(", ", Enumerable.Range(0, count).Select(index => SpawnBudget.Share(points, count, index))));
    }

    /// <summary>Enemies spawn until the budget is spent, and fast kills raise the tempo.</summary>
    [Fact]
    public void TheBudgetGrowsWithKills()
    {
        SpawnBudget budget = new();
        budget.Advance(1f, hasLivingEnemies: false);
        Assert.False(budget.HasRoom);

        budget.Minimum = 10;
        budget.Advance(1f, hasLivingEnemies: false);
        Assert.True(budget.HasRoom);
        // Queued points count against the budget before their enemies appear, and Unqueue must
        // return the same number.
        budget.Queue(11);
        Assert.False(budget.HasRoom);
        budget.Unqueue(11);
        Assert.True(budget.HasRoom);

        int maxTempo = Fight(budget, seconds: 60, secondsPerEnemy: 0.5f);
        Assert.InRange(maxTempo, 3, 8);
        Assert.Equal(1, Fight(new SpawnBudget { Minimum = 10 }, seconds: 60, secondsPerEnemy: 20f));
    }

    /// <summary>Simulates a fight and returns the highest tempo reached.</summary>
    static int Fight(SpawnBudget budget, float seconds, float secondsPerEnemy)
    {
        const float Step = 0.05f;
        const int Points = 5;
        int maxTempo = 0;
        int alive = 0;
        float fought = 0f;
        for (float time = 0f; time < seconds; time += Step)
        {
            // Time advances before the spawn, so the budget is told whether enemies were left from
            // the step before.
            budget.Advance(Step, alive > 0);
            if (budget.HasRoom)
            {
                budget.Add(Points);
                alive++;
            }
            fought += Step;
            if (fought > secondsPerEnemy && alive > 0)
            {
                fought = 0f;
                // Gives back the same points that Add took for this enemy.
                budget.Clear(Points);
                alive--;
            }
            maxTempo = Math.Max(maxTempo, budget.Tempo);
        }
        return maxTempo;
    }
}
