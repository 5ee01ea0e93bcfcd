/*
 * Checks single behaviours of enemies, hero and buttons by playing short scenes in a headless
 * game. A test calls Enter to load the boss level of a world, spawns what it needs near the hero,
 * lets time pass with Play or WaitUntil, and then compares positions, health or object counts.
 * Enter must come first, because the hero and the level that the tests use belong to the entered
 * level. Time advances only when a test asks for it, so values read between two calls belong to
 * the same moment.
 */
namespace Brimquaver.Enemies.Tests;

/// <summary>Real enemies against a real hero in the shipped levels.</summary>
public sealed class ShippedFightTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the game of
    /// another one.
    /// </summary>
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryArmorLayerIsFlungOff()
    {
        int armored = 0;
        foreach (LevelObjectType kind in NPC.kNpcTypes.Concat(NPC.kBossTypes))
        {
            // Kinds of other worlds, level duplicates and the squid ball boss are left out. The
            // count at the end of the test depends on this filter.
            if (World.FromNPC(kind) is not (World.Type.BROKEN_WORLD or World.Type.ASCENDED_SKY or World.Type.FROZEN_FRENZY)
                || NPC.GetProfile(kind).isLevelDuplicate || kind == LevelObjectType.NPC_BOSS_SQUID_BALL)
            {
                continue;
            }
            Enter(World.Type.BROKEN_WORLD);
            NPC enemy = _game.SpawnEnemy(kind, _game.Hero.Center() + new Vector2(12f, 3f), armorLevel: 3);
            if (enemy.IsBoss())
            {
                enemy.SetCurrentHP(10);
            }
            // Emptying the shield throws off the armor. The pieces are collected before any time
            // passes, so they must still be close to the enemy.
            enemy.SetCurrentShield(0);
            List<NpcArmor> pieces = HeadlessGame.FindAll<NpcArmor>();
            Assert.True(pieces.Count == 3, $"{kind} drops {pieces.Count} pieces.");
            Assert.All(pieces, piece => Assert.True(piece.Transform.Position.DistTo(enemy.Center()) < 4f, $"{kind}"));
            // Two layers at the very same position count as one here and fail the test.
            Assert.True(pieces.DistinctBy(static piece => piece.Transform.Position).Count() == 3, $"{kind} has a layer without a picture.");
            _game.Play(2.5);
            // The list still holds the pieces found earlier, so this asks whether those same
            // objects are gone after 2.5 seconds.
            Assert.DoesNotContain(pieces, static piece => piece.Exists());
            armored++;
        }
        // Guards the filter above: if it began to skip a kind, the loop would still pass, but this
        // count would not.
        Assert.Equal(21, armored);
    }

    [Theory]
    [InlineData(World.Type.EDGE)]
    [InlineData(World.Type.MIRROR_SANDS)]
    public void AnEndlessFloorCarriesEnemiesFarFromTheHero(World.Type world)
    {
        Enter(world);
        float floor = _game.Feet;
        NPC walker = _game.SpawnEnemy(LevelObjectType.NPC_ANCIENT_WARRIOR, _game.Hero.Center() + new Vector2(-12f, 1f));
        // The walker started 12 to the left of the hero, so the two are now about 162 apart.
        _game.Hero.GPhysics!.SetPos(_game.Hero.Center().GetAddX(150f));
        for (int step = 0; step < 50; step++)
        {
            _game.Play(0.1);
            // The height is checked after each tenth of a second for 5 seconds, so a fall is
            // caught when it happens.
            Assert.True(walker.Center().Y > floor, $"It is at {walker.Center()}.");
        }
    }

    [Fact]
    public void ManyOrbsDoNotThrowAHeroOutOfTheWorld()
    {
        Enter(World.Type.BROKEN_WORLD, isArmed: false);
        for (int i = 0; i < 8; i++)
        {
            NPCPortal.Spawn(LevelObjectType.NPC_ASCENDED_ANGEL, 0, _game.Hero.Center().GetAddY(5f), portal: null, sequence: null, null, hasSoul: false, 1f);
        }
        // Four of the eight orbs must hold the hero at the same time before he is moved, or the
        // test would not cover their combined pull.
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicAscendedAngel>().Count(IsHolding) >= 4, 60));
        Vector2 start = _game.Hero.Center();
        // The hero is shifted by 4 in one go while he is held. Afterwards he may be at most 6 from
        // his start, so the orbs must not add much to the shift.
        _game.Hero.Physics!.MoveBy(new Vector2(4f, 0f));
        _game.Hero.Physics.Process();
        _game.Play(1);
        Assert.InRange(_game.Hero.Center().DistTo(start), 0f, 6f);

        static bool IsHolding(MagicAscendedAngel orb) => orb.state == MagicAscendedAngel.StateType.CAPTURED;
    }

    /// <summary>The boss rolls far beyond the ground of the duel. The hero does not follow him.</summary>
    [Fact]
    public void TheSquidBossReturnsToAHeroWhoStaysInTheMiddle()
    {
        Enter(World.Type.BROKEN_WORLD, isArmed: false);
        Vector2 middle = _game.Hero.Center();
        NPC boss = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_SQUID_BALL, middle + new Vector2(-3.2f, 2f));
        // The first wait proves that the boss really leaves, since otherwise the second one would
        // succeed at once.
        Assert.True(_game.WaitUntil(() => IsOutside(), 30));
        Assert.True(_game.WaitUntil(() => !IsOutside(), 20));

        bool IsOutside()
        {
            // Asking also acts: each poll puts the hero back in the middle, so he stays there for
            // as long as the waits last.
            _game.Hero.GPhysics!.SetPos(middle);
            return MathF.Abs(boss.Center().X - middle.X) > 17f;
        }
    }

    [Theory]
    [InlineData(-6f)]
    [InlineData(-1f)]
    public void AFrostGiantReturnsFromUnderTheFloor(float height)
    {
        Enter(World.Type.FROZEN_FRENZY, isArmed: false);
        NPC giant = _game.SpawnEnemy(LevelObjectType.NPC_FROST_GIANT, _game.Hero.Center() + new Vector2(1f, 14f));
        _game.Play(0.2);
        float floor = _game.Feet;
        // Both heights put the centre of the giant below the feet of the hero, one deep and one
        // just under the floor.
        giant.Physics!.SetPos(new Vector2(giant.Center().X, floor + height));
        // Being high enough is not sufficient. The collider must also have stopped being a
        // trigger, so that the giant is solid again.
        Assert.True(_game.WaitUntil(() => giant.Center().Y > floor + 1f && !giant.Physics.Collider.IsTrigger, 8));
    }

    [Fact]
    public void FlyingMinionsAppearAboveTheFloor()
    {
        Enter(World.Type.FROZEN_FRENZY, isArmed: false);
        NPC boss = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_FROST_GIANT, _game.Hero.Center().GetAddY(8f));
        NPCMiniBoss miniBoss = boss.Get<NPCMiniBoss>()!;
        miniBoss.minionsTypes = [LevelObjectType.NPC_FROST_GIANT];
        boss.bossData!.spawnPoints = 1000f;
        Vector2 feet = _game.Hero.Physics!.GetFeetPos();
        for (int call = 0; call < 8; call++)
        {
            miniBoss.TrySpawnMinion(feet, groundCreationBounds: null);
        }
        List<MagicNpcPortal> portals = HeadlessGame.FindAll<MagicNpcPortal>();
        // Some of the eight calls may create no portal, but more than four must, so that the
        // height check has enough samples.
        Assert.True(portals.Count > 4);
        Assert.All(portals, portal => Assert.True(portal.Transform.Position.Y > feet.Y + 1f));
    }

    [Fact]
    public void TheClawsOfTheTakeOffFollowTheBoss()
    {
        Enter(World.Type.ASCENDED_SKY, isArmed: false);
        NPC boss = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_ANGEL_WARRIOR, _game.Hero.Center() + new Vector2(-6f, 3f));
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicBossAngelWarriorClaws>().Count > 0, 10));
        // The boss has a quarter of a second to move on. Claws that stayed where they appeared
        // could then be too far from him.
        _game.Play(0.25);
        Assert.InRange(HeadlessGame.FindAll<MagicBossAngelWarriorClaws>()[0].Transform.Position.DistTo(boss.Center()), 0f, 2f);
    }

    [Fact]
    public void TheDarkFlightHurtsAHeroFromWhereItStops()
    {
        Enter(World.Type.ASCENDED_SKY, isArmed: false);
        Vector2 place = _game.Hero.Center().GetAddX(2f);
        ((MagicBossAscendedAngel_DarkFlight)MagicControl.I!.Execute(
            "Assets/Prefabs/Level/Effects/NPC/AscendedSky/MagicBossAscendedAngel_DarkFlight", 10, owner: null, place)).Activate();
        _game.Play(0.5);
        Assert.True(_game.Hero.CurrentHealth < _game.Hero.MaxHealth);
    }

    [Fact]
    public void RadianceGrowsWithALaterDamageBoost()
    {
        Enter(World.Type.BROKEN_WORLD, isArmed: false);
        NPC enemy = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_VOID_BRINGER, _game.Hero.Center().GetAddY(2f));
        // The boss is switched off, so that he serves as a target that merely loses health.
        enemy.Enabled = false;
        LevelSquad.I.AddUpgrade(LibAlchemy.EpicBoostID.RADIANCE, ignoreExperience: true);
        _game.Play(0.1);
        int before = MeasureDamage();
        LevelSquad.I.AddUpgrade(LibAlchemy.EpicBoostID.DMG, ignoreExperience: true);
        // The second measurement runs inside this line, after the damage upgrade. The range
        // demands some damage before it and more after it: if the first second cost 10 health, the
        // next must cost at least 11.
        Assert.InRange(before, 1, MeasureDamage() - 1);

        int MeasureDamage()
        {
            // Plays one second and returns the health lost in it, so each call also moves the game
            // on.
            int health = enemy.CurrentHealth;
            _game.Play(1);
            return health - enemy.CurrentHealth;
        }
    }

    [Fact]
    public void TheJumpKeyObeysItsHiddenButton()
    {
        Enter(World.Type.BROKEN_WORLD);
        float floor = _game.Feet;
        InputMain.I!.SetJumpBtnActive(false);
        _game.Press(Key.Space);
        Assert.Equal(floor, _game.Feet, tolerance: 0.1f);
    }

    [Fact]
    public void AButtonFadesWhileAnEnemyIsBehindIt()
    {
        Enter(World.Type.EDGE);
        Group button = InputMain.I!._prefJumpBtn.Get<Group>()!;
        NPC enemy = _game.SpawnEnemy(LevelObjectType.NPC_FROST_GIANT, _game.Hero.Center().GetAddY(9f));
        _game.Play(2);
        // With the enemy elsewhere the button is opaque, which shows that the later fading comes
        // from the enemy.
        Assert.Equal(1f, button.Alpha);
        // Suspended and without solid contacts, the enemy can be put behind the button and is not
        // pushed away by the level.
        enemy.Physics!.isSuspended = true;
        enemy.Physics.Collider.IsTrigger = true;
        // The button lives on the screen and the enemy in the world, so the centre of the button
        // is converted through the camera.
        enemy.Physics.SetPos(WorldView.Current.MainCamera.ToWorld(InputMain.I._prefJumpBtn.Rect.ScreenBox.Center));
        _game.Play(0.3);
        Assert.InRange(button.Alpha, 0.2f, 0.4f);
    }

    [Fact]
    public void TheUpgradeOfferWaitsForTheNextHero()
    {
        Enter(World.Type.BROKEN_WORLD);
        LevelController level = LevelController.I!;
        level.onUpgradeEarned!(true);
        level.CloseUI();
        _game.Hero.Kill();
        // The upgrade is earned while the hero lives, but nobody is there to choose it now. The
        // offer must stay closed for 4 seconds and open once Revive has supplied a hero.
        level.hero = null;
        _game.Play(4);
        Assert.False(HeadlessGame.IsOpen<OverlayHunterUpgrade>());
        level.Revive(LibHero.I.GetData("ash")!);
        Assert.True(_game.WaitUntil(HeadlessGame.IsOpen<OverlayHunterUpgrade>, 8));
    }

    void Enter(World.Type world, bool isArmed = true)
    {
        _game.EnterLevel(G.levels[world].procedural[LevelMeta.ModeType.BOSS]);
        // The radar object is switched off for tests in which the hero's own attacks would disturb
        // the result.
        _game.Hero.autoSpellRadar!.GameObject.SetActive(isArmed);
    }
}
