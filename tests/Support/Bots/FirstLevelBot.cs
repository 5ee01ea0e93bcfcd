namespace Brimquaver.Testing;

/// <summary>A player who knows the first level. He sees what is on the screen, and has nothing but the keys.</summary>
public sealed class FirstLevelBot(HeadlessGame play)
{
    /// <summary>How long he looks before he decides anew.</summary>
    const double Reaction = 0.1;

    /// <summary>Nearer than this a hammer gets him.</summary>
    const float Danger = 4.5f;

    /// <summary>The middle of the board that leads to the way out, and of the stone on which that stands.</summary>
    const float Board = -7f;
    const float Edge = -6f;
    const float Stone = 2.2f;

    readonly HashSet<Key> _held = [];

    float _lastHeight;

    Vector2 Place => play.Hero.Transform.Position;

    /// <summary>Answers whether he has got back to the menu alive.</summary>
    public bool PlayLevel(double seconds)
    {
        for (double time = 0; time < seconds; time += Reaction)
        {
            if (play.Host.Loop.Scenes.Current.Name == SceneSwitch.kSceneMenu)
            {
                return true;
            }
            if (!play.TryPickUpgrade() && LevelController.I?.hero is { } hero && hero.Exists())
            {
                Decide();
            }
            play.Play(Reaction);
        }
        return false;
    }

    void Decide()
    {
        List<NPC> enemies = LevelController.I!.GetNpcsInBox(new VectorBox(Vector2.Zero, new Vector2(200f)));
        NPC? threat = enemies.Where(static enemy => enemy.IsAlive).MinBy(enemy => Vector2.Distance(enemy.Center(), Place));
        NPC? prey = enemies.Where(static enemy => enemy.IsDizzy).MinBy(enemy => Vector2.Distance(enemy.Center(), Place));
        if (threat != null && Vector2.Distance(threat.Center(), Place) < Danger && !CanStrike(threat))
        {
            Flee(threat.Center());
        }
        else if (prey != null)
        {
            GoTo(prey.Center().X);
            Hold(Key.S, prey.Center().Y < Place.Y - 2f);
        }
        else if (enemies.Count == 0)
        {
            Leave();
        }
        else
        {
            GoTo(threat!.Center().X);
            Hold(Key.S, threat.Center().Y < Place.Y - 2f);
        }
        _lastHeight = Place.Y;
    }

    /// <summary>Heroes with short arms have to go near, and run as soon as they have struck.</summary>
    bool CanStrike(NPC threat)
    {
        bool isShort = play.Hero.data!.meta.range / 100f < Danger;
        return isShort && !play.Hero.AttackSpell!.HasCD() && MathF.Abs(threat.Center().Y - Place.Y) < 2f;
    }

    /// <summary>Over the enemy when there is no more room behind.</summary>
    void Flee(Vector2 enemy)
    {
        Hold(Key.S, isHeld: false);
        bool isCornered = MathF.Abs(Place.X) > 8f && MathF.Sign(Place.X) == MathF.Sign(Place.X - enemy.X);
        bool isToTheRight = enemy.X < Place.X != isCornered;
        Walk(isToTheRight ? 1 : -1);
        Hold(Key.Space, !_held.Contains(Key.Space));
    }

    /// <summary>Up the board and over to the stone.</summary>
    void Leave()
    {
        Hold(Key.S, isHeld: false);
        bool isStanding = Place.Y == _lastHeight;
        bool isOnItsWay = Place.X > Edge;
        if (play.Feet > 5f && !isStanding && !isOnItsWay)
        {
            // He comes down on the board.
            Walk(0);
            return;
        }
        if (play.Feet > 5f)
        {
            GoTo(Stone);
            // Off the edge, and once more as soon as he falls.
            bool isDue = isOnItsWay && Place.X < -1f && Place.Y <= _lastHeight;
            Hold(Key.Space, isDue && !_held.Contains(Key.Space));
            return;
        }
        GoTo(Board);
        Hold(Key.Space, Place.Y <= _lastHeight && MathF.Abs(Place.X - Board) < 1f && !_held.Contains(Key.Space));
    }

    void GoTo(float x) => Walk(MathF.Abs(x - Place.X) < 0.4f ? 0 : MathF.Sign(x - Place.X));

    void Walk(int direction)
    {
        Hold(Key.D, direction > 0);
        Hold(Key.A, direction < 0);
    }

    void Hold(Key key, bool isHeld)
    {
        if (isHeld ? _held.Add(key) : _held.Remove(key))
        {
            play.Host.Controls.Take(new InputEvent(isHeld ? InputKind.Press : InputKind.Release, key));
        }
    }
}
