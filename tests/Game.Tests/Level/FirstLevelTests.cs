namespace Brimquaver.Level.Tests;

public class FirstLevelTests
{
    [Fact]
    public void AshRunsJumpsOntoAPlatformAndDropsThroughIt()
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        Assert.Equal(0f, play.Feet, 0.02f);

        play.Hold(Key.D, 1);
        Assert.InRange(play.Hero.Transform.Position.X, -1.5f, 0.5f);

        play.Hold(Key.A, 1.2);
        play.Hold(Key.Space, 0.1);
        play.Play(0.5);
        play.Hold(Key.Space, 0.1);
        play.Play(1.5);
        Assert.Equal(5.6f, play.Feet, 0.02f);

        play.Hold(Key.S, 0.2);
        play.Play(1.5);
        Assert.Equal(0f, play.Feet, 0.02f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void TheHeroMovesEvenlyAtAnyFrameRate(int framesPerSecond)
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        play.Host.Loop.FramePacer.DisplayRate = framesPerSecond;
        play.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        play.Play(0.3, framesPerSecond);
        float last = play.Hero.Transform.Position.X;
        for (int frame = 0; frame < framesPerSecond; frame++)
        {
            play.Play(1.0 / framesPerSecond, framesPerSecond);
            float now = play.Hero.Transform.Position.X;
            Assert.Equal(5f / framesPerSecond, now - last, 0.0005f);
            last = now;
        }
    }

    [Fact]
    public void AFrameDoesNotAllocate()
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        play.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        Assert.Equal(0, MedianAllocation(frames: 60, () =>
        {
            play.Play(1 / 60.0);
            play.Host.Draw();
            play.Host.Device.EndFrame();
        }));
    }

    [Fact]
    public void HitsAndSoundsOfACrowdDoNotAllocate()
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        play.Hero.IsInvulnerable = true;
        string warrior = LevelObject.kTypeInfoMap[LevelObject.Type.NPC_ANCIENT_WARRIOR].GetLevelPath();
        for (int i = 0; i < 60; i++)
        {
            NPC npc = Template.Find(warrior)!.Make(position: new Vector2(i % 20 - 10f, 2f + 4f * (i / 20))).Get<NPC>()!;
            npc.IsInvulnerable = true;
            npc.StartLogic();
        }
        play.Play(5);
        Assert.Equal(0, MedianAllocation(frames: 300, () => play.Play(1 / 60.0)));
    }

    [Theory]
    [InlineData("daded", 1)]
    [InlineData("ash", 0)]
    [InlineData("draxie", 0)]
    [InlineData("garlic", 0)]
    [InlineData("lexie", 0)]
    [InlineData("lexie", 1)]
    [InlineData("phoenix", 1)]
    [InlineData("phoenix", 2)]
    public void ABotCompletesTheLevelWithEveryHero(string hero, int skin)
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel(hero, skin);
        Assert.Equal((hero, skin), (LibHero.I.GetID(play.Hero.GetType()), ((HeroKind)play.Hero).skinIndex));
        Assert.True(new FirstLevelBot(play).PlayLevel(seconds: 180));
    }

    [Fact]
    public void LosingTheFocusPausesTheLevelUntilThePlayerResumes()
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        play.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        play.Play(0.3);
        play.Host.Controls.Take(new InputEvent(InputKind.Leave));
        play.Play(0.1);
        float pausedX = play.Hero.Transform.Position.X;
        play.Hold(Key.W, 1);
        Assert.Equal(pausedX, play.Hero.Transform.Position.X);
        Assert.Equal(0f, play.Feet, 0.02f);
        play.Hold(Key.Escape, 0.1);
        play.Hold(Key.D, 0.5);
        Assert.True(play.Hero.Transform.Position.X > pausedX + 1f);
    }

    static long MedianAllocation(int frames, Action playFrame)
    {
        long[] allocated = new long[frames];
        for (int frame = 0; frame < frames; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            playFrame();
            allocated[frame] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(allocated);
        return allocated[frames / 2];
    }
}
