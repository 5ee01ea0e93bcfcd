/*
 * Checks the scaling arithmetic of the cover, its closing animation and its delayed label. The
 * constructor boots a game without the splash screen and plays 0.1 seconds, after which
 * LoadingScreen.I is set and the cover begins to open. From there a test picks its moment by how
 * long it plays on before it calls AnimateShow. Dispose ends the game after each case.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Tests the loading screen that hides scene changes.</summary>
public sealed class LoadingScreenTests : IDisposable
{
    readonly FrameworkGame _game = new();

    public LoadingScreenTests()
    {
        _game.Process.TestConfig.skipSplashScreen = true;
        _game.Process.Start();
        _game.Play(0.1);
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    /// <summary>
    /// The rows give the covered fraction of the window and the visible fraction of the art, each as width and height. With cuts of up to
    /// 35 %, windows from 4:3 to 21:9 are fully covered.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1f, 1f, 1f, 1f)]
    [InlineData(1440, 1080, 1f, 1f, 0.75f, 1f)]
    [InlineData(2520, 1080, 1f, 1f, 1f, 0.76f)]
    [InlineData(3840, 1080, 0.68f, 1f, 1f, 0.74f)]
    [InlineData(1280, 1440, 1f, 0.68f, 0.74f, 1f)]
    public void TheArtIsScaledToFitEveryWindow(int width, int height, float coveredWidth, float coveredHeight, float leftWidth, float leftHeight)
    {
        Vector2 screen = new(width, height);
        Vector2 loadingScreen = new(1920f, 1080f);
        // In the 3840 by 1080 row, a scale of 1.35 makes the art 2592 by 1458. It then covers 2592
        // / 3840 = 0.68 of the width, and 1080 / 1458 = 0.74 of its own height stays visible.
        loadingScreen *= LoadingScreen.GetScale(screen, loadingScreen, allowedCuts: new Vector2(0.35f));
        Assert.Equal((coveredWidth, coveredHeight), FractionOf(loadingScreen / screen));
        Assert.Equal((leftWidth, leftHeight), FractionOf(screen / loadingScreen));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 1440)]
    [InlineData(3840, 720)]
    public void AClosedLoadingScreenCoversTheWindow(int width, int height)
    {
        _game.Host.Resize(width, height);
        LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false);
        // Closing takes 0.55 seconds, so the shards are at rest when they are measured.
        _game.Play(1);
        List<Box> shards = [.. LoadingScreen.I.GameObject.GetAllBelow<AnimXPositionGo>().Select(static mover => mover.Get<Rect>()!.ScreenBox)];
        // Half a pixel of tolerance absorbs rounding. The shards reach the two sides together, but
        // each must span the height alone.
        Assert.True(shards.Min(static shard => shard.Left) < 0.5f && shards.Max(static shard => shard.Right) > width - 0.5f);
        Assert.All(shards, shard => Assert.True(shard.Height > height - 0.5f));
    }

    [Fact]
    public void ClosingDuringTheOpeningAnimationLeavesItClosed()
    {
        LoadingScreen loadingScreen = LoadingScreen.I!;
        // With the 0.1 seconds from the constructor, this stops in the middle of the opening.
        _game.Play(0.7);
        Assert.Equal(0.55f, loadingScreen.AnimateShow(endWithBlackOverlay: false), tolerance: 0.001f);
        _game.Play(1);
        Assert.Equal((true, 0f), (loadingScreen.GetCanvas().Enabled, Distance(loadingScreen)));
        // A cover that is already closed still reports the full closing time.
        Assert.Equal(0.55f, loadingScreen.AnimateShow(endWithBlackOverlay: true), tolerance: 0.001f);
    }

    [Theory]
    [InlineData(2.9, false)]
    [InlineData(3.1, true)]
    public void TheLoadingLabelAppearsAfterThreeSeconds(double seconds, bool showsLabel)
    {
        // Lets the opening finish first, so that the three seconds count from AnimateShow alone.
        _game.Play(2);
        LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false);
        _game.Play(seconds);
        List<Label> labels = LoadingScreen.I.GameObject.GetAllBelow<Label>(activeOnly: true);
        Assert.Equal(showsLabel, labels.Exists(static label => label.Text == G.lang.loading));
    }

    /// <summary>Returns the total distance of the shards from their closed positions.</summary>
    static float Distance(LoadingScreen loadingScreen)
    {
        // Absolute values keep shards displaced in opposite directions from cancelling out to
        // zero.
        return loadingScreen.GameObject.GetAllBelow<AnimXPositionGo>().Sum(static mover => MathF.Abs(mover.Get<Rect>()!.AnchoredPosition.Y));
    }

    /// <summary>
    /// Caps each ratio at 1, because a side that overshoots counts as whole: 1458 / 1080 = 1.35
    /// becomes 1. Rounding to two decimals lets the rows be compared exactly.
    /// </summary>
    static (float, float) FractionOf(Vector2 sizes)
    {
        return (MathF.Round(sizes.X.Min(1f), 2), MathF.Round(sizes.Y.Min(1f), 2));
    }
}
