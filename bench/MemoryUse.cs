using System.Diagnostics;

namespace Bench;

/// <summary>The memory of a long session.</summary>
static class MemoryUse
{
    const double Megabyte = 1024 * 1024;

    /// <summary>
    /// Prints the peak resident megabytes over the tutorial, every page, the editor, a chapter and both hunts. With a software renderer
    /// they include the textures.
    /// </summary>
    public static void PrintPeak()
    {
        using Window window = new(new WindowOptions { IsOffScreen = true, Pacing = Pacing.None });
        using DrawnGame game = new(window);
        JitWarmUp.CompileAll();
        game.WaitForBoot();
        new FightingBot(game) { IsLucky = true }.PlayUntil(() => game.SceneName == SceneSwitch.kSceneMenu || G.levelContext.type == G.LevelContext.Type.ADVENTURE, seconds: 1200);
        SceneSwitch.LoadMenu();
        game.Play(2);
        Tour.VisitPages(game);
        Tour.VisitEditor(game);
        Tour.PlayChapter(game);
        Tour.PlayHunts(game);
        Console.WriteLine(Process.GetCurrentProcess().PeakWorkingSet64 / Megabyte);
    }

    /// <summary>Returns the kilobytes that the managed heap gains with each tour of all pages and the editor.</summary>
    public static double MeasureHeapGrowth()
    {
        const int Tours = 10;
        using HeadlessGame game = HeadlessGame.InMenu();
        long warm = MeasureHeapAfterTours();
        return (MeasureHeapAfterTours() - warm) / 1024.0 / Tours;

        long MeasureHeapAfterTours()
        {
            for (int i = 0; i < Tours; i++)
            {
                Tour.VisitPages(game);
                Tour.VisitEditor(game);
            }
            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }

    /// <summary>Draws once for each second of play, because a software renderer is slow.</summary>
    sealed class DrawnGame(Window window) : HeadlessGame(new HeadlessOptions { Device = window.Graphics, IsNewPlayer = true })
    {
        public override void PlayFrame(double seconds)
        {
            base.PlayFrame(seconds);
            if (Host.Loop.Time.Frame % FramesPerSecond == 0)
            {
                Host.Draw();
                window.Present();
            }
        }
    }
}
