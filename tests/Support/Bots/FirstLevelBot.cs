namespace Brimquaver.Testing;

/// <summary>Plays the first intro level with the keyboard, along a route written for that level.</summary>
public sealed class FirstLevelBot(HeadlessGame game)
{
    /// <summary>Seconds between two decisions.</summary>
    const double DecisionInterval = 0.1;

    /// <summary>The reach of a warrior's hammer.</summary>
    const float DangerDistance = 4.5f;

    /// <summary>The x of the route to the exit: the one-way platform's center, its right edge, and the rock with the portal.</summary>
    const float PlatformX = -7f;
    const float PlatformEdgeX = -6f;
    const float ExitX = 2.2f;

    readonly KeyDriver _keys = new(game);

    float _lastHeight;

    Vector2 Position => game.Hero.Transform.Position;

    /// <summary>Returns true if the game is back in the menu within the time.</summary>
    public bool PlayLevel(double seconds)
    {
        for (double time = 0; time < seconds; time += DecisionInterval)
        {
            if (game.Host.Loop.Scenes.Current.Name == SceneSwitch.kSceneMenu)
            {
                return true;
            }
            if (!game.TryPickUpgrade() && LevelController.I?.hero is { } hero && hero.Exists())
            {
                Decide();
            }
            game.Play(DecisionInterval);
        }
        return false;
    }

    void Decide()
    {
        List<NPC> enemies = LevelController.I!.GetNpcsInBox(new VectorBox(Vector2.Zero, new Vector2(200f)));
        NPC? threat = enemies.Where(static enemy => enemy.IsAlive).MinBy(enemy => Vector2.Distance(enemy.Center(), Position));
        NPC? stunned = enemies.Where(static enemy => enemy.IsDizzy).MinBy(enemy => Vector2.Distance(enemy.Center(), Position));
        if (threat != null && Vector2.Distance(threat.Center(), Position) < DangerDistance && !CanStrike(threat))
        {
            Flee(threat.Center());
        }
        else if (stunned != null)
        {
            GoTo(stunned.Center().X);
            _keys.Hold(Key.S, stunned.Center().Y < Position.Y - 2f);
        }
        else if (enemies.Count == 0)
        {
            Leave();
        }
        else
        {
            GoTo(threat!.Center().X);
            _keys.Hold(Key.S, threat.Center().Y < Position.Y - 2f);
        }
        _lastHeight = Position.Y;
    }

    /// <summary>True if a short-range hero should stay close because the attack is ready.</summary>
    bool CanStrike(NPC threat)
    {
        bool isShort = game.Hero.data!.meta.range / 100f < DangerDistance;
        return isShort && !game.Hero.AttackSpell!.HasCD() && MathF.Abs(threat.Center().Y - Position.Y) < 2f;
    }

    /// <summary>Runs from the enemy, or jumps over it when cornered.</summary>
    void Flee(Vector2 enemy)
    {
        _keys.Hold(Key.S, isHeld: false);
        bool isCornered = MathF.Abs(Position.X) > 8f && MathF.Sign(Position.X) == MathF.Sign(Position.X - enemy.X);
        bool isToTheRight = enemy.X < Position.X != isCornered;
        _keys.Walk(isToTheRight ? 1 : -1);
        _keys.Tap(Key.Space, isWanted: true);
    }

    /// <summary>Climbs onto the one-way platform and jumps across to the exit.</summary>
    void Leave()
    {
        _keys.Hold(Key.S, isHeld: false);
        bool isStanding = Position.Y == _lastHeight;
        bool isOnItsWay = Position.X > PlatformEdgeX;
        if (game.Feet > 5f && !isStanding && !isOnItsWay)
        {
            // Wait to land on the platform.
            _keys.Walk(0);
            return;
        }
        if (game.Feet > 5f)
        {
            GoTo(ExitX);
            // Jump at the edge, and again as soon as the hero starts to fall.
            bool isDue = isOnItsWay && Position.X < -1f && Position.Y <= _lastHeight;
            _keys.Tap(Key.Space, isDue);
            return;
        }
        GoTo(PlatformX);
        _keys.Tap(Key.Space, Position.Y <= _lastHeight && MathF.Abs(Position.X - PlatformX) < 1f);
    }

    void GoTo(float x) => _keys.Walk(MathF.Abs(x - Position.X) < 0.4f ? 0 : MathF.Sign(x - Position.X));
}
