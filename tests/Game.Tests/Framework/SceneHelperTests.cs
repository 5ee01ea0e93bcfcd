/*
 * Checks a grid layout that resizes its scrolling content and a mover that ties one body to
 * another. A headless game in the first level is started for each case and disposed after it.
 */
namespace Brimquaver.Framework.Tests;

public sealed class SceneHelperTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InFirstLevel();

    public void Dispose() => _game.Dispose();

    /// <summary>Five items of 100 by 50, with a top margin of 8 and gaps of 10 by 4.</summary>
    [Theory]
    [InlineData(350f, 175f, -87f, 120f)]
    [InlineData(150f, 75f, -249f, 282f)]
    [InlineData(80f, 535f, -33f, 66f)]
    public void AGridIsCenteredAndFitsItsContent(float width, float lastX, float lastY, float height)
    {
        Rect content = new GameObject("Content").Add<Rect>();
        content.SizeDelta = new Vector2(width, 10f);
        List<Rect> items = [.. Enumerable.Range(0, 5).Select(_ => content.GameObject.AddChild("Item").Add<Rect>())];
        items.ForEach(static item => item.SizeDelta = new Vector2(100f, 50f));
        URectTransform.PositionItemsInScrollingContent(items, content, margins: new Vector2(5f, 8f), spacing: new Vector2(10f, 4f));
        // A width of 350 fits three columns, since 3 * 100 + 2 * 10 = 320. The fifth item is then
        // in the middle of the second row: x is 175 and y is -(8 + 50 + 4 + 25) = -87. The height
        // is 8 + 50 + 4 + 50 + 8 = 120.
        Assert.Equal((new Vector2(lastX, lastY), new Vector2(width, height)), (items[^1].AnchoredPosition, content.SizeDelta));
    }

    [Fact]
    public void ARegionMoverFollowsABodyUntilItIsDestroyed()
    {
        Body leader = new GameObject("Leader").Add<Body>(static body => body.Kind = BodyKind.Kinematic);
        Body follower = new GameObject("Follower").Add<Body>(static body => body.Kind = BodyKind.Kinematic);
        LevelComponentRegionMover mover = new GameObject("Mover").Add<LevelComponentRegionMover>();
        mover.Init(leader, follower, new Vector2(1f, 2f));
        leader.Position = new Vector2(10f, 20f);
        _game.Play(0.1);
        // The follower keeps its last position of (10, 20) + (1, 2), while the mover goes away
        // with its leader.
        leader.GameObject.Destroy();
        _game.Play(0.1);
        Assert.Equal((new Vector2(11f, 22f), false), (follower.Position, mover.Exists()));
    }
}
