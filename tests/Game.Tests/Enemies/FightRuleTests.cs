/*
 * Plays real levels without a window of its own assertions on single classes: heroes, enemies,
 * magic and time scales act together. A test enters a world through a helper that silences the
 * hero's automatic attack, places the enemies it needs, and then plays frames or waits for a
 * condition with a time limit. Where the hero has to attack, the test switches the attack on again
 * for a measured moment.
 */
namespace Brimquaver.Enemies.Tests;

/// <summary>Rules that depend on several systems at once, checked in the shipped levels.</summary>
public sealed class FightRuleTests : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance of the class per test case, so levels, upgrades
    /// and mania of one case don't reach the next.
    /// </summary>
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ADamageBoostKeepsTheNumberOfDraxiesJets()
    {
        Enter(World.Type.BROKEN_WORLD, "draxie");
        NPC target = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_VOID_BRINGER, _game.Hero.Center() + new Vector2(4f, 1f));
        target.Enabled = false;
        // Enough health to outlast all nine volleys, so the target is there for the last count as
        // for the first.
        target.SetMaxHp(1000000, isSetCurrentHp: true);
        int unboosted = CountJets();
        // With a single jet, a change in how the damage is divided might not show.
        Assert.True(unboosted > 1);
        LevelSquad.I.AddUpgrade(LibAlchemy.EpicBoostID.DMG, ignoreExperience: true);

        // The boosted damage is rounded differently at each level.
        for (int level = 1; level <= 8; level++)
        {
            LevelSquad.I.heroData.level = level;
            Assert.Equal(unboosted, CountJets());
        }

        int CountJets()
        {
            // Fills the mania so that the special attack comes, and waits for its first bullet.
            // The automatic attack is then switched off at once to keep a second volley out of the
            // count.
            _game.Hero.AddMania(1000f, applyBoosts: false);
            _game.Hero.autoSpellRadar!.GameObject.SetActive(true);
            Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicDraxieManiaBullet>().Count > 0, 5));
            _game.Hero.autoSpellRadar.GameObject.SetActive(false);
            _game.Play(0.4);
            // The hero's own fire attacks are of the same type as the jets and have to be left
            // out.
            int jets = HeadlessGame.FindAll<MagicDraxieAttack>().Except(((HeroDraxie)_game.Hero).fireAttacks).Count();
            // Lets the jets run out, or the next count would include them.
            _game.Play(3);
            return jets;
        }
    }

    /// <summary>The dragon's mouth is well in front of her, beyond such an enemy.</summary>
    [Theory]
    [InlineData(LevelObjectType.NPC_ANCIENT_WARRIOR, 0f)]
    [InlineData(LevelObjectType.NPC_SQUID_BALL, 0.5f)]
    [InlineData(LevelObjectType.NPC_VOID_MINION, -0.3f)]
    public void DraxieBurnsAnEnemyOnTopOfHer(LevelObjectType kind, float x) => CheckThreeHits("draxie", kind, x);

    /// <summary>A horizontal fan would send the lower bolt below the feet of the witch.</summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(3.5f)]
    public void AllThreeBoltsOfDadedHitATallEnemy(float x) => CheckThreeHits("daded", LevelObjectType.NPC_BOSS_WITCH, x);

    /// <summary>Hard mode speeds up the enemies' time layer. At normal speed this throw takes 0.5 s and the warning 0.8 s.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(2f)]
    public void TheWarningOfAWitchClosesAsHerOrbsExplode(float enemySpeed)
    {
        Enter(World.Type.BROKEN_WORLD);
        // The scale is set before the orbs are made, so throw and warning both begin at the new
        // speed.
        TimeX.SetTimeScale(this, enemySpeed, TimeX.TimeLayer.ENEMIES);
        MagicWitchAttack orbs = (MagicWitchAttack)MagicControl.I!.Execute(MagicWitchAttack.kPath, 10, owner: null, _game.Hero.Center().GetAddX(2.5f));
        EffectRenderer warning = orbs.GameObject.GetAllBelow<EffectRenderer>().Single(static effect => effect.Effect == "warning");
        orbs.ExplodeIn(_game.Hero.Center());
        double start = _game.Host.Loop.Time.Now;
        Assert.True(_game.WaitUntil(() => _game.Hero.CurrentHealth < _game.Hero.MaxHealth, 2));
        // The throw shortens with the speed: 0.5 seconds at 1, 0.25 at 2. The hit may come up to
        // 0.15 later but not sooner.
        Assert.InRange(_game.Host.Loop.Time.Now - start - 0.5 / enemySpeed, 0, 0.15);
        // To close together with the throw, a warning of 0.8 seconds has to be played 1.6 times as
        // fast, and 3.2 times at double enemy speed.
        Assert.Equal(0.8f / 0.5f * enemySpeed, warning.Speed, tolerance: 0.01f);
    }

    /// <summary>
    /// The second number is the time from the appearance of the blow to its first active collider,
    /// at normal speed. The test runs the enemies at double speed, so 0.85 becomes 0.425.
    /// </summary>
    [Theory]
    [InlineData(LevelObjectType.NPC_ANCIENT_WARRIOR, 0.85f)]
    [InlineData(LevelObjectType.NPC_BOSS_ANCIENT_WARRIOR, 1f)]
    public void TheBlowOfAFasterWarriorKeepsPaceWithHisSwing(LevelObjectType kind, float windUp)
    {
        Enter(World.Type.BROKEN_WORLD);
        TimeX.SetTimeScale(this, 2f, TimeX.TimeLayer.ENEMIES);
        NPC warrior = _game.SpawnEnemy(kind, _game.Hero.Center() + new Vector2(2.5f, 2f));
        Assert.True(_game.WaitUntil(() => HeadlessGame.FindAll<Magic>().Exists(IsHis), 5));
        Magic blow = HeadlessGame.FindAll<Magic>().Single(IsHis);
        double start = _game.Host.Loop.Time.Now;
        Assert.True(_game.WaitUntil(() => blow.GameObject.GetAllBelow<Collider>().Exists(static region => region.Enabled && region.GameObject.IsActive), 2));
        Assert.Equal(windUp / 2, _game.Host.Loop.Time.Now - start, tolerance: 0.06);

        // The pattern takes in both types before the owner is compared, so the owner check applies
        // to either kind of blow.
        bool IsHis(Magic magic) => magic is MagicAncientWarriorAttack or MagicAncientWarriorBossWave && magic.ownerUnit == warrior;
    }

    /// <summary>
    /// Gathers enemies of a world, a chest, a choice area and the mania meter, stops the gameplay
    /// layers and looks at the effects below them. A failure names the effect that still runs.
    /// </summary>
    [Fact]
    public void APauseFreezesTheEffectsOfEnemiesRewardsAndTheManiaMeter()
    {
        Enter(World.Type.BROKEN_WORLD);
        foreach (LevelObjectType kind in World.NPCs(World.Type.BROKEN_WORLD)!.Append(LevelObjectType.NPC_BOSS_SQUID_BALL))
        {
            _game.SpawnEnemy(kind, _game.Hero.Center() + new Vector2(-6f, 2f));
        }
        _game.Hero.AddBerserkTime(3f, isImpulse: false);
        ChestReward chest = Template.Find(AddressLib.Level.rareChest)!.Make(position: _game.Hero.Center().GetAddX(8f)).Get<ChestReward>()!;
        ChoiceAreaFg area = HeadlessGame.FindAll<ChoiceAreaFg>()[0];
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        // Gives the effects a few frames to take over the new scale.
        _game.Play(0.1);
        List<Component> owners = [chest, area, .. HeadlessGame.FindAll<NPC>(), .. HeadlessGame.FindAll<ManiaMeter>()];
        Assert.All(owners.SelectMany(static owner => owner.GameObject.GetAllBelow<EffectRenderer>()), static effect => Assert.True(effect.Speed == 0f, effect.Effect));
    }

    /// <summary>The first swoop ends on a platform 9 units above the hero, just out of the warrior's reach.</summary>
    [Fact]
    public void AnAngelWarriorOnAHighPlatformWaitsUntilTheHeroJumps()
    {
        Enter(World.Type.ASCENDED_SKY);
        NPC warrior = _game.SpawnEnemy(LevelObjectType.NPC_ANGEL_WARRIOR, _game.Hero.Center() + new Vector2(6f, 2f));
        _game.Play(6);
        // An enemy that cannot be damaged is taken as one in a swoop. None may happen while the
        // hero stays on the ground.
        Assert.False(_game.WaitUntil(() => !warrior.CanDamage(), 6));
        Assert.True(_game.WaitUntil(JumpUntilSwoop, 6));

        // Used as the condition of the wait, so the hero tries to jump again whenever it is
        // evaluated, until the swoop begins.
        bool JumpUntilSwoop()
        {
            _game.Hero.GPhysics!.TryJump();
            return !warrior.CanDamage();
        }
    }

    /// <summary>
    /// Calls the action first on a warrior whose logic was not started, then on a boss in the
    /// level. Errors are collected by the game, so those that come up in the 2 seconds afterwards
    /// fail the test as well.
    /// </summary>
    [Fact]
    public void TheJumpActionWorksOnABossAndIgnoresAnUnstartedWarrior()
    {
        Enter(World.Type.BROKEN_WORLD);
        LevelAction jump = NPCAncientWarrior.actionsData["jump"];
        jump.func!(Fighting.Battlefield.MakeEnemy<NPC>(LevelObjectType.NPC_ANCIENT_WARRIOR, new Vector2(20f, 0f)), null!);
        NPC boss = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_ANCIENT_WARRIOR, _game.Hero.Center() + new Vector2(-12f, 12f));
        jump.func(boss, null!);
        _game.Play(2);
        Assert.Empty(_game.TakeErrors());
    }

    /// <summary>
    /// Eight angels are sent so that four orbs can hold the hero at the same time. Only then does
    /// he dash.
    /// </summary>
    [Fact]
    public void ADashOutOfFourOrbsKeepsTheHeroInTheWorld()
    {
        Enter(World.Type.BROKEN_WORLD);
        LevelSquad.I.AddAbility(LibAbility.I.GetData(LibAbility.Type.DASH)!);
        for (int i = 0; i < 8; i++)
        {
            NPCPortal.Spawn(LevelObjectType.NPC_ASCENDED_ANGEL, 0, _game.Hero.Center().GetAddY(5f), portal: null, sequence: null, null, hasSoul: false, 1f);
        }
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicAscendedAngel>().Count(IsHolding) >= 4, 60));
        Vector2 start = _game.Hero.Center();
        _game.Hold(Key.J, 0.05);
        // Makes sure that the key really set off a dash, since the distances below would prove
        // nothing without one.
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicAbilityDash>().Count > 0, 0.5));
        // Looks at the position after single frames, so a brief leap out of the world is noticed
        // even if the hero comes back.
        for (int frame = 0; frame < 90; frame++)
        {
            _game.PlayFrame();
            Assert.InRange(_game.Hero.Center().DistTo(start), 0f, 12f);
        }

        static bool IsHolding(MagicAscendedAngel orb) => orb.state == MagicAscendedAngel.StateType.CAPTURED;
    }

    [Fact]
    public void AGuardiansSoulsVaryInSize()
    {
        Enter(World.Type.FIRE_LAIR);
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<GuardianBossHatred>().Count > 0, 20));
        _game.Play(6);
        NPC guardian = HeadlessGame.FindAll<GuardianBossHatred>()[0];
        // Read before the death, while the guardian is certainly there. Dividing by it makes the
        // sizes comparable: a soul of 1.2 at a scale of 2 counts as 0.6.
        float scale = guardian.EffectsScale;
        guardian.TakeCriticalDmg();
        _game.Play(1.6);
        List<float> sizes = [.. HeadlessGame.FindAll<VFXNpcSoul>().Select(soul => soul.Transform.LocalScale.Y / scale)];
        Assert.Equal(30, sizes.Count);
        // The two ranges do not overlap, so souls of one common size would fail.
        Assert.InRange(sizes.Min(), 0.5f, 0.6f);
        Assert.InRange(sizes.Max(), 0.7f, 0.8f);
    }

    /// <summary>
    /// Watches a minion far from the hero for a minute and compares its height once a second with
    /// the floor under the hero's feet at the start.
    /// </summary>
    [Fact]
    public void VoidMinionsPatrolAboveTheFloor()
    {
        Enter(World.Type.EDGE);
        float floor = _game.Feet;
        NPC minion = _game.SpawnEnemy(LevelObjectType.NPC_VOID_MINION, _game.Hero.Center() + new Vector2(80f, 1f));
        for (int second = 0; second < 60; second++)
        {
            _game.Play(1);
            Assert.True(minion.Center().Y > floor, $"It is at {minion.Center()}.");
        }
    }

    /// <summary>Lets a hero attack a stationary enemy once, and checks that three hits land.</summary>
    /// <param name="x">The enemy's distance to the right of the hero.</param>
    void CheckThreeHits(string hero, LevelObjectType kind, float x)
    {
        Enter(World.Type.BROKEN_WORLD, hero);
        NPC target = _game.SpawnEnemy(kind, _game.Hero.Center() + new Vector2(8f, 1f));
        target.Enabled = false;
        target.SetMaxHp(1000, isSetCurrentHp: true);
        // Puts the lower edge of the target level with the hero's feet, whatever its height: its
        // center goes half its height above them.
        target.Physics!.SetPos(new Vector2(_game.Hero.Center().X + x, _game.Feet + target.Physics.Collider.Bounds.HalfSize.Y));
        // Takes away exactly the mania there is, so that the ordinary attack is tested.
        _game.Hero.AddMania(-_game.Hero.Mania, applyBoosts: false);
        _game.Hero.autoSpellRadar!.GameObject.SetActive(true);
        _game.Play(0.9);
        // The exact sum is expected, so a missing hit fails the test just as a fourth one would.
        Assert.Equal(3 * _game.Hero.data!.GetDmg().Main, target.MaxHealth - target.CurrentHealth);
    }

    /// <summary>Enters a world's boss level with a hero who does not attack.</summary>
    void Enter(World.Type world, string? hero = null)
    {
        _game.EnterLevel(G.levels[world].procedural[LevelMeta.ModeType.BOSS], hero);
        // Stays off until a test turns it on, so enemies can be placed and measured without being
        // shot at.
        _game.Hero.autoSpellRadar!.GameObject.SetActive(false);
    }
}
