using Brimquaver.Menu.Tests;

namespace Brimquaver.Hud.Tests;

/// <summary>What lies between the levels of a run.</summary>
public sealed class RunTests : IDisposable
{
    readonly HeadlessGame _player = new();

    public RunTests()
    {
        _player.Play(2);
        LibCurrency.I.SoulCoins = 60;
        Adventure.I.TryBegin();
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        _player.Play(2);
        _player.ReadStory();
        _player.Play(3);
        Assert.Equal(SceneSwitch.kSceneLevel, Scene);
    }

    string Scene => _player.Host.Loop.Scenes.Current.Name;

    static CanvasPortalTransition Page => CanvasPortalTransition.I!;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void MinionsCostTime()
    {
        int time = Adventure.I.TimePerPortal;
        Adventure.I.FinishPortal(400, 6, 2, milestonesCount: 1);
        Page.AnimateFromMinions(0.25f);
        _player.Play(0.4);
        Assert.Contains($"{time}", _player.Texts);
        _player.Play(1);
        Assert.Contains($"{time - 3}", _player.Texts);
        Press();
        _player.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, LevelMeta.ModeType.BOSS), (Scene, G.levelMeta!.Mode));
    }

    /// <summary>Map, visions, preparation, and the next level.</summary>
    [Fact]
    public void LeadersLeadToTheNextFight()
    {
        Win(leaders: 1);
        Assert.Contains("Leaders defeated: 1\nWorlds before the Edge: 2", _player.Texts);
        Press();
        Assert.Contains("Defeat champions", _player.Texts);
        Press();
        Assert.Contains("Leader 2", _player.Texts);
        Vector2 button = _player.Locate("Continue");
        _player.ClickAt(button);
        _player.ClickAt(button);
        _player.Play(3);
        Assert.Equal((SceneSwitch.kSceneLevel, World.Type.BROKEN_WORLD), (Scene, G.levelMeta!.Visual));
    }

    [Fact]
    public void FulfilledVisionExplainsItselfBetweenLevelsAndIsNotClaimed()
    {
        LibOracle.I.ReportVisionProgresses(new Dictionary<LibOracle.VisionType, int> { [LibOracle.VisionType.CHAMPIONS] = 1 });
        Win(leaders: 1);
        Press();
        _player.Click(G.lang.complete);
        _player.Play(0.6);
        Assert.Contains(G.lang.visionGenDesc, _player.Texts);
        Assert.True(LibOracle.I.GetVision(LibOracle.VisionType.CHAMPIONS)!.IsReadyToClaim());

        _player.Press(Key.Escape);
        _player.Play(0.6);
        _player.ClickAt(new Vector2(20f));
        _player.Play(1);
        Assert.Contains("Leader 2", _player.Texts);
    }

    [Fact]
    public void WhoGivesUpIsPaid()
    {
        Win(leaders: 2);
        Press();
        Press();
        Assert.Contains("Worlds before the Edge: 1", _player.Texts);
        _player.Click("Give up");
        _player.Play(0.6);
        _player.Click("Confirm");
        _player.Play(1);
        Assert.Contains("You lost", _player.Texts);
        _player.PassPortal();
        Assert.Equal(SceneSwitch.kSceneMenu, Scene);
        Assert.Equal((800, false), (LibCurrency.I.Souls, Adventure.I.IsActive()));
    }

    /// <summary>All the news of a first victory, one at each click.</summary>
    [Fact]
    public void AVictoryOpensTheNextChapter()
    {
        foreach (WorldInfo world in Adventure.I.GetCycleInfo().worlds.Select(static world => new WorldInfo(world.worldType, world.leadersCount)))
        {
            G.levelMeta = G.levels[world.Type].procedural[LevelMeta.ModeType.BOSS];
            Adventure.I.FinishPortal(400, 0, 0, milestonesCount: 1);
            Adventure.I.FinishPortal(400, 0, 0, world.Leaders);
        }
        Page.AnimateCompleted(isSuccess: true, animTime: 0.25f);
        _player.Play(1);
        foreach (string news in new[] { "The chapter is complete", "Chapter 2 (Normal) unlocked", "Chapter 1 (Hard) unlocked" })
        {
            Assert.Contains(news, _player.Texts);
            Press();
        }
        Assert.Equal((1, 1), (LibAdventure.I.completedNormalChapters.v, Adventure.I.CycleIndex));
    }

    [Fact]
    public void AnotherHunterTakesOver()
    {
        List<string> sent = [];
        Adventure.I.ReviveHero("ash");
        int price = Adventure.I.GetRevivalPrice();
        CanvasAscension.I.AnimateRevival(hunter => sent.Add(hunter.meta.id), () => sent.Add("nobody"));
        _player.Play(1.5);
        Assert.Equal(0f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
        // Whoever still jumps has bought nobody.
        _player.Hold(Key.Space, 0.1);
        _player.Play(0.1);
        Assert.Empty(sent);
        _player.Hold(Key.Right, 0.1);
        Press();
        Press();
        _player.Play(0.5);
        _player.ReadStory();
        Assert.Equal(60 - price, LibCurrency.I.SoulCoins);
        Assert.Equal(["ash", sent[0]], LevelSquad.I.extraHeroesUsed);
        Assert.Single(sent);
        Assert.NotEqual(0f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
    }

    /// <summary>The cards serve again for the next hunter who falls.</summary>
    [Fact]
    public void ASecondOfferLooksLikeTheFirst()
    {
        int[] pictures = new int[2];
        for (int i = 0; i < pictures.Length; i++)
        {
            CanvasAscension.I.AnimateRevival(static _ => { }, static () => { });
            _player.Play(1.5);
            pictures[i] = CanvasAscension.I.GameObject.GetAllBelow<Image>(activeOnly: true).Count;
            _player.Play(10);
        }
        Assert.Equal(pictures[0], pictures[1]);
    }

    [Fact]
    public void WhoWaitsTooLongSendsNobody()
    {
        List<string> sent = [];
        CanvasAscension.I.AnimateRevival(hunter => sent.Add(hunter.meta.id), () => sent.Add("nobody"));
        _player.Play(11);
        Assert.Equal(["nobody"], sent);
        Assert.False(CanvasAscension.I.GetCanvas().Enabled);
    }

    void Win(int leaders)
    {
        Adventure.I.FinishPortal(400, 6, 2, milestonesCount: leaders);
        Adventure.I.FinishPortal(400, 6, 2, leaders);
        Page.AnimateFromBoss(leaders);
        _player.Play(3);
    }

    void Press()
    {
        _player.Hold(Key.Enter, 0.1);
        _player.Play(0.5);
    }

    sealed record WorldInfo(World.Type Type, int Leaders);
}
