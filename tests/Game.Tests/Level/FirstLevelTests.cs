/*
 * Plays the first level through key events, covering movement, frame rates, allocations, a full
 * run with several heroes, and the pause on lost focus. HeadlessGame advances the simulation
 * synchronously, so a test sends input, plays some seconds and then reads the hero's state.
 * MedianAllocation serves both allocation tests.
 */
namespace Brimquaver.Level.Tests;

public class FirstLevelTests
{
    [Fact]
    public void AshRunsJumpsOntoAPlatformAndDropsThroughIt()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Assert.Equal(0f, game.Feet, 0.02f);

        game.Hold(Key.D, 1);
        Assert.InRange(game.Hero.Transform.Position.X, -1.5f, 0.5f);

        game.Hold(Key.A, 1.2);
        game.Hold(Key.Space, 0.1);
        game.Play(0.5);
        game.Hold(Key.Space, 0.1);
        // The long wait lets the hero come to rest, so 5.6 is the height of the platform and not a
        // point on the jump's arc.
        game.Play(1.5);
        Assert.Equal(5.6f, game.Feet, 0.02f);

        game.Hold(Key.S, 0.2);
        game.Play(1.5);
        Assert.Equal(0f, game.Feet, 0.02f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void TheHeroMovesEvenlyAtAnyFrameRate(int framesPerSecond)
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Host.Loop.FramePacer.DisplayRate = framesPerSecond;
        // The key is never released, so the hero keeps running through all measured frames.
        game.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        // Skips the start of the run, so that the speed is steady before the first comparison.
        game.Play(0.3, framesPerSecond);
        float last = game.Hero.Transform.Position.X;
        for (int frame = 0; frame < framesPerSecond; frame++)
        {
            game.Play(1.0 / framesPerSecond, framesPerSecond);
            float now = game.Hero.Transform.Position.X;
            // The speed is 5 units per second, which is 0.0833 per frame at 60 and 0.0347 at 144.
            Assert.Equal(5f / framesPerSecond, now - last, 0.0005f);
            last = now;
        }
    }

    [Fact]
    public void AFrameDoesNotAllocate()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        Assert.Equal(0, MedianAllocation(frames: 60, () =>
        {
            game.Play(1 / 60.0);
            game.Host.Draw();
            game.Host.Device.EndFrame();
        }));
    }

    [Fact]
    public void HitsAndSoundsOfACrowdDoNotAllocate()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Hero.IsInvulnerable = true;
        string warrior = LevelObject.kTypeInfoMap[LevelObject.Type.NPC_ANCIENT_WARRIOR].GetLevelPath();
        for (int i = 0; i < 60; i++)
        {
            // Places three rows of 20 at heights 2, 6 and 10. For example, i = 25 gives x = -5 and
            // y = 6.
            NPC npc = Template.Find(warrior)!.Make(position: new Vector2(i % 20 - 10f, 2f + 4f * (i / 20))).Get<NPC>()!;
            npc.IsInvulnerable = true;
            npc.StartLogic();
        }
        game.Play(5);
        Assert.Equal(0, MedianAllocation(frames: 300, () => game.Play(1 / 60.0)));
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
        using HeadlessGame game = HeadlessGame.InFirstLevel(hero, skin);
        // Makes sure that the requested hero and skin were really loaded before the bot plays.
        Assert.Equal((hero, skin), (LibHero.I.GetID(game.Hero.GetType()), ((HeroKind)game.Hero).skinIndex));
        Assert.True(new FirstLevelBot(game).PlayLevel(seconds: 180));
    }

    [Fact]
    public void LosingTheFocusPausesTheLevelUntilThePlayerResumes()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        game.Host.Controls.Take(new InputEvent(InputKind.Press, Key.D));
        game.Play(0.3);
        game.Host.Controls.Take(new InputEvent(InputKind.Leave));
        game.Play(0.1);
        float pausedX = game.Hero.Transform.Position.X;
        // The paused level must ignore the jump key as well as the D key that was held when the
        // focus was lost.
        game.Hold(Key.W, 1);
        Assert.Equal(pausedX, game.Hero.Transform.Position.X);
        Assert.Equal(0f, game.Feet, 0.02f);
        game.Hold(Key.Escape, 0.1);
        game.Hold(Key.D, 0.5);
        Assert.True(game.Hero.Transform.Position.X > pausedX + 1f);
    }

    /// <summary>
    /// Returns the median of the bytes that each call allocates on this thread. A few frames may
    /// allocate, such as when a pool grows: with 60 frames the result is element 30 of the sorted
    /// list, so zero means at least 31 frames without allocation. The frame count must be positive.
    /// </summary>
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
