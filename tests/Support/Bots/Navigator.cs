namespace Brimquaver.Testing;

/// <summary>Finds a path over the platforms of a level and presses the keys for its next step.</summary>
sealed class Navigator(KeyDriver keys)
{
    /// <summary>The highest step and the widest gap that a path may use, with an air jump.</summary>
    const float HighestStep = 6.5f;
    const float WidestGap = 8f;

    /// <summary>The distance to keep from a platform's edges.</summary>
    const float EdgeMargin = 0.8f;

    /// <summary>After this many decisions without moving, the hero takes a random detour.</summary>
    const int StuckDecisions = 25;

    /// <summary>The shortest detour, in decisions.</summary>
    const int DetourLength = 9;

    readonly Random _random = new(1);

    /// <summary>The platform to land on next.</summary>
    LevelGround? _next;
    float _lastFeet;
    Vector2 _stuckPosition;
    int _stuckCount;
    int _detourLeft;
    int _detourSide;

    static Hero Hero => LevelController.I!.hero!;

    static Vector2 Feet => Hero.GPhysics!.GetFeetPos();

    static IEnumerable<Surface> Surfaces => LevelController.I!.visibleGrounds
        .Where(static ground => ground is not LevelLayoutEndlessFloor { isFlipped: true })
        .Select(Surface.Of);

    /// <param name="isJumping">True to keep jumping while the goal is on the same platform.</param>
    public void GoTo(Vector2 goal, bool isJumping)
    {
        Surface? standing = Hero.GPhysics!.IsGrounded && Hero.CurrentGround is { } ground ? Surface.Of(ground) : null;
        if (standing is { } from)
        {
            _next = FindNext(from, FindBelow(goal) ?? from).Ground;
        }
        else if (_next is not { GameObject.IsActive: true } || Surface.Of(_next).Y > Feet.Y + HighestStep)
        {
            _next = FindBelow(Feet + Vector2.UnitY)?.Ground;
        }
        if (_next != null && !TryDetour(goal))
        {
            Surface next = Surface.Of(_next);
            bool isLast = FindBelow(goal)?.Ground == _next;
            float x = next.Clamp(isLast ? goal.X : Feet.X);
            bool isAbove = isLast && goal.Y > Feet.Y + 2.5f && MathF.Abs(goal.X - Feet.X) < 2.5f;
            Move(standing, next, x, isAbove, isJumping);
        }
        _lastFeet = Feet.Y;
    }

    void Move(Surface? standing, Surface next, float x, bool isAbove, bool isJumping)
    {
        bool isBelow = Feet.Y < next.Y - 0.2f;
        bool isDropping = false;
        if (isBelow && !next.IsOneWay)
        {
            // Solid rock must be climbed from the side.
            x = next.Beside(Feet.X);
        }
        else if (standing is { } high && next.Y < high.Y - 0.2f && high.Contains(x, EdgeMargin))
        {
            isDropping = high.IsOneWay && next.Contains(Feet.X);
            x = high.IsOneWay ? x : high.Beside(next.Left < high.Left ? next.Right > high.Right ? x : high.Left : high.Right);
        }
        float offset = x - Feet.X;
        keys.Walk(MathF.Abs(offset) < 0.4f ? 0f : offset);
        keys.Hold(Key.S, isDropping);
        bool wantsJump;
        if (standing is { } from)
        {
            bool isAtEdge = !from.Contains(Feet.X + MathF.Sign(offset) * EdgeMargin) && from.GapTo(next) > 0f;
            wantsJump = from.Ground == next.Ground ? isAbove || isJumping : isAtEdge || (isBelow && MathF.Abs(offset) < 2f);
        }
        else
        {
            wantsJump = Feet.Y <= _lastFeet && (isAbove || isBelow || (Feet.Y < next.Y + 1f && !next.Contains(Feet.X)));
        }
        keys.Tap(Key.Space, wantsJump);
    }

    /// <summary>Runs and jumps to a random side when a wall or a roof blocks the path. Returns true during the detour.</summary>
    bool TryDetour(Vector2 goal)
    {
        if (MathF.Abs(Feet.X - _stuckPosition.X) > 1f || Vector2.Distance(goal, Feet) < 2.5f)
        {
            (_stuckPosition, _stuckCount) = (Feet, 0);
        }
        else if (++_stuckCount > StuckDecisions)
        {
            (_stuckCount, _detourLeft, _detourSide) = (0, DetourLength + _random.Next(DetourLength), _random.Next(2) * 2 - 1);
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

    /// <summary>Returns the platform from which a position is easiest to reach.</summary>
    static Surface? FindBelow(Vector2 position)
    {
        return Surfaces.Select(static surface => (Surface?)surface)
            .MinBy(surface => 3f * MathF.Abs(surface!.Value.Clamp(position.X) - position.X)
                + (surface.Value.Y > position.Y + 0.5f ? 20f : 0f) + MathF.Abs(position.Y - surface.Value.Y));
    }

    /// <summary>Returns the next platform on the shortest path, or the goal if there is no path.</summary>
    static Surface FindNext(Surface from, Surface goal)
    {
        List<Surface> open = [.. Surfaces];
        PriorityQueue<(Surface Surface, Surface Toward), float> queue = new([((goal, goal), 0f)]);
        while (queue.TryDequeue(out (Surface Surface, Surface Toward) step, out float length))
        {
            if (step.Surface == from)
            {
                return step.Toward;
            }
            if (open.Remove(step.Surface))
            {
                foreach (Surface surface in open.Where(surface => step.Surface.Y - surface.Y < HighestStep && surface.GapTo(step.Surface) < WidestGap))
                {
                    float effort = surface.GapTo(step.Surface) + MathF.Max(step.Surface.Y - surface.Y, 0f);
                    queue.Enqueue((surface, step.Surface), length + 6f + effort * effort / 2f);
                }
            }
        }
        return goal;
    }

    /// <summary>The walkable top of a platform.</summary>
    readonly record struct Surface(LevelGround Ground, float Left, float Right, float Y)
    {
        public bool IsOneWay => Ground.IsPassThrough();

        public static Surface Of(LevelGround ground) => new(ground, ground.LeftWalkEdge().X, ground.RightWalkEdge().X, ground.LeftWalkEdge().Y);

        /// <param name="overhang">How far beyond an edge still counts. The hero can stand there with one foot on the platform.</param>
        public bool Contains(float x, float overhang = 0f) => x >= Left - overhang && x <= Right + overhang;

        public float Clamp(float x) => Math.Clamp(x, MathF.Min(Left + EdgeMargin, Right - EdgeMargin), MathF.Max(Left + EdgeMargin, Right - EdgeMargin));

        /// <summary>Returns an x just beyond the nearer edge.</summary>
        public float Beside(float x) => x < (Left + Right) / 2f ? Left - 1.2f : Right + 1.2f;

        public float GapTo(Surface other) => MathF.Max(MathF.Max(other.Left - Right, Left - other.Right), 0f);
    }
}
