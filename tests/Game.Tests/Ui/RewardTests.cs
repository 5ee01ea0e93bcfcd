/*
 * Checks the reward screen from collecting rewards to returning to the previous page, along with
 * the reward texts and the icons that fly to the currency bar. Rewards are either added one by one
 * and started with AnimateRewards, or handed over together with ConsumeAndShow. The tests then
 * page through the screen with clicks or Enter and count the exits in a field. Next reads one page
 * and moves on, so successive calls give successive pages.
 */
using Brimquaver.Menu.Tests;
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Ui.Tests;

/// <summary>Tests the reward screen and its flying icons.</summary>
public sealed class RewardTests : MenuGame
{
    int _exits;

    static CanvasReward Rewards => CanvasReward.I;

    [Fact]
    public void EqualRewardsAreMergedAndAPageShowsThree()
    {
        // Five rewards become four slots, because the two SOULS entries add up to 20. Three slots
        // fill the first page and the fourth goes to the second.
        foreach (LibCurrency.Type type in new[] { SOULS, SOUL_COINS, SOULS, ORACLE_EYES, DIAMOND_SHARDS })
        {
            Rewards.AddReward(new LibCurrency.Counter(10, type));
        }
        Rewards.AnimateRewards(() => _exits++, title: null, Main);
        Assert.Equal(["+20 Souls", "+10 Soul coins", "+10 Oracle eyes"], Next());
        Assert.False(Main.GetCanvas().Enabled);
        Assert.Equal(["+10 Diamond shards"], Next());
        // The screen has already closed, so this extra click must find no rewards and must not
        // raise the exit count.
        Assert.Empty(Next());
        Assert.True(Main.GetCanvas().Enabled);
        Assert.Equal(1, _exits);
    }

    [Fact]
    public void TwoSkinsOfOneHeroGetASlotEach()
    {
        LibToken.Data phoenix = LibHero.I.GetData("phoenix")!.Duplicate();
        // Skin 2 gets one slot, and the two entries of skin 3 share another. Merging thus compares
        // the skin as well as the hero.
        foreach (int skin in new[] { 2, 3, 3 })
        {
            phoenix.skin.v = skin;
            Rewards.AddReward(phoenix, $"+{phoenix.GetSkinHunterName()}");
        }
        Rewards.AddReward(LibHero.I.GetData("garlic")!.meta, quantity: 10);
        Rewards.AnimateRewards(delOnExit: null);
        Assert.Equal([$"+{G.lang.frozenSpark}", $"+{G.lang.frozenFlame}", "+10 Garlic Tokens"], Next());
    }

    /// <summary>
    /// Each language sets its own word order and plural: Russian puts the amount after the name,
    /// and 1500 is written with a gap between the thousands.
    /// </summary>
    [Theory]
    [InlineData(Lang.SystemLanguage.English, "+1 Oracle eye", "+1 500 Oracle eyes", "+1 Ash Token")]
    [InlineData(Lang.SystemLanguage.Russian, "Глаз Оракула +1", "Глаза Оракула +1 500", "Жетон: Эш +1")]
    [InlineData(Lang.SystemLanguage.Indonesian, "+1 Mata orakel", "+1 500 Mata orakel", "+1 Token Ash")]
    public void AmountsFollowTheLanguage(Lang.SystemLanguage language, string one, string many, string token)
    {
        G.lang = Lang.Load((int)language);
        Assert.Equal(one, new RewardInfo(new LibCurrency.Counter(1, ORACLE_EYES)).GetDesc());
        Assert.Equal(many, new RewardInfo(new LibCurrency.Counter(1500, ORACLE_EYES)).GetDesc());
        Assert.Equal(token, new RewardInfo(new LibCurrency.Counter(1, LibToken.LibType.HERO, "ash")).GetDesc());
    }

    /// <summary>A click right after a page opens is ignored, because it was probably meant for the previous page.</summary>
    [Fact]
    public void FastClicksSkipNothing()
    {
        Rewards.AddReward(new LibCurrency.Counter(10, SOULS));
        Rewards.AnimateRewards(() => _exits++);
        Player.Play(0.2);
        // Only 0.2 s have passed, so the click is ignored. After 0.6 s in total the next one
        // closes the screen, and the one after that must not run the exit callback again.
        Rewards.OnClicked();
        Assert.Equal(0, _exits);
        Player.Play(0.4);
        Rewards.OnClicked();
        Rewards.OnClicked();
        Assert.Equal(1, _exits);
    }

    [Fact]
    public void AnEmptyRewardScreenCanBeClosed()
    {
        // Even without rewards the page opens and waits for a key, so the player is not stuck and
        // the menu comes back.
        Rewards.ConsumeAndShow([], title: null, Main);
        Player.Play(0.6);
        Press(Key.Enter);
        Assert.True(Main.GetCanvas().Enabled);
        Assert.False(Rewards.GetCanvas().Enabled);
    }

    /// <summary>Thirty tokens give two stars. Each gets its own upgrade screen before the previous page returns.</summary>
    [Fact]
    public void NewStarsAreCelebrated()
    {
        Rewards.onExit = () => _exits++;
        Rewards.ConsumeAndShow([new LibCurrency.Counter(30, LibToken.LibType.HERO, "lexie")], title: null, Main);
        Player.Play(0.6);
        Press(Key.Enter);
        // The first star unlocks the hero and the second adds a jump. The exit callback must wait
        // until both upgrade screens are done, so the count is checked before each.
        foreach (string gain in new[] { "Lexie unlocked", "Extra jumps +1" })
        {
            Player.Play(1.5);
            Assert.Equal(0, _exits);
            Player.Click("Upgrade");
            Player.Play(3);
            Assert.Contains(Player.Texts, text => text.EndsWith(gain, StringComparison.Ordinal));
            Press(Key.Enter);
        }
        Assert.Equal(1, _exits);
        Assert.True(Main.GetCanvas().Enabled);
        Assert.Equal(2, LibHero.I.GetData("lexie")!.stars);
    }

    [Fact]
    public void FlyingIconsAreCappedAndPooled()
    {
        // A payout of 100 is shown by 35 icons. After 1 s they are all active, and after 2.5 s
        // none is. The second flight must reuse them, so the total including inactive icons is
        // still 35 at the end.
        for (int flight = 0; flight < 2; flight++)
        {
            CanvasRewardsParticles.I.Animate(new LibCurrency.Counter(100, SOULS), 100, Vector2.Zero, Vector2.One);
            Player.Play(1);
            Assert.Equal(35, CanvasRewardsParticles.I.GameObject.GetAllBelow<Image>(activeOnly: true).Count);
            Player.Play(1.5);
            Assert.Empty(CanvasRewardsParticles.I.GameObject.GetAllBelow<Image>(activeOnly: true));
        }
        Assert.Equal(35, CanvasRewardsParticles.I.GameObject.GetAllBelow<Image>().Count);
    }

    /// <summary>
    /// Waits until the page accepts clicks, reads its rewards and clicks to go on. Rewards are
    /// recognized by a leading plus sign, which does not work for a language that puts the amount
    /// last, such as Russian.
    /// </summary>
    List<string> Next()
    {
        Player.Play(0.6);
        List<string> shown = [.. Player.Texts.Where(static text => text.StartsWith('+'))];
        Rewards.OnClicked();
        return shown;
    }
}
