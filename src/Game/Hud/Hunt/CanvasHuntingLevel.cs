/*
 * Leads the player through the choices before a hunt and hands them to LevelSquad. AddTo connects
 * the canvas to the level's events: ShowInit deals random cards and opens the squad page, the
 * action button confirms that page and then the boosts, and the level's callback runs last.
 * ShowLost opens the third page instead. The active page is the only record of the current step,
 * so CanAct and OnActionBtnPressed both derive their answer from it.
 */
using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.Hud;

/// <summary>The pages around a hunt: squad and boosts before the hero enters, and another try after a loss.</summary>
public sealed partial class CanvasHuntingLevel : CanvasSingleton
{
    const int _kSquadPicks = 2;
    const int _kBoostPicks = 5;
    const float _kEpicChance = 0.1f;

    Action? _onPreparationCompleted;

    public static CanvasHuntingLevel? I => GetInstance<CanvasHuntingLevel>();

    /// <summary>
    /// Squad page first, then boosts; with neither active it is the lost page, where one life is
    /// enough to act.
    /// </summary>
    bool CanAct => _prefPageSquad.IsActiveSelf ? IsSquadSelectionComplete()
        : _prefPageBoosts.IsActiveSelf ? IsBoostSelectionComplete()
        : GetData().lives > 0;

    /// <summary>Creates the canvas, hidden, and lets it listen to the level.</summary>
    public static void AddTo(LevelController level)
    {
        CanvasHuntingLevel canvas = Build();
        level.onHuntPreparing += canvas.ShowInit;
        level.onHuntLost += () =>
        {
            // Taken when the loss happens, so that trying again loads this level even if
            // G.levelMeta has changed by the time of the click.
            LevelMeta lost = G.levelMeta!;
            canvas.ShowLost(() => level.LoadNextLevel(lost), level.LoadMenu);
        };
    }

    /// <param name="onCompleted">Called when the squad and the boosts are chosen.</param>
    public void ShowInit(Action onCompleted)
    {
        _onPreparationCompleted = onCompleted;
        // The hero who already leads the squad is left out, so he cannot be chosen as his own
        // extra hunter.
        OfferTokens(_hunters.Cards, LibHero.I, LibHero.I.GetIDs().FindAll(static id => id != LevelSquad.I.heroData.id));
        OfferTokens(_abilities.Cards, LibAbility.I, LibAbility.I.GetIDs());
        OfferBoosts();
        SetVisible(true, animate: false);
        ShowPage(_prefPageSquad, G.lang.next);
        UserInterface.Current.Focus.Set(_hunters.Cards[0]);
    }

    /// <summary>Next, enter or try again, depending on the page.</summary>
    public void OnActionBtnPressed()
    {
        if (!CanAct)
        {
            CanvasWarning.I.Show(_prefPageLost.IsActiveSelf ? G.lang.noLivesLeft : G.lang.completeTheSelection, playNegativeSFX: true);
        }
        else if (_prefPageSquad.IsActiveSelf)
        {
            ConfirmSquad();
        }
        else if (_prefPageBoosts.IsActiveSelf)
        {
            ConfirmBoosts();
        }
        else
        {
            TryAgain();
        }
    }

    public static LibHunting.Data GetData() => LibHunting.I.GetData(G.levelContext.huntingType);

    public bool IsSquadSelectionComplete() => _hunters.IsComplete && _abilities.IsComplete;

    public bool IsBoostSelectionComplete() => _boosts.IsComplete;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
    }

    /// <summary>Fills the cards with random tokens, strongest first.</summary>
    static void OfferTokens(IReadOnlyList<ButtonHuntingSquad> cards, LibToken library, List<string> ids)
    {
        // Each pick also takes the id out of the list, so no token is offered twice. The list
        // needs at least as many ids as there are cards.
        List<LibToken.Data> offers = [.. cards.Select(_ => library.GetData(ids.PickPopQuick()!)!)];
        offers.Sort(static (one, other) => one.CompareTo(other));
        // The sort is ascending, so taking from the end gives the first card the highest token.
        cards.ForEach(card => card.Prepare(offers.PopLast()));
    }

    /// <summary>Each boost is offered on two cards, so that it can be taken twice.</summary>
    void OfferBoosts()
    {
        List<EpicBoostID> epic = EpicBoostID.COUNT.ToList();
        List<RegularBoostID> regular = RegularBoostID.COUNT.ToList();
        foreach (ButtonHuntingBoost[] pair in _boosts.Cards.Chunk(2))
        {
            // A roll above 0.9 gives an epic boost. Picks stay in their list, so two pairs may
            // show the same boost; only DEATH_DELAY is removed once offered, which limits it to
            // one pair.
            BoostID boost = URandom.Value() > 1f - _kEpicChance ? epic.Pick() : regular.Pick();
            if (boost == RegularBoostID.DEATH_DELAY)
            {
                regular.Remove(RegularBoostID.DEATH_DELAY);
            }
            pair.ForEach(card => card.Prepare(boost.GetMeta()!));
        }
    }

    void ConfirmSquad()
    {
        // The choices enter the squad here, not at the end, and there is no way back to this page
        // that would have to undo them.
        _hunters.Selected.ForEach(static card => LevelSquad.I.AddExtraHero((LibHero.Data)card.Data));
        _abilities.Selected.ForEach(static card => LevelSquad.I.AddAbility(card.Data));
        ShowPage(_prefPageBoosts, G.lang.enter);
        _prefPageBoosts.Get<Rect>()!.SlideIn(new Vector2(-160f, 0f));
        UserInterface.Current.Focus.Set(_boosts.Cards[0]);
    }

    /// <summary>
    /// False sorts before true, so MAX_HP comes first, and the stable sort keeps the other boosts
    /// in the order they were selected. A boost selected on both of its cards is added twice.
    /// </summary>
    void ConfirmBoosts()
    {
        // Health comes first because armor is a share of it.
        foreach (BoostID boost in _boosts.Selected.Select(static card => card.Info.id).OrderBy(static id => id != RegularBoostID.MAX_HP))
        {
            LevelSquad.I.AddUpgrade(boost, ignoreExperience: true);
        }
        // Runs after the upgrades, so the listener finds the squad complete.
        _onPreparationCompleted?.Invoke();
        FadeOut();
    }

    void ShowPage(GameObject page, string actionText)
    {
        _prefPageSquad.SetActive(page == _prefPageSquad);
        _prefPageBoosts.SetActive(page == _prefPageBoosts);
        _prefPageLost.SetActive(page == _prefPageLost);
        _prefPauseBtn.SetActive(page != _prefPageLost);
        _prefActionBtn.Caption!.Text = actionText;
        // Must follow the page switches, because CanAct looks at which page is active.
        UpdateActionButton();
    }

    /// <summary>The button only looks disabled: a click must still explain what is missing.</summary>
    void UpdateActionButton()
    {
        ButtonLook main = UserInterface.Current.Kit.Button(ButtonKind.Main);
        _prefActionBtn.SetLook(CanAct ? main : main.AsDisabled());
    }

    void FadeOut()
    {
        // Blocks clicks during the fade; a second press would add all the boosts again.
        SetRaycastActive(false);
        AnimateCanvasGroup(isShow: false);
    }
}
