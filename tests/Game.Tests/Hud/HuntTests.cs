/*
 * Plays hunts through the real pages of a headless game, from the menu to the loss page, and
 * checks squads, lives, refills, rewards and the change of heroes. A test usually calls StartHunt,
 * passes the pages by hand or with PassHuntPages, and then needs WaitForHero before it touches the
 * hero. Tests about refills begin with LoseLastLife, which leaves the loss page open with no
 * lives. Lives, coins and squads are read from shared library objects, so any setup has to come
 * before StartHunt.
 */
using static Brimquaver.State.LibAlchemy;
using static Brimquaver.State.LibHunting.Type;

namespace Brimquaver.Hud.Tests;

/// <summary>A hunt from its squad page to its loss page.</summary>
public sealed class HuntTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    static LibHunting.Data BossHunt => LibHunting.I.GetData(BOSS);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AThirdHeroReplacesTheFirstAndAnIncompleteSquadCannotGoOn()
    {
        _game.StartHunt(BOSS);
        List<ButtonHuntingSquad> cards = HeadlessGame.FindAll<ButtonHuntingSquad>();
        Assert.DoesNotContain(cards, static card => card.Data.meta.id == LibHero.StartingHero);
        // The third click pushes out the first hero, so the squad consists of cards 1 and 2.
        cards[..3].ForEach(static card => card.Click());
        // One ability is not enough, so the next button shows a message and stays on the page
        // until a second one is chosen.
        cards[^1].Click();
        _game.Click(G.lang.next);
        Assert.Contains(G.lang.completeTheSelection, _game.Texts);

        cards[^2].Click();
        _game.Click(G.lang.next);

        Assert.Equal([cards[^1].Data, cards[^2].Data], LevelSquad.I.abilities);
        // Extra heroes are handed out one by one in the order of the picks, and the third request
        // gets null because the squad is used up.
        Assert.Equal([cards[1].Data.meta.id, cards[2].Data.meta.id, null], Enumerable.Range(0, 3).Select(static _ => LevelSquad.I.TryTakeExtraHero()?.id));
    }

    [Fact]
    public void ArmorIsAShareOfTheBoostedHealthInAnyOrderOfPicks()
    {
        _game.StartHunt(BOSS);
        _game.SelectHuntCards();
        _game.Click(G.lang.next);
        RegularBoostID[] picks = [RegularBoostID.ARMOR, RegularBoostID.ARMOR, RegularBoostID.MAX_HP, RegularBoostID.MOVESPEED, RegularBoostID.MOVESPEED];
        // The offered cards are overwritten with fixed boosts, so chance plays no part. Both armor
        // picks come before the health pick, which is the order in which a share of the old
        // maximum would show.
        foreach ((ButtonHuntingBoost card, RegularBoostID boost) in HeadlessGame.FindAll<ButtonHuntingBoost>().Zip(picks))
        {
            card.Prepare(LibAlchemy.I.GetBoostMeta(boost)!);
            card.Click();
        }
        _game.Click(G.lang.enter);
        WaitForHero();

        // The share is rounded for each pick and then doubled. Rounding the sum could differ by
        // one.
        Assert.Equal(2 * (LibAlchemy.I.GetBoostValue(RegularBoostID.ARMOR) * _game.Hero.MaxHealth).Round(), _game.Hero.Shield);
        Assert.Equal((1, 0), (LevelSquad.I.hunterLevel, LevelSquad.I.hunterEpicExp));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void QuittingBeforeTheHeroHasEnteredLosesTheHunt(bool isPortalOpening)
    {
        _game.StartHunt(BOSS);
        // Both moments before the entry are covered: the squad page, and the level whose portal is
        // still opening.
        if (isPortalOpening)
        {
            _game.PassHuntPages();
        }
        _game.Press(Key.Escape);
        _game.Click(G.lang.quit);
        _game.Play(0.5);
        _game.Click(G.lang.confirm);
        _game.Play(5);

        Assert.Contains(G.lang.soulsPrevailed, _game.Texts);
        Assert.Null(LevelController.I!.hero);
    }

    [Theory]
    [InlineData(false, 100, 2)]
    [InlineData(true, 50, 3)]
    public void ARefillIsPaidOnceAndStartsTheHuntAgain(bool isPaidInCoins, int coinsLeft, int breaksLeft)
    {
        LibCurrency.I.SoulCoins = 100;
        LoseLastLife();
        // The position is taken before the first click, because the offer may be gone afterwards.
        // The second click lands on the same spot and must not pay again.
        Vector2 offer = _game.Locate(isPaidInCoins ? "50" : G.lang.adFreeReward);
        _game.ClickAt(offer);
        _game.ClickAt(offer);
        _game.Play(ShortBreak.Length + 4);

        Assert.Contains(G.lang.selectYourSquad, _game.Texts);
        // A refill gives 3 lives and the new hunt takes one, which leaves 2. Coins cost 50 and use
        // no break, while a break costs no coins and lowers the breaks left from 3 to 2.
        Assert.Equal((2, coinsLeft, breaksLeft), (BossHunt.lives.v, LibCurrency.I.SoulCoins, LibHunting.I.GetAdsLeft()));
    }

    [Fact]
    public void AClickMeantForTheJumpButtonDoesNotStartTheNextHunt()
    {
        _game.StartHunt(BOSS);
        LevelController.I!.CloseLevel();
        Assert.True(_game.WaitUntil(() => _game.Texts.Contains(G.lang.tryAgain), seconds: 4));
        Vector2 button = _game.PixelOf(HeadlessGame.FindAll<Button>().Single(static button => button.Caption?.Text == G.lang.tryAgain).Rect);
        // This click comes as soon as the button appears and must be ignored, so the lives stay at
        // 2. The same click half a second later starts a hunt and takes a life.
        _game.ClickAt(button);
        Assert.Equal(2, BossHunt.lives.v);
        _game.Play(0.5);
        _game.ClickAt(button);
        Assert.Equal(1, BossHunt.lives.v);
    }

    /// <summary>The fire of a dead hero burns on, but not behind the page that says the hunt is lost.</summary>
    [Fact]
    public void AHuntCannotBeWonOnceItIsLost()
    {
        _game.StartHunt(OBELISK);
        _game.PassHuntPages();
        WaitForHero();
        _game.Play(1);
        BossObelisk[] obelisks = [.. HeadlessGame.FindAll<BossObelisk>()];
        // With one obelisk gone, the death of the other would win the hunt.
        obelisks[0].TakeCriticalDmg();
        MagicPhoenixBurn fire = (MagicPhoenixBurn)MagicControl.I!.Prepare(
            AddressLib.Level.Hero.magicPhoenixBurn, _game.Hero.GameObject, obelisks[1].Center(), _game.Hero.JumpSpell);
        // The burn deals 12 in total against 10 health, so it would kill the obelisk if it ran to
        // its end.
        obelisks[1].SetCurrentHP(10);
        fire.SetUnit(obelisks[1]);
        fire.Execute(dmg: 12);
        _game.Play(0.6);
        LevelController.I!.CloseLevel();
        _game.Play(4);

        Assert.Contains(G.lang.soulsPrevailed, _game.Texts);
        // Below 10 proves that the fire had begun to burn, and at least 1 that it stopped when the
        // hunt was lost.
        Assert.InRange(obelisks[1].CurrentHealth, 1, 9);
        _game.Click(G.lang.quit);
        _game.Play(4);
        Assert.Equal((SceneSwitch.kSceneMenu, 0), (_game.SceneName, LibCurrency.I.Get(LibCurrency.Type.HUNT_TROPHIES)!.Value));
        // Leaving the hunt must also give back normal time to the enemies, or the next level would
        // start with the wrong speed.
        Assert.Equal(1f, TimeX.GetScale(TimeX.TimeLayer.ENEMIES));
    }

    [Fact]
    public void ThePressThatClosesTheRewardsIsNoJump()
    {
        _game.StartHunt(BOSS);
        _game.PassHuntPages();
        Assert.True(new InstantKillBot(_game).PlayUntil(HeadlessGame.IsOpen<CanvasReward>, seconds: 120));
        _game.Play(1);
        float feet = _game.Feet;

        // The key stays down for a moment after the page has closed, which is when it could be
        // taken for a jump.
        _game.Hold(Key.Space, 0.1);
        _game.Play(0.1);

        Assert.False(HeadlessGame.IsOpen<CanvasReward>());
        Assert.Equal(feet, _game.Feet, 0.05f);
    }

    [Fact]
    public void AnAbandonedBreakRefillsNothing()
    {
        LoseLastLife();
        _game.Click(G.lang.adFreeReward);
        _game.Play(1);
        _game.Press(Key.Escape);
        // The full length of the break passes after Escape, so a refill that was still pending
        // would show up here.
        _game.Play(ShortBreak.Length);

        Assert.Contains(G.lang.replenishAllLives, _game.Texts);
        Assert.Equal((0, 3), (BossHunt.lives.v, LibHunting.I.GetAdsLeft()));
    }

    [Fact]
    public void TheFreeRefillReplacesTheOffer()
    {
        LoseLastLife();
        _game.Click(G.lang.tryAgain);
        Assert.Contains(G.lang.noLivesLeft, _game.Texts);

        // A new day brings the free refill while the page with the offer is open, so the page has
        // to change without being reopened.
        _game.SkipDays(1);
        _game.Play(0.1);

        Assert.Contains(G.lang.soulsPrevailed, _game.Texts);
        Assert.DoesNotContain(G.lang.adFreeReward, _game.Texts);
    }

    [Fact]
    public void AHeroWhoReplacesOneLostOverAPitStartsOnTheGround()
    {
        _game.StartHunt(BOSS);
        _game.PassHuntPages();
        WaitForHero();
        Hero first = _game.Hero;
        // The hero is moved to within 1 unit of the right bound, where a replacement put at the
        // same place would have no ground.
        first.GPhysics!.SetPos(new Vector2(LevelCamera.I!.globalBounds.right - 1f, first.Center().Y));
        _game.Play(0.1);
        // The controller is told of the death before the hero is killed. The other tests that
        // change heroes keep the same order.
        LevelController.I!.OnHeroDiedByMark();
        first.Kill();
        Assert.True(_game.WaitUntil(() => LevelController.CurrentHero is { CurrentGround: not null }, 5));
        Assert.Equal(_game.Hero.MaxHealth, _game.Hero.CurrentHealth);
    }

    [Theory]
    [InlineData("ash")]
    [InlineData("lexie")]
    [InlineData("phoenix")]
    [InlineData("daded")]
    [InlineData("draxie")]
    [InlineData("garlic")]
    public void ADeadHerosAttacksDoNotHitTheNextHero(string id)
    {
        LibHero.I.GetData(id)!.SetTotalLevel(level: 0, stars: 9);
        LibGeneral.I.squadSelection.hunterMain.v = id;
        _game.StartHunt(OBELISK);
        _game.PassHuntPages();
        WaitForHero();
        _game.Play(1);
        Hero first = _game.Hero;
        // The hero has to survive up to 30 seconds of fighting, until one of his attacks is in the
        // air.
        first.SetMaxHp(100000, isSetCurrentHp: true);
        new FightingBot(_game).PlayUntil(static () => HeadlessGame.FindAll<Magic>().Exists(IsAttack), seconds: 30);
        Magic attack = HeadlessGame.FindAll<Magic>().First(IsAttack);

        LevelController.I!.OnHeroDiedByMark();
        first.Kill();
        _game.PlayFrame();
        // An attack can start another one after its owner has died. This one is prepared from the
        // dead hero's object to cover that case, and it must not hurt the successor either.
        Magic chained = MagicControl.I!.Prepare(attack.path, attack.ownerGo, Vector2.Zero);

        Assert.All([attack, chained], magic => Assert.False(magic.DealDmg(_game.Hero, Vector2.Zero, Vector2.One, 100, VFXHitEffect.EffectColor.RED)));

        static bool IsAttack(Magic magic) => magic.dmgSource == DamageInfo.Source.HERO && magic.spell != null;
    }

    [Fact]
    public void ThePortraitsFollowATakeover()
    {
        _game.StartHunt(BOSS);
        _game.PassHuntPages();
        WaitForHero();
        Hero first = _game.Hero;
        LevelController.I!.OnHeroDiedByMark();
        first.Kill();
        _game.Press(Key.Escape);

        // The expected picture belongs to the extra hero who took over, and both the level overlay
        // and the pause page must show it.
        Picture? portrait = AddressManager.I.GetSprite(LibHero.I.GetData(LevelSquad.I.extraHeroesUsed[0])!.GetIconAddress()!);
        Assert.All<Component>(
            [OverlayLevel.I!, OverlayPause.I!], overlay => Assert.Contains(overlay.GameObject.GetAllBelow<Image>(), image => image.Picture == portrait));
    }

    [Fact]
    public void NoBossIsSummonedDuringAGuardiansEntranceOrAtTheEntry()
    {
        // The level has to be chosen before the hunt starts.
        BossHunt.levelIndex.v = 2;
        _game.StartHunt(BOSS);
        _game.PassHuntPages();
        WaitForHero();
        _game.Hero.SetMaxHp(100000, isSetCurrentHp: true);
        Vector2 entry = _game.Hero.Transform.Position;
        // Without a target the input controls no hero, which marks the guardian's entrance. The
        // summon areas appear during it.
        Assert.True(_game.WaitUntil(static () => InputMain.I!.Target == null, seconds: 5));
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<ChoiceAreaBossSummon>().Count > 0, seconds: 3));
        // The hero is put right onto an area, so a summon would begin at once if the entrance did
        // not hold it back.
        _game.Hero.GPhysics!.SetPos(HeadlessGame.FindAll<ChoiceAreaBossSummon>()[0].Transform.Position + new Vector2(0f, 1.1f));

        Assert.True(_game.WaitUntil(static () => InputMain.I!.Target != null, seconds: 10));

        List<ChoiceAreaBossSummon> areas = HeadlessGame.FindAll<ChoiceAreaBossSummon>();
        // Control is back and all four areas are still there, so standing on one has summoned
        // nothing so far. The last check then sees one disappear, which proves that the hero was
        // placed correctly.
        Assert.Equal(4, areas.Count);
        // 2 is half the width of an area plus half the width of the hero.
        Assert.All(areas, area => Assert.True(MathF.Abs(area.Transform.Position.X - entry.X) > 2f, $"{area.Transform.Position} {entry}"));
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<ChoiceAreaBossSummon>().Count == 3, seconds: 4));
    }

    /// <summary>
    /// Two lives are removed directly, and starting the hunt takes the third. Closing the level
    /// then loses the hunt, and the wait gives the loss page time to open.
    /// </summary>
    void LoseLastLife()
    {
        _game.Play(1);
        BossHunt.RemoveLife();
        BossHunt.RemoveLife();
        _game.StartHunt(BOSS);
        LevelController.I!.CloseLevel();
        _game.Play(2.5);
    }

    /// <summary>
    /// The hero enters some time after the pages are passed, so using him earlier would find none.
    /// </summary>
    void WaitForHero() => Assert.True(_game.WaitUntil(static () => LevelController.I!.hero != null, seconds: 5));
}
