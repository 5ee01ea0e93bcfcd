/*
 * Sets tweens to chosen points of their progress and compares what they write to their targets.
 * Most tests build a tween by hand and pass it to ValuesOf, which forces frames at even intervals
 * and joins the results into one string, so no clock has to run. The shake tests read the
 * generated steps through PathOf instead of playing them. Exceptions inside the loop are thrown on
 * rather than collected, so they fail the test at once.
 */
using static Brimquaver.Core.UMath.Easing;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests the values that each kind of tween computes from its progress.</summary>
public sealed class TweenValueTests : IDisposable
{
    readonly GameLoop _loop = new(new ManualClock(), new Random(7), (_, exception) => throw exception);
    readonly Transform _target = new GameObject("Target").Transform;

    public TweenValueTests()
    {
        new GameObject("Controller").Add<GameController>();
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    /// <summary>
    /// The first step eases in and the second is linear. Reversing keeps each step's easing; mirroring plays the exact values backward.
    /// </summary>
    [Theory]
    [InlineData("Play", "0 0.1 1 3.4 8 10 12 14 16")]
    [InlineData("PlayReverse", "16 14 12 10 8 7.9 7 4.6 0")]
    [InlineData("PlayMirror", "16 14 12 10 8 3.4 1 0.1 0")]
    [InlineData("PlayMirror PlayMirror Play", "0 0.1 1 3.4 8 10 12 14 16")]
    public void StepsFollowEachOther(string calls, string values)
    {
        AnimXRotation tween = new();
        tween.targets.Add(_target);
        tween.Clear();
        // The eight parts sample each step at quarters. The cubic one gives 8 x 0.25³ = 0.125,
        // then 1 and 3.375, shown as 0.1, 1 and 3.4. Reversed, the same easing starts from 8,
        // hence 7.9, 7 and 4.6.
        tween.AddStep(1f, 0f, 8f, IN_CUBIC).AddStep(1f, 8f, 16f, LINEAR);
        foreach (string call in calls.Split(' '))
        {
            // The methods are found by name at run time, so renaming one breaks the rows without a
            // compiler error.
            typeof(AnimX).GetMethod(call)!.Invoke(tween, [-1f]);
        }
        Assert.Equal(values, ValuesOf(tween, 8, () => _target.LocalRotation.ToString("0.#")));
    }

    [Fact]
    public void SubStepsAreAddedToThePath()
    {
        // The sub-steps lift y to 2 in the first half and bring it back in the second, on top of
        // the main path. Where they meet, at 0.5, y is 2 and not 4, so only one of them may count.
        List<AnimXVector.Step.SubStep> wobble =
        [
            new() { normilizedTime = new PairF(0f, 0.5f), easing = LINEAR, to = new Vector2(0f, 2f) },
            new() { normilizedTime = new PairF(0.5f, 1f), easing = LINEAR, from = new Vector2(0f, 2f) },
        ];
        AnimXPosition tween = new(1f, _target, Vector2.Zero, new Vector2(4f, 0f), LINEAR, wobble, isFixedUpdate: false);
        GameObject gone = new("Gone");
        // The destroyed target stands first in the list, so the tween has to pass over it to reach
        // the living one. The frame below lets the destruction take effect.
        tween.targets.Insert(0, gone.Transform);
        gone.Destroy();
        _loop.RunFrame();

        Assert.Equal("<0, 0> <1, 1> <2, 2> <3, 1> <4, 0>", ValuesOf(tween, 4, () => Rounded(_target.LocalPosition)));
    }

    [Theory]
    [InlineData(false, "#FF0000FF #808000FF #00FF00FF #008080FF #0000FFFF")]
    [InlineData(true, "#0000FFFF #008080FF #00FF00FF #808000FF #FF0000FF")]
    public void ColorsBlendBetweenSteps(bool isReversed, string colors)
    {
        Sprite sprite = _target.GameObject.Add<Sprite>();
        AnimXColor tween = new() { targetsSpriteRenderers = [sprite] };
        tween.steps.Add(new AnimXColor.Step { color = "#FF0000".Hex() });
        tween.steps.Add(new AnimXColor.Step { color = "#00FF00".Hex(), startProgress = 0.5f });
        // A step that starts at 1 has no duration of its own and only supplies the color in which
        // the blend ends.
        tween.steps.Add(new AnimXColor.Step { color = "#0000FF".Hex(), startProgress = 1f });
        if (isReversed)
        {
            tween.PlayReverse();
        }
        // 0.5 is truncated to 0x7F.
        Assert.Equal(colors.Replace("80", "7F"), ValuesOf(tween, 4, () => sprite.Tint.Hex()));
    }

    /// <summary>Tints are premultiplied, so a fully transparent graphic no longer stores its color.</summary>
    [Fact]
    public void FadingInRestoresTheOriginalColor()
    {
        Color gold = Color.Parse("#ffcc33");
        Shade graphic = _target.GameObject.Add<Shade>();
        graphic.Tint = gold;
        Fade(graphic, 0f);
        Assert.Equal(Color.Clear, graphic.Tint);
        // The graphic is clear by now and each Fade makes a new tween, so the gold must be
        // remembered outside both the tint and the tween.
        Fade(graphic, 0.5f);
        Assert.Equal(gold.Faded(0.5f), graphic.Tint);

        // A tint set directly replaces the remembered color, so the next fade must give white and
        // not gold.
        graphic.Tint = Color.White;
        Fade(graphic, 1f);
        Assert.Equal(Color.White, graphic.Tint);
    }

    [Fact]
    public void TextTweensFormatTheirNumber()
    {
        Label label = _target.GameObject.Add<Label>();
        AnimXText tween = new(1f, label, 0f, 1000f, LINEAR, isFixedUpdate: false);
        tween.Clear();
        tween.AddStep(1f, 0f, 1000f, LINEAR);
        Assert.Equal("0 500 1000", ValuesOf(tween, 2, () => label.Text));
        // The number is formatted first and then put in the place of {0}, so 500 with one decimal
        // becomes "500.0/s".
        tween.formattedText = "{0}/s";
        tween.format = UFloat.FormatValue.ONE_DEC;
        Assert.Equal("0.0/s 500.0/s 1000.0/s", ValuesOf(tween, 2, () => label.Text));
    }

    [Fact]
    public void ShakesStayWithinTheirBoundsAroundTheCenter()
    {
        Vector2 middle = new(3f, 4f);
        AnimXVector circle = new();
        circle.AddCircleShakes(4, 2f, 1f, NONE, middle);
        // Four shakes make five points: the center, three on the radius of 2, and the center
        // again.
        Assert.Equal("0 2 2 2 0", string.Join(' ', PathOf(circle).Select(point => Rounded(Vector2.Distance(point, middle)))));

        AnimXVector square = new();
        square.AddSquareShakes(50, new Vector2(2f, 1f), new Vector2(0.5f), 1f, NONE, middle);
        Vector2[] offsets = [.. PathOf(square).Skip(1).Select(point => Vector2.Abs(point - middle))];
        // Each offset lies between half and all of the maximum: 1 to 2 across and 0.5 to 1 upward,
        // with 0.001 for rounding. Only the starting center is skipped, so the last point has to
        // be off center too.
        Assert.All(offsets, offset => Assert.True(offset is { X: >= 0.999f and <= 2.001f, Y: >= 0.499f and <= 1.001f }));
        Assert.Equal(1f, square.steps.Sum(step => step.length), 0.001f);
    }

    static void Fade(Graphic graphic, float alpha)
    {
        // With only the alpha in use, the white of the target value must not reach the graphic.
        AnimXColor fade = new() { isOnlyAlpha = true, to = UColor.MakeWhite(alpha), targetsImage = [graphic] };
        fade.ForceAnimateFrame(1f, callUpdates: false);
    }

    static IEnumerable<Vector2> PathOf(AnimXVector tween)
    {
        // The start of the first step followed by the end of each one, so n steps give n + 1
        // points.
        return tween.steps.Select(step => step.to).Prepend(tween.steps[0].from);
    }

    static string ValuesOf(AnimX tween, int parts, Func<string> value)
    {
        List<string> values = [];
        // Both ends are included: 4 parts give five values, at 0, 0.25, 0.5, 0.75 and 1.
        for (int i = 0; i <= parts; i++)
        {
            tween.ForceAnimateFrame(i / (float)parts, callUpdates: false);
            values.Add(value());
        }
        return string.Join(' ', values);
    }

    static string Rounded(Vector2 point)
    {
        return $"<{Rounded(point.X)}, {Rounded(point.Y)}>";
    }

    static string Rounded(float number)
    {
        // Two decimals hide the float noise that would otherwise break the comparison of strings.
        return MathF.Round(number, 2).ToString("0.##");
    }

    sealed class Sprite : Component, ITinted
    {
        public ColorF Tint { get; set; }
    }
}
