/*
 * Draws a single reward of a chapter card and passes a click on it to the card. Build creates the
 * parts for both forms, a currency medal and a token frame, and Prepare shows the one that fits
 * the counter. Rail cards are reused for other chapters, so Prepare sets each state in both
 * directions instead of relying on what was there before.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>One of a chapter's rewards: a medal with its amount. It glows while it can be claimed, and is grey afterwards.</summary>
public sealed class ChapterProgressReward : Component
{
    const float _kSize = 124f;

    static readonly Color _kClaimedGrey = Color.Parse("#999999");

    /// <summary>
    /// Set by the card that owns the reward, to the same handler as its claim button. A click with
    /// no handler does nothing.
    /// </summary>
    public Action? onClaimed;

    PageLight _prefGlow = null!;
    Image _prefMedal = null!;
    Image _prefCurrencyIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    Image _prefCheck = null!;
    Label _prefCount = null!;
    Button _prefBtnClaim = null!;

    public static ChapterProgressReward Build(Rect row)
    {
        // The slot is 140 by 168: the medal takes the upper 124, which leaves 44 for the amount of
        // height 42.
        Rect slot = row.Place(Next(_kSize + 16f, _kSize + 44f), "Reward");
        Spot medal = Top(0f, _kSize, _kSize);
        return slot.GameObject.Add<ChapterProgressReward>(reward =>
        {
            reward._prefGlow = PageLight.Build(slot, Top(_kSize / 2f), PageLight.kGolden.Faded(0.7f), radius: 120f);
            reward._prefMedal = slot.Picture("control.svg#medal_plain", medal);
            // The icon is a child of the medal, so hiding the medal for a token hides it too.
            reward._prefCurrencyIcon = reward._prefMedal.Rect.Place(Middle(78f, 78f), "Icon").GameObject.Add<Image>();
            reward._prefTokenFrame = TokenFrame.BuildPlain(slot, medal);
            // Prepare fades the frame through this group and expects to find it.
            reward._prefTokenFrame.GameObject.Add<Group>();
            reward._prefCheck = slot.Icon("icons/signs.svg#Check", 60f, Top(_kSize / 2f - 30f));
            reward._prefCount = slot.Bold("", 34f, Bottom(0f, _kSize + 16f, 42f));
            reward._prefBtnClaim = slot.PressArea(reward.OnBtnClaimClicked);
            // The card's own button claims the same.
            reward._prefBtnClaim.TakesKeys = false;
        });
    }

    public void Prepare(LibCurrency.Counter counter, bool isClaimed, bool canClaim)
    {
        // A claimed reward isn't ready even if canClaim is true, so the check mark and the glow
        // can't appear together.
        bool isReady = canClaim && !isClaimed;
        LibToken.Data? token = counter.IsToken() ? counter.GetData() : null;
        _prefTokenFrame.GameObject.SetActive(token != null);
        _prefMedal.GameObject.SetActive(token == null);
        if (token != null)
        {
            _prefTokenFrame.SetData(token);
            _prefTokenFrame.Get<Group>()!.Alpha = isClaimed ? 0.5f : 1f;
        }
        else
        {
            // Claimed and not yet claimable rewards share the plain medal; the grey tint and the
            // check mark tell them apart.
            _prefMedal.Picture = UserInterface.Current.Kit.Find(isReady ? "control.svg#medal" : "control.svg#medal_plain");
            _prefCurrencyIcon.Picture = AddressManager.I.GetSprite(counter.GetCurrency()!.iconPath);
        }
        _prefCount.Text = counter.count.F().Format(UFloat.FormatValue.THOUSANDS);
        _prefMedal.Tint = _prefCount.Tint = isClaimed ? _kClaimedGrey : Color.White;
        _prefCurrencyIcon.Tint = isClaimed ? _kClaimedGrey.Faded(0.6f) : Color.White;
        _prefCheck.GameObject.SetActive(isClaimed);
        _prefGlow.GameObject.SetActive(isReady);
        // The press area is active just while the reward is ready, so clicks on other rewards
        // raise no claim.
        _prefBtnClaim.GameObject.SetActive(isReady);
    }

    public void OnBtnClaimClicked() => onClaimed?.Invoke();
}
