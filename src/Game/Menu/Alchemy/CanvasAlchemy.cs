/*
 * Runs the alchemy page: choosing a boost group, buying a random upgrade in it and buying
 * diamonds. _boostType holds the open group, and the handlers, prices and tabs all work from it. A
 * purchase goes through LibAlchemy first, then AnimateSwirl spins the wheel and calls Refresh,
 * which reads balances and levels anew and redraws the side column. While the wheel spins, both
 * purchase handlers return at once. The static counting methods need no page, so the main page can
 * use them before this one is built.
 */
using static Brimquaver.State.LibAlchemy;
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Menu;

/// <summary>Spends shards and diamonds on a random boost of the open group, and sells diamonds for soul coins.</summary>
public sealed partial class CanvasAlchemy : CanvasMenuPage
{
    static readonly BoostGroupType[] _kGroups = [BoostGroupType.PERMA, BoostGroupType.REGULAR, BoostGroupType.EPIC];

    /// <summary>
    /// Kept while the page is hidden, so reopening it shows the group that was open last.
    /// </summary>
    BoostGroupType _boostType = BoostGroupType.PERMA;

    public static CanvasAlchemy? I => GetOrBuild<CanvasAlchemy>(AddContent);

    /// <summary>
    /// A rank equal to the required one already opens the group.
    /// </summary>
    public static bool IsGroupLocked(BoostGroupType group) => Account.I.GetPlayerRank().Rank < GetRequiredRank(group);

    /// <summary>The number on the main page's alchemy button: the groups in which an upgrade can be bought now.</summary>
    public static int CountUpgradableGroups() => _kGroups.Count(static group => CountUpgrades(group) > 0);

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            // The wheel and the side column are updated separately, so both calls are needed after
            // the group changes or the page reappears.
            _prefWheel.ShowGroup(_boostType);
            Refresh();
            // Must follow Refresh, which decides whether the upgrade button is active. At the
            // maximum level that button is hidden and the open tab takes the focus instead.
            UserInterface.Current.Focus.Set(_prefUpgradeBtn.GameObject.IsActiveSelf ? _prefUpgradeBtn.Button : OpenTab);
        }
    }

    public void SetPageActive(BoostGroupType group)
    {
        // Locked tabs stay clickable, so the refusal happens here, before _boostType changes; the
        // group that was open remains open.
        if (IsGroupLocked(group))
        {
            Refuse(G.lang.youNeedHigherRank);
            return;
        }
        _boostType = group;
        _prefWheel.ShowGroup(group);
        Refresh();
    }

    public void OnUpgradeClicked()
    {
        // A successful purchase starts the spin, so a quick second click ends here and doesn't buy
        // twice.
        if (_prefWheel.IsSpinning)
        {
            return;
        }
        // The checks run in order: resources, then room for another level, then the purchase
        // itself. If PurchaseUpgrade returns a negative index, no branch runs and the page stays
        // as it is.
        if (!LibAlchemy.I.CanAffordUpgrade(_boostType))
        {
            Refuse(G.lang.notEnoughResources);
        }
        else if (!LibAlchemy.I.CanUpgradeGroup(_boostType))
        {
            Refuse(G.lang.maxLevelReached);
        }
        else if (LibAlchemy.I.PurchaseUpgrade(_boostType) is int index and >= 0)
        {
            // The index counts within the group, so it takes both values to name the boost.
            _prefWheel.Highlight(new BoostID(_boostType, index));
            SFX.Play("alchemy_1");
            SFX.Play("alchemy_2");
            AnimateSwirl();
            // If this was the group's last upgrade, the Refresh inside AnimateSwirl has just
            // hidden the focused button, so the focus moves to the tab.
            if (!LibAlchemy.I.CanUpgradeGroup(_boostType))
            {
                UserInterface.Current.Focus.Set(OpenTab);
            }
        }
    }

    public void OnDiamondPurchaseClicked()
    {
        if (_prefWheel.IsSpinning)
        {
            return;
        }
        // The button changes its look but stays clickable when the offer is too dear, so the
        // balance is checked again here. Having exactly the price is enough, as in
        // UpdateDiamondPrice.
        if (LibCurrency.I.SoulCoins < kDiamondsPurchasePrice)
        {
            Refuse(G.lang.notEnoughResources);
            return;
        }
        LibAlchemy.I.PurchaseDiamond();
        // The button and the currency counter belong to other canvases than the particles, so both
        // centres go through screen coordinates into the flight canvas.
        Canvas flight = CanvasRewardsParticles.I.GetCanvas();
        Vector2 start = flight.FromScreen(_prefBtnDiamond.Rect.ScreenBox.Center);
        // Without a diamond counter in the top bar, the particles fly to the zero point of the
        // flight canvas.
        Vector2 end = CanvasCurrency.I.GetButton(ALCHEMY_DIAMONDS) is { } counter ? flight.FromScreen(counter.Get<Rect>()!.ScreenBox.Center) : Vector2.Zero;
        CanvasRewardsParticles.I.Animate(new LibCurrency.Counter(kDiamondPurchaseCount, ALCHEMY_DIAMONDS), kDiamondPurchaseCount, start, end);
        SFX.Play(AddressLib.Global.audioBonusPositive);
        AnimateSwirl();
    }

    public void OnInfoPressed()
    {
        (string title, string desc) = Describe(_boostType);
        OverlayDialog.I.ShowInfo(title, desc);
    }

    Button OpenTab => _prefBtnHeaders[(int)_boostType].Button;

    /// <summary>
    /// A locked group counts as 0 even if the player could pay for it. This keeps the badge on its
    /// tab and the number on the main page in step.
    /// </summary>
    static int CountUpgrades(BoostGroupType group) => IsGroupLocked(group) ? 0 : LibAlchemy.I.CalculatePossibleUpgrades(group);

    static (string Title, string Desc) Describe(BoostGroupType group)
    {
        return group switch
        {
            BoostGroupType.PERMA => (G.lang.permaBoosts, G.lang.permaBoostDesc),
            BoostGroupType.REGULAR => (G.lang.regularBoosts, G.lang.regularBoostsDesc),
            _ => (G.lang.epicBoosts, G.lang.epicBoostsDesc),
        };
    }

    static void Refuse(string reason) => CanvasWarning.I.Show(reason, playNegativeSFX: true);

    /// <summary>
    /// Call it after the purchase has been booked, because the Refresh at its end reads the new
    /// balances. MenuController.I is taken as present, since the page is built just while a menu
    /// controller exists.
    /// </summary>
    void AnimateSwirl()
    {
        _prefWheel.Spin();
        MenuController.I!.AnimateBackHighlight();
        Refresh();
    }

    /// <summary>
    /// Nothing here is cached or watched, so every change of the open group, the levels or the
    /// balances must be followed by this call.
    /// </summary>
    void Refresh()
    {
        foreach (BoostGroupType group in _kGroups)
        {
            HeaderBtn tab = _prefBtnHeaders[(int)group];
            tab.Show(isOpen: group == _boostType, IsGroupLocked(group));
            tab.notification.Count = CountUpgrades(group);
        }
        UpdateUpgradeButton();
        UpdateUgpradePrices();
        UpdateDiamondPrice();
    }

    void UpdateUpgradeButton()
    {
        bool canUpgrade = LibAlchemy.I.CanUpgradeGroup(_boostType);
        _prefUpgradeBtn.GameObject.SetActive(canUpgrade);
        _prefTxtMaxLevel.GameObject.SetActive(!canUpgrade);
    }

    void UpdateUgpradePrices()
    {
        (int shards, int diamonds) = LibAlchemy.I.GetUpgradePrices(_boostType);
        // The button as a whole needs both currencies, while each price below is compared with its
        // own balance.
        _prefUpgradeBtn.SetAffordable(LibAlchemy.I.CanAffordUpgrade(_boostType));
        _prefUpgradeBtn.ShowPrice(_prefTxtUpgradePriceShards, shards, LibCurrency.I.DiamondShards);
        _prefUpgradeBtn.ShowPrice(_prefTxtUpgradePriceDiamond, diamonds, LibCurrency.I.Diamonds);
    }

    /// <summary>Red is hard to read on the purple button, so an unaffordable offer turns dark.</summary>
    void UpdateDiamondPrice()
    {
        Kit kit = UserInterface.Current.Kit;
        _prefBtnDiamond.Look = LibCurrency.I.SoulCoins >= kDiamondsPurchasePrice
            ? kit.Button(ButtonKind.Epic)
            : kit.Button(ButtonKind.Quiet) with { Ink = K.redTextColor };
    }
}
