namespace Brimquaver.Enemies.Tests;

/// <summary>Attacks against a hero who stands 1.5 to 6 units away and starts to dodge 0.25 s after the attack's animation began.</summary>
public sealed class DodgeTests : IDisposable
{
    const int _kAttacks = 20;
    const double _kReactionTime = 0.25;

    readonly HeadlessGame _game = HeadlessGame.InMenu();

    string? _motion;
    bool _isHit;

    public void Dispose() => _game.Dispose();

    /// <param name="direction">1 to run away from the enemy, -1 to run past it.</param>
    /// <param name="seconds">How long after the start of the animation a hit counts.</param>
    [Theory]
    [InlineData(LevelObjectType.NPC_BOSS_ANGEL_WARRIOR, "strike_take_off", 1, false, 1)]
    [InlineData(LevelObjectType.NPC_WINTER_SHAMAN, "cast_front", -1, true, 0.95)]
    [InlineData(LevelObjectType.NPC_BOSS_WINTER_SHAMAN, "cast_front", -1, true, 0.95)]
    [InlineData(LevelObjectType.NPC_FROST_GIANT, "attack", -1, true, 1.0)]
    public void AQuickHeroDodgesMostAttacks(LevelObjectType kind, string motion, int direction, bool isJumping, double seconds)
    {
        _game.EnterLevel(G.levels[World.Type.EDGE].procedural[LevelMeta.ModeType.BOSS]);
        Hero hero = _game.Hero;
        hero.autoSpellRadar!.GameObject.SetActive(false);
        NPC? enemy = null;
        hero.delOnDamageTaken += (info, _, _) => _isHit |= info.owner.Unit == enemy;
        // Flat ground, away from the level's platforms.
        hero.GPhysics!.SetPos(hero.Center() + new Vector2(300f, 3f));
        _game.Play(2);
        int hits = 0;
        for (int attack = 0; attack < _kAttacks; attack++)
        {
            _game.WaitUntil(() => hero.GPhysics.IsGrounded, 2);
            enemy = StartAttack(kind, motion);
            float side = (hero.Center().X - enemy.Center().X).Sign();
            float distance = float.Lerp(1.5f, 6f, attack / (_kAttacks - 1f));
            hero.GPhysics.SetPos(hero.Center() with { X = enemy.Center().X + side * distance });
            _game.Play(_kReactionTime);
            _isHit = false;
            Dodge(side * direction > 0f ? Key.D : Key.A, isJumping, seconds - _kReactionTime);
            hits += _isHit ? 1 : 0;
            // The level sends enemies of its own.
            HeadlessGame.FindAll<NPC>().ForEach(static npc => npc.GameObject.Destroy());
        }
        Assert.InRange(hits, 0, 0.3 * _kAttacks);
    }

    /// <summary>Brings in an enemy and waits until it starts the animation.</summary>
    NPC StartAttack(LevelObjectType kind, string motion)
    {
        NPC enemy = _game.SpawnEnemy(kind, _game.Hero.Center() + new Vector2(3f, 2f));
        enemy.bossData?.spawnPoints = 0f;
        _motion = null;
        enemy.GameObject.GetBelow<SkeletonAnimation>()!.Started += entry => _motion = entry.Motion?.Name;
        for (int frame = 0; frame < 20 * HeadlessGame.FramesPerSecond && _motion != motion; frame++)
        {
            _game.PlayFrame();
            float distance = enemy.Center().X - _game.Hero.Center().X;
            if (MathF.Abs(distance) > 4f)
            {
                // A flying enemy wanders away from a hero who stands still.
                _game.Hero.GPhysics!.MoveBy((distance - 3f * distance.Sign()).HVector());
            }
        }
        Assert.Equal(motion, _motion);
        return enemy;
    }

    void Dodge(Key key, bool isJumping, double seconds)
    {
        _game.Send(new InputEvent(InputKind.Press, key));
        if (isJumping)
        {
            _game.Send(new InputEvent(InputKind.Press, Key.Space));
        }
        _game.Play(seconds);
        _game.Send(new InputEvent(InputKind.Release, key));
        _game.Send(new InputEvent(InputKind.Release, Key.Space));
    }
}
