using System.Runtime;

namespace Bench;

/// <summary>Times every frame of the fights of a chapter and of both hunts: rules, loading, compiling, collecting and drawing, without the graphics card.</summary>
sealed class ChapterFrames(GraphicsDevice device) : HeadlessGame(new HeadlessOptions { Device = device })
{
    /// <summary>Frames that take longer than this many milliseconds are listed on the error stream.</summary>
    const double SlowFrame = 8;

    double _worstFrame;
    double _survivalSeconds;
    long _survivalBytes;

    static bool IsInFight => LevelController.I is { IsPaused: false, hero: not null }
        && LoadingScreen.I?.GetCanvas().Enabled != true
        && CanvasPortalTransition.I?.GetCanvas().Enabled != true;

    /// <summary>Prints the worst frame in milliseconds, and the kilobytes that a second of a survival level allocates.</summary>
    public static void Print()
    {
        using GraphicsDevice device = GraphicsDevice.WithoutWindow(1920, 1080, decodesTextures: true);
        using ChapterFrames game = new(device);
        // For a player this ends while the logo and the menu are shown.
        JitWarmUp.CompileAll().Wait();
        game.WaitForBoot();
        Tour.PlayChapter(game);
        Tour.PlayHunts(game);
        Console.WriteLine(game._worstFrame);
        Console.WriteLine(game._survivalBytes / 1024.0 / game._survivalSeconds);
    }

    public override void PlayFrame(double seconds)
    {
        bool wasInFight = IsInFight;
        TimeSpan compiling = JitInfo.GetCompilationTime(currentThread: true);
        TimeSpan collecting = GC.GetTotalPauseDuration();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        double start = Meter.ReadThreadTime();
        base.PlayFrame(seconds);
        Host.Draw();
        Host.Device.EndFrame();
        double time = Meter.ReadThreadTime() - start;
        if (!wasInFight || !IsInFight)
        {
            return;
        }
        _worstFrame = Math.Max(_worstFrame, time);
        if (LevelController.I is ProceduralSurvivalController)
        {
            _survivalSeconds += seconds;
            _survivalBytes += GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
        if (time > SlowFrame)
        {
            compiling = JitInfo.GetCompilationTime(currentThread: true) - compiling;
            collecting = GC.GetTotalPauseDuration() - collecting;
            Console.Error.WriteLine(
                $"  frame {Host.Loop.Time.Frame} in {G.levelMeta!.baseFileName}: {time:0.0} ms (JIT {compiling.TotalMilliseconds:0.0}, GC {collecting.TotalMilliseconds:0.0})");
        }
    }
}
