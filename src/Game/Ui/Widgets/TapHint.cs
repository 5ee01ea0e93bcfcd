/*
 * Attaches two animations to the continue hint, an endless scale and a short fade-in, both set to
 * play on enable, so callers need not start them.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Builds the gently pulsing continue hint at the bottom of a page.</summary>
public static class TapHint
{
    public static Rect Build(Rect page, float bottom = 74f)
    {
        Rect hint = page.AddContinueKeys(Bottom(bottom));
        hint.GameObject.Add<AnimXScaleGo>(breath =>
        {
            breath.prefAutoPlay = AnimXGo.AutoPlayType.PLAY_ON_ENABLE;
            // Going back and forth avoids a jump at the end of the step; one full breath takes 1.6
            // s.
            breath.anim.loopType = AnimX.LoopType.PING_PONG;
            breath.anim.targets.Add(hint.Transform);
            breath.anim.AddStep(0.8f, 1f, 1.06f, UMath.Easing.IN_OUT_SINE);
        });
        // The group must exist before the fade below, which targets it.
        Group group = hint.GameObject.Add<Group>();
        hint.GameObject.Add<AnimXColorGo>(fade =>
        {
            fade.prefAutoPlay = AnimXGo.AutoPlayType.PLAY_ON_ENABLE;
            fade.anim = new AnimXColor { length = 0.25f, from = UColor.clearWhite, to = UColor.MakeWhite(1f) };
            fade.anim.targetsCanvasGroups.Add(group);
        });
        return hint;
    }
}
