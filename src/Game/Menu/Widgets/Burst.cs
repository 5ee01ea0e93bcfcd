using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A night full of light, behind everything that is to be celebrated. Its rays turn.</summary>
public sealed class Burst : Component
{
    /// <summary>In degrees a second.</summary>
    const float Pace = 6f;

    const float RaysScale = 4.2f;

    /// <summary>They reach over the sides of the widest window.</summary>
    static readonly Vector2 CurvesScale = new(4.3f, 3.2f);

    static readonly Color Night = Color.Parse("#0d0a22");
    static readonly Color Violet = Color.Parse("#4a2a7c");

    Rect _prefRays = null!;

    public static void Build(Rect page)
    {
        page.Cover(Night);
        page.Shade(Night, Violet, Fill());
        AddRays(page);
    }

    /// <summary>The light alone.</summary>
    public static void AddRays(Rect page)
    {
        Rect rays = page.Art("ui/burst.svg#rays", Middle()).Rect;
        rays.Transform.LocalScale = new Vector2(RaysScale);
        rays.Get<Image>()!.Tint = Color.White.Faded(0.32f);
        Rect curves = page.Drawing("ui/burst.svg#curves", Middle());
        curves.Transform.LocalScale = CurvesScale;
        rays.GameObject.Add<Burst>(burst => burst._prefRays = rays);
    }

    protected override void OnFrame() => _prefRays.Transform.LocalRotation += Pace * Time.Delta;
}
