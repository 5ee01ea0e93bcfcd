using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>Shows the two walking keys sliding apart, until the player first moves.</summary>
sealed class WalkHint : Component
{
    /// <summary>Below the story overlay.</summary>
    const int _kOrder = 5;

    const float _kSlideDistance = 130f;
    const float _kSlideTime = 1.1f;
    const float _kRestTime = 0.6f;
    const float _kKeyScale = 2f;

    public static void Show()
    {
        Canvas.Build("WalkHint", _kOrder, static page =>
        {
            PlayerActions actions = GameHost.I.Actions;
            AddKey(page, actions.Left, -_kSlideDistance);
            AddKey(page, actions.Right, _kSlideDistance);
            page.GameObject.Add<WalkHint>();
        });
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
        cap.Transform.LocalScale = new Vector2(_kKeyScale);
        cap.AddKeyCap(key, Middle());
        Vector2 start = new(distance / 2f, 150f);
        AnimXPosition sliding = new() { loopType = AnimX.LoopType.LOOP };
        sliding.AddStep(_kSlideTime, start, start + new Vector2(distance, 0f), UMath.Easing.OUT_QUAD);
        sliding.AddStep(_kRestTime, start + new Vector2(distance, 0f), start + new Vector2(distance, 0f), UMath.Easing.LINEAR);
        sliding.rects.Add(slide);
        sliding.Play();
    }
}
