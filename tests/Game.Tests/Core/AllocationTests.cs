/*
 * Measures the helpers by running the same block of calls in two rounds on one thread. The values
 * and containers that RunFrame works on are built beforehand, so their own allocations stay out of
 * the result. The second round must leave the thread's allocation counter unchanged.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests that the helpers used in every frame do not allocate.</summary>
[WithForeignCulture]
public sealed class AllocationTests
{
    [Fact]
    public void PerFrameHelpersDoNotAllocate()
    {
        using GameLoop loop = new(new ManualClock(), new Random(1));
        FloatComp speed = new(1f);
        Float slow = speed.Add(new Float(0.5f), ValueComp.OpType.MULT, false);
        UpdateBool cooldown = new(1f);
        IntRange range = new(1, 5);
        FRange[] zones = [new(0f, 90f), new(180f, 270f)];
        Vector2[] points = [Vector2.Zero, Vector2.One, Vector2.UnitX];
        VectorBox box = new(4f);
        List<int> list = [.. Enumerable.Range(0, 100)];
        HashSet<int> set = [1, 2, 3];
        Dict<string, int> counts = new() { ["a"] = 0 };
        Func<float, float, float, float> ease = UMath.GetEasingFunc<float>(UMath.Easing.OUT_CUBIC)!;
        float sum = 0f;
        void RunFrame()
        {
            slow.v += 0.01f;
            sum += speed.Update().Max(slow.v, cooldown.periodLeft) + ease(0f, 1f, 0.5f) + 0.5f.Easnig(UMath.Easing.IN_QUAD);
            sum += cooldown.Update(0.4f, true).Is(1f) + range.Random + URandom.PickFromChances([]);
            sum += UMath.FilterAngle(100f, zones) + UMath.SmoothAngleChange(10f, 90f, 3f);
            sum += BezierCurve.GetPoint(points, 0.4f).Rotate(30f).Burn(1f, Vector2.One).Value.X;
            sum += box.PullIn(Vector3.One, Vector2.One).X + box.RandomPos().Y;
            // The pop here and the removal of 7 below balance the two adds, so the list is back at
            // 100 items after each frame and its array does not have to grow.
            sum += list.Pick() + list.PickPopQuick() + list.Sum();
            list.Add(7);
            list.Shuffle();
            list.RemoveQuick(7);
            list.Add(8);
            // The static lambda captures nothing, so its delegate is created once and then reused.
            set.ForEach(static _ => { });
            counts.Inc("a", 1);
        }
        // These frames are not measured. They pay the one-time costs, such as cached delegates,
        // before the counter is read.
        for (int frame = 0; frame < 100; frame++)
        {
            RunFrame();
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < 100; frame++)
        {
            RunFrame();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(float.IsFinite(sum));
    }
}
