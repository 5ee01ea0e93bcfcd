namespace Brimquaver.Hud;

/// <summary>
/// Makes a control or a sign translucent while the hero or an enemy is behind it. It still takes clicks. A sign also disappears while it
/// is behind the hero's portrait.
/// </summary>
public sealed class FadeOverUnits : Component
{
    const float _kFadedAlpha = 0.3f;

    /// <summary>Alpha per second.</summary>
    const float _kSpeed = 5f;

    /// <summary>How far a unit's sprite extends beyond its collider, in world units.</summary>
    const float _kMargin = 0.5f;

    /// <summary>How far the hero's bar may reach into a sign without fading it, so that a hero who stands below can read it.</summary>
    const float _kBarMargin = 0.25f;

    /// <summary>True for a sign, which is on a world-space canvas. The hero's bar fades it too, because their texts would mix.</summary>
    public bool prefIsInWorld;

    /// <summary>True for a sign that must stay readable in a fight.</summary>
    public bool prefIgnoresUnits;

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
        float alpha = IsBehindPortrait() ? 0f : !prefIgnoresUnits && CoversAnyUnit() ? _kFadedAlpha : 1f;
        _group.Alpha = _group.Alpha.TowardValue(_kSpeed * Time.Delta, alpha);
    }

    bool IsBehindPortrait()
    {
        return prefIsInWorld && OverlayLevel.I is { } hud && hud.GetCanvas().Enabled && hud.HunterBox.Overlaps(ToScreen(_rect.ScreenBox));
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
        return Covers(box, level.hero)
            || (prefIsInWorld && level.hero?.hStatsBar is { IsVisible: true } bar && bar.Bounds.Grown(-_kBarMargin).Overlaps(box));
    }

    bool Covers(in Box box, Unit? unit)
    {
        if (!unit.Exists() || unit.Physics is not { } physics)
        {
            return false;
        }
        Box body = physics.Collider.Bounds.Grown(_kMargin);
        return box.Overlaps(prefIsInWorld ? body : ToScreen(body));
    }

    static Box ToScreen(in Box area)
    {
        Camera camera = WorldView.Current.MainCamera;
        return new Box(camera.ToScreen(area.Min), camera.ToScreen(area.Max));
    }
}
