/*
 * Checks by pixel colour how world sprites and interface canvases combine. The constructor ties
 * one manual clock, loop, world view and user interface to one off-screen picture target, and the
 * class passes itself to the Kit as the source of pictures. A test builds objects, then calls
 * Draw, which plays a frame, paints the world and the interface, and returns the pixels to
 * compare.
 */
using Engine.Graphics.Tests;

namespace Engine.Ui.Tests;

/// <summary>World sprites on a canvas, and canvases in the world.</summary>
[Collection(WindowCollection.Name)]
public sealed class WorldAndPageTests : IPictures, IDisposable
{
    readonly Screen _screen = new();
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly WorldView _view;
    readonly UserInterface _ui;

    public WorldAndPageTests()
    {
        _loop = new GameLoop(_clock);
        _view = new WorldView(_loop, _screen.Graphics);
        InterfaceFonts fonts = new(Path.Combine(AppContext.BaseDirectory, "fonts"));
        _ui = new UserInterface(_loop, _screen.Graphics, new Kit(_screen.Graphics, this, fonts.Regular, fonts.Bold));
    }

    /// <summary>
    /// Gives the same flag picture for any name, so the Kit can be built without the game's art.
    /// </summary>
    public Picture Find(string name)
    {
        return _screen.Flag;
    }

    public void Dispose()
    {
        _loop.Dispose();
        _screen.Dispose();
    }

    [WindowFact]
    public void ASpriteOnACanvasIsDrawnInHierarchyOrderAndFadesWithIt()
    {
        Canvas page = Canvas.Build("Page", order: 0, rect =>
        {
            rect.Shade(Color.Black, Color.Black, Fill());
            Sprite sprite = rect.Place(Middle(), "Figure").GameObject.Add<Sprite>();
            sprite.Picture = new Picture(_screen.Flag.Texture, _screen.Flag.Page, 12f, 12f, 6f, 6f);
            sprite.Size = new Vector2(400f);
            // Placed after the sprite in the hierarchy, so it covers the sprite where they
            // overlap.
            rect.Shade(Color.Parse("#0000ff"), Color.Parse("#0000ff"), Left(0f, 720f, 100f));
        });
        Shot shot = Draw();
        Assert.Equal("#ffffff #0000ff", $"{shot[60f, 55f]} {shot[45f, 50f]}");

        page.Get<Group>()!.Alpha = 0.5f;
        // White at half alpha over the black clear colour gives #808080.
        Assert.Equal("#808080", Draw()[60f, 55f]);
        page.Enabled = false;
        Assert.Equal("#000000", Draw()[60f, 55f]);
    }

    [WindowFact]
    public void AWorldCanvasFollowsItsObjectAndSortsWithSprites()
    {
        GameObject enemy = GameObject.Build("Enemy", enemy =>
        {
            GameObject bar = enemy.AddChild("Bar");
            // Scales interface units to world units: 400 by 100 becomes 4 by 1, so the white and
            // red halves are 2 units wide each.
            bar.Transform.LocalScale = new Vector2(0.01f);
            bar.Add<Rect>().SizeDelta = new Vector2(400f, 100f);
            bar.Add<WorldCanvas>().Order = 1;
            Rect row = bar.Get<Rect>()!.Row(0f, Fill());
            row.Shade(Color.White, Color.White, Next(200f, 100f));
            row.Shade(Color.Parse("#ff0000"), Color.Parse("#ff0000"), Next(200f, 100f));
        });
        enemy.Transform.Position = new Vector2(2f, 0f);
        _view.MainCamera.HalfHeight = 5f;
        Shot shot = Draw();
        Assert.Equal("#000000 #ffffff #ff0000 #000000", $"{shot[45f, 50f]} {shot[60f, 50f]} {shot[80f, 50f]} {shot[80f, 60f]}");

        Sprite wall = new GameObject("Wall").Add<Sprite>();
        wall.Picture = new Picture(_screen.Flag.Texture, _screen.Flag.Page, 2f, 12f, 6f, 6f);
        wall.Size = new Vector2(20f);
        // The wall keeps its default order and stays behind the canvas of order 1. Order 2 then
        // brings it in front.
        Assert.Equal("#ff0000", Draw()[80f, 50f]);
        wall.Order = 2;
        Assert.Equal("#0000ff", Draw()[80f, 50f]);
    }

    Shot Draw()
    {
        // One frame has to pass first, so that changes made since the last call take effect. The
        // interface is drawn after the world and lies over it.
        _clock.Play(_loop, 1 / 60.0);
        _screen.Batch.Clear(Color.Black);
        _view.Draw();
        _ui.Draw();
        return _screen.Read();
    }
}
