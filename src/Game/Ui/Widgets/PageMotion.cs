namespace Brimquaver.Ui;

/// <summary>The small motions that all pages share. They go on while the game stands still.</summary>
public static class PageMotion
{
    /// <summary>From another size to its own, fast at first.</summary>
    public static void Pop(this Transform target, float from, float time)
    {
        Start(new AnimXScale(time, target, from, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false));
    }

    /// <summary>To nothing. Then it is switched off.</summary>
    public static void Shrink(this Transform target, float time)
    {
        Start(new AnimXScale(time, target, 1f, 0f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false) { onCompleted = () => target.GameObject.SetActive(false) });
    }

    /// <summary>It fades in while it slides to its place.</summary>
    /// <param name="way">From where it begins to where it stays.</param>
    public static void SlideIn(this Rect target, Vector2 way, float delay = 0f)
    {
        const float Time = 0.25f;
        Vector2 home = target.AnchoredPosition;
        AnimXPosition sliding = new(Time, target, home - way, home, UMath.Easing.OUT_CUBIC, substeps: null, isFixedUpdate: false) { delay = delay };
        AnimXColor fading = new() { length = Time, delay = delay, from = UColor.clearWhite };
        fading.targetsCanvasGroups.Add(target.Get<Group>() ?? target.GameObject.Add<Group>());
        Start(sliding, fading);
    }

    /// <summary>Slides a rectangle away while it fades. Afterwards it is inactive, and back in its place for the next use.</summary>
    public static void SlideOut(this Rect target, Vector2 way, float time)
    {
        Vector2 home = target.AnchoredPosition;
        Group group = target.Get<Group>() ?? target.GameObject.Add<Group>();
        AnimXColor fading = new() { length = time, to = UColor.clearWhite, easing = UMath.Easing.OUT_CUBIC, targetsCanvasGroups = [group] };
        fading.onUpdate = () => target.AnchoredPosition = home + way * fading.Progress.OutQuad();
        fading.onCompleted = () =>
        {
            target.GameObject.SetActive(false);
            target.AnchoredPosition = home;
            group.Alpha = 1f;
        };
        fading.Play();
    }

    /// <summary>Shows a light over a rectangle that spreads and fades.</summary>
    /// <param name="radius">Half of the light's width and height.</param>
    public static void FlashLight(this Rect target, Color color, Vector2 radius, float time)
    {
        PageLight light = PageLight.Build(target, Spot.Middle(), color, radius.X, radius.Y / radius.X);
        AnimXScale spreading = new(time, light.Transform, 0.8f, 1.3f, UMath.Easing.OUT_QUAD, isFixedUpdate: false) { onCompleted = light.GameObject.Destroy };
        spreading.onUpdate = () => light.Color = color.Faded(1f - spreading.Progress);
        Start(spreading);
    }

    /// <summary>With their first picture at once, or what is to appear would flash up for a frame.</summary>
    public static void Start(params ReadOnlySpan<AnimX> anims)
    {
        foreach (AnimX anim in anims)
        {
            anim.Play();
            anim.ForceAnimateFrame(0f, callUpdates: false);
        }
    }

    /// <summary>To and fro, less each time. Whoever asks for it plays it.</summary>
    public static AnimXRotation MakeShake(this Transform target)
    {
        AnimXRotation shake = new() { targets = [target] };
        float last = 0f;
        foreach (float angle in (ReadOnlySpan<float>)[6f, -5f, 4f, -3f, 2f, 0f])
        {
            shake.AddStep(0.07f, last, angle, UMath.Easing.LINEAR);
            last = angle;
        }
        return shake;
    }
}
