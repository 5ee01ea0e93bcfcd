/*
 * Tests what the detail page of a hero or an ability sells, previews and selects, and what its
 * numbers announce. The constructor lets the menu settle, and Open then goes from the main page
 * through the collection to a token. Outcomes are read from the token's data, the souls and the
 * transactions queued on the account. The last test goes further and compares real fights before
 * and after upgrades, using MeasureFight to play a run and return to the menu.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests the detail page of a hero or an ability.</summary>
public sealed class TokenPageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public TokenPageTests()
    {
        _game.Play(1.5);
    }

    static LibHero.Data Daded => LibHero.I.GetData("daded")!;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The first level costs 1000 souls, so 999 are refused and 1000 leave none. At level 10 one
    /// star is no longer enough, and even 50000 souls buy nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 999, "Level up", 0, 999)]
    [InlineData(0, 1000, "Level up", 1, 0)]
    [InlineData(10, 50000, "Star upgrade", 10, 50000)]
    public void ALevelNeedsSoulsAndStars(int level, int souls, string button, int expectedLevel, int expectedSouls)
    {
        Daded.SetTotalLevel(level, stars: 1);
        LibCurrency.I.Souls = souls;
        Open("Daded");
        _game.Click(button);
        Assert.Equal((expectedLevel, expectedSouls), (Daded.level.v, LibCurrency.I.Souls));
        // A purchase queues one transaction, a refusal none.
        Assert.Equal(expectedLevel - level, CountQueued(Transaction.ID.TOKEN_UPGRADE));
        Assert.Equal(level == expectedLevel, _game.Texts.Contains(G.lang.notEnoughResources));
        // The tutorial counts as completed even when the upgrade was refused.
        Assert.True(LibGeneral.I.onboarding.isMenuHeroTutorialCompleted.v);
    }

    [Fact]
    public void ADoubleClickBuysOneLevel()
    {
        LibCurrency.I.Souls = 9000;
        Open("Daded");
        _game.Click("Level up");
        // No game time passes between the two clicks, so the second is ignored. After 0.3 seconds
        // a click counts again: 9000 - 1000 - 2000 leaves 6000 souls.
        _game.Click("Level up");
        Assert.Equal(1, Daded.level.v);
        _game.Play(0.3);
        _game.Click("Level up");
        Assert.Equal((2, 6000), (Daded.level.v, LibCurrency.I.Souls));
    }

    [Fact]
    public void ALockedSkinIsOnlyPreviewed()
    {
        LibCurrency.I.Souls = 1000;
        Open("Daded");
        _game.Click("ArrowLeft");
        Assert.Contains("Unlock", _game.Texts);
        Assert.DoesNotContain("Select", _game.Texts);
        _game.Click("Unlock");
        Assert.True(CanvasShop.I!.IsOpen);
        _game.Press(Key.Escape);
        // Goes back from the locked skin to the worn one, so that the level is bought without a
        // skin change being queued.
        _game.Click("ArrowRight");
        _game.Click("Level up");
        Assert.Equal((0, 1, 0), (Daded.skin.v, Daded.level.v, CountQueued(Transaction.ID.COLLECTION_SET_SKIN)));
    }

    [Fact]
    public void ALevelBoughtAfterASkinChangeIsSaved()
    {
        LibCurrency.I.Souls = 1000;
        LibCollection.I.UnlockSkin(Daded.meta, 1);
        Open("Daded");
        // An unlocked skin is put on by browsing to it; no click on Select is needed.
        _game.Click("ArrowRight");
        _game.Click("Level up");
        Assert.Equal(1, CountQueued(Transaction.ID.COLLECTION_SET_SKIN));
        _game.Restart();
        Assert.Equal((1, 1, 0), (Daded.skin.v, Daded.level.v, LibCurrency.I.Souls));
    }

    [Fact]
    public void OnlyAHeroWithAStarBecomesTheMainHero()
    {
        Open("Ash");
        Assert.DoesNotContain("Select", _game.Texts);
        _game.Press(Key.Escape);
        _game.Press(Key.Escape);
        // Ten tokens are enough to make the ability selectable. Selecting it returns to the main
        // page, but must leave the main hero as he was.
        LibAbility.I.GetData("dash")!.AddTokens(10);
        _game.Click("Collection");
        _game.Click("Abilities");
        _game.Click("Dash");
        _game.Click("Select");
        Assert.Equal((true, "daded"), (CanvasMain.I!.IsOpen, LibGeneral.I.squadSelection.hunterMain.v));

        LibHero.I.GetData("ash")!.AddTokens(10);
        _game.Click("Collection");
        _game.Click("Hunters");
        _game.Click("Ash");
        _game.Click("Select");
        Assert.Equal((true, "ash"), (CanvasMain.I.IsOpen, LibGeneral.I.squadSelection.hunterMain.v));
    }

    /// <summary>
    /// The part after a plus or minus is the change that the next upgrade brings. Whirlwind's
    /// damage starts at 650 and gains 80 a level, so level 10 shows 650 + 800 = 1 450 and level 90
    /// shows 7 850. Where a star is due, as at levels 10 and 20, another number changes instead.
    /// </summary>
    [Theory]
    [InlineData("daded", 0, 1, "Raises health and damage", "1 000 + 100|600|80 + 8|240 + 24|200|0|20|300")]
    [InlineData("daded", 10, 1, "Extra jumps + 1", "2 000|600|160|480|200|0 + 1|20|300")]
    [InlineData("ash", 0, 0, "Unlock Ash", "1 100|290|190|12|200|0|20|300")]
    [InlineData("whirlwind", 0, 1, "More damage", "650 + 80|1.30 s|5.50 s|15")]
    [InlineData("whirlwind", 10, 1, "Shorter cooldown", "1 450|1.30 s|5.50 s - 0.10 s|15")]
    [InlineData("whirlwind", 20, 2, "Bonus mania + 15", "2 250|1.30 s|5.40 s|15 + 15")]
    [InlineData("whirlwind", 90, 9, "", "7 850|1.30 s|5.10 s|75")]
    [InlineData("extra_shot", 0, 1, "Mania drain - 1%", "100% - 1%|400%|15")]
    [InlineData("smania", 0, 1, "Longer duration", "2.50 s + 0.02 s|6.00 s + 0.02 s|25")]
    public void StatsShowWhatTheNextUpgradeChanges(string id, int level, int stars, string desc, string numbers)
    {
        // An id is looked up among the heroes first and then among the abilities. The cast gives
        // both sides of the operator a common type.
        LibToken.Data token = LibHero.I.GetData(id) ?? (LibToken.Data)LibAbility.I.GetData(id)!;
        token.SetTotalLevel(level, stars);
        TokenStats stats = new(token);
        Assert.Equal(desc, WithoutColor(stats.UpgradeDesc));
        // Joins the upper and lower stats in display order, so a missing or misplaced number fails
        // too.
        Assert.Equal(numbers, WithoutColor(string.Join('|', stats.Upper.Concat(stats.Lower).Select(static stat => stat.Numbers))));

        static string WithoutColor(string text) => text.Replace("<color=#FFBB1B>", "").Replace("</color>", "");
    }

    [Fact]
    public void TheNextFightIsStrongerAfterLevelsAndAlchemy()
    {
        (int hp, int damage) = MeasureFight();
        // With prices that rise by 1000 a level, five levels cost 1000 + 2000 + 3000 + 4000 + 5000
        // = 15000.
        LibCurrency.I.Souls = 15000;
        Open("Daded");
        for (int level = 0; level < 5; level++)
        {
            _game.Click("Level up");
            // Without this pause the next click would be taken for a double click and ignored.
            _game.Play(0.3);
        }
        // Five levels add 5 * 100 to 1000 health and 5 * 8 to 80 damage, which is half as much
        // again for both.
        Assert.Equal((hp * 3 / 2, damage * 3 / 2), MeasureFight());

        // With all other boosts ten levels ahead, the wheel can only pick health.
        List<int> levels = LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.PERMA)!;
        levels.Count.ForEach(index => levels[index] = index == (int)LibAlchemy.PermaBoostID.BASE_HP ? 0 : 10);
        LibCurrency.I.DiamondShards = LibCurrency.I.Diamonds = 60;
        _game.Click("Alchemy");
        _game.Click("Upgrade");
        Assert.Equal(hp * 3 / 2 + 50, MeasureFight().Hp);
    }

    static int CountQueued(Transaction.ID id) => Account.I.Transactions.Count(queued => queued.Id == id);

    /// <summary>
    /// Starts from the main page, where the collection can be clicked.
    /// </summary>
    void Open(string name)
    {
        _game.Click("Collection");
        _game.Click(name);
    }

    /// <summary>Starts an adventure, measures the hero's health and his weakest hit, and goes back to the menu.</summary>
    (int Hp, int Damage) MeasureFight()
    {
        const int Sturdy = 100000;
        // Two presses lead from a detail page past the collection to the main page.
        _game.Press(Key.Escape);
        _game.Press(Key.Escape);
        _game.Click("Play");
        _game.Play(3);
        List<int> hits = [];
        new FightingBot(_game).PlayUntil(HasHitOften, seconds: 60);
        int hp = _game.Hero.MaxHealth;
        SceneSwitch.LoadScene(SceneSwitch.kSceneMenu);
        _game.Play(2);
        // The smallest hit leaves out stronger ones, such as criticals, that would blur the
        // comparison. At least one hit is needed, or Min throws.
        return (hp, hits.Min());

        // This condition also does work: whenever it is asked, it toughens enemies that are new.
        // Raised to 100000 health they no longer pass the filter, so the handler is added once per
        // enemy, and they live long enough to be hit repeatedly.
        bool HasHitOften()
        {
            foreach (NPC npc in HeadlessGame.FindAll<NPC>().Where(static npc => npc.MaxHealth < Sturdy))
            {
                npc.SetMaxHp(Sturdy, isSetCurrentHp: true);
                npc.delOnDamageTaken += (_, damage, _) => hits.Add(damage);
            }
            return hits.Count >= 8;
        }
    }
}
