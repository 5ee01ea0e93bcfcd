/*
 * Tests a run from its first level through the pages that follow a won or lost level, and the
 * offer to revive a dead hero. The constructor begins an adventure and waits until its first level
 * is loaded, so each test starts there with 60 soul coins. Most page tests skip the fights: Win
 * reports the results to Adventure and starts the page animation, and PressEnter then moves from
 * the map to the visions and on to the preparation page. The revival tests call CanvasAscension
 * directly or let the hero die. Progress is advanced by game time, so the seconds passed to Play
 * decide which state is seen.
 */
using Brimquaver.Menu.Tests;

namespace Brimquaver.Hud.Tests;

/// <summary>The pages between the levels of a run, and the revival offer.</summary>
public sealed class RunTests : IDisposable
{
    readonly HeadlessGame _game = new();

    /// <summary>
    /// xUnit creates a new instance for each test, so no coins or run progress held by the game
    /// object are shared on purpose; the final check reports a failed start here instead of in the
    /// middle of a test.
    /// </summary>
    public RunTests()
    {
        _game.Play(2);
        LibCurrency.I.SoulCoins = 60;
        Adventure.I.TryBegin();
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        _game.Play(2);
        _game.ReadStory();
        _game.Play(3);
        Assert.Equal(SceneSwitch.kSceneLevel, Scene);
    }

    /// <summary>
    /// Evaluated at each use, so it gives the scene that is current after a change.
    /// </summary>
    string Scene => _game.Host.Loop.Scenes.Current.Name;

    static CanvasPortalTransition Page => CanvasPortalTransition.I!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheHudShowsTheLevelInTheRunAndNotTheOneInTheCollection()
    {
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 6));
        // The collection level must differ from 1, or the text check below could not tell the two
        // levels apart.
        Assert.NotEqual(1, CanvasMain.SelectedHero.level.v);
        Assert.Contains($"{G.lang.levelShort} 1", _game.Texts);
    }

    [Fact]
    public void AHeroWhoEscapesInTheFrameOfHisDeathGoesOn()
    {
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 6));
        // No time is played between the two calls, so both events fall in one frame. The escape is
        // reported first and must win.
        LevelController.I!.OnHeroEscaped(_game.Hero);
        LevelController.I.OnHeroDiedByMark();
        _game.Play(4);
        Assert.True(Adventure.I.IsActive());
        Assert.Contains(G.lang.timeIsDepleting, _game.Texts);
    }

    [Fact]
    public void FinishingASurvivalLevelShowsTheTimeCost()
    {
        // Read before FinishPortal, so it is the time before the level's cost is taken. The page
        // still shows it after 0.4 seconds and shows 3 less after 1.4.
        int time = Adventure.I.TimePerPortal;
        Adventure.I.FinishPortal(400, 6, 2, milestonesCount: 1);
        Page.AnimateFromMinions(0.25f);
        _game.Play(0.4);
        Assert.Contains($"{time}", _game.Texts);
        _game.Play(1);
        Assert.Contains($"{time - 3}", _game.Texts);
        PressEnter();
        _game.Play(3);
        // A survival level is followed by the boss level of the run.
        Assert.Equal((SceneSwitch.kSceneLevel, LevelMeta.ModeType.BOSS), (Scene, G.levelMeta!.Mode));
    }

    /// <summary>Goes through the map, the visions and the preparation page.</summary>
    [Fact]
    public void DefeatingABossLeadsToTheNextLevel()
    {
        Win(bosses: 1);
        Assert.Contains("Leaders defeated: 1\nWorlds before the Edge: 2", _game.Texts);
        PressEnter();
        Assert.Contains("Defeat champions", _game.Texts);
        PressEnter();
        Assert.Contains("Leader 2", _game.Texts);
        // The position is looked up once, so the second click lands on the same spot even if the
        // button has gone. A double click must still lead to the next level.
        Vector2 button = _game.Locate("Continue");
        _game.ClickAt(button);
        _game.ClickAt(button);
        _game.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, World.Type.BROKEN_WORLD), (Scene, G.levelMeta!.Visual));
    }

    /// <summary>The map stamps a card every half second, each with a sound.</summary>
    [Fact]
    public void ASkippedMapStampsNoMoreCards()
    {
        // At one stamp every half second, 1.2 seconds give the stamps at 0.5 and 1.0 but not the
        // third at 1.5.
        Win(bosses: 3, seconds: 1.2);
        // The map object is kept, so its stamps can still be counted after Enter has skipped the
        // page.
        GameObject map = HeadlessGame.FindAll<CanvasPortalTransition_Map>().Single().GameObject;
        Assert.Equal(2, CountStamps());
        PressEnter();
        _game.Play(2);
        Assert.Equal(2, CountStamps());

        int CountStamps() => map.GetAllBelow<Image>().Count(static image => image.Enabled && image.GameObject.Name.EndsWith("#done"));
    }

    [Fact]
    public void TheTipBeforeAFightFitsAfterAResize()
    {
        Win(bosses: 1);
        PressEnter();
        PressEnter();
        // The page is already open when the window shrinks, so its texts must be laid out again.
        _game.Host.Resize(1024, 768);
        _game.Play(0.1);
        Assert.Empty(_game.CutTexts);
    }

    [Fact]
    public void TheTimerBetweenBossesIncludesTheAlchemyBoost()
    {
        // At its highest level this boost is worth 30 seconds. With 100 seconds left, the pages
        // must show 130 and the preparation page also "100 + 30".
        LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.PERMA)![(int)LibAlchemy.PermaBoostID.TIME] = LibAlchemy.kMaxBoostLevel;
        Win(bosses: 1);
        // Read after Win, because finishing a level costs time.
        int time = Adventure.I.TimePerPortal;
        PressEnter();
        Assert.Contains($"{time + 30}", _game.Texts);
        PressEnter();
        Assert.Contains($"{time + 30}", _game.Texts);
        Assert.Contains($"{time} + 30", _game.Texts);
    }

    [Fact]
    public void AFourthCurrencyTakesTheFirstCounter()
    {
        OverlayLevel hud = OverlayLevel.I!;
        hud.UpdateCurrency(LibCurrency.Type.SOULS, 701);
        hud.UpdateCurrency(LibCurrency.Type.SOUL_COINS, 702);
        hud.UpdateCurrency(LibCurrency.Type.DIAMOND_SHARDS, 703);
        // Coins already have a counter, so 704 replaces 702 there. The fourth currency then finds
        // all three taken and replaces the souls, so 701 disappears.
        hud.UpdateCurrency(LibCurrency.Type.SOUL_COINS, 704);
        hud.UpdateCurrency(LibCurrency.Type.ORACLE_PAW, 705);
        // The pattern keeps only texts of three characters that start with 70, which leaves out
        // the other numbers on the screen.
        Assert.Equal(["703", "704", "705"], _game.Texts.Where(static text => text is ['7', '0', _]).Order());
    }

    [Fact]
    public void TheLevelUpTextIsClearOfTheAnnouncement()
    {
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 6));
        OverlayLevel.I!.ShowBossAnnoucement(G.lang.leadersAreSlained, isGolden: true);
        OverlayLevel.I.AnimateLevelUp(static () => { });
        _game.Play(0.5);
        Assert.False(BoxOf(G.lang.leadersAreSlained).Overlaps(BoxOf(G.lang.brimquaverUpgradeTitle)));

        // Single throws unless exactly one label has the text, so a missing announcement fails the
        // test too.
        static Box BoxOf(string text) => HeadlessGame.FindAll<Label>().Single(label => label.Text == text).Rect.ScreenBox;
    }

    [Fact]
    public void TheHealthPanelPulsesForADyingHeroAndFadesOverAnEnemy()
    {
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 6));
        _game.Play(0.5);
        _game.ReadStory();
        FadeOverUnits panel = HeadlessGame.FindAll<FadeOverUnits>().Single(static panel => panel.GameObject.Name == "Hunter");
        Image warning = panel.GameObject.GetAllBelow<Image>().Last(static image => image.GameObject.Name == "bar.svg#life");
        Assert.False(warning.Enabled);
        // Far more damage than the hero can survive. One frame later the warning is near full
        // strength, and 0.4 seconds later it has faded to 0.4 or less, which is the pulse.
        _game.Hero.TakeDamage(new DamageInfo(1_000_000));
        _game.PlayFrame();
        Assert.True(warning.Enabled);
        Assert.InRange(warning.Tint.Alpha, 0.8f, 1f);
        _game.Play(0.4);
        Assert.InRange(warning.Tint.Alpha, 0f, 0.4f);
        Group group = panel.Get<Group>()!;
        Assert.Equal(1f, group.Alpha);
        // The centre of the warning image is converted from screen to world coordinates, so the
        // giant appears right behind the panel. The group was fully opaque just before.
        _game.SpawnEnemy(LevelObjectType.NPC_FROST_GIANT, WorldView.Current.MainCamera.ToWorld(warning.Rect.ScreenBox.Center));
        _game.Play(0.2);
        Assert.InRange(group.Alpha, 0f, 0.5f);
    }

    [Fact]
    public void OnlyTheFirstManiaPageIgnoresEarlyPresses()
    {
        _game.ReadStory();
        OverlayManiaTutorial.Show();
        // Pressed as soon as the page opens, so it must be ignored. Later the two presses in a row
        // must both count: one leaves the first page and the other closes the second.
        _game.Press(Key.Enter);
        _game.Play(0.5);
        Assert.Contains(G.lang.tutorialManiaPurpose1, _game.Texts);
        _game.Press(Key.Enter);
        _game.Press(Key.Enter);
        _game.Play(0.5);
        Assert.False(HeadlessGame.IsOpen<OverlayManiaTutorial>());
        // Closing the tutorial must let the enemies move again.
        Assert.NotEqual(0f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
    }

    [Fact]
    public void FulfilledVisionExplainsItselfBetweenLevelsAndIsNotClaimed()
    {
        // A progress of 1 is enough to fulfil this vision.
        LibOracle.I.ReportVisionProgresses(new Dictionary<LibOracle.VisionType, int> { [LibOracle.VisionType.CHAMPIONS] = 1 });
        Win(bosses: 1);
        PressEnter();
        _game.Click(G.lang.complete);
        _game.Play(0.6);
        Assert.Contains(G.lang.visionGenDesc, _game.Texts);
        // Clicking the button here only opens the explanation; the reward must remain to be
        // claimed.
        Assert.True(LibOracle.I.GetVision(LibOracle.VisionType.CHAMPIONS)!.IsReadyToClaim());

        _game.Press(Key.Escape);
        _game.Play(0.6);
        // Vector2(20f) sets both coordinates to 20, a point near the corner. With the explanation
        // closed by Escape, this click leads on to the preparation page.
        _game.ClickAt(new Vector2(20f));
        _game.Play(1);
        Assert.Contains("Leader 2", _game.Texts);
    }

    [Fact]
    public void GivingUpPaysTheEarnedSouls()
    {
        Win(bosses: 2);
        PressEnter();
        PressEnter();
        Assert.Contains("Worlds before the Edge: 1", _game.Texts);
        _game.Click("Give up");
        _game.Play(0.6);
        _game.Click("Confirm");
        _game.Play(1);
        Assert.Contains("You lost", _game.Texts);
        _game.PassPortal();
        Assert.Equal(SceneSwitch.kSceneMenu, Scene);
        // 800 is the 400 souls of each of the two FinishPortal calls in Win.
        Assert.Equal((800, false), (LibCurrency.I.Souls, Adventure.I.IsActive()));
    }

    /// <summary>A first victory shows its announcements one per click.</summary>
    [Fact]
    public void AVictoryOpensTheNextChapter()
    {
        // Completes the whole cycle without a fight: each world gets one result without leaders
        // and one with its full number of them.
        foreach (WorldInfo world in Adventure.I.GetCycleInfo().worlds.Select(static world => new WorldInfo(world.worldType, world.leadersCount)))
        {
            G.levelMeta = G.levels[world.Type].procedural[LevelMeta.ModeType.BOSS];
            Adventure.I.FinishPortal(400, 0, 0, milestonesCount: 1);
            Adventure.I.FinishPortal(400, 0, 0, world.Bosses);
        }
        Page.AnimateCompleted(isSuccess: true, animTime: 0.25f);
        _game.Play(1);
        // The array is in the order of the pages. Each announcement must be visible before Enter
        // brings up the next.
        foreach (string announcement in new[] { "The chapter is complete", "Chapter 2 (Normal) unlocked", "Chapter 1 (Hard) unlocked" })
        {
            Assert.Contains(announcement, _game.Texts);
            PressEnter();
        }
        Assert.Equal((1, 1), (LibAdventure.I.completedNormalChapters.v, Adventure.I.CycleIndex));
    }

    [Fact]
    public void ARevivalSendsAnotherHero()
    {
        List<string> sent = [];
        Adventure.I.ReviveHero("ash");
        // Read after the first revival, so it is the price of the one bought below.
        int price = Adventure.I.GetRevivalPrice();
        CanvasAscension.I.AnimateRevival(hero => sent.Add(hero.meta.id), () => sent.Add("nobody"));
        _game.Play(0.4);
        // The last clicks of the fight must not buy a revival, nor must a jump key that is still being pressed.
        _game.ClickAt(_game.Host.Interface.ScreenSize / 2f);
        _game.Play(0.9);
        Assert.Equal(0f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
        _game.Hold(Key.Space, 0.1);
        _game.Play(0.1);
        Assert.Empty(sent);
        // Once the keys are accepted, Right moves the selection. The two Enter presses may send
        // only one hero and charge one price.
        _game.Hold(Key.Right, 0.1);
        PressEnter();
        PressEnter();
        _game.Play(0.5);
        _game.ReadStory();
        Assert.Equal(60 - price, LibCurrency.I.SoulCoins);
        Assert.Equal(["ash", sent[0]], LevelSquad.I.extraHeroesUsed);
        Assert.Single(sent);
        Assert.NotEqual(0f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
    }

    /// <summary>It would hang in the air when the layout changes.</summary>
    [Fact]
    public void ThePortalOfARevivalDisappears()
    {
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 6));
        _game.Play(0.5);
        _game.ReadStory();
        int portals = HeadlessGame.FindAll<LevelPortal>().Count;
        // Kept in a variable, because _game.Hero is read at the time of use and a new hero will
        // follow.
        Hero first = _game.Hero;
        LevelController.I!.OnHeroDiedByMark();
        first.Kill();
        // Two seconds get past the start of the offer, when clicks are still ignored.
        _game.Play(2);
        HeadlessGame.FindAll<AscensionBtn>()[0].Click();
        Assert.True(_game.WaitUntil(static () => LevelController.CurrentHero != null, seconds: 5));
        // The new hero arrives through one extra portal, which must be gone 1.2 seconds later.
        Assert.Equal(portals + 1, HeadlessGame.FindAll<LevelPortal>().Count);
        _game.Play(1.2);
        Assert.Equal(portals, HeadlessGame.FindAll<LevelPortal>().Count);
    }

    /// <summary>The cards are reused for the next revival offer.</summary>
    [Fact]
    public void ASecondOfferLooksLikeTheFirst()
    {
        int[] imageCounts = new int[2];
        for (int i = 0; i < imageCounts.Length; i++)
        {
            CanvasAscension.I.AnimateRevival(static _ => { }, static () => { });
            _game.Play(1.5);
            imageCounts[i] = CanvasAscension.I.GameObject.GetAllBelow<Image>(activeOnly: true).Count;
            // Together with the 1.5 seconds above this makes 11.5, enough for the offer to time
            // out, so the second pass opens a closed canvas again.
            _game.Play(10);
        }
        Assert.Equal(imageCounts[0], imageCounts[1]);
    }

    [Fact]
    public void TheRevivalOfferTimesOut()
    {
        List<string> sent = [];
        CanvasAscension.I.AnimateRevival(hero => sent.Add(hero.meta.id), () => sent.Add("nobody"));
        _game.Play(11);
        // The list must hold exactly one entry: the refusal callback runs once and no hero is
        // sent.
        Assert.Equal(["nobody"], sent);
        Assert.False(CanvasAscension.I.GetCanvas().Enabled);
    }

    /// <summary>
    /// Reports a survival level and then its boss level as finished, and opens the map. The default
    /// of 3 seconds lets the stamps finish; a shorter time stops partway.
    /// </summary>
    void Win(int bosses, double seconds = 3)
    {
        Adventure.I.FinishPortal(400, 6, 2, milestonesCount: bosses);
        Adventure.I.FinishPortal(400, 6, 2, bosses);
        Page.AnimateFromBoss(bosses);
        _game.Play(seconds);
    }

    /// <summary>
    /// Holds the key for 0.1 seconds, then plays half a second so the next page can appear before
    /// the caller checks it.
    /// </summary>
    void PressEnter()
    {
        _game.Hold(Key.Enter, 0.1);
        _game.Play(0.5);
    }

    sealed record WorldInfo(World.Type Type, int Bosses);
}
