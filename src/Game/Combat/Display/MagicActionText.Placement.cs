namespace Brimquaver.Combat;

// Where a number appears: near its unit, but clear of the other numbers, the health bars, the hero and the hints.
public sealed partial class MagicActionText
{
    /// <summary>How far a number may appear from its usual place, in world units.</summary>
    const float _kReach = 2.2f;
    const float _kGap = 0.05f;

    /// <summary>How many seconds of the hero's movement are kept clear.</summary>
    const float _kForesight = 0.25f;

    /// <summary>The columns to try, in widths of the number.</summary>
    static readonly float[] _kSides = [0f, 0.7f, -0.7f, 1.4f, -1.4f, 2.1f, -2.1f];

    /// <summary>The numbers currently on screen.</summary>
    [ThreadStatic]
    static List<MagicActionText>? _shown;

    /// <summary>Reused for each number, to avoid an allocation.</summary>
    [ThreadStatic]
    static List<Box>? _obstacles;

    /// <summary>Finds the free place nearest to a point. If there is none, the oldest numbers nearby give up their places.</summary>
    Vector2 FindRoom(Vector2 wish)
    {
        List<MagicActionText> others = _shown ??= [];
        others.RemoveAll(static text => text.IsAsleep);
        others.Remove(this);
        List<Box> obstacles = _obstacles ??= [];
        obstacles.Clear();
        AddObstacles(obstacles);
        int oldest = obstacles.Count;
        foreach (MagicActionText other in others)
        {
            if (Vector2.Distance(other._startPos, wish) < _kReach + _size.X)
            {
                obstacles.Add(other.BoxAt(other._startPos));
            }
        }
        Vector2? found = FindNearest(wish, obstacles);
        while (found == null && oldest < obstacles.Count)
        {
            obstacles.RemoveAt(oldest);
            found = FindNearest(wish, obstacles);
        }
        Box taken = BoxAt(found ?? wish);
        foreach (MagicActionText other in others)
        {
            if (taken.Overlaps(other.BoxAt(other._startPos)))
            {
                other.Sleep();
            }
        }
        others.Add(this);
        return taken.Center;
    }

    /// <summary>Returns the nearest place in view that is clear of all obstacles, or null if there is none within reach.</summary>
    Vector2? FindNearest(Vector2 wish, List<Box> obstacles)
    {
        Vector2? nearest = null;
        float reach = _kReach;
        float highest = MathF.Max(wish.Y, (LevelCamera.I?.box.top ?? float.PositiveInfinity) - _size.Y / 2f);
        foreach (float side in _kSides)
        {
            Vector2 place = Raise(wish + new Vector2(side * _size.X, 0f), obstacles);
            float distance = Vector2.Distance(place, wish);
            if (distance < reach && place.Y <= highest)
            {
                (nearest, reach) = (place, distance);
            }
        }
        return nearest;
    }

    /// <summary>Moves a place up until it is clear of all obstacles.</summary>
    Vector2 Raise(Vector2 place, List<Box> obstacles)
    {
        for (int i = 0; i < obstacles.Count; i++)
        {
            if (BoxAt(place).Overlaps(obstacles[i]))
            {
                place.Y = obstacles[i].Top + _size.Y / 2f + _kGap;
                // It may now overlap an obstacle that it was clear of before. Each one can only be passed upwards, so this ends.
                i = -1;
            }
        }
        return place;
    }

    Box BoxAt(Vector2 center) => Box.Around(center, _size.X, _size.Y);

    /// <summary>Adds what numbers must not cover.</summary>
    static void AddObstacles(List<Box> obstacles)
    {
        if (LevelController.I is not { } level)
        {
            return;
        }
        foreach (NPC npc in level.AliveNpcs)
        {
            if (npc.nStatsBar is { IsVisible: true } bar)
            {
                obstacles.Add(bar.Bounds);
            }
        }
        if (level.hero is { Physics: { } physics } hero && hero.Exists())
        {
            Vector2 way = physics.FrameDelta * _kForesight;
            obstacles.Add(physics.Collider.Bounds.Swept(way));
            if (hero.hStatsBar is { IsVisible: true } bar)
            {
                obstacles.Add(bar.Bounds.Swept(way));
            }
        }
        HintLabel.AddShown(obstacles);
    }

    /// <summary>Moves out of the way of a boss's bar, which follows its boss.</summary>
    void AvoidBossBars(float delta)
    {
        const float Speed = 6f;
        if (LevelController.I is not { } level)
        {
            return;
        }
        Box own = BoxAt(_startPos);
        foreach (NPC npc in level.AliveNpcs)
        {
            if (npc is { bossData: not null, nStatsBar: { IsVisible: true } bar } && own.Overlaps(bar.Bounds))
            {
                _startPos.Y += Speed * delta * (own.Center.Y < bar.Bounds.Center.Y ? -1f : 1f);
                return;
            }
        }
    }
}
