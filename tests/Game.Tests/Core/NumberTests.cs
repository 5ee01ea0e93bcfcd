/*
 * Covers the small number, angle and enum helpers, mostly with tables of inputs and expected
 * results. The rows concentrate on ties, range ends and empty ranges, where similar helpers differ
 * from each other. Enum helpers are tested with two local enums, one made of flags with a gap and
 * one whose last member serves as a count.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the helpers for numbers, angles and enums.</summary>
[WithForeignCulture]
public sealed class NumberTests
{
    enum Metal
    {
        NONE = 0,
        IRON = 1,
        GOLD = 2,
        TIN = 4,
        LEAD = 16,
    }

    enum Step
    {
        FIRST,
        SECOND,
        THIRD,
        COUNT,
    }

    /// <summary>
    /// Ties go to the even neighbour, so 1.5 and 2.5 both give 2. The value just below 0.5 guards
    /// against rounding by adding 0.5, which would give 1 in float arithmetic.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.5f, 2)]
    [InlineData(2.5f, 2)]
    [InlineData(-0.5f, 0)]
    [InlineData(-2.5f, -2)]
    [InlineData(-3.5f, -4)]
    [InlineData(0.49999997f, 0)]
    public void HalvesRoundToEven(float value, int rounded)
    {
        Assert.Equal(rounded, value.Round());
    }

    /// <summary>
    /// The range from -3 to 2 has five values, so -7 + 5 = -2. An empty range returns the value
    /// unchanged.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 3, 2)]
    [InlineData(7, 0, 3, 1)]
    [InlineData(-7, -3, 2, -2)]
    [InlineData(5, 3, 3, 5)]
    public void WrapExcludesTheEnd(int value, int from, int to, int wrapped)
    {
        Assert.Equal(wrapped, value.Wrap(from, to));
    }

    /// <summary>
    /// The end belongs to the range here, so 2 stays and 3 starts again at 0. With the reversed
    /// range from 3 to 1, the value 7 gives the start.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 2, 0)]
    [InlineData(-4, 0, 2, 2)]
    [InlineData(2, 0, 2, 2)]
    [InlineData(7, 3, 1, 3)]
    public void LoopingIncludesTheEnd(int value, int from, int to, int looped)
    {
        Assert.Equal(looped, value.InLoop(from, to));
    }

    /// <summary>
    /// The tie 25 goes to 30, although 2.5 without a step would round to 2.
    /// </summary>
    [Theory]
    [InlineData(14, 10, 10)]
    [InlineData(25, 10, 30)]
    [InlineData(7, 5, 5)]
    [InlineData(-8, 5, -10)]
    public void RoundingToAStepGivesTheNearestMultiple(int value, int step, int rounded)
    {
        Assert.Equal(rounded, value.Round(step));
    }

    [Theory]
    [InlineData(10f, 3f, 5f, 7f, -3f)]
    [InlineData(4f, 3f, 5f, 5f, 1f)]
    [InlineData(5f, 3f, 5f, 5f, 0f)]
    public void StepsNeverPassTheirGoal(float value, float power, float goal, float after, float change)
    {
        // The second result is the signed change really made: from 4 toward 5 with power 3, it is
        // 1.
        Assert.Equal((after, change), value.Burn(power, goal));
        Assert.Equal((int)after, ((int)value).TowardValue((int)power, (int)goal));
    }

    [Fact]
    public void MinAndMaxWithoutArgumentsCompareWithZero()
    {
        Assert.Equal((0f, -3f, 0, 2), ((-3f).Max(), (-3f).Min(), 2.Min(), 2.Max()));
        Assert.Equal((9f, 1), (3f.Max(9f, 4f), 3.Min(4, 1)));
        // Both candidates are 4 away, and the first one wins. Without candidates the value itself
        // is returned.
        Assert.Equal((1f, 5f), (5f.Closest(1f, 9f), 5f.Closest()));
    }

    /// <summary>
    /// A half turn keeps the sign of the plain difference, so 0 to 180 and 180 to 0 turn in
    /// opposite ways.
    /// </summary>
    [Theory]
    [InlineData(350f, 10f, 20f)]
    [InlineData(10f, 350f, -20f)]
    [InlineData(0f, 180f, 180f)]
    [InlineData(180f, 0f, -180f)]
    [InlineData(-90f, 630f, 0f)]
    public void AnglesTurnTheShorterWay(float from, float to, float way)
    {
        Assert.Equal(way, UMath.GetAngleDist(from, to));
        // The result is not brought back into a full circle: from 350 to 10 it ends at 370.
        Assert.Equal(from + way, UMath.SmoothAngleChange(from, to, 500f));
        Assert.Equal(from + Math.Clamp(way, -15f, 15f), UMath.SmoothAngleChange(from, to, 15f));
    }

    /// <summary>
    /// 135 is mirrored to 180 - 135 = 45, and 300 becomes 300 - 360 = -60. Straight down stays 270
    /// and does not become -90.
    /// </summary>
    [Theory]
    [InlineData(135f, 45f)]
    [InlineData(300f, -60f)]
    [InlineData(270f, 270f)]
    [InlineData(-45f, -45f)]
    public void AimAnglesAreMirroredToTheRight(float angle, float aim)
    {
        Assert.Equal(aim, UMath.GetAimAngle(angle));
    }

    /// <summary>
    /// Distances are measured around the circle: -60 is 30 away from 270 but 60 away from 0. The
    /// tie at 135 goes to 90, the edge of the first zone.
    /// </summary>
    [Theory]
    [InlineData(100f, 90f)]
    [InlineData(130f, 90f)]
    [InlineData(135f, 90f)]
    [InlineData(140f, 180f)]
    [InlineData(-10f, 0f)]
    [InlineData(-60f, 270f)]
    [InlineData(200f, 200f)]
    [InlineData(270f, 270f)]
    public void AnglesGoToTheNearestAllowedZone(float angle, float allowed)
    {
        Assert.Equal(allowed, UMath.FilterAngle(angle, [new FRange(0f, 90f), new FRange(180f, 270f)]));
    }

    /// <summary>
    /// An angle inside a zone goes to the nearer edge, and the middle goes to the upper one. Edges
    /// are not inside, so 90 passes the first zone and is caught by the third, giving 100. After 95
    /// moves to 92 the third zone is not applied.
    /// </summary>
    [Theory]
    [InlineData(45f, 90f)]
    [InlineData(44f, 0f)]
    [InlineData(90f, 100f)]
    [InlineData(95f, 92f)]
    [InlineData(100f, 100f)]
    public void AnglesLeaveTheFirstForbiddenZone(float angle, float limited)
    {
        Assert.Equal(limited, UMath.LimitedAngle(angle, [new FRange(0f, 90f), new FRange(92f, 100f), new FRange(80f, 100f)]));
    }

    [Fact]
    public void CountFromArithmeticSumReturnsTheLargestAffordableCount()
    {
        Random random = new(5);
        for (int round = 0; round < 1000; round++)
        {
            int start = random.Next(1, 500);
            int progression = random.Next(1, 300);
            int sum = random.Next(start, 200_000_000);

            int count = UMath.CountFromArithmeticSum(sum, start, progression);

            int price = UMath.ArithmeticSum(count, start, progression);
            // The sum must cover the price of count items but not the next one, which costs start
            // + count * progression. With start 10, progression 5 and sum 30, the count is 2, the
            // price is 25 and the allowed range ends at 44.
            Assert.InRange(sum, price, price + start + count * progression - 1);
        }
    }

    [Fact]
    public void FlagsAndMembersAreVisitedInOrder()
    {
        List<object> visited = [];
        // The three flag calls together visit each metal once, in ascending order, without NONE or
        // the undeclared value 8.
        Metal.NONE.ForEachFlag(metal => visited.Add(metal));
        Metal.LEAD.ForEachFlag(metal => visited.Add(metal));
        ((Metal)(-1)).ForEachFlag(metal => visited.Add(metal));
        Step.COUNT.ForEach(step =>
        {
            visited.Add(step);
            // Returning false ends the loop, so SECOND is still visited but THIRD is not.
            return step != Step.SECOND;
        });
        Assert.Equal([Metal.IRON, Metal.GOLD, Metal.TIN, Metal.LEAD, Step.FIRST, Step.SECOND], visited);
        Assert.Equal([Step.FIRST, Step.SECOND, Step.THIRD], Step.COUNT.ToList());
        Assert.Empty((-1).ToList());
        // One shared bit is enough, here TIN. Enum.HasFlag would need both bits and return false.
        Assert.True(UInt.HasFlag(Metal.GOLD | Metal.TIN, Metal.IRON | Metal.TIN));
    }

    [Fact]
    public void BlockLetsOnlyTheFirstCallPass()
    {
        bool isDone = false;
        Step step = Step.FIRST;
        // Block stores the new value in the variable and returns whether it was already there, so
        // the third item reads true.
        Assert.Equal((false, true, true), (isDone.Block(true), isDone.Block(true), isDone));
        Assert.Equal((false, true, Step.THIRD), (step.Block(Step.THIRD), step.Block(Step.THIRD), step));
    }

    [Theory]
    [InlineData(0, false, 0)]
    [InlineData(2, false, 2)]
    [InlineData(5, true, 3)]
    public void TryRunStopsAtTheFirstSuccess(int attempts, bool isDone, int calls)
    {
        int called = 0;
        // The action succeeds on its third call, so two attempts fail and five stop after three.
        // Zero attempts never run it.
        Assert.Equal(isDone, attempts.TryRun(() => ++called == 3));
        Assert.Equal(calls, called);
    }
}
