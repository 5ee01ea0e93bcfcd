/*
 * Compares the easing curves with fixed numbers, with the older Utils functions and with
 * properties that must hold at each progress. The newer functions take a start, an end and a
 * progress, which they clamp, while the older ones take a time, a start, a change and a duration
 * and run past the end. Bezier curves are checked against the older cubic formula and at the limit
 * of their point count.
 */
using static Brimquaver.Core.UMath;

namespace Brimquaver.Core.Tests;

/// <summary>Tests easing functions and Bezier curves.</summary>
[WithForeignCulture]
public sealed class EasingTests
{
    /// <summary>
    /// The four numbers are the curve at progress 0, 0.25, 0.75 and 1. OUT_EXPO ends at 1 - 2^-10 =
    /// 0.9990234, so it does not quite reach its end value. The LIGHT curves lie halfway between
    /// linear and quadratic: (0.25 + 0.4375) / 2 = 0.34375.
    /// </summary>
    [Theory]
    [InlineData(Easing.LINEAR, 0f, 0.25f, 0.75f, 1f)]
    [InlineData(Easing.IN_OUT_SINE, 0f, 0.1464466f, 0.8535534f, 1f)]
    [InlineData(Easing.OUT_CUBIC, 0f, 0.578125f, 0.984375f, 1f)]
    [InlineData(Easing.OUT_QUAD, 0f, 0.4375f, 0.9375f, 1f)]
    [InlineData(Easing.IN_CUBIC, 0f, 0.015625f, 0.421875f, 1f)]
    [InlineData(Easing.IN_CIRC, 0f, 0.0317542f, 0.3385622f, 1f)]
    [InlineData(Easing.IN_OUT_QUINT, 0f, 0.015625f, 0.984375f, 1f)]
    [InlineData(Easing.IN_QUINT, 0f, 0.0009765625f, 0.2373047f, 1f)]
    [InlineData(Easing.IN_OUT_CUBIC, 0f, 0.0625f, 0.9375f, 1f)]
    [InlineData(Easing.OUT_EXPO, 0f, 0.8232233f, 0.9944757f, 0.9990234f)]
    [InlineData(Easing.IN_QUAD, 0f, 0.0625f, 0.5625f, 1f)]
    [InlineData(Easing.OUT_LIGHT_QUAD, 0f, 0.34375f, 0.84375f, 1f)]
    [InlineData(Easing.IN_LIGHT_QUAD, 0f, 0.15625f, 0.65625f, 1f)]
    [InlineData(Easing.FLIPPED_LINEAR, 1f, 0.75f, 0.25f, 0f)]
    [InlineData(Easing.FLIPPED_OUT_CUBIC, 1f, 0.421875f, 0.015625f, 0f)]
    [InlineData(Easing.FLIPPED_IN_CUBIC, 1f, 0.984375f, 0.578125f, 0f)]
    [InlineData(Easing.FLIPPED_OUT_QUAD, 1f, 0.5625f, 0.0625f, 0f)]
    public void EasingsMatchTheirReferenceValues(Easing easing, float start, float early, float late, float end)
    {
        Func<float, float, float, float> ease = GetEasingFunc<float>(easing)!;
        // Easing from 2 to 4 checks the scaling as well: OUT_CUBIC at 0.25 gives 2 + 2 * 0.578125
        // = 3.15625.
        Assert.Equal(2f + 2f * start, ease(2f, 4f, 0f), 0.00001f);
        Assert.Equal(2f + 2f * early, ease(2f, 4f, 0.25f), 0.00001f);
        Assert.Equal(2f + 2f * late, ease(2f, 4f, 0.75f), 0.00001f);
        Assert.Equal(2f + 2f * end, ease(2f, 4f, 1f), 0.00001f);
    }

    [Fact]
    public void LegacyEasingsTakeATimeAndDoNotClamp()
    {
        foreach (Utils.EasingFunctions old in Utils.easingFunctions.Keys)
        {
            // The curve is found by name, so each older easing needs a member of the same name in
            // Easing, or Parse throws.
            Func<float, float> curve = kEasingsMap[Enum.Parse<Easing>(old.ToString())];
            // A time of 3 out of 4 is the progress 0.75. The third argument is the change, not the
            // end value.
            Vector2 eased = Utils.GetEasingFunc<Vector2>(old)!(3f, Vector2.One, new Vector2(2f, 4f), 4f);
            Assert.Equal(Vector2.One + new Vector2(2f, 4f) * curve(0.75f), eased);
        }
        // Time 4 of 2 is progress 2, which gives 1 + 2 * 2 = 5, beyond the regular end of 3.
        Assert.Equal(5f, Utils.GetEasingFunc<float>(Utils.EasingFunctions.LINEAR)!(4f, 1f, 2f, 2f));
        // OUT_EXPO is not known to the older functions, so the given fallback is returned.
        Assert.Equal(Utils.EasingFunctions.IN_QUAD, Utils.EasingFromString("OUT_EXPO", Utils.EasingFunctions.IN_QUAD));
    }

    [Fact]
    public void ReversedProgressContinuesFromTheSameValue()
    {
        foreach (Easing easing in kEasingReversedProgressMap.Keys)
        {
            // The step 0.125 is exact in binary, so the loop really reaches 1.
            for (float progress = 0f; progress <= 1f; progress += 0.125f)
            {
                // An animation reversed midway must not jump: where the curve stands at 0.4, back
                // has to be the progress at which the same curve reaches 0.6.
                float back = ReversedProgress(easing, progress);
                Assert.Equal(1f - kEasingsMap[easing](progress), kEasingsMap[easing](back), 0.0001f);
            }
        }
        // IN_QUAD has no entry in the map, so the result is simply 1 - 0.3, not the exact inverse.
        Assert.Equal(0.7f, ReversedProgress(Easing.IN_QUAD, 0.3f));
        Assert.Equal((Easing.IN_CUBIC, Easing.NONE), (GetMirrorEasing(Easing.OUT_CUBIC), GetMirrorEasing(Easing.IN_OUT_SINE)));
    }

    [Fact]
    public void EasingFuncCachesItsFirstFallback()
    {
        EasingFunc<float> authored = new(Easing.NONE);
        // A null result is not cached, so the next call can still choose a function.
        Assert.Null(authored.GetFunc(Easing.NONE));
        Func<float, float, float, float> func = authored.GetFunc(Easing.OUT_QUAD)!;
        Assert.Equal(0.75f, func(0f, 1f, 0.5f));
        // OUT_QUAD was cached by the call above, so the later fallback LINEAR is ignored.
        Assert.Same(func, authored.GetFunc(Easing.LINEAR));
        Assert.Throws<KeyNotFoundException>(() => GetEasingFunc<float>(Easing.NONE)!(0f, 1f, 0.5f));
        Func<float, float, float, float> linear = GetEasingFunc<float>(Easing.LINEAR)!;
        Assert.Equal((2f, 4f), (linear(2f, 4f, -1f), linear(2f, 4f, 1.5f)));
        // A type that cannot be eased gives null instead of an exception.
        Assert.Null(GetEasingFunc<string>(Easing.LINEAR));
    }

    [Fact]
    public void BezierCurvesSupportUpToNineteenPoints()
    {
        Vector2[] points = [Vector2.Zero, new(1f, 2f), new(2f, 0f), new(5f, 5f)];
        for (float progress = 0f; progress <= 1f; progress += 0.125f)
        {
            Vector2 expected = Utils.cubic(points[0], points[1], points[2], points[3], progress);
            Assert.True(expected.IsNear(BezierCurve.GetPoint(points, progress), 1e-10f));
        }
        Assert.Equal((points[0], points[3]), (BezierCurve.GetPoint(points, -1f), BezierCurve.GetPoint(points, 2f)));
        Vector2[] many = [.. Enumerable.Repeat(Vector2.One, 19)];
        // The weights of a Bezier curve add up to 1, so nineteen equal points must give that same
        // point. A twentieth point throws.
        Assert.True(Vector2.One.IsNear(BezierCurve.GetPoint(many, 0.3f), 1e-10f));
        Assert.Throws<IndexOutOfRangeException>(() => BezierCurve.GetPoint([.. many, Vector2.One], 0.3f));
    }
}
