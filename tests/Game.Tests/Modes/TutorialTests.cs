/*
 * Plays the tutorial with a bot on a headless game and checks its lessons, its way into the first
 * adventure and its restart after quitting or dying. PlayUntil brings each test to the wanted
 * moment, for which a hero with a shield often serves as the mark. Two further tests then place
 * the hero by hand to check the oracle's lightning and the drop hint.
 */
namespace Brimquaver.Modes.Tests;

public class TutorialTests
{
    /// <summary>A new player goes from the tutorial straight to the first adventure, without seeing the menu.</summary>
    [Fact]
    public void ANewPlayerLearnsToPlayAndGetsAnAccount()
    {
        MemoryFiles files = new();
        using (HeadlessGame game = new(files: files, isNew: true))
        {
            FightingBot bot = new(game);
            double time = bot.PlayUntil(static () => G.levelContext.type == G.LevelContext.Type.ADVENTURE, seconds: 240);
            // The 240 seconds above are only the bot's limit. The tutorial itself must take
            // between 30 and 150.
            Assert.InRange(time, 30, 150);
            // Intersect keeps the order of ShownTexts and drops repeats, so this proves that every
            // lesson appeared and that they first appeared in the listed order.
            Assert.Equal(Lessons(), bot.ShownTexts.Intersect(Lessons()));
            Assert.Equal((true, 0), (LibGeneral.I.onboarding.isTutorialCompleted.v, LevelSquad.I.abilities.Count));
            Assert.InRange(LevelSquad.I.armor, 1, 5000);
            // The first level must be under way with a hero before the game closes, because the
            // next launch is expected to open it.
            bot.PlayUntil(static () => LevelController.I?.hero != null && G.levelMeta!.baseFileName == "brw_survival", seconds: 30);
        }

        // The next launch resumes here.
        using HeadlessGame later = new(files: files);
        later.Play(3);
        Assert.Equal("brw_survival", G.levelMeta!.baseFileName);
    }

    [Fact]
    public void QuittingTheTutorialRestartsIt()
    {
        using HeadlessGame game = new(isNew: true);
        FightingBot bot = new(game);
        bot.PlayUntil(static () => LevelController.I?.hero?.Shield > 0, seconds: 60);
        game.ReadStory();
        game.Hold(Key.Escape, 0.1);
        game.Play(0.5);
        game.Click("Quit");
        game.Play(3);
        Assert.IsType<TutorialController>(LevelController.I);
        // A tutorial controller without a hero shows that the tutorial is back at its start. The
        // bot must then be able to reach the shield a second time.
        Assert.Null(LevelController.I.hero);
        bot.PlayUntil(static () => LevelController.I?.hero?.Shield > 0, seconds: 60);
    }

    [Fact]
    public void DyingInTheTutorialRestartsIt()
    {
        using HeadlessGame game = new(isNew: true);
        FightingBot bot = new(game);
        bot.PlayUntil(static () => LevelController.I?.hero != null, seconds: 60);
        // The restarted tutorial has a controller of the same type, so only a comparison with this
        // reference tells the new one from the old.
        LevelController first = LevelController.I!;
        game.Hero.TakeCriticalDmg();
        bot.PlayUntil(() => LevelController.I is TutorialController { hero: not null } next && next != first, seconds: 60);
        // The shield is earned during the tutorial, so 0 shows that nothing was carried over from
        // the first attempt.
        Assert.Equal(0, game.Hero.Shield);
    }

    [Fact]
    public void TheOraclesLightningFollowsTheHero()
    {
        using HeadlessGame game = new(isNew: true);
        new FightingBot(game).PlayUntil(static () => HeadlessGame.FindAll<GuardianBossOracle>().Count > 0, seconds: 240);
        game.Play(0.5);
        OverlayLevel.I!.StrikerTimeHero(game.Hero, TutorialController.I!.GetOracleStrikeOrigin(), 0.1f);
        // The hero is moved by 3 after the strike has been aimed. The tolerance below is 0.5, so a
        // strike that stayed at the old place would fail.
        game.Hero.Physics!.SetPos(game.Hero.Center().GetAddX(-3f));
        game.Play(0.2);
        Assert.Equal(game.Hero.Center().X, Assert.Single(HeadlessGame.FindAll<VFXTimerStrike>()).Transform.Position.X, 0.5f);
    }

    [Fact]
    public void TheDropHintLeavesWhenTheHeroIsBackOnTheFloor()
    {
        using HeadlessGame game = new(isNew: true);
        new FightingBot(game).PlayUntil(static () => LevelController.I?.hero?.Shield > 0, seconds: 60);
        game.Play(1);
        game.ReadStory();
        // X is set to a fixed place, while Y is raised by 4 from where the hero stands, which puts
        // him above the floor.
        game.Hero.Physics!.SetPos(game.Hero.Center() with { X = -9f } + new Vector2(0f, 4f));
        game.Play(1.5);
        Assert.True(IsHintShown());
        game.Hold(Key.S, 1.5);
        Assert.False(IsHintShown());

        // A hint counts only while its object is active. The text is matched by its English
        // beginning, so a new wording of the hint must be followed here.
        static bool IsHintShown() => HeadlessGame.FindAll<HintLabel>().Exists(
            static hint => hint.GameObject.IsActive && hint.GameObject.GetBelow<Label>()!.Text.StartsWith("Drop", StringComparison.Ordinal));
    }

    /// <summary>
    /// The order matters, since the first test compares it with the order in which the texts were
    /// shown. The texts come from G.lang at the time of the call, so a game must be running.
    /// </summary>
    static string[] Lessons()
    {
        Lang text = G.lang;
        return
        [
            text.tutorialOracleIntro0, text.tutorialOracleIntro1, text.tutorialOracleIntro2, text.tutorialDescArmor, text.chooseYourAbility,
            text.chooseYourSecondAbility, text.tutorialOracleQuestion0, text.termsOfService,
        ];
    }
}
