using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

/// <summary>
/// The level-up screen. It pauses the game until the player picks an ability, a boost or extra time. The offers can be rerolled for
/// coins or a short break.
/// </summary>
public sealed partial class OverlayHunterUpgrade : CanvasSingleton
{
    const int _kAbilityRefreshPrice = 40;
    const int _kBoostRefreshPrice = 20;
    const int _kEpicBonus = 150;

    /// <summary>The reroll price grows by its base value every this many chapters.</summary>
    const int _kCyclesPerPrice = 4;

    /// <summary>Seconds during which input is ignored, to prevent accidental picks.</summary>
    const float _kInputDelay = 0.4f;

    bool _isAbilityUpgrade;
    Action? _onChosen;

    /// <summary>An offer postponed until the next hero spawns: true for an ability, false for a boost, null for none.</summary>
    bool? _pendingOffer;

    public static OverlayHunterUpgrade? I => GetInstance<OverlayHunterUpgrade>();

    static LevelSquad Squad => LevelSquad.I;

    /// <param name="isAbility">True to offer abilities, false to offer boosts.</param>
    /// <param name="onChosen">Called when the screen closes and the game resumes.</param>
    public void Animate(bool isAbility, Action? onChosen)
    {
        if (GetCanvas().Enabled)
        {
            return;
        }
        _isAbilityUpgrade = isAbility;
        _onChosen = onChosen;
        _prefMainTitle.Text = !isAbility ? G.lang.brimquaverChooseYourUpgrade
            : Squad.abilities.Count > 0 ? G.lang.chooseYourSecondAbility
            : G.lang.chooseYourAbility;
        _prefLevelText.Text = $"{G.lang.level} {Squad.hunterLevel + 1}";
        OverlayLevel.I?.Hide();
        AnimateCanvasGroup(isShow: true);
        SetRaycastActive(false);
        this.Delay(_kInputDelay, () => SetRaycastActive(GetCanvas().Enabled), isFixed: false, NONE);
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        UserInterface.Current.Focus.Set(_prefPillars[_kPillars / 2]);
        RefreshPillars();
        (int price, int adsLeft) = GetRefreshOffer();
        _prefAdChoice.Prepare(price, OnRefreshPurchased, OnRefreshAdViewed, AdsManager.kHunterUpgrade, adsLeft, LibCurrency.Type.SOUL_COINS);
        _prefCurrencyButton.SetCurrency(LibCurrency.Type.SOUL_COINS, isIndependant: false);
    }

    /// <summary>Fills the cards with new offers.</summary>
    public void RefreshPillars()
    {
        SFX.Play("offer_turn");
        if (LevelController.I?.IsTutorial == true)
        {
            OfferTutorialAbility();
        }
        else if (_isAbilityUpgrade)
        {
            OfferAbilities();
        }
        else
        {
            OfferBoosts();
        }
    }

    /// <summary>Skips the upgrade in exchange for extra time.</summary>
    public void OnTimeChosen()
    {
        LevelController.I?.OnHunterUpgradeSkipped();
        Hide();
    }

    public void Hide()
    {
        Close();
        OverlayLevel.I?.Show();
        _onChosen?.Invoke();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        LevelController.I?.onUpgradeEarned += Announce;
        LevelController.I?.onHeroChanged += OnHeroChanged;
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    /// <summary>Shows the level-up banner and then the offer. Without a hero the offer waits, or it would cover the revival offer.</summary>
    void Announce(bool isAbility)
    {
        OverlayLevel.I?.AnimateLevelUp(() =>
        {
            if (LevelController.I is { onUpgradeEarned: null })
            {
                // The last fight has ended during the banner.
                return;
            }
            if (LevelController.I is { IsHeroGone: false } level)
            {
                Animate(isAbility, level.OnHunterLevelUpgraded);
            }
            else
            {
                _pendingOffer = isAbility;
            }
        });
    }

    void OnHeroChanged(Hero? hero)
    {
        if (GetCanvas().Enabled)
        {
            _pendingOffer = _isAbilityUpgrade;
        }
        Close();
        if (hero != null && _pendingOffer is { } isAbility)
        {
            _pendingOffer = null;
            Announce(isAbility);
        }
    }

    void Close()
    {
        SetVisible(false, animate: false);
        TimeX.RemoveTimeScale(this);
    }

    /// <summary>Returns the reroll price in soul coins, and how many short breaks are left to pay with instead.</summary>
    (int Price, int AdsLeft) GetRefreshOffer()
    {
        int price = _isAbilityUpgrade ? _kAbilityRefreshPrice : _kBoostRefreshPrice;
        return G.levelContext.type switch
        {
            G.LevelContext.Type.ADVENTURE => (price * (1 + Adventure.I.CycleIndex / _kCyclesPerPrice), Adventure.I.AdsLeft),
            G.LevelContext.Type.HUNTING => (LibHunting.kRefreshUpgradePrice, LibHunting.I.GetAdsLeft()),
            _ => (price, 0),
        };
    }

    /// <summary>Offers only the ability that the tutorial teaches next.</summary>
    void OfferTutorialAbility()
    {
        LibAbility.Type type = Squad.abilities.Count > 0 ? LibAbility.Type.DASH : LibAbility.Type.WHIRLWIND;
        Offer(_prefPillars[0], LibAbility.I.GetData(type)!);
        _prefPillars[0].IsAlone = true;
        UserInterface.Current.Focus.Set(_prefPillars[0]);
        _prefPillars.Skip(1).ToList().ForEach(static pillar => pillar.GameObject.SetActive(false));
        _prefOffers.GameObject.SetActive(false);
        _prefKeys.GameObject.SetActive(false);
        _prefCurrencyButton.GameObject.SetActive(false);
    }

    void OfferAbilities()
    {
        List<LibAbility.Type> types = [.. Enum.GetValues<LibAbility.Type>().Where(static type => LibAbility.I.GetData(type) != null && !Squad.abilities.Exists(known => known.type == type))];
        foreach (HunterUpgradePillar pillar in _prefPillars)
        {
            Offer(pillar, LibAbility.I.GetData(types.PickPopQuick())!);
        }
    }

    void Offer(HunterUpgradePillar pillar, LibAbility.Data known)
    {
        LibAbility.Data ability = known.DuplicateData();
        // An ability that the player doesn't own yet gets one star for this run.
        ability.SetTotalLevel(ability.level, ability.stars.Max(1));
        pillar.onUpgradeChosen = () => OnAbilityChosen(ability);
        pillar.Animate(ability);
    }

    void OfferBoosts()
    {
        bool isEpic = Squad.hunterEpicExp >= Squad.GetEpicExpRequired();
        List<LibAlchemy.BoostID> boosts = isEpic
            ? [.. Enumerable.Range(0, (int)LibAlchemy.EpicBoostID.COUNT).Select(static index => (LibAlchemy.BoostID)(LibAlchemy.EpicBoostID)index)]
            : [.. Enumerable.Range(0, (int)LibAlchemy.RegularBoostID.COUNT).Select(static index => (LibAlchemy.BoostID)(LibAlchemy.RegularBoostID)index)];
        int bonusIndex = isEpic || G.levelContext.type != G.LevelContext.Type.ADVENTURE ? -1 : _prefPillars.PickIndex();
        foreach ((int index, HunterUpgradePillar pillar) in _prefPillars.Index())
        {
            LevelSquad.BoostInfo info = Squad.GetBoostInfo(boosts.PickPopQuick());
            int bonus = index == bonusIndex ? _kEpicBonus + LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.EPIC_EXP).FloorToInt() : 0;
            pillar.onUpgradeChosen = () => OnUpgradeChosen(info, bonus);
            pillar.Animate(info, bonus);
        }
    }

    void OnRefreshPurchased() => Refresh(isAd: false);

    void OnRefreshAdViewed() => Refresh(isAd: true);

    void Refresh(bool isAd)
    {
        SendPurchaseTransaction(isAd);
        RefreshPillars();
    }

    void SendPurchaseTransaction(bool isAd)
    {
        if (G.levelContext.type == G.LevelContext.Type.ADVENTURE)
        {
            Adventure.I.PurchaseWithContext(isAd, _isAbilityUpgrade ? Adventure.PurchaseContext.RefreshAbility : Adventure.PurchaseContext.RefreshBoost);
        }
        else if (G.levelContext.type == G.LevelContext.Type.HUNTING)
        {
            LibHunting.I.PurchaseUpgradeRefresh(isAd);
        }
    }

    void OnAbilityChosen(LibAbility.Data ability)
    {
        Hide();
        Squad.AddAbility(ability);
        Squad.LevelUp();
        LevelController.I?.UpdateHunterLevel(playSound: false);
    }

    void OnUpgradeChosen(LevelSquad.BoostInfo info, int epicBonusCount)
    {
        Hide();
        Squad.AddUpgrade(info.id, ignoreExperience: false);
        LevelController.I?.UpdateHunterLevel(playSound: false);
        if (epicBonusCount > 0)
        {
            LevelController.I?.AddHunterEpicExp(epicBonusCount);
        }
    }
}
