namespace Brimquaver.Testing;

/// <summary>
/// Plays like a beginner, with the keyboard alone. It accepts every offer and fights from the edge of the hero's range, but does not
/// dodge attacks.
/// </summary>
public sealed class FightingBot
{
    /// <summary>Seconds between two decisions.</summary>
    const double DecisionInterval = 0.1;

    /// <summary>Pickups farther away than this are left until no enemy is alive.</summary>
    const float PickupRange = 9f;

    readonly HeadlessGame _game;
    readonly KeyDriver _keys;
    readonly Navigator _navigator;
    readonly PickupChooser _pickups = new();
    readonly List<string> _shownTexts = [];

    /// <summary>The scene's active components, collected once for each decision.</summary>
    readonly List<Component> _components = [];

    public FightingBot(HeadlessGame game)
    {
        _game = game;
        _keys = new KeyDriver(game);
        _navigator = new Navigator(_keys);
    }

    /// <summary>True to refill the hero's health and keep the timer from running out, so that a test does not depend on the seed.</summary>
    public bool IsLucky { get; set; }

    /// <summary>False to leave <see cref="ShownTexts"/> empty, which makes a long game faster.</summary>
    public bool RecordsTexts { get; init; } = true;

    /// <summary>Every text that has been on screen, in order of first appearance.</summary>
    public IEnumerable<string> ShownTexts => _shownTexts;

    static Vector2 Position => LevelController.I!.hero!.Transform.Position;

    /// <summary>Plays for some seconds. The keys stay held afterwards.</summary>
    public void Play(double seconds)
    {
        for (double time = 0; time < seconds; time += DecisionInterval)
        {
            if (RecordsTexts)
            {
                _shownTexts.AddRange(_game.Texts.Except(_shownTexts));
            }
            Decide();
            _game.Play(DecisionInterval);
        }
    }

    /// <summary>Plays until the condition holds, and returns the seconds that it took.</summary>
    /// <exception cref="TimeoutException">The condition did not hold within the time.</exception>
    public double PlayUntil(Func<bool> condition, double seconds)
    {
        for (double time = 0; time < seconds; time += DecisionInterval)
        {
            if (condition())
            {
                _keys.ReleaseAll();
                return time;
            }
            Play(DecisionInterval);
        }
        _keys.ReleaseAll();
        throw new TimeoutException($"After {seconds} s the screen says: {string.Join(" | ", _game.Texts)}");
    }

    void Decide()
    {
        _components.Clear();
        foreach (Transform root in GameLoop.Current.Scenes.Current.Roots)
        {
            root.GameObject.AddAllBelow(_components, activeOnly: true);
        }
        if (LevelController.I is not { IsPaused: false, hero: { } hero } level || !hero.Exists())
        {
            AcceptOffer();
            return;
        }
        if (IsLucky)
        {
            hero.SetCurrentHP(hero.MaxHealth);
            level.timerInfo?.timeLeft = MathF.Max(level.timerInfo.timeLeft, 5f);
        }
        Fight(level, reach: hero.data!.meta.range / 100f);
    }

    void AcceptOffer()
    {
        _keys.ReleaseAll();
        if (Find<OfferCard>(static card => card.Rect.Canvas!.Enabled).Any())
        {
            Press(Key.Right);
        }
        Press(Key.Enter);
    }

    void Fight(LevelController level, float reach)
    {
        _pickups.Advance(DecisionInterval);
        List<NPC> enemies = level.GetNpcsInBox(new VectorBox(Position, new Vector2(1000f))).FindAll(static enemy => enemy.IsDizzy || enemy.CanDamage());
        NPC? target = enemies.Where(static enemy => !enemy.IsDizzy).MinBy(static enemy => Vector2.Distance(enemy.Center(), Position));
        IEnumerable<Vector2> stunned = enemies.Where(static enemy => enemy.IsDizzy).Select(static enemy => enemy.Center());
        Vector2? pickup = Nearest(stunned.Concat(Find<SoulSphere>()).Where(_pickups.IsReachable));
        bool isPickupNear = pickup is { } near && Vector2.Distance(near, Position) < PickupRange;
        Vector2? goal = target != null && !isPickupNear ? FindAttackPosition(target, reach) : FindExit() ?? pickup ?? FindObjective();
        if (pickup is { } chased && goal == chased)
        {
            _pickups.Chase(chased, Position, DecisionInterval);
        }
        bool isFighting = target != null && Vector2.Distance(target.Center(), Position) < reach + 2f;
        _navigator.GoTo(goal ?? Position, isJumping: isFighting && target!.IsBoss());
        _keys.Tap(Key.J, isFighting);
        _keys.Tap(Key.K, isFighting);
    }

    /// <summary>Returns a position beside the enemy, near the edge of the hero's range. A cornered hero changes sides.</summary>
    static Vector2 FindAttackPosition(NPC target, float reach)
    {
        Vector2 enemy = target.Center();
        if (MathF.Abs(enemy.Y - Position.Y) > 0.6f * reach)
        {
            return enemy;
        }
        Vector2 offset = new(0.7f * reach * (Position.X < enemy.X ? -1f : 1f), 0f);
        bool isCornered = LevelController.I!.hero!.CurrentGround is { } ground && MathF.Abs(enemy.X - Position.X) < 2.5f
            && ((enemy + offset).X < ground.LeftWalkEdge().X || (enemy + offset).X > ground.RightWalkEdge().X);
        return (isCornered ? enemy - offset : enemy + offset) with { Y = Position.Y };
    }

    Vector2? FindExit() => Nearest(Find<LevelPortal>(static portal => portal.onHeroEntered != null));

    /// <summary>Returns what moves the level on when there is nothing to fight or collect.</summary>
    Vector2? FindObjective()
    {
        return Nearest(Find<ChestReward>(static chest => chest.Get<Body>()!.Simulated))
            ?? Nearest(Find<ChoiceAreaBossSummon>()) + Vector2.UnitY
            ?? Nearest(Find<BonusShield>());
    }

    IEnumerable<Vector2> Find<T>(Func<T, bool>? filter = null) where T : Component
    {
        return _components.OfType<T>().Where(filter ?? (static _ => true)).Select(static found => found.Transform.Position);
    }

    static Vector2? Nearest(IEnumerable<Vector2> positions)
    {
        return positions.Select(static position => (Vector2?)position).MinBy(static position => Vector2.Distance(position!.Value, Position));
    }

    void Press(Key key)
    {
        _keys.Hold(key, true);
        _game.Play(0.05);
        _keys.Hold(key, false);
    }
}
