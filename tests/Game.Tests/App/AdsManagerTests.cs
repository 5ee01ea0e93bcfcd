/*
 * Checks that the ad manager calls the reward callback only for an ad that earned it. One test
 * swaps in a scripted provider and feeds it events by hand, while the other uses the manager as
 * the game starts it and interrupts a break with a scene change.
 */
namespace Brimquaver.App.Tests;

/// <summary>Tests when a rewarded ad pays its reward.</summary>
public sealed class AdsManagerTests
{
    [Theory]
    [InlineData(1, AdEvent.Rewarded, AdEvent.Rewarded)]
    [InlineData(1, AdEvent.Closed, AdEvent.Rewarded)]
    [InlineData(0, AdEvent.ShowFailed, AdEvent.Rewarded)]
    public void AShownAdPaysAtMostOnceAndAFailedOneNever(int expected, params AdEvent[] events)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        ScriptedAds ads = new();
        int paid = 0;
        AdsManager.I.SetProvider(ads);
        // No ad has been reported as available yet, so the request is refused. Its callback adds
        // 100, so a late call to it would spoil the expected count.
        Assert.False(AdsManager.ShowAd(() => paid += 100));

        ads.Report(AdEvent.Available);
        Assert.True(AdsManager.ShowAd(() => paid++));
        Array.ForEach(events, ads.Report);

        Assert.Equal(expected, paid);
    }

    [Fact]
    public void ABreakCutShortByASceneChangePaysNothingAndAnotherBecomesAvailable()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        bool isPaid = false;
        AdsManager.ShowAd(() => isPaid = true);
        game.Play(1);

        SceneSwitch.LoadMenu();
        game.Play(ShortBreakAds.kCooldown + 1);

        Assert.Equal((false, true), (isPaid, AdsManager.IsAdAvailable));
    }

    sealed class ScriptedAds : IRewardedAds
    {
        public event Action<AdEvent>? Reported;

        public void Report(AdEvent adEvent) => Reported?.Invoke(adEvent);

        public void Init() => Report(AdEvent.Initialized);

        /// <summary>
        /// Reports Opened before returning, so the test's own events follow an opened ad.
        /// </summary>
        public void Show(string placement) => Report(AdEvent.Opened);
    }
}
