/*
 * Shows what the next upgrade costs and brings, in souls, in star tokens or as a bare caption. All
 * three ways go through SetText, which resets the whole control, and then switch on only what they
 * need. Because of this reset, the page can change from one kind to another in any order without a
 * leftover icon or price.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

public sealed partial class CanvasToken
{
    /// <summary>The upgrade button with its price, and the line above it that says what the upgrade brings.</summary>
    sealed class UpgradeBtn : Component
    {
        const float _kWidth = 480f;
        const float _kIconSize = 54f;

        /// <summary>The width that the button's corners, the icon and the gaps take from the texts.</summary>
        const float _kReservedWidth = 140f;

        PurchaseButton _prefPurchase = null!;
        Image _prefSoulsIcon = null!;
        TokenFrame _prefTokenFrame = null!;
        Label _prefPrice = null!;
        Label _prefUpgradeDesc = null!;

        public Button Button => _prefPurchase.Button;

        public static UpgradeBtn Build(Rect panel, Action does)
        {
            Rect place = panel.Place(BottomRight(40f, 30f, _kWidth, 104f), "Upgrade");
            return place.GameObject.Add<UpgradeBtn>(upgrade =>
            {
                upgrade._prefPurchase = PurchaseButton.Build(place, Middle(_kWidth, 104f), G.lang.levelUp, 40f, does);
                upgrade._prefUpgradeDesc = place.Text("", 28f, TopRight(16f, -40f, 740f, 40f));
                Rect content = upgrade.Button.Content;
                upgrade._prefSoulsIcon = content.Icon("icons/currencies.svg#CurrencySouls", _kIconSize, Next());
                upgrade._prefTokenFrame = TokenFrame.BuildPlain(content, Next(_kIconSize, _kIconSize));
                upgrade._prefPrice = content.Bold("", 40f, Next());
            });
        }

        /// <summary>
        /// The icon is switched on after ShowPrice, because the reset inside it hides both icons.
        /// </summary>
        public void SetSoulPrice(int price, string desc)
        {
            ShowPrice(G.lang.levelUp, price, LibCurrency.I.Souls, desc);
            _prefSoulsIcon.GameObject.SetActive(true);
        }

        /// <summary>
        /// At zero stars the upgrade is the unlocking of the token, so the caption changes while
        /// the price still counts the token's own pieces.
        /// </summary>
        public void SetStarPrice(LibToken.Data data, string desc)
        {
            ShowPrice(data.stars == 0 ? G.lang.unlock : G.lang.starUpgrade, data.StarTokensRequired(), data.GetTokens(), desc);
            _prefTokenFrame.GameObject.SetActive(true);
            _prefTokenFrame.SetData(data);
        }

        /// <summary>Shows a caption without a price.</summary>
        public void SetText(string text)
        {
            GameObject.SetActive(true);
            _prefPurchase.SetAffordable(true);
            _prefSoulsIcon.GameObject.SetActive(false);
            _prefTokenFrame.GameObject.SetActive(false);
            _prefPrice.GameObject.SetActive(false);
            _prefUpgradeDesc.Text = "";
            Button.Caption!.Text = text;
            Button.Caption.MaxWidth = _kWidth - _kReservedWidth;
        }

        void ShowPrice(string caption, int price, int owned, string desc)
        {
            // The reset must come first: it hides the price, clears the description and restores
            // the full caption width, all of which the lines below set anew.
            SetText(caption);
            _prefPurchase.SetAffordable(owned >= price);
            _prefPurchase.ShowPrice(_prefPrice, price, owned);
            _prefPrice.GameObject.SetActive(true);
            _prefUpgradeDesc.Text = desc;
            // The caption gets what the price leaves over, so the price text must be set before it
            // is measured. The full width is 480 - 140 = 340; a price 90 units wide leaves 250.
            // SetText restores the 340 on each call, so the subtraction never adds up.
            Button.Caption!.MaxWidth -= _prefPrice.Block.TextSize.X;
        }
    }
}
