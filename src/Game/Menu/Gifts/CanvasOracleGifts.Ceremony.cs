/*
 * Runs the unwrapping of today's gift as a countdown of clicks. BeginCeremony sets
 * _upgradesClicksLeft, and OnEnchancedGiftClicked picks the step from it: Enhance above 1, Reveal
 * at 1, Claim at 0. Enhance only acts out the upgrades that today's gift carries, and
 * _upgradesReceived counts those shown so far.
 */
using static Brimquaver.State.LibOracle;

namespace Brimquaver.Menu;

// The ceremony: clicks that may raise the gift's quality, one that reveals it and one that claims it. Only the claim changes saved state.
public sealed partial class CanvasOracleGifts
{
    /// <summary>Clicks up to and including the reveal. The month's last gift needs only one.</summary>
    const int _kClicksToReveal = 4;

    /// <summary>
    /// Together the two limits allow at most 50 * 3 = 150 particles for a reveal.
    /// </summary>
    const int _kMaxBursts = 50;
    const int _kMaxParticlesPerBurst = 3;

    /// <summary>
    /// Runs 4, 3, 2 through Enhance and 1 through Reveal, then stays 0 until the next ceremony.
    /// </summary>
    int _upgradesClicksLeft;
    /// <summary>
    /// Also the quality on show, by its cast to GiftQuality. IsUpgradeDue stops at 2, the last of
    /// OracleGift's skins.
    /// </summary>
    int _upgradesReceived;

    public void OnEnchancedGiftClicked()
    {
        switch (_upgradesClicksLeft)
        {
            case > 1:
                Enhance();
                break;
            case 1:
                Reveal();
                break;
            default:
                Claim();
                break;
        }
    }

    void BeginCeremony(int index)
    {
        // With 25 gifts this is index 24. Its ceremony skips Enhance, so the epic flash is lit
        // here.
        bool isLast = index + 1 == LibOracle.I.GetTotalDailyGiftsCount();
        _upgradesClicksLeft = isLast ? 1 : _kClicksToReveal;
        _upgradesReceived = 0;
        ShowFocusedMode(true);
        _prefEnhancingGift.PrepareEnchancement(index);
        _prefEnhancingGift.Transform.Pop(from: 0.7f, time: 0.25f);
        _prefGiftEpicFlash.SetActive(isLast);
        _prefHint.SetActive(isLast);
        _prefTitle.Text = isLast ? G.lang.oracleGift : G.lang.enhancesLeftF.Format(_upgradesClicksLeft);
        UserInterface.Current.Focus.Set(_prefEnhancingGift);
    }

    /// <summary>Spreads the gift's upgrades over the clicks: one comes at a random click, two at the first and the last.</summary>
    bool IsUpgradeDue()
    {
        // Enhance asks before it lowers the counter, so 2 means its last click. A single upgrade
        // may come at 4 or 3 and must come at 2; a pair comes at 4 and 2. Without a gift no case
        // matches and nothing is due.
        bool isLastChance = _upgradesClicksLeft == 2;
        return (LibOracle.I.GetTodayGift()?.qualityUpgrades.v, _upgradesReceived) switch
        {
            ( > 1, 0) => true,
            (1, 0) => isLastChance || URandom.Is,
            ( > 1, 1) => isLastChance,
            _ => false,
        };
    }

    void Enhance()
    {
        bool isUpgrade = IsUpgradeDue();
        if (isUpgrade)
        {
            _upgradesReceived++;
            _prefEnhancingGift.SetCardSkin((GiftQuality)_upgradesReceived);
            _prefEnhancingGift.Transform.Pop(from: 1.25f, time: 0.35f);
            SFX.Play("gift_better");
        }
        _upgradesClicksLeft--;
        _prefGiftEpicFlash.SetActive(_upgradesReceived == (int)GiftQuality.EPIC);
        _prefGiftFlash.Play(isUpgrade ? Color.White : PageLight.kGolden.Faded(0.6f));
        _prefEnhancingGift.ShakeBox();
        _prefTitle.Text = G.lang.enhancesLeftF.Format(_upgradesClicksLeft);
        AnimateEcho();
        SFX.Play("gift_tap");
    }

    /// <summary>A copy of the card's frame grows and fades.</summary>
    void AnimateEcho()
    {
        const float Length = 0.45f;
        // Taken after SetCardSkin, so the echo wears the new frame when the quality has just
        // risen.
        _prefEnhancingEcho.Picture = _prefEnhancingGift.GetCardSkin();
        AnimXColor fade = new() { length = Length, to = UColor.clearWhite };
        fade.targetsImage.Add(_prefEnhancingEcho);
        PageMotion.Start(fade, new AnimXScale(Length, _prefEnhancingEcho.Transform, 1f, 1.5f, UMath.Easing.OUT_QUAD, isFixedUpdate: false));
    }

    void Reveal()
    {
        // Set ahead of the early return below, so that the next click claims even when there is no
        // reward to animate.
        _upgradesClicksLeft = 0;
        _prefEnhancingGift.RevealRewards();
        _prefTitle.Text = G.lang.oracleGift;
        _prefHint.SetActive(true);
        SFX.Play("gift_reveal");
        if (LibOracle.I.GetTodayGift()?.counter is not { } reward)
        {
            return;
        }
        // At least 1, which keeps the division by bursts from failing on a count of zero. A count
        // of 7 gives 7 bursts of 1; 120 gives 50 bursts of 120 / 50 = 2.
        int count = reward.count.Max(1);
        int bursts = count.Min(_kMaxBursts);
        Vector2 size = GetCanvas().Rect.Size;
        float radius = MathF.Min(size.X, size.Y) / 2f;
        for (int i = 0; i < bursts; i++)
        {
            CanvasRewardsParticles.I.Animate(reward, (count / bursts).Min(_kMaxParticlesPerBurst), URandom.InCircle(radius, radius / 2f), Vector2.Zero);
        }
    }

    /// <summary>
    /// Returns to the strip in any case; the reward page opens only if the claim yielded something.
    /// The back button comes back here because HideBackButton may have removed it.
    /// </summary>
    void Claim()
    {
        LibCurrency.Counter? reward = LibOracle.I.ClaimTodayGift();
        _prefGiftFlash.Stop();
        _prefBackButton.SetActive(true);
        ShowStrip();
        NotificationsManager.ScheduleOracleGifts();
        if (reward != null)
        {
            CanvasReward.I.ConsumeAndShow([reward], title: null, this);
        }
    }
}
