/*
 * Sells one set of skins for a single price and runs their preview while the shop is visible.
 * Build fixes the hero, the skins and the price, and leaves the preview inactive until CanvasShop
 * calls SetVisible. From then on each frame refreshes the preview's volume and the look of the
 * price. A successful purchase unlocks the whole set, takes the card out of the shop and opens the
 * reward screen.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The card of an out-of-season skin, with its live preview and its price in soul coins.</summary>
public sealed class ShopHunterSkinOOSButton : Button
{
    LibToken.Descriptor _descriptor = null!;

    /// <summary>The skins that the purchase unlocks. The first one names the product.</summary>
    int[] _skins = [];
    int _price;

    ShopSkinEffect _skinEffect = null!;
    Label _prefPrice = null!;
    Label _prefNote = null!;

    /// <summary>
    /// Looked up on each use, so stars gained since the card was built count at once.
    /// </summary>
    LibToken.Data Hero => _descriptor.GetData()!;

    /// <param name="card">The part of card.svg behind the preview.</param>
    public static ShopHunterSkinOOSButton Build(
        Rect parent, Spot spot, LibToken.Descriptor descriptor, int[] skins, string card, Func<Rect, ShopSkinEffect> buildPreview)
    {
        Rect place = parent.Place(spot, "Skin");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<ShopHunterSkinOOSButton>(button =>
        {
            button.SquashPower = 0.02f;
            button._descriptor = descriptor;
            button._skins = skins;
            button._price = LibShop.I.GetSkinOOSPrice(descriptor, skins[0]);
            Rect body = place.Picture($"card.svg#{card}", Fill(), 1f).Rect;
            button._skinEffect = buildPreview(body);
            button._skinEffect.GameObject.SetActive(false);
            button.AddTexts(body);
        });
    }

    /// <summary>
    /// Matches any skin of the set, so a search for the second skin of a pair also finds this card.
    /// </summary>
    public bool IsDataMatch(LibToken.Meta meta, int skin) => meta.libType == _descriptor.lib.v && meta.id == _descriptor.id.v && _skins.Contains(skin);

    public bool HasCoins() => LibCurrency.I.SoulCoins >= _price;

    /// <summary>Starts or stops the preview.</summary>
    public void SetVisible(bool isVisible)
    {
        _skinEffect.GameObject.SetActive(isVisible);
        if (isVisible)
        {
            // Zero stars means that the hero is not unlocked yet. The note then asks for the hero;
            // otherwise it lists the skin names, joined by a plus sign.
            bool isLocked = Hero.stars == 0;
            _prefNote.Text = isLocked ? G.lang.skinNeedsStarF.Format(Hero.meta.GetTitle()) : _skins.Select(Hero.meta.GetSkinHunterName).Join(" + ");
            _prefNote.Color = isLocked ? Kit.Amber : Color.Parse("#dcecff");
            UpdateState();
        }
    }

    protected override void OnClick()
    {
        // Missing coins take precedence in the warning: a player who lacks both coins and the hero
        // reads about resources.
        if (!HasCoins() || Hero.stars == 0)
        {
            CanvasWarning.I.Show(HasCoins() ? G.lang.notEnoughStars : G.lang.notEnoughResources, playNegativeSFX: true);
        }
        else if (LibShop.I.PurchaseSkinOOS(_descriptor, _skins[0]))
        {
            UnlockSkins();
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_skinEffect.GameObject.IsActiveSelf)
        {
            UpdateState();
        }
    }

    void UpdateState()
    {
        Canvas canvas = Rect.Canvas!;
        // The distance from the centre as a share of half the canvas: 0 in the middle, 1 at the
        // edge. A card 480 units off on a canvas 1920 wide gives 0.5, hence a volume of 1 - 0.125
        // = 0.875. Beyond the edge the power exceeds 1, and the Max keeps the volume at 0.
        float offCentre = 2f * MathF.Abs(Rect.PositionOn(canvas).X) / canvas.Rect.Size.X;
        _skinEffect.UIVolume = MathF.Max(1f - MathF.Pow(offCentre, 3f), 0f);
        ShowAffordable(HasCoins());
    }

    /// <summary>Red is hard to read on the teal button, so an unaffordable price gets the dark one.</summary>
    void ShowAffordable(bool isAffordable)
    {
        ButtonLook look = UserInterface.Current.Kit.Button(isAffordable ? ButtonKind.Plain : ButtonKind.Quiet);
        // This runs every frame while the preview is active, so the look is assigned only when it
        // changes.
        if (Look != look)
        {
            Look = look;
        }
        _prefPrice.Color = isAffordable ? Kit.Cream : K.redTextColor;
    }

    void UnlockSkins()
    {
        // The hero puts on the first skin of the set. The loop below sets the others only on
        // duplicates, which give each skin its own entry on the reward screen.
        Hero.skin.v = _skins[0];
        foreach (int skin in _skins)
        {
            LibCollection.I.UnlockSkin(Hero.meta, skin);
            LibToken.Data shown = Hero.Duplicate();
            shown.skin.v = skin;
            CanvasReward.I.AddReward(shown, shown.GetSkinHunterName());
        }
        // Or the token page would go on previewing the skin that it led here for.
        MonoSingleton.GetInstance<CanvasToken>()?.SetData(Hero);
        CanvasShop.I!.RemoveSkinOOSButton(this);
        CanvasReward.I.AnimateRewards(delOnExit: null, G.lang.skinUnlocked, CanvasShop.I);
    }

    void AddTexts(Rect body)
    {
        body.Bold(Hero.meta.GetSkinTitle(_skins[0]), 50f, Bottom(158f, 590f, 64f));
        _prefNote = body.Text("", 30f, Bottom(120f, 600f, 42f));
        Look = UserInterface.Current.Kit.Button(ButtonKind.Plain);
        Face = body.Picture("button.svg#plain", Bottom(26f, 340f, 92f), 0.84f);
        Rect price = Face.Rect.InRow(10f, new Edges(0f, 8f, 0f, 18f), Align.Middle);
        price.Icon("icons/currencies.svg#CurrencySoulCoins", 54f, Next());
        _prefPrice = price.Bold(_price.ToThousands(' '), 40f, Next()).Outlined();
    }
}
