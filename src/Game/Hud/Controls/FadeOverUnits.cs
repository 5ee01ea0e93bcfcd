namespace Brimquaver.Hud;

/// <summary>Makes a control or a sign translucent while the hero or an enemy is behind it. It still takes clicks.</summary>
public sealed class FadeOverUnits : Component
{
    const float _kFadedAlpha = 0.3f;

    /// <summary>Alpha per second.</summary>
    const float _kSpeed = 5f;

    /// <summary>How far a unit's sprite extends beyond its collider, in world units.</summary>
    const float _kMargin = 0.5f;

    /// <summary>True on a world-space canvas. The hero is drawn in front of those, so only enemies fade them.</summary>
    public bool prefIsInWorld;

    Rect _rect = null!;
    Group _group = null!;

    protected override void OnCreated()
    {
        _rect = Get<Rect>()!;
        _group = Get<Group>() ?? GameObject.Add<Group>();
    }

    /// <summary>Runs late, after the camera has moved.</summary>
    protected override void OnLateFrame()
    {
        _group.Alpha = _group.Alpha.TowardValue(_kSpeed * Time.Delta, CoversAnyUnit() ? _kFadedAlpha : 1f);
    }

    bool CoversAnyUnit()
    {
        if (LevelController.I is not { } level)
        {
            return false;
        }
        Box box = _rect.ScreenBox;
        foreach (NPC npc in level.AliveNpcs)
        {
            if (Covers(box, npc))
            {
                return true;
            }
        }
        return !prefIsInWorld && Covers(box, level.hero);
    }

    bool Covers(Box box, Unit? unit)
    {
        if (!unit.Exists() || unit.Physics is not { } physics)
        {
            return false;
        }
        Box body = physics.Collider.Bounds;
        Vector2 min = body.Min - new Vector2(_kMargin);
        Vector2 max = body.Max + new Vector2(_kMargin);
        if (!prefIsInWorld)
        {
            Camera camera = WorldView.Current.MainCamera;
            (min, max) = (camera.ToScreen(min), camera.ToScreen(max));
        }
        return box.Overlaps(new Box(min.X, min.Y, max.X, max.Y));
    }
}
