using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>The glowing backdrop with rotating rays behind celebration screens.</summary>
public sealed class Burst : Component
{
    /// <summary>Rotation speed in degrees per second.</summary>
    const float _kRotationSpeed = 6f;

    const float _kRaysScale = 4.2f;

    public static void Build(Rect page)
    {
        PageBackdrop.Build(page);
        PageLight.Build(page, Middle().Moved(0f, -20f), PageLight.kWarm.Faded(0.4f), 900f);
        AddRays(page, Middle().Moved(0f, -20f));
        ScrollingCurves.Build(page);
    }

    /// <summary>Adds only the rotating rays.</summary>
    public static Rect AddRays(Rect page, Spot spot)
    {
        Image rays = page.Art("ui/burst.svg#rays", spot);
        rays.Transform.LocalScale = new Vector2(_kRaysScale);
        rays.Tint = Color.White.Faded(0.2f);
        rays.GameObject.Add<Burst>();
        return rays.Rect;
    }

    protected override void OnFrame() => Transform.LocalRotation += _kRotationSpeed * Time.Delta;
}
