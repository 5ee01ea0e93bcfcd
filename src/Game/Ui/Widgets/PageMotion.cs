namespace Brimquaver.Ui;

/// <summary>Common UI animations. They keep running while the game is paused.</summary>
public static class PageMotion
{
    /// <summary>Animates the scale from <paramref name="from"/> to 1, easing out.</summary>
    public static void Pop(this Transform target, float from, float time)
    {
        Start(new AnimXScale(time, target, from, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false));
    }

    /// <summary>Scales the target down to zero, then deactivates it.</summary>
    public static void Shrink(this Transform target, float time)
    {
        Start(new AnimXScale(time, target, 1f, 0f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false) { onCompleted = () => target.GameObject.SetActive(false) });
    }

    /// <summary>Fades the target in while it slides to its current position.</summary>
    /// <param name="offset">The displacement from the start to the final position.</param>
    public static void SlideIn(this Rect target, Vector2 offset, float delay = 0f)
    {
        const float Time = 0.25f;
        Vector2 home = target.AnchoredPosition;
        AnimXPosition sliding = new(Time, target, home - offset, home, UMath.Easing.OUT_CUBIC, substeps: null, isFixedUpdate: false) { delay = delay };
        AnimXColor fading = new() { length = Time, delay = delay, from = UColor.clearWhite };
        fading.targetsCanvasGroups.Add(target.Get<Group>() ?? target.GameObject.Add<Group>());
        Start(sliding, fading);
    }

    /// <summary>Slides a rectangle away while it fades. Afterwards it is inactive, and back in its place for the next use.</summary>
    public static void SlideOut(this Rect target, Vector2 offset, float time)
    {
        Vector2 home = target.AnchoredPosition;
        Group group = target.Get<Group>() ?? target.GameObject.Add<Group>();
        AnimXColor fading = new() { length = time, to = UColor.clearWhite, easing = UMath.Easing.OUT_CUBIC, targetsCanvasGroups = [group] };
        fading.onUpdate = () => target.AnchoredPosition = home + offset * fading.Progress.OutQuad();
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

    /// <summary>Plays animations and applies their first frame immediately, to avoid a one-frame flicker.</summary>
    public static void Start(params ReadOnlySpan<AnimX> anims)
    {
        foreach (AnimX anim in anims)
        {
            anim.Play();
            anim.ForceAnimateFrame(0f, callUpdates: false);
        }
    }

    /// <summary>Returns a decaying rotational shake. The caller plays it.</summary>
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
