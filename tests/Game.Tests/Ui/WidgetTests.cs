/*
 * Checks two widgets without opening a game scene: CurrencyCounter, by its labels and token frame,
 * and InfiniteScroll, by the area that its tiles cover. The constructor loads English and builds
 * an empty page, on which each test places its widget. Texts and OverlapArea turn a widget into
 * values that can be compared.
 */
using Brimquaver.Framework.Tests;
using static Engine.Ui.Spot;

namespace Brimquaver.Ui.Tests;

/// <summary>Tests the currency counter and the scrolling tile background.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly FrameworkGame _game = new();
    readonly Rect _page;

    public WidgetTests()
    {
        G.lang = Lang.Load((int)Lang.SystemLanguage.English);
        _page = Canvas.Build("Page", order: 0, static _ => { }).Rect;
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    [Theory]
    [InlineData(1500, "", "1500")]
    [InlineData(1500, "x{0}", "x1500")]
    public void ACounterShowsACurrency(int count, string format, string text)
    {
        CurrencyCounter counter = CurrencyCounter.Build(_page, Middle(), size: 60f);
        counter.prefCountFormatStr = format;
        counter.SetData(new LibCurrency.Counter(count, LibCurrency.Type.SOULS));
        Assert.Equal([text], Texts(counter));
    }

    [Fact]
    public void ACounterShowsTokens()
    {
        CurrencyCounter counter = CurrencyCounter.Build(_page, Middle(), size: 60f);
        counter.SetData(new LibCurrency.Counter(3, LibToken.LibType.HERO, LibCollection.I.GetSortedIds(LibToken.LibType.HERO)[0]));
        Assert.True(counter.GameObject.GetBelow<TokenFrame>(activeOnly: true).Exists());
        Assert.Equal(["3"], Texts(counter));
        // The same counter switches from a token to a currency, so the frame of the token must
        // disappear again.
        counter.SetData(new LibCurrency.Counter(5, LibCurrency.Type.SOULS));
        Assert.False(counter.GameObject.GetBelow<TokenFrame>(activeOnly: true).Exists());
    }

    /// <summary>The tiles must cover the area in every frame, in every scroll direction.</summary>
    [Theory]
    [InlineData(-50f, 0f)]
    [InlineData(50f, 0f)]
    [InlineData(0f, 70f)]
    [InlineData(-30f, -70f)]
    public void TilesScrollEndlessly(float right, float up)
    {
        InfiniteScroll scroll = InfiniteScroll.Build(_page, Middle(150f, 64f), "plate.svg#toast", new Vector2(right, up));
        scroll.Init();
        Box area = scroll.Get<Rect>()!.ScreenBox;
        Box tile = scroll.GameObject.GetBelow<Image>()!.Rect.ScreenBox;
        // The covered area to expect. Scrolling along one axis needs just one strip of tiles: with
        // a tile 40 high in an area of 150 by 64, sideways scrolling covers 150 * 40 = 6000.
        // Diagonal scrolling must fill the whole area.
        float least = new Vector2(right, up) switch
        {
            { Y: 0f } => area.Width * MathF.Min(tile.Height, area.Height),
            { X: 0f } => area.Height * MathF.Min(tile.Width, area.Width),
            _ => area.Width * area.Height,
        };
        for (int frame = 0; frame < 100; frame++)
        {
            _game.Play(0.1);
            // Adds up the visible part of each tile. A gap makes the sum too small and overlapping
            // tiles make it too large, so equality rules out both; the tolerance absorbs rounding.
            Assert.Equal(least, scroll.GameObject.GetAllBelow<Image>().Sum(image => OverlapArea(image.Rect.ScreenBox, area)), tolerance: 2f);
        }
    }

    /// <summary>
    /// The shared span on an axis runs from the larger start to the smaller end: 0 to 10 and 8 to
    /// 20 share 2. Separate boxes give a negative span, which is raised to 0; otherwise two
    /// negative spans would multiply to a positive area.
    /// </summary>
    static float OverlapArea(Box one, Box other)
    {
        float width = one.Right.Min(other.Right) - one.Left.Max(other.Left);
        float height = one.Top.Min(other.Top) - one.Bottom.Max(other.Bottom);
        return width.Max(0f) * height.Max(0f);
    }

    static IEnumerable<string> Texts(Component widget)
    {
        return widget.GameObject.GetAllBelow<Label>(activeOnly: true).Select(static label => label.Text);
    }
}
