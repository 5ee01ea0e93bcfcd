/*
 * Checks vector text, angles, rotation, reflection, homing and movement toward a goal. Results
 * that depend on trigonometry or roots are compared through AssertNear, while cases that must come
 * out exactly, such as quarter turns and arriving at the goal, use plain equality. Several rows
 * cover degenerate input: zero vectors, equal points and malformed text.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the vector extensions.</summary>
[WithForeignCulture]
public sealed class VectorTests
{
    static void AssertNear(Vector2 expected, Vector2 actual)
    {
        Assert.True(expected.IsNear(actual, 1e-8f), $"{actual} instead of {expected}");
    }

    [Theory]
    [InlineData(1234.5f, -20f, "1234.50,-20.00")]
    [InlineData(0.125f, 0f, "0.13,0.00")]
    [InlineData(-0.004f, -0.5f, "0.00,-0.50")]
    public void VectorsSerializeWithTwoDecimals(float x, float y, string text)
    {
        Assert.Equal(text, new Vector2(x, y).Raw());
        // Parsing the text and writing it again must give the same text, even where the first
        // rounding lost digits.
        Assert.Equal(text, UVector.FromRaw(text).Raw());
    }

    /// <summary>
    /// Each part fails on its own, so "abc,2" keeps the 2, but a number of parts other than two
    /// discards all of them. 1e99 overflows a float and counts as invalid.
    /// </summary>
    [Theory]
    [InlineData("-3, 4e2", -3f, 400f)]
    [InlineData("abc,2", 0f, 2f)]
    [InlineData("1.5;2", 0f, 0f)]
    [InlineData("1,2,3", 0f, 0f)]
    [InlineData("1e99,2", 0f, 2f)]
    [InlineData("", 0f, 0f)]
    [InlineData(null, 0f, 0f)]
    public void MalformedComponentsParseAsZero(string? text, float x, float y)
    {
        Assert.Equal(new Vector3(x, y, 0f), UVector.FromRaw(text));
    }

    [Theory]
    [InlineData(1f, 0f, 0f, 0f)]
    [InlineData(0f, 1f, 90f, 90f)]
    [InlineData(-1f, 0f, 180f, 180f)]
    [InlineData(0f, -1f, -90f, 270f)]
    [InlineData(0f, 0f, 0f, 0f)]
    public void AnglesIgnoreNegativeZero(float x, float y, float angle, float positive)
    {
        Vector2 vector = new(x, y);
        // By the usual atan2 rules, (-1, -0) would give -180 instead of 180, so the sign of a zero
        // must not reach the result.
        Vector2 withNegativeZeros = new(x == 0f ? -0f : x, y == 0f ? -0f : y);
        Assert.Equal((angle, positive), (vector.Angle(), vector.Angle(true)));
        Assert.Equal(angle, withNegativeZeros.Angle());
    }

    [Fact]
    public void QuarterTurnsAreExact()
    {
        Vector2 vector = new(3f, 1f);
        // Compared without tolerance: the cosine of 90 degrees computed from pi is not exactly
        // zero, so quarter turns cannot rely on it.
        Assert.Equal((new Vector2(-1f, 3f), -vector), (vector.Rotate(90f), vector.Rotate(-180f)));
        Assert.Equal(vector, vector.Rotate(720f));
        AssertNear(new Vector2(0.8660254f, 0.5f), 30f.ToVector());
    }

    /// <summary>
    /// Neither length nor sign of the normal matters: (0, -3) mirrors like (0, 1). A zero normal
    /// acts like one along x, turning (2, 1) into (-2, 1).
    /// </summary>
    [Theory]
    [InlineData(1f, -1f, 0f, 1f, 1f, 1f)]
    [InlineData(1f, -1f, 0f, -3f, 1f, 1f)]
    [InlineData(2f, 0f, -1f, 1f, 0f, 2f)]
    [InlineData(2f, 1f, 0f, 0f, -2f, 1f)]
    public void ReflectMirrorsAtTheNormal(float x, float y, float normalX, float normalY, float afterX, float afterY)
    {
        AssertNear(new Vector2(afterX, afterY), new Vector2(x, y).Reflect(new Vector2(normalX, normalY)));
    }

    /// <summary>
    /// The turn is at most 10 degrees and ends at the target if that is closer, as from 50 to 53.
    /// Between 170 and -170 the short way leads over 180. The input has length 5, the result length
    /// 1.
    /// </summary>
    [Theory]
    [InlineData(0f, 179.99f, 10f)]
    [InlineData(0f, -179.99f, -10f)]
    [InlineData(170f, -170f, 180f)]
    [InlineData(-170f, 170f, 180f)]
    [InlineData(50f, 53f, 53f)]
    public void HomingTakesTheShorterWay(float from, float to, float after)
    {
        AssertNear(after.ToVector(), (from.ToVector() * 5f).HomingDirection(to.ToVector(), 10f));
    }

    /// <summary>
    /// A push removes its own fraction of an opposing component, at most all of it: -0.25 against 5
    /// leaves 3.75, and 9 against -2 leaves 0. A push along the movement changes nothing.
    /// </summary>
    [Theory]
    [InlineData(-1f, 0.5f, 0f, -1f)]
    [InlineData(1f, 0f, 5f, -2f)]
    [InlineData(-0.25f, 9f, 3.75f, 0f)]
    public void WallHitRemovesVelocityIntoTheWall(float pushX, float pushY, float afterX, float afterY)
    {
        Vector2 speed = new(5f, -2f);
        Assert.Equal(new Vector2(afterX, afterY), speed.WallHit(new Vector2(pushX, pushY)));
        // WallHit also writes the result into the variable it is called on.
        Assert.Equal(new Vector2(afterX, afterY), speed);
    }

    [Fact]
    public void MovementStopsAtTheGoal()
    {
        Vector2 goal = new(3f, 4f);
        // Burn returns the new position and the step taken. A range of 10 exceeds the distance of
        // 5, so the step ends at the goal; from the goal itself the step is zero.
        Assert.Equal((goal, goal), Vector2.Zero.Burn(10f, goal));
        Assert.Equal((goal, Vector2.Zero), goal.Burn(10f, goal));
        AssertNear(new Vector2(1.2f, 1.6f), Vector2.Zero.Burn(2f, goal).Value);
        AssertNear(new Vector2(2.4f, 3.2f), Vector2.Zero.Raycast(goal, 4f));
        Assert.Equal((goal, goal), (Vector2.Zero.Raycast(goal, 40f), goal.Raycast(goal, 0f)));
        // Two equal points have no direction, and UnitX stands in for it.
        Assert.Equal((Vector2.UnitX, -Vector2.UnitY), (goal.DirectionTo(goal), goal.DirectionTo(new Vector2(3f, -9f))));
        // DistTo ignores z, but SqrDistTo includes it, so the second is not the square of the
        // first.
        Assert.Equal((0f, 4f), (Vector3.Zero.DistTo(new Vector3(0f, 0f, 2f)), Vector3.Zero.SqrDistTo(new Vector3(0f, 0f, 2f))));
    }
}
