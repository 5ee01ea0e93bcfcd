namespace Brimquaver.Menu;

/// <summary>The page of one hero or ability: its stats, its next level, its skins, and the choice of the main hero.</summary>
public sealed partial class CanvasToken : CanvasMenuPage
{
    /// <summary>Seconds in which the upgrade button ignores clicks after a level-up, so that a double click buys one level.</summary>
    const float _kLevelUpTime = 0.35f;

    LibToken.Meta? _meta;

    /// <summary>The locked skin that is being previewed. Null while the token wears its stored skin.</summary>
    int? _previewSkin;

    bool _isLevelingUp;

    public static CanvasToken? I => GetOrBuild<CanvasToken>(AddContent);

    /// <summary>The library's record, or a copy of it in the previewed skin.</summary>
    LibToken.Data Token
    {
        get
        {
            LibToken.Data token = _meta == null ? LibHero.I.GetData(LibGeneral.I.squadSelection.hunterMain.v!)! : LibToken.GetData(_meta)!;
            if (_previewSkin is { } skin)
            {
                token = token.Duplicate();
                token.skin.v = skin;
            }
            return token;
        }
    }

    /// <summary>Whether the player can buy the token's next level now.</summary>
    public static bool CanUpgrade(LibToken.Data data) => LibCollection.CanAffordLevelUp(data);

    /// <summary>Chooses the token to show. Pass a copy with another skin to preview that skin. Until the first call it is the main hero.</summary>
    public void SetData(LibToken.Data data)
    {
        _meta = data.meta;
        _previewSkin = data.skin.v == LibToken.GetData(data)!.skin.v ? null : data.skin.v;
        if (IsOpen)
        {
            ShowToken();
        }
    }

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            ShowToken();
            FocusMainButton();
        }
    }

    /// <summary>The last step of the hero-upgrade tutorial.</summary>
    public void ShowTutorial() => CanvasTutorial.I.Show(G.lang.upgradeTheHunter, OnPowerUpBtnClicked, _prefUpgradeBtn.Button.Rect);

    public void OnSkinLeftBtnClicked() => SetDataSkin(Token.skin - 1);

    public void OnSkinRightBtnClicked() => SetDataSkin(Token.skin + 1);

    public void OnPowerUpBtnClicked()
    {
        if (_isLevelingUp)
        {
            return;
        }
        if (!IsSkinUnlocked(Token))
        {
            ShowSkinInShop();
            return;
        }
        LibGeneral.I.SetMenuHeroTutorialCompleted();
        if (LibCollection.I.TryPurchaseLevel(Token.meta))
        {
            AnimateLevelUp();
        }
        else
        {
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
        }
        FocusMainButton();
    }

    public void OnSelectBtnClicked()
    {
        LibToken.Data token = Token;
        if (token.stars == 0)
        {
            CanvasWarning.I.Show(G.lang.notEnoughStars, playNegativeSFX: false);
            return;
        }
        if (token is LibHero.Data)
        {
            LibGeneral.I.SetSelectedHero(token.meta.id);
        }
        MenuController.I!.ShowPage(CanvasMain.I!);
    }

    public void OnTokensButtonClicked() => OverlayDialog.I.ShowOk(G.lang.tokens, G.lang.tokensDesc, "OK", onAccepted: null);

    public void ShowSkinInShop()
    {
        (LibToken.Meta meta, int skin) = (Token.meta, Token.skin.v);
        MenuController.I!.ShowNextPage(CanvasShop.I!);
        CanvasShop.I!.ScrollToSkin(meta, skin);
    }

    static bool IsSkinUnlocked(LibToken.Data token) => LibCollection.I.IsSkinUnlocked(token.meta, token.skin);

    /// <summary>Wears a skin, or previews it if it is locked. The index wraps around.</summary>
    void SetDataSkin(int index)
    {
        LibToken.Data token = Token;
        int count = token.meta.GetSkinsCount();
        index = (index + count) % count;
        LibCollection.I.SelectSkin(token.meta, index);
        _previewSkin = LibCollection.I.IsSkinUnlocked(token.meta, index) ? null : index;
        ShowToken();
    }

    void ShowToken()
    {
        LibToken.Data token = Token;
        _prefTitle.Text = token is LibHero.Data ? G.lang.hunter : G.lang.ability;
        _prefHeroName.Text = token.meta.GetTitle();
        // The panel has no room for the empty lines in an ability's description.
        _prefHeroDesc.Text = string.Join(' ', token.meta.GetDesc().Split('\n', StringSplitOptions.RemoveEmptyEntries));
        _prefPodium.ShowData(token);
        _prefGroupSkinControls.SetActive(token.meta.GetSkinsCount() > 0);
        _prefSkinIcon.Picture = AddressManager.I.GetSprite(token.GetIconAddress()!);
        _prefSkinTitle.Text = token.GetSkinHunterName();
        _prefSkinLock.GameObject.SetActive(!IsSkinUnlocked(token));
        UpdateStats(animate: false);
    }

    void UpdateStats(bool animate)
    {
        LibToken.Data token = Token;
        TokenStats stats = new(token);
        _prefTokenFrame.SetData(token);
        _prefTokenFrame.SetLabelVisible(token.stars > 0);
        _prefStars.Show(token);
        _prefProgressBar.SetData(token);
        _prefTokenStatsPanel.Show(stats, animate);
        _prefSelectBtn.GameObject.SetActive(token.stars > 0 && IsSkinUnlocked(token));
        if (!IsSkinUnlocked(token))
        {
            _prefUpgradeBtn.SetText(G.lang.unlock);
        }
        else if (token.CanLevelUp())
        {
            _prefUpgradeBtn.SetSoulPrice(token.GetLevelUpPrice(), stats.UpgradeDesc);
        }
        else if (token.StarTokensRequired() > 0)
        {
            _prefUpgradeBtn.SetStarPrice(token, stats.UpgradeDesc);
        }
        else
        {
            _prefUpgradeBtn.GameObject.SetActive(false);
        }
    }

    void AnimateLevelUp()
    {
        _isLevelingUp = true;
        this.Delay(_kLevelUpTime, () => _isLevelingUp = false, isFixed: false, TimeX.TimeLayer.NONE);
        SFX.Play("level_up");
        UpdateStats(animate: true);
        _prefPodium.Pop();
        _prefFlash.Play(PageLight.kGolden.Faded(0.45f));
        MenuController.I!.AnimateBackHighlight();
    }

    void FocusMainButton() => UserInterface.Current.Focus.Set(_prefUpgradeBtn.GameObject.IsActiveSelf ? _prefUpgradeBtn.Button : _prefSelectBtn);
}
