/*
 * Lays out the oracle page and fills the fields that its other methods rely on. Build divides the
 * stage at one shared anchor: AddOracle fills the left side and AddTabs the right, while
 * AddSeasonEnd prepares a hidden overlay that ShowSeasonEnd reveals. The tabs are built inactive,
 * so their content is prepared when SetVisible or ShowPage activates one.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout: the oracle above the reputation on the left, the tabs on the right.
public sealed partial class CanvasOracle
{
    public OracleProgressBar prefOracleProgressBar = null!;

    const float _kMargin = 72f;
    const float _kOracleScale = 94f;

    /// <summary>The two sides meet this far left of that share of the width, so that the tabs keep their room in a narrow window.</summary>
    const float _kSplitShare = 0.6f;
    const float _kSplitOffset = 372f;

    /// <summary>The content of the current tab.</summary>
    GameObject _prefPage = null!;

    RadioGroup _prefTabs = null!;
    ButtonNotification _prefBtnNotifVisions = null!;
    ButtonNotification _prefBtnNotifGifts = null!;
    GroupAdChoice _prefGroupAdChoice = null!;
    CountdownLabel _prefFreeRefreshCountdown = null!;
    OracleFigure _prefOracle = null!;
    PageFlash _prefAnimLevelUp = null!;
    GameObject _prefGroupSeasonsRewards = null!;
    Label _prefTxtSeasonLevel = null!;

    void Build(Rect page)
    {
        prefDisplayCurrencies = [ORACLE_PAW, ORACLE_EYES, SOUL_COINS];
        PageBackdrop.Build(page, "MOONLIGHT");
        Rect stage = page.Stage();
        // Both sides are anchored at 60% of the width and then moved left. On a stage 1920 wide
        // the anchor is at 1152, so the left side runs from 72 to 768 and the right from 780 to
        // 1848, with a gap of 12.
        Rect left = stage.Place(Fill(new Edges(_kMargin, 0f, _kSplitOffset + 12f, 0f)), "Left");
        left.AnchorMax = new Vector2(_kSplitShare, 1f);
        Rect right = stage.Place(Fill(new Edges(-_kSplitOffset, 0f, _kMargin, 0f)), "Right");
        right.AnchorMin = new Vector2(_kSplitShare, 0f);
        AddOracle(left);
        AddTabs(right);
        AddHeader(page, G.lang.oracle);
        AddSeasonEnd(page.Place(Fill(), "Season end"));
    }

    void AddOracle(Rect side)
    {
        // Negative y is up. The figure's eye height is multiplied by her scale, so the flash is
        // centred on her eye and the moon 90 above it.
        Spot eye = Middle().Moved(0f, -OracleFigure.kEyeHeight * _kOracleScale);
        // The moon, the oracle and the flash share this seat because FitOracle scales the oracle's
        // parent, which shrinks all three together.
        Rect seat = side.Place(Bottom(284f, 1f, 1f), "Seat");
        Rect moon = seat.Drawing("worlds/landmarks.svg#moon", eye.Moved(0f, -90f));
        moon.Transform.LocalScale = new Vector2(1.1f);
        moon.GameObject.Add<Group>().Alpha = 0.4f;
        _prefOracle = OracleFigure.Build(seat, Middle(), _kOracleScale);
        _prefAnimLevelUp = PageFlash.Build(seat, eye, radius: 620f);
        prefOracleProgressBar = OracleProgressBar.Build(side, AlongBottom(196f, _kMargin));
        prefOracleProgressBar.onLevelUp = AnimateOracleLevelUp;
        Button gifts = side.Button(ButtonKind.Epic, TopLeft(0f, 140f, 250f, 88f), G.lang.gifts, "icons/signs.svg#GiftEpic", 32f, OnGiftsBtnClicked);
        _prefBtnNotifGifts = gifts.Rect.Badge(0);
    }

    void AddTabs(Rect side)
    {
        _prefTabs = side.Tabs(68f, TopLeft(0f, 162f), ("", G.lang.visions), ("", G.lang.eyeShop), ("", G.lang.pawShop));
        _prefBtnNotifVisions = _prefTabs.Toggles[0].Rect.Badge(0);
        Rect panel = side.Panel(Fill(new Edges(0f, 226f, 0f, _kMargin)));
        Spot cards = Fill(new Edges(26f, 26f, 26f, 176f));
        // The order must match the tab titles above, since the index of the chosen title picks the
        // tab here.
        GameObject[] tabs =
        [
            CanvasOracle_Visions.Build(panel, Fill(new Edges(32f, 36f)), this).GameObject,
            CanvasOracle_EyeShop.Build(panel, cards).GameObject,
            CanvasOracle_PawShop.Build(panel, cards).GameObject,
        ];
        // Only records the first tab, which stays inactive until the page is shown. ShowPage
        // ignores a tab that is already recorded here.
        _prefPage = tabs[0];
        _prefTabs.Changed += index => ShowPage(tabs[index]);
        _prefGroupAdChoice = GroupAdChoice.Build(panel, Bottom(28f), payWidth: 190f);
        _prefGroupAdChoice.SetTitleVisible(true);
        // The visions tab has no refresh offer. PrepareRefresh shows it for a shop, and
        // RefreshPage hides it again before the next tab is enabled.
        _prefGroupAdChoice.GameObject.SetActive(false);
        _prefFreeRefreshCountdown = CountdownLabel.Add(
            _prefGroupAdChoice.Title, static () => LibOracle.I.GetTimeBeforeFreeShopRefresh(), G.lang.freeRefreshInF, includeSeconds: true);
    }

    void AddSeasonEnd(Rect group)
    {
        Burst.Build(group);
        Rect stage = group.Stage();
        stage.Title(G.lang.seasonHasEnded, 96f, Top(50f, 1300f, 140f));
        // This second figure is not kept in _prefOracle, so FitOracle leaves its size alone.
        OracleFigure.Build(stage, Bottom(400f), scale: 84f);
        Rect plate = stage.Plate("title_golden", Middle(560f, 96f).Moved(0f, 220f), 1.2f);
        plate.Bold(G.lang.oracleReputation, 42f, Left(50f, 290f, 70f)).In(Kit.Brown);
        _prefTxtSeasonLevel = plate.Bold("", 48f, Right(50f, 170f, 70f)).In(Kit.Brown);
        Button accept = stage.Button(ButtonKind.Main, Bottom(90f, 440f, 124f), G.lang.accept, does: OnSeasonRewardsAccepted);
        accept.GameObject.Add<BackButton>();
        _prefGroupSeasonsRewards = group.GameObject;
        // While this group is inactive, OnFrame keeps checking for the end of a season.
        group.GameObject.SetActive(false);
    }

    /// <summary>Shrinks the oracle when her side of the page is narrower than she is.</summary>
    void FitOracle()
    {
        // The progress bar spans the side, so its width stands for the room available. If she is
        // 800 wide and the bar 600, the scale is 0.75; the cap of 1 keeps her from growing on a
        // wide page.
        float scale = MathF.Min(prefOracleProgressBar.Rect.Size.X / (OracleFigure.kWidth * _kOracleScale), 1f);
        _prefOracle.Transform.Parent!.LocalScale = new Vector2(scale);
    }
}
