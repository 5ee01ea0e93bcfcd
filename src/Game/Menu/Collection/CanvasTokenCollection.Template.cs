using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The layout of the collection: two tabs over a grid of cards that has as many columns as the window allows.
public sealed partial class CanvasTokenCollection
{
    const float _kMargin = 72f;
    const float _kTabsBottom = 228f;
    const float _kColumnGap = 18f;

    /// <summary>Above each row: room for the level plates and for a card to rise.</summary>
    const float _kRowGap = 46f;

    /// <summary>Below the last row, for the line that explains tokens.</summary>
    const float _kFooterHeight = 120f;

    RadioGroup _prefTabs = null!;
    List<ButtonNotification> _prefHeadersNotifications = [];
    ScrollView _prefScrollView = null!;
    float _laidOutWidth;

    static void AddContent(CanvasTokenCollection canvas, Rect page)
    {
        Color rule = Color.Parse("#d9a24c");
        canvas._prefDisableWhenHidden = true;
        canvas.prefDisplayCurrencies = [LibCurrency.Type.SOULS];
        PageBackdrop.Dusk(page, Color.Parse("#0b2430"), top: 0.8f, middle: 0.72f, foot: 0.9f);
        canvas.AddHeader(page, G.lang.collection);
        canvas._prefScrollView = WideArea.Build(page, Fill(new Edges(0f, _kTabsBottom, 0f, 0f))).Scroll(Fill(), static view => view.Place(AlongTop(), "Cards"));
        canvas._prefScrollView.Content.Text(G.lang.tokensDesc, 30f, Bottom(24f, 1280f, 80f));
        canvas._prefTabs = page.Tabs(
            76f, TopLeft(_kMargin, 152f), ("icons/signs.svg#Profile", G.lang.hunters), ("icons/abilities.svg#AbilityIcon Whirlwind", G.lang.abilities));
        canvas._prefTabs.Changed += canvas.OnHeaderClicked;
        canvas._prefHeadersNotifications = canvas._prefTabs.Toggles.ConvertAll(static tab => tab.Rect.Badge(0));
        page.Shade(rule, rule, AlongTop(3f, _kTabsBottom - 2f, _kMargin, _kMargin));
    }

    /// <summary>Centres the active cards in rows and sizes the scrolled content to them.</summary>
    void SetCardsLayout()
    {
        const float Step = TokenCard.kWidth + _kColumnGap;
        const float RowHeight = TokenCard.kHeight + _kRowGap;
        _laidOutWidth = _prefScrollView.Rect.Size.X;
        int count = _tokenCards.Count(static card => card.GameObject.IsActiveSelf);
        int columns = Math.Clamp((int)((_laidOutWidth - 2f * _kMargin + _kColumnGap) / Step), 1, count);
        float left = (_laidOutWidth - columns * Step + _kColumnGap) / 2f;
        for (int i = 0; i < count; i++)
        {
            (int row, int column) = Math.DivRem(i, columns);
            _tokenCards[i].Rect.AnchoredPosition = new Vector2(left + column * Step, -_kRowGap - row * RowHeight);
        }
        int rows = (count - 1) / columns + 1;
        _prefScrollView.Content.Size = new Vector2(_laidOutWidth, rows * RowHeight + _kFooterHeight);
    }
}
