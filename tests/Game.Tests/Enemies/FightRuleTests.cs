namespace Brimquaver.Enemies.Tests;

/// <summary>Rules that depend on several systems at once, checked in the shipped levels.</summary>
public sealed class FightRuleTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ADamageBoostKeepsTheNumberOfDraxiesJets()
    {
        Enter(World.Type.BROKEN_WORLD, "draxie");
        NPC target = _game.SpawnEnemy(LevelObjectType.NPC_BOSS_VOID_BRINGER, _game.Hero.Center() + new Vector2(4f, 1f));
        target.Enabled = false;
        target.SetMaxHp(1000000, isSetCurrentHp: true);
        int unboosted = CountJets();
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
            _game.Hero.AddMania(1000f, applyBoosts: false);
            _game.Hero.autoSpellRadar!.GameObject.SetActive(true);
            Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicDraxieManiaBullet>().Count > 0, 5));
            _game.Hero.autoSpellRadar.GameObject.SetActive(false);
            _game.Play(0.4);
            int jets = HeadlessGame.FindAll<MagicDraxieAttack>().Except(((HeroDraxie)_game.Hero).fireAttacks).Count();
            _game.Play(3);
            return jets;
        }
    }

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
        Assert.True(_game.WaitUntil(static () => HeadlessGame.FindAll<MagicAbilityDash>().Count > 0, 0.5));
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
        float scale = guardian.EffectsScale;
        guardian.TakeCriticalDmg();
        _game.Play(1.6);
        List<float> sizes = [.. HeadlessGame.FindAll<VFXNpcSoul>().Select(soul => soul.Transform.LocalScale.Y / scale)];
        Assert.Equal(30, sizes.Count);
        Assert.InRange(sizes.Min(), 0.5f, 0.6f);
        Assert.InRange(sizes.Max(), 0.7f, 0.8f);
    }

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

    /// <summary>Enters a world's boss level with a hero who does not attack.</summary>
    void Enter(World.Type world, string? hero = null)
    {
        _game.EnterLevel(G.levels[world].procedural[LevelMeta.ModeType.BOSS], hero);
        _game.Hero.autoSpellRadar!.GameObject.SetActive(false);
    }
}
