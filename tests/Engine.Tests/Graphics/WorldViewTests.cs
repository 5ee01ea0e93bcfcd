/*
 * Draws real frames and reads pixels back to check sorting, sizing, masks, lines, render targets
 * and failing visuals. Each test builds objects in the loop's world, then calls Draw or DrawAt,
 * which runs the loop for a sixtieth of a second, draws the view over black and reads the screen.
 * Black in an expected value therefore means that nothing visible was drawn there. The camera set
 * up in the constructor makes world coordinates and pixel coordinates the same.
 */
namespace Engine.Graphics.Tests;

/// <summary>Renders game objects in a 100 x 100 world at one pixel per unit and checks the pixels.</summary>
[Collection(WindowCollection.Name)]
public sealed class WorldViewTests : IDisposable
{
    readonly Screen _screen = new();
    readonly ManualClock _clock = new();
    readonly List<string> _failures = [];
    readonly GameLoop _loop;
    readonly WorldView _view;

    public WorldViewTests()
    {
        // Failures are collected and not thrown, so that a test can check what was logged.
        _loop = new GameLoop(_clock, log: (source, failure) => _failures.Add($"{source}: {failure.Message}"));
        _view = new WorldView(_loop, _screen.Graphics);
        // Half a height of 50 around (50, 50) shows the world from 0 to 100.
        _view.MainCamera.HalfHeight = 50f;
        _view.MainCamera.Position = new Vector2(50f);
    }

    public void Dispose()
    {
        _loop.Dispose();
        _screen.Dispose();
    }

    [WindowFact]
    public void ASortingGroupSortsAsOneObject()
    {
        GameObject body = new("Body");
        SortingGroup group = body.Add<SortingGroup>();
        group.Order = 5;
        AddSprite("#ff0000", order: 1, body);
        Sprite other = AddSprite("#00ff00", order: 3);
        // The red sprite's own order is 1, but its group's order of 5 beats the green sprite's 3.
        Assert.Equal("#ff0000", DrawAt(50f, 50f));

        // A sprite in a nested group sorts with that group, whatever its own order.
        GameObject hand = body.AddChild("Hand");
        SortingGroup inner = hand.Add<SortingGroup>();
        inner.Order = 2;
        AddSprite("#0000ff", order: -9, hand);
        Assert.Equal("#0000ff", DrawAt(50f, 50f));

        // Once detached, the group sorts against all other objects.
        hand.Transform.SetParent(null);
        // The detached group has order 2 and now loses to the body's 5. With the body's group
        // disabled, its red sprite falls back to its own order of 1 and green wins with 3. At last
        // the higher layer puts blue on top in spite of its lower order.
        Assert.Equal("#ff0000", DrawAt(50f, 50f));
        group.Enabled = false;
        Assert.Equal("#00ff00", DrawAt(50f, 50f));
        other.SortingLayer = 0;
        inner.SortingLayer = 1;
        Assert.Equal("#0000ff", DrawAt(50f, 50f));
    }

    [WindowFact]
    public void ASpriteFillsItsSizeAroundItsPivot()
    {
        Sprite sprite = new GameObject("Flag").Add<Sprite>();
        Picture flag = _screen.Flag;
        // With its pivot at zero the sprite extends from its position, here from (10, 10) to (90,
        // 50), so the last point at y = 52 is just outside.
        sprite.Picture = new Picture(flag.Texture, flag.Page, 0f, 0f, 20f, 20f) { PixelsPerUnit = 1f, Pivot = Vector2.Zero };
        sprite.Size = new Vector2(80f, 40f);
        sprite.Transform.Position = new Vector2(10f);
        Shot shot = Draw();
        Assert.Equal("#0000ff #ffffff #00ff00 #000000", $"{shot[12f, 12f]} {shot[80f, 12f]} {shot[80f, 45f]} {shot[80f, 52f]}");

        sprite.IsTiled = true;
        // Tiles of 20 units start at 10, 30 and 50, so x = 52 shows the same part of the flag as x
        // = 12 did.
        Assert.Equal("#0000ff", DrawAt(52f, 12f));

        sprite.IsTiled = false;
        sprite.IsMirrored = true;
        sprite.Transform.Position = new Vector2(90f, 10f);
        // Mirroring turns the sprite to the left of its pivot at 90, so its blue start is now at
        // 88.
        Assert.Equal("#0000ff", DrawAt(88f, 12f));
    }

    [WindowFact]
    public void AMaskedSpriteIsVisibleOnlyInsideTheMask()
    {
        Sprite window = AddSprite("#ffffff", order: 0);
        window.Size = new Vector2(20f);
        // A disabled sprite isn't drawn itself but still works as a mask, here from 40 to 60.
        window.Enabled = false;
        Sprite statue = AddSprite("#ff0000", order: 1);
        statue.Mask = window;
        Shot shot = Draw();
        Assert.Equal("#ff0000 #000000", $"{shot[55f, 55f]} {shot[65f, 50f]}");
        statue.Mask = null;
        Assert.Equal("#ff0000", DrawAt(65f, 50f));
    }

    /// <summary>Width and color stops are independent of the line's points.</summary>
    [WindowFact]
    public void ALineVariesWidthAndColorBetweenItsPoints()
    {
        Line line = new GameObject("Beam").Add<Line>();
        line.Points = [new Vector2(0f, 50f), new Vector2(100f, 50f)];
        line.Widths = [new WidthStop(0f, 4f), new WidthStop(0.5f, 40f), new WidthStop(1f, 4f)];
        line.Ribbon.Colors = new Gradient(Color.White)
        {
            Alphas = [new AlphaStop(0.2f, 0f), new AlphaStop(0.3f, 1f)],
        };
        // Only the moved copy is drawn, with its middle at y = 95, so the copy must carry the
        // points, widths and colors. At x = 50 it is 40 wide and covers y = 80. At x = 90 it is
        // about 11 wide and misses y = 82. At x = 10 it is transparent.
        line.GameObject.Copy().Transform.Position = new Vector2(0f, 45f);
        line.Enabled = false;
        Shot shot = Draw();
        Assert.Equal("#000000 #ffffff #ffffff #000000", $"{shot[10f, 95f]} {shot[50f, 95f]} {shot[50f, 80f]} {shot[90f, 82f]}");
    }

    [WindowFact]
    public void ACameraCanRenderToATarget()
    {
        using RenderTarget target = _screen.Graphics.CreateTarget(20, 20);
        // The sprite is far outside the main camera's view, so red can reach the screen only
        // through the target's picture. As just one frame is drawn, the target must be filled
        // before the portrait is.
        AddSprite("#ff0000", order: 0).Transform.Position = new Vector2(500f);
        _view.Cameras.Add(new Camera(1, 1) { Target = target, Position = new Vector2(500f), HalfHeight = 10f });
        Sprite portrait = new GameObject("Portrait").Add<Sprite>();
        portrait.Picture = target.Picture;
        portrait.Transform.Position = new Vector2(50f);
        Assert.Equal("#ff0000", DrawAt(50f, 50f));
    }

    [WindowFact]
    public void AFailingVisualIsLoggedOnceAndOthersAreStillDrawn()
    {
        new GameObject("Ghost").Add<Ghost>();
        AddSprite("#ff0000", order: 1);
        Assert.Equal("#ff0000", DrawAt(50f, 50f));
        // The ghost throws again in this second frame, but the log must still hold one entry.
        Draw();
        Assert.Equal(["Ghost of Ghost: Boo"], _failures);
    }

    /// <summary>
    /// Stretches a small patch of the flag to 40 units and tints it, which gives a square of
    /// exactly that color. Sprites share the position (50, 50), so the pixel there tells which one
    /// sorts on top.
    /// </summary>
    Sprite AddSprite(string color, int order, GameObject? parent = null)
    {
        Sprite sprite = (parent?.AddChild("Sprite") ?? new GameObject("Sprite")).Add<Sprite>();
        sprite.Picture = new Picture(_screen.Flag.Texture, _screen.Flag.Page, 12f, 12f, 6f, 6f) { PixelsPerUnit = 1f };
        sprite.Size = new Vector2(40f);
        sprite.Tint = Color.Parse(color);
        sprite.Order = order;
        sprite.Transform.Position = new Vector2(50f);
        return sprite;
    }

    /// <summary>
    /// Each call runs and draws another frame. Use one Shot from Draw to compare several points of
    /// the same frame.
    /// </summary>
    string DrawAt(float x, float y)
    {
        return Draw()[x, y];
    }

    Shot Draw()
    {
        _clock.Play(_loop, 1 / 60.0);
        _screen.Batch.Clear(Color.Black);
        _view.Draw();
        return _screen.Read();
    }

    sealed class Ghost : Visual
    {
        public override void Draw(Batch batch)
        {
            throw new InvalidDataException("Boo");
        }
    }
}
