/*
 * Shows the state of one hunt and reacts to clicks on it. Refresh draws the banner and remembers
 * part, lives and cards in _shown; CanvasHunting compares through IsOutdated in its frames and
 * redraws when they differ, so code that changes the data need not call the banner. A click leads
 * to the offer of lives, to the level or to a warning, and a successful refill can lead straight
 * on to the level.
 */
namespace Brimquaver.Menu;

/// <summary>The banner of one kind of hunt. A click starts its next part, or offers to refill its lives.</summary>
public sealed partial class ButtonHunt : Button
{
    readonly Material _grey = Material.Grey();

    LibHunting.Type _type;
    (int Part, int Lives, int Cards) _shown;

    /// <summary>True when the clock or a cloud reply has changed the hunt since the last <see cref="Refresh"/>.</summary>
    public bool IsOutdated => _shown != State;

    public bool HasLives => Data.lives > 0;

    public bool IsPlayable => HasLives && Data.HasEnoughtCards();

    LibHunting.Data Data => LibHunting.I.GetData(_type);

    (int Part, int Lives, int Cards) State => (Data.levelIndex.v, Data.lives.v, LibHunting.I.GetCardsCount(_type));

    public void Refresh()
    {
        LibHunting.Data data = Data;
        _shown = State;
        _prefTextPart.Text = HuntInfo.GetPart(_type);
        _prefTextDesc.Text = data.HasEnoughtCards() ? HuntInfo.GetDesc(_type) : DescribeCards();
        _prefTextRefresh.GameObject.SetActive(data.IsTsReplenishHealth());
        // The level index counts from zero and each part costs one card more: index 4 with 3 cards
        // in hand reads "3 / 5".
        _prefTxtCardsCount.Text = $"{_shown.Cards} / {data.levelIndex.v + 1}";
        _prefTxtCardsCount.Color = data.HasEnoughtCards() ? Kit.Cream : K.redTextColor;
        _prefTrophies.ForIntEach((i, trophy) => trophy.SetActive(i < data.GetTrophiesCount()));
        // With 1 life, heart 0 is whole and the rest are broken.
        _prefAttempts.ForIntEach((i, heart) => heart.Picture = UserInterface.Current.Kit.Find(i < data.lives.v ? HuntInfo.kHeart : HuntInfo.kBrokenHeart));
        ShowPlayable();
    }

    protected override void OnClick()
    {
        // Lives are checked before cards, so a player who lacks both gets the offer, not the
        // warning.
        if (!HasLives)
        {
            OfferLives();
        }
        else if (IsPlayable)
        {
            LoadLevel();
        }
        else
        {
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
        }
    }

    (string Title, string Desc) Describe() => (HuntInfo.GetTitle(_type), $"{HuntInfo.GetDesc(_type)}\n\n{DescribeCards()}");

    /// <summary>The cards come from the oracle, who appears with the first completed chapter.</summary>
    string DescribeCards()
    {
        return LibAdventure.I.completedNormalChapters > 0 ? G.lang.huntingCardsNeededF.Format(Data.levelIndex.v + 1) : G.lang.huntingNeedsChapter;
    }

    void ShowPlayable()
    {
        // A null material takes the grey away again.
        Material? material = IsPlayable ? null : _grey;
        _prefImagesGrayScale.ForEach(image => image.Material = material);
        _prefBoss?.SetMaterial(material);
        _prefLight.Enabled = IsPlayable;
        ButtonLook main = UserInterface.Current.Kit.Button(ButtonKind.Main);
        // Without cards the button looks disabled. Without lives it gets the plain look instead,
        // because a click still opens the offer.
        SetLook(IsPlayable ? main : HasLives ? main.AsDisabled() : UserInterface.Current.Kit.Button(ButtonKind.Plain));
        Caption!.Text = HasLives ? G.lang.enter : G.lang.replenish;
    }

    void OfferLives()
    {
        DialogOffer offer = new(
            LibHunting.Data.kReplenishPrice,
            LibCurrency.Type.SOUL_COINS,
            AdsManager.kHuntMenu,
            LibHunting.I.GetAdsLeft(),
            () => ReplenishLives(isAd: false),
            () => ReplenishLives(isAd: true));
        OverlayDialog.I.ShowAdChoice(G.lang.replenishAllLives, "", offer);
    }

    void ReplenishLives(bool isAd)
    {
        Data.OnReplenishLivesPurchased(isAd);
        // Cards may still be missing after the refill; then the page stays open and redraws itself
        // once it sees the new number of lives.
        if (IsPlayable)
        {
            LoadLevel();
        }
    }

    void LoadLevel()
    {
        // Comes before RemoveLife, because CanvasHunting stops redrawing while its raycaster is
        // off. Otherwise the spent life could turn this banner grey or move it during loading.
        CanvasHunting.I!.SetRaycastActive(false);
        LibHunting.I.SetupLevelMeta(_type);
        Data.RemoveLife();
        MenuController.I!.LoadLevel(G.LevelContext.Type.HUNTING);
    }
}
