/*
 * Sets up a run's progress by finishing portals with chosen milestone counts, loads the level that
 * follows, and checks what it offers. LoadNextLevel makes the switch, and DefeatOfferedBosses
 * plays a whole round of summoning, killing and looting, and reports which bosses were golden.
 * Progress has to be set before the load, because the next level is chosen from it.
 */
namespace Brimquaver.Modes.Tests;

/// <summary>The survival and boss levels of a run, in the shipped layouts.</summary>
public class AdventureLevelTests
{
    [Fact]
    public void TheBossBarStartsAtTheBossesAlreadyDefeated()
    {
        using HeadlessGame game = HeadlessGame.InChapter(3);
        Adventure.I.FinishPortal(0, 0, 0, milestonesCount: 1);
        // Two milestones are now finished, yet the bar is expected to stand at one boss.
        Adventure.I.FinishPortal(0, 0, 0, milestonesCount: 1);
        LoadNextLevel(game);
        Assert.NotNull(ProceduralSurvivalController.I);
        ProgressBar bar = HeadlessGame.FindAll<BossUnlockBar>()[0].GameObject.GetAllBelow<ProgressBar>()[0];
        Assert.Equal(1f / Adventure.I.GetWorldRequiredLeadersCount(), bar.Value, 0.001f);
    }

    [Fact]
    public void ChampionsWaitForTheExtraChallenge()
    {
        using HeadlessGame game = HeadlessGame.InChapter(1);
        int leaders = Adventure.I.GetWorldRequiredLeadersCount();
        Adventure.I.FinishPortal(0, 0, 0, milestonesCount: leaders + 1);
        LoadNextLevel(game);
        game.Hero.IsInvulnerable = true;
        Assert.Equal(Enumerable.Repeat(false, leaders), DefeatOfferedBosses(game));

        ChoiceAreaExtraChallenge challenge = Assert.Single(HeadlessGame.FindAll<ChoiceAreaExtraChallenge>());
        float time = LevelController.I!.timerInfo!.timeLeft;
        game.Hero.Physics!.SetPos(challenge.Transform.Position + new Vector2(0f, 1.1f));
        game.Play(2.5);
        // The time is compared exactly although 2.5 seconds were played, so the clock must be
        // standing still and the challenge adds just 10 seconds.
        Assert.Equal(time + 10f, LevelController.I.timerInfo.timeLeft);
        // Moves the hero off the challenge area before the champion is summoned.
        game.Hero.Physics.SetPos(game.Hero.Center().GetAddX(3.5f));
        game.Play(2);
        Assert.Equal([true], DefeatOfferedBosses(game));
        Assert.Empty(HeadlessGame.FindAll<ChoiceAreaExtraChallenge>());
        Assert.Single(HeadlessGame.FindAll<LabeledLevelPortal>());
    }

    static void LoadNextLevel(HeadlessGame game)
    {
        // SetLevelMeta replaces the current level's data, so the level being left is remembered
        // first and handed over.
        LevelMeta left = G.levelMeta!;
        Adventure.I.SetLevelMeta();
        LevelController.I!.LoadNextLevel(left);
        game.Play(7);
    }

    /// <summary>Summons and kills every offered boss and opens the chests. Returns for each boss whether it was golden.</summary>
    static List<bool> DefeatOfferedBosses(HeadlessGame game)
    {
        HeadlessGame.FindAll<ChoiceAreaBossSummon>().ForEach(static area => area.SummonBoss());
        game.Play(1.2);
        // Only living bosses count. Their list is kept, as it is needed after their death for the
        // number of chests and the golden flags.
        List<NPC> bosses = HeadlessGame.FindAll<NPC>().FindAll(static npc => npc.IsBoss() && npc.IsAlive);
        bosses.ForEach(static boss => boss.SetCurrentHP(0));
        game.Play(3);
        // Positions are copied before any chest is opened, so the loop does not depend on chests
        // that change or vanish.
        List<Vector2> chests = HeadlessGame.FindAll<ChestReward>().ConvertAll(static chest => chest.Transform.Position);
        Assert.Equal(bosses.Count, chests.Count);
        foreach (Vector2 chest in chests)
        {
            game.Hero.Physics!.SetPos(chest + new Vector2(0f, 1.1f));
            game.Play(1);
        }
        // Clear of the exit and the challenge.
        game.Hero.Physics!.SetPos(game.Hero.Center() with { X = chests.Average(static chest => chest.X) + 7f });
        // Upgrades may be offered one after another, so a pick is tried after each of eight
        // seconds.
        for (int second = 0; second < 8; second++)
        {
            game.Play(1);
            game.TryPickUpgrade();
        }
        return bosses.ConvertAll(static boss => boss.bossData!.isGolden);
    }
}
