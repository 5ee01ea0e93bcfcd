/*
 * Copies the player's current hero, account, chapter and mode into the widgets of the main page.
 * Each method reads the saved state afresh and keeps nothing, so it can be called at any time
 * after the layout is built. SetVisible runs them all when the page opens; later, ShowChapter and
 * ShowMode follow the player's choices, while the price and the daily chests are also refreshed by
 * the timer.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.Menu;

// Updates the main page from the player's state.
public sealed partial class CanvasMain
{
    /// <summary>Color of an unaffordable price. The usual red is unreadable on the orange button.</summary>
    static readonly Color _kUnaffordable = Color.Parse("#b3101c");

    /// <summary>A light grey, because a darker one merges with the text's outline.</summary>
    static readonly Color _kUsedUp = Color.Parse("#d3dde0");

    void ShowHunter(LibHero.Data hunter)
    {
        MenuController.I!.ShowData(hunter);
        _prefHunterName.Text = hunter.meta.GetTitle();
        _prefCollectionTokenFrame.SetData(hunter);
        _prefStars.Show(hunter);
    }

    /// <summary>The profile and the oracle appear with the first completed chapter.</summary>
    void ShowAccount()
    {
        _prefPlayerRank.Refresh();
        _prefRank.Text = RankEmblem.Title;
        _prefAccountID.Text = Account.I.accId.v ?? "";
        bool hasChapter = LibAdventure.I.completedNormalChapters > 0;
        _prefProfileBtn.SetActive(hasChapter);
        _prefOracleBtn.SetVisible(hasChapter);
    }

    void ShowChapter()
    {
        Adventure run = Adventure.I;
        // Chapter indices start at 0, so a count of completed chapters is also the index of the
        // next one: 3 completed opens index 3, shown as chapter 4.
        int furthest = LibAdventure.I.GetCompletedChaptersCount();
        if (run.IsHard())
        {
            // A hard chapter also needs its normal version completed. With 3 normal chapters done
            // the last allowed index is 2, however many hard ones are done.
            furthest = furthest.Min(LibAdventure.I.completedNormalChapters - 1);
        }
        bool isTurbo = run.Mode == TURBO;
        // Turbo has no choice of chapter, so both arrows go. Otherwise they vanish at the ends,
        // and TryDecDifficulty relies on that at index 0.
        _prefBtnLeft.GameObject.SetActive(!isTurbo && run.CycleIndex > 0);
        _prefBtnRight.GameObject.SetActive(!isTurbo && run.CycleIndex < furthest);
        _prefChapterTitle.Text = $"{G.lang.chapter} {run.CycleIndex + 1}";
        _prefChapterWorld.Text = World.GetTitle(run.GetCycleInfo().worlds[0].worldType);
        _prefChapterIcon.Picture = MenuArt.GetChapterIcon(run.CycleIndex);
        // The claim button and the progress bar share the same place, so at most one of them is
        // shown, and neither in turbo.
        bool hasGift = !isTurbo && LibAdventure.I.HasChapterOutstandingRewards();
        _prefGift.GameObject.SetActive(hasGift);
        _prefChapterProgress.GameObject.SetActive(!isTurbo && !hasGift);
        _prefPercentageText.GameObject.SetActive(!isTurbo && !hasGift);
        float progress = LibAdventure.I.GetChapterProgression();
        _prefChapterProgress.Jump(progress);
        _prefPercentageText.Text = progress.ToPercent();
    }

    void ShowMode()
    {
        _prefModeTitle.Text = ModeStyle.CurrentTitle;
        _prefModeIcon.Picture = AddressManager.I.GetSprite($"ui/icons/worlds.svg#ModeIcon {Adventure.I.Mode}");
        _prefModeLight.Color = ModeStyle.Current.StartColor.Faded(0.45f);
        _prefBtnMode.Look = UserInterface.Current.Kit.Button(ModeStyle.Current.ButtonKind);
        // Sets the picture together with the look, so that the button shows the new mode's usual
        // face right away.
        _prefBtnMode.Face!.Picture = _prefBtnMode.Look.Usual;
        UpdatePlayButtonPrice();
    }

    void UpdatePlayButtonPrice()
    {
        int price = LibAdventure.I.GetSoulSeekersRequired();
        _prefPlayBtnVesselsCount.Text = $"x{price}";
        // A balance equal to the price is enough. This also runs whenever the number of soul
        // seekers changes, so the color follows a purchase.
        _prefPlayBtnVesselsCount.Color = LibCurrency.I.SoulSeekers < price ? _kUnaffordable : Kit.Brown;
    }

    /// <summary>Shows today's remaining rare chests, or the time until they refill.</summary>
    void UpdateDailyBonus()
    {
        int chests = LibAdventure.I.GetChestsLeft();
        _prefDailyBonusImg.GameObject.SetActive(chests > 0);
        _prefDailyBonusText.Color = chests > 0 ? Kit.Cream : _kUsedUp;
        _prefDailyBonusText.Text = chests > 0
            ? $"{chests} {G.lang.leftShort}"
            : G.lang.labelledF.Format(G.lang.bonusIn, UTime.SecondsToLongTimer(LibGeneral.I.GetSecondsBeforeNextDay()));
    }
}
