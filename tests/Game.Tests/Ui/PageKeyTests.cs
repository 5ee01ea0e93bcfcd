namespace Brimquaver.Ui.Tests;

/// <summary>A player without a mouse.</summary>
public sealed class PageKeyTests : IDisposable
{
    readonly HeadlessGame _player = new();

    public PageKeyTests() => _player.Play(2);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void EnterStartsTheGameAndLeavesTheKeysToTheHero()
    {
        Hold(Key.Enter);
        _player.Play(2);
        Assert.Equal(SceneSwitch.kSceneLevel, _player.Host.Loop.Scenes.Current.Name);
        // The chapter opens with a title, a quote and the words of the oracle.
        Hold(Key.Enter, Key.Enter, Key.Enter);
        _player.Play(5);
        Hold(Key.Enter);
        _player.Play(1);
        Hold(Key.Left);
        Assert.Null(_player.Host.Interface.Focus.Current);
    }

    /// <summary>The first key only shows where the player is.</summary>
    [Fact]
    public void ArrowsLeadToEveryControl()
    {
        Hold(Key.Up, Key.Up, Key.Up, Key.Enter);
        Assert.Equal(CanvasSettings.I, MenuController.I!.CurrentPage);
        Hold(Key.Enter);
        Assert.False(Settings.I.isMusicOn.Get());
        Hold(Key.Down, Key.Space);
        Assert.False(Settings.I.isSFXOn.Get());
        Hold(Key.Escape);
        Assert.Equal(CanvasMain.I, MenuController.I.CurrentPage);
    }

    [Fact]
    public void EscapeLeavesTheHighestPage()
    {
        List<string> left = [];
        AddPage(order: 10, () => left.Add("lower"));
        Canvas higher = AddPage(order: 20, () => left.Add("higher"));
        Hold(Key.Escape);
        higher.Enabled = false;
        Hold(Key.Escape);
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
            _player.Hold(key, 0.1);
            _player.Play(0.1);
        }
    }
}
