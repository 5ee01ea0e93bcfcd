namespace Brimquaver.Testing;

/// <summary>Finds the way through a level, from ground to ground, and presses the keys for the next piece of it.</summary>
sealed class Navigator(KeyDriver keys)
{
    /// <summary>What he dares with an air jump.</summary>
    const float HighestStep = 6.5f;
    const float WidestGap = 8f;

    /// <summary>He doesn't stand nearer to an edge.</summary>
    const float Margin = 0.8f;

    /// <summary>After so many decisions in the same place he tries something else, for so many.</summary>
    const int Patience = 25;
    const int Detour = 9;

    readonly Random _random = new(1);

    /// <summary>Where the jump is to end.</summary>
    LevelGround? _next;
    float _lastFeet;
    Vector2 _restingPlace;
    int _restingTime;
    int _detourLeft;
    int _detourSide;

    static Hero Hero => LevelController.I!.hero!;

    static Vector2 Feet => Hero.GPhysics!.GetFeetPos();

    static IEnumerable<Row> Rows => LevelController.I!.visibleGrounds.Where(static ground => ground is not LevelLayoutEndlessFloor { isFlipped: true }).Select(Row.Of);

    /// <param name="isJumping">He hops on his way, as long as it leads along one ground.</param>
    public void GoTo(Vector2 goal, bool isJumping)
    {
        Row? standing = Hero.GPhysics!.IsGrounded && Hero.CurrentGround is { } ground ? Row.Of(ground) : null;
        if (standing is { } from)
        {
            _next = FindNext(from, FindBelow(goal) ?? from).Ground;
        }
        else if (_next is not { GameObject.IsActive: true } || Row.Of(_next).Y > Feet.Y + HighestStep)
        {
            _next = FindBelow(Feet + Vector2.UnitY)?.Ground;
        }
        if (_next != null && !TryDetour(goal))
        {
            Row next = Row.Of(_next);
            bool isLast = FindBelow(goal)?.Ground == _next;
            float x = next.Clamp(isLast ? goal.X : Feet.X);
            bool isAbove = isLast && goal.Y > Feet.Y + 2.5f && MathF.Abs(goal.X - Feet.X) < 2.5f;
            Move(standing, next, x, isAbove, isJumping);
        }
        _lastFeet = Feet.Y;
    }

    void Move(Row? standing, Row next, float x, bool isAbove, bool isJumping)
    {
        bool isBelow = Feet.Y < next.Y - 0.2f;
        bool isDropping = false;
        if (isBelow && !next.IsBoard)
        {
            // Up beside the rock, and not into it from below.
            x = next.Beside(Feet.X);
        }
        else if (standing is { } high && next.Y < high.Y - 0.2f && high.Holds(x))
        {
            isDropping = high.IsBoard && next.Holds(Feet.X);
            x = high.IsBoard ? x : high.Beside(next.Left < high.Left ? next.Right > high.Right ? x : high.Left : high.Right);
        }
        float way = x - Feet.X;
        keys.Walk(MathF.Abs(way) < 0.4f ? 0f : way);
        keys.Hold(Key.S, isDropping);
        bool wantsJump;
        if (standing is { } from)
        {
            bool isAtEdge = !from.Holds(Feet.X + MathF.Sign(way) * Margin) && from.GapTo(next) > 0f;
            wantsJump = from.Ground == next.Ground ? isAbove || isJumping : isAtEdge || (isBelow && MathF.Abs(way) < 2f);
        }
        else
        {
            wantsJump = Feet.Y <= _lastFeet && (isAbove || isBelow || (Feet.Y < next.Y + 1f && !next.Holds(Feet.X)));
        }
        keys.Tap(Key.Space, wantsJump);
    }

    /// <summary>A wall may be in the way, or a roof.</summary>
    bool TryDetour(Vector2 goal)
    {
        if (MathF.Abs(Feet.X - _restingPlace.X) > 1f || Vector2.Distance(goal, Feet) < 2.5f)
        {
            (_restingPlace, _restingTime) = (Feet, 0);
        }
        else if (++_restingTime > Patience)
        {
            (_restingTime, _detourLeft, _detourSide) = (0, Detour + _random.Next(Detour), _random.Next(2) * 2 - 1);
        }
        if (_detourLeft == 0)
        {
            return false;
        }
        _detourLeft--;
        keys.Walk(_detourSide);
        keys.Hold(Key.S, false);
        keys.Tap(Key.Space, Feet.Y <= _lastFeet);
        return true;
    }

    /// <summary>The ground from which a place is reached best.</summary>
    static Row? FindBelow(Vector2 place)
    {
        return Rows.Select(static row => (Row?)row)
            .MinBy(row => 3f * MathF.Abs(row!.Value.Clamp(place.X) - place.X) + (row.Value.Y > place.Y + 0.5f ? 20f : 0f) + MathF.Abs(place.Y - row.Value.Y));
    }

    /// <summary>The first step of the shortest way. Where there is none, he tries the goal itself.</summary>
    static Row FindNext(Row from, Row goal)
    {
        List<Row> open = [.. Rows];
        PriorityQueue<(Row Row, Row Toward), float> ways = new([((goal, goal), 0f)]);
        while (ways.TryDequeue(out (Row Row, Row Toward) way, out float length))
        {
            if (way.Row == from)
            {
                return way.Toward;
            }
            if (open.Remove(way.Row))
            {
                foreach (Row row in open.Where(row => way.Row.Y - row.Y < HighestStep && row.GapTo(way.Row) < WidestGap))
                {
                    float effort = row.GapTo(way.Row) + MathF.Max(way.Row.Y - row.Y, 0f);
                    ways.Enqueue((row, way.Row), length + 6f + effort * effort / 2f);
                }
            }
        }
        return goal;
    }

    readonly record struct Row(LevelGround Ground, float Left, float Right, float Y)
    {
        public bool IsBoard => Ground.IsPassThrough();

        public static Row Of(LevelGround ground) => new(ground, ground.LeftWalkEdge().X, ground.RightWalkEdge().X, ground.LeftWalkEdge().Y);

        public bool Holds(float x) => x >= Left && x <= Right;

        public float Clamp(float x) => Math.Clamp(x, MathF.Min(Left + Margin, Right - Margin), MathF.Max(Left + Margin, Right - Margin));

        /// <summary>Just off the nearer end.</summary>
        public float Beside(float x) => x < (Left + Right) / 2f ? Left - 1.2f : Right + 1.2f;

        public float GapTo(Row another) => MathF.Max(MathF.Max(another.Left - Right, Left - another.Right), 0f);
    }
}
