/*
 * Plays the menu with the keyboard alone and checks where the focus, the settings and the Escape
 * key lead. The constructor plays two seconds of a new game before each test, and Hold sends a
 * series of separate key presses. The Escape test adds its own canvases, whose order decides which
 * page reacts.
 */
namespace Brimquaver.Ui.Tests;

/// <summary>Tests keyboard navigation in the menu.</summary>
public sealed class PageKeyTests : IDisposable
{
    readonly HeadlessGame _game = new();

    public PageKeyTests() => _game.Play(2);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EnterStartsTheGameAndLeavesTheKeysToTheHero()
    {
        Hold(Key.Enter);
        _game.Play(2);
        Assert.Equal(SceneSwitch.kSceneLevel, _game.Host.Loop.Scenes.Current.Name);
        // Skip the chapter's title, its quote and the oracle's message.
        Hold(Key.Enter, Key.Enter, Key.Enter);
        _game.Play(5);
        Hold(Key.Enter);
        _game.Play(1);
        Hold(Key.Left);
        // In the level, Left belongs to the hero, so it must not bring up the menu focus.
        Assert.Null(_game.Host.Interface.Focus.Current);
    }

    /// <summary>The first key press only shows the focus.</summary>
    [Fact]
    public void ArrowKeysNavigateBetweenControls()
    {
        // The first Up shows the focus, the next two move it, and Enter opens the settings.
        Hold(Key.Up, Key.Up, Key.Up, Key.Enter);
        Assert.Equal(CanvasSettings.I, MenuController.I!.CurrentPage);
        _game.Play(0.3);
        Hold(Key.Enter);
        Assert.False(Settings.I.isMusicOn.Get());
        Hold(Key.Down, Key.Space);
        Assert.False(Settings.I.isSFXOn.Get());
        Hold(Key.Escape);
        Assert.Equal(CanvasMain.I, MenuController.I.CurrentPage);
    }

    [Fact]
    public void EscapeClosesTheTopmostPage()
    {
        List<string> left = [];
        AddPage(order: 10, () => left.Add("lower"));
        Canvas higher = AddPage(order: 20, () => left.Add("higher"));
        Hold(Key.Escape);
        // A disabled page no longer takes Escape, so the next press reaches the lower one.
        higher.Enabled = false;
        Hold(Key.Escape);
        // This topmost page has no back button, yet it still keeps Escape from the page below. The
        // list therefore gains no third entry.
        Canvas.Build("Cover", order: 30, static page => page.Cover());
        Hold(Key.Escape);
        Assert.Equal(["higher", "lower"], left);
    }

    static Canvas AddPage(int order, Action leave)
    {
        return Canvas.Build("Page", order, page =>
        {
            page.Cover();
            BackButton.Build(page, leave);
        });
    }

    void Hold(params ReadOnlySpan<Key> keys)
    {
        foreach (Key key in keys)
        {
            _game.Hold(key, 0.1);
            // The pause after each key lets a repeated key count as a new press.
            _game.Play(0.1);
        }
    }
}
