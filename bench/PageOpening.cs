using System.Diagnostics;

namespace Bench;

/// <summary>The frame in which a menu page is first opened: building it, loading its atlases and drawing it, without the graphics card.</summary>
static class PageOpening
{
    public static double Measure() => MenuPageCatalog.Names.Max(Measure);

    static double Measure(string page)
    {
        using GraphicsDevice device = GraphicsDevice.WithoutWindow(1920, 1080, decodesTextures: true);
        using HeadlessGame game = new(new HeadlessOptions { Device = device });
        game.WaitForBoot();
        game.Play(2);
        DrawFrame(game);
        long start = Stopwatch.GetTimestamp();
        MenuPageCatalog.Open(page);
        DrawFrame(game);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static void DrawFrame(HeadlessGame game)
    {
        game.PlayFrame();
        game.Host.Draw();
        game.Host.Device.EndFrame();
    }
}
