namespace Brimquaver.Testing;

/// <summary>
/// A new player. He does what he is told on the screen, takes the first of whatever is offered, and has nothing but the keys. He keeps
/// away from enemies as far as his hunter reaches, but sees no attack coming.
/// </summary>
public sealed class FightingBot
{
    /// <summary>How long he looks before he decides anew.</summary>
    const double Reaction = 0.1;

    /// <summary>Souls that lie farther away wait until the fight is over.</summary>
    const float Detour = 9f;

    readonly HeadlessGame _game;
    readonly KeyDriver _keys;
    readonly Navigator _navigator;
    readonly List<string> _read = [];

    public FightingBot(HeadlessGame game)
    {
        _game = game;
        _keys = new KeyDriver(game);
        _navigator = new Navigator(_keys);
    }

    /// <summary>His wounds heal at once and his clock never runs out, so that he gets everywhere, whatever chance sends him.</summary>
    public bool IsLucky { get; set; }

    /// <summary>Everything that he has been told, in order.</summary>
    public IEnumerable<string> Read => _read;

    static Vector2 Place => LevelController.I!.hero!.Transform.Position;

    /// <summary>Keeps his keys held at the end.</summary>
    public void Play(double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            _read.AddRange(_game.Texts.Except(_read));
            Decide();
            _game.Play(Reaction);
        }
    }

    /// <summary>Plays until something has happened, and answers how many seconds that took.</summary>
    public double PlayUntil(Func<bool> isOver, double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            if (isOver())
            {
                _keys.LetGo();
                return time;
            }
            Play(Reaction);
        }
        throw new TimeoutException($"After {seconds} s the screen says: {string.Join(" | ", _game.Texts)}");
    }

    void Decide()
    {
        if (LevelController.I is not { IsPaused: false, hero: { } hero } level || !hero.Exists())
        {
            _keys.LetGo();
            if (Find<OfferCard>(static card => card.Rect.Canvas!.Enabled).Any())
            {
                Press(Key.Right);
            }
            Press(Key.Enter);
            return;
        }
        if (IsLucky)
        {
            hero.SetCurrentHP(hero.MaxHealth);
            level.timerInfo?.timeLeft = MathF.Max(level.timerInfo.timeLeft, 5f);
        }
        List<NPC> enemies = level.GetNpcsInBox(new VectorBox(Place, new Vector2(1000f))).FindAll(static enemy => enemy.IsDizzy || enemy.CanDamage());
        NPC? foe = enemies.Where(static enemy => !enemy.IsDizzy).MinBy(static enemy => Vector2.Distance(enemy.Center(), Place));
        Vector2? prize = Nearest(enemies.Where(static enemy => enemy.IsDizzy).Select(static enemy => enemy.Center()).Concat(Find<SoulSphere>()));
        float reach = hero.data!.meta.range / 100f;
        bool isFighting = foe != null && Vector2.Distance(foe.Center(), Place) < reach + 2f;
        Vector2? goal = foe != null && !(prize is { } near && Vector2.Distance(near, Place) < Detour) ? FindStand(foe, reach) : FindExit() ?? prize ?? FindWayOn();
        _navigator.GoTo(goal ?? Place, isJumping: isFighting && foe!.IsBoss());
        _keys.Tap(Key.J, isFighting);
        _keys.Tap(Key.K, isFighting);
    }

    /// <summary>Beside the enemy, as far away as the hunter can strike from. With the end of the ground at his back, on the other side.</summary>
    static Vector2 FindStand(NPC foe, float reach)
    {
        Vector2 enemy = foe.Center();
        if (MathF.Abs(enemy.Y - Place.Y) > 0.6f * reach)
        {
            return enemy;
        }
        Vector2 way = new(0.7f * reach * (Place.X < enemy.X ? -1f : 1f), 0f);
        bool isCornered = LevelController.I!.hero!.CurrentGround is { } ground && MathF.Abs(enemy.X - Place.X) < 2.5f
            && ((enemy + way).X < ground.LeftWalkEdge().X || (enemy + way).X > ground.RightWalkEdge().X);
        return (isCornered ? enemy - way : enemy + way) with { Y = Place.Y };
    }

    static Vector2? FindExit() => Nearest(Find<LevelPortal>(static portal => portal.onHeroEntered != null));

    static Vector2? FindWayOn()
    {
        return Nearest(Find<ChestReward>(static chest => chest.Get<Body>()!.Simulated))
            ?? Nearest(Find<ChoiceAreaBossSummon>()) + Vector2.UnitY
            ?? Nearest(Find<BonusShield>());
    }

    static IEnumerable<Vector2> Find<T>(Func<T, bool>? filter = null) where T : Component
    {
        return GameLoop.Current.Scenes.Current.Roots
            .SelectMany(static root => root.GameObject.GetAllBelow<T>(activeOnly: true))
            .Where(filter ?? (static _ => true))
            .Select(static found => found.Transform.Position);
    }

    static Vector2? Nearest(IEnumerable<Vector2> places) => places.Select(static place => (Vector2?)place).MinBy(static place => Vector2.Distance(place!.Value, Place));

    void Press(Key key)
    {
        _keys.Hold(key, true);
        _game.Play(0.05);
        _keys.Hold(key, false);
    }
}
