using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>Shows the two walking keys sliding apart, until the player first moves.</summary>
sealed class WalkHint : Component
{
    /// <summary>Below the story overlay.</summary>
    const int Order = 5;

    const float SlideDistance = 130f;
    const float SlideTime = 1.1f;
    const float RestTime = 0.6f;
    const float KeyScale = 2f;

    public static WalkHint Show()
    {
        return Canvas.Build("WalkHint", Order, static page =>
        {
            PlayerActions actions = GameHost.I.Actions;
            AddKey(page, actions.Left, -SlideDistance);
            AddKey(page, actions.Right, SlideDistance);
            page.GameObject.Add<WalkHint>();
        }).Get<WalkHint>()!;
    }

    protected override void OnFrame()
    {
        if (LevelController.I?.hero is { GPhysics.movingDirection: var direction } && direction.LengthSquared() > 0.1f)
        {
            GameObject.Destroy();
        }
    }

    static void AddKey(Rect page, InputAction key, float distance)
    {
        Rect slide = page.Place(Bottom(150f, 1f, 1f), "Key");
        Rect cap = slide.Place(Middle(1f, 1f));
        cap.Transform.LocalScale = new Vector2(KeyScale);
        cap.AddKeyCap(key, Middle());
        Vector2 start = new(distance / 2f, 150f);
        AnimXPosition sliding = new() { loopType = AnimX.LoopType.LOOP };
        sliding.AddStep(SlideTime, start, start + new Vector2(distance, 0f), UMath.Easing.OUT_QUAD);
        sliding.AddStep(RestTime, start + new Vector2(distance, 0f), start + new Vector2(distance, 0f), UMath.Easing.LINEAR);
        sliding.rects.Add(slide);
        sliding.Play();
    }
}
