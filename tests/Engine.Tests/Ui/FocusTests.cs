/*
 * Checks how the keyboard focus moves between buttons, pages and a scrolling list, and which
 * button a key press clicks. Helpers add pages of buttons and move the focus, and let the fixture
 * play after each change so that the next check sees its effect. Buttons are told apart by their
 * captions, and each click adds the caption to a list.
 */
using static Engine.Ui.Spot;

namespace Engine.Ui.Tests;

public sealed class FocusTests : IDisposable
{
    readonly UiFixture _fixture = new();
    readonly List<string> _clicks = [];

    Focus Focus => _fixture.Ui.Focus;

    string? Focused => (Focus.Current as Button)?.Caption!.Text;

    public void Dispose() => _fixture.Dispose();

    [Fact]
    public void TheTopPageHasTheFocusAndGivesItBack()
    {
        Rect page = AddPage(0, "a", "main", "c");
        // The button of kind Main gets the focus first, although it is second on the page. Of the
        // two moves down, the second finds nothing below "c" and stays there.
        Assert.Equal("main", Focused);
        Move(Direction.Down, times: 2);
        Assert.Equal("c", Focused);

        Rect dialog = AddPage(1, "yes", "no");
        Assert.Equal("yes", Focused);
        // The lower page is hidden while the dialog closes, and must still remember "c" when it
        // returns.
        page.Canvas!.Enabled = false;
        Move(Direction.Down);
        dialog.GameObject.Destroy();
        page.Canvas.Enabled = true;
        _fixture.Play(0.1);
        Assert.Equal("c", Focused);

        Focus.Current!.GameObject.Destroy();
        // The new button takes the place of the third row, 2 * 200 = 400, where the destroyed one
        // was.
        AddButton(page, "new c", TopLeft(0f, 400f, 300f, 100f));
        _fixture.Play(0.1);
        Assert.Equal("new c", Focused);
    }

    [Fact]
    public void AKeyThatWasDownWhenAPageOpenedClicksNothing()
    {
        AddPage(0, "below");
        Focus.Press();
        // The page opens between press and release, so the release belongs to neither button.
        AddPage(1, "above");
        Focus.Release();
        Assert.Empty(_clicks);
        _fixture.Play(0.4);
        Focus.Press();
        Focus.Release();
        Assert.Equal(["above"], _clicks);
    }

    [Fact]
    public void TheFocusFollowsAListToItsEndAndStaysInView()
    {
        Rect page = AddPage(0, "header");
        ScrollView list = page.Scroll(TopLeft(0f, 110f, 300f, 400f), view => view.Column(0f, AlongTop()));
        for (int i = 0; i < 20; i++)
        {
            AddButton(list.Content, $"{i}", Next(300f, 100f));
        }
        _fixture.Play();
        Focus.ScrollPage(1);
        // A page scrolls by 340, which is 85% of the list's height of 400.
        Assert.Equal(340f, list.Offset.Y, 0.1f);
        Move(Direction.Down, times: 2);
        Assert.Equal("3", Focused);

        Focus.ScrollPage(1);
        Focus.ScrollPage(1);
        Assert.True(list.Rect.Contains(Focus.Current!.Rect.ScreenBox.Center));
        // The caption is the row's number, so this many moves up lead exactly to row 0. One more
        // leaves the list for the header.
        Move(Direction.Up, times: int.Parse(Focused!, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(("0", 0f), (Focused, list.Offset.Y));
        Move(Direction.Up);
        Assert.Equal("header", Focused);
    }

    void Move(Direction direction, int times = 1)
    {
        for (int i = 0; i < times; i++)
        {
            Focus.Move(direction);
            _fixture.Play();
        }
    }

    Rect AddPage(int order, params string[] buttons)
    {
        Rect page = _fixture.AddPage(order, static page => page.Cover());
        foreach ((int row, string name) in buttons.Index())
        {
            AddButton(page, name, TopLeft(0f, row * 200f, 300f, 100f));
        }
        _fixture.Play();
        return page;
    }

    void AddButton(Rect parent, string name, Spot spot)
    {
        parent.Button(name == "main" ? ButtonKind.Main : ButtonKind.Plain, spot, name, does: () => _clicks.Add(name));
    }
}
