namespace Brimquaver.Menu;

/// <summary>All heroes or all abilities as cards, the strongest first. A card opens the token page.</summary>
public sealed partial class CanvasTokenCollection : CanvasMenuPage
{
    readonly List<TokenCard> _tokenCards = [];

    LibToken.LibType _tokensType = LibToken.LibType.HERO;

    /// <summary>The token whose page was opened last. Its card gets the focus back.</summary>
    string? _selectedId;

    public static CanvasTokenCollection? I => GetOrBuild<CanvasTokenCollection>(AddContent);

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (!isVisible)
        {
            return;
        }
        ShowTokens(_tokensType, resetPosition: true);
        foreach ((int type, ButtonNotification badge) in _prefHeadersNotifications.Index())
        {
            badge.Count = LibCollection.I.GetSortedDatas<LibToken.Data>((LibToken.LibType)type).Count(CanvasToken.CanUpgrade);
        }
        FocusSelectedCard();
    }

    /// <param name="resetPosition">Scrolls to the top if the type changes.</param>
    public void ShowTokens(LibToken.LibType type, bool resetPosition)
    {
        List<LibToken.Data> tokens = GetSortedTokens(type);
        while (_tokenCards.Count < tokens.Count)
        {
            TokenCard card = TokenCard.Build(_prefScrollView.Content);
            card.Does(() => OnCardSelected(card.GetData().meta.id));
            _tokenCards.Add(card);
        }
        foreach ((int index, TokenCard card) in _tokenCards.Index())
        {
            card.GameObject.SetActive(index < tokens.Count);
            if (index < tokens.Count)
            {
                card.SetData(tokens[index]);
            }
        }
        SetCardsLayout();
        if (resetPosition && type != _tokensType)
        {
            _prefScrollView.Stop();
            _prefScrollView.Position = Vector2.Zero;
        }
        _tokensType = type;
        _prefTabs.Chosen = (int)type;
    }

    public void OnHeaderClicked(int headerIndex) => ShowTokens((LibToken.LibType)headerIndex, resetPosition: true);

    public void OnCardSelected(string id)
    {
        _selectedId = id;
        CanvasToken.I!.SetData(LibToken.GetData(_tokensType, id)!);
        MenuController.I!.ShowNextPage(CanvasToken.I);
    }

    /// <summary>The second step of the hero-upgrade tutorial. It skips stronger heroes whose level the player cannot buy.</summary>
    public void ShowTutorial()
    {
        TokenCard card = _tokenCards.Find(static card => CanvasToken.CanUpgrade(card.GetData())) ?? _tokenCards[0];
        _prefScrollView.Reveal(card.Rect);
        CanvasTutorial.I.Show(G.lang.chooseTheHunter, OpenCard, card.Rect);

        void OpenCard()
        {
            OnCardSelected(card.GetData().meta.id);
            CanvasToken.I!.ShowTutorial();
        }
    }

    protected override void OnFrame()
    {
        if (_tokenCards.Count > 0 && _prefScrollView.Rect.Size.X != _laidOutWidth)
        {
            SetCardsLayout();
        }
    }

    /// <summary>Returns the tokens in display order. The main hero comes first among those with equal stars and level.</summary>
    static List<LibToken.Data> GetSortedTokens(LibToken.LibType type)
    {
        List<LibToken.Data> tokens = LibCollection.I.GetSortedDatas<LibToken.Data>(type);
        if (tokens.Find(static token => token is LibHero.Data && token.meta.id == LibGeneral.I.squadSelection.hunterMain.v) is { } main)
        {
            int firstEqual = tokens.FindIndex(token => token.stars == main.stars && token.level.v == main.level.v);
            tokens.Remove(main);
            tokens.Insert(firstEqual, main);
        }
        return tokens;
    }

    /// <summary>Only keyboard players are scrolled to the card. For the mouse the list stays where it was left.</summary>
    void FocusSelectedCard()
    {
        Focus focus = UserInterface.Current.Focus;
        Vector2 offset = _prefScrollView.Offset;
        focus.Set(_tokenCards.Find(card => card.GetData().meta.id == _selectedId) ?? _tokenCards[0]);
        if (!focus.IsVisible)
        {
            _prefScrollView.Offset = offset;
        }
    }
}
