/*
 * Checks where rays leave rectangles and capsules, how a vector is damped along one direction, and
 * which point of a collider counts as the contact. The ray tests sweep the angles and test
 * properties of the exit point, such as its direction and its distance from the outline, so they
 * need no table of coordinates. The contact test builds colliders with MakeBlock inside a running
 * GameLoop.
 */
using System.Drawing;

namespace Brimquaver.Core.Tests;

/// <summary>Tests the geometry helpers for shape edges and contact points.</summary>
[WithForeignCulture]
public sealed class OutlineTests
{
    [Fact]
    public void RaysLeaveARectangleOnItsEdge()
    {
        foreach (Vector2 size in new Vector2[] { new(4f, 2f), new(1f, 7f), new(3f, 3f) })
        {
            VectorBox edge = new(new Vector2(2f, 1f), size);
            // Steps of 7.5 degrees also hit the axes and, for the square, the exact corners at 45
            // degrees.
            for (float angle = -180f; angle <= 360f; angle += 7.5f)
            {
                Vector2 exit = Utils.RaycastFromRectCenter(edge.MakeRect(), angle);

                Assert.True(edge.Center().DirectionTo(exit).IsNear(angle.ToVector(), 1e-8f));
                // Boxes scale around their center, so a point inside the box grown by 0.1% but
                // outside the one shrunk by 0.1% lies on the edge.
                Assert.True((edge * 1.001f).IsIn(exit) && !(edge * 0.999f).IsIn(exit), $"{exit} at {angle} of {size}");
            }
        }
        Assert.Equal(new Vector2(4f, 1f), Utils.RaycastFromRectCenter(new RectangleF(0f, 0f, 4f, 2f), 0f));
    }

    [Fact]
    public void RaysLeaveACapsuleOnItsEdge()
    {
        foreach (Vector2 size in new Vector2[] { new(2f, 2f), new(4f, 2f), new(2f, 5f) })
        {
            float radius = size.Smallest() * 0.5f;
            // Half of the straight part. For size (4, 2) the radius is 1 and this is (1, 0), so
            // the bone runs from -1 to 1 on the x axis.
            Vector2 straight = (size - new Vector2(2f * radius)) * 0.5f;
            Vector2 before = Utils.RaycastFromCapsuleCenter(Vector2.One, size, -1f);
            for (float angle = 0f; angle <= 360f; angle++)
            {
                Vector2 exit = Utils.RaycastFromCapsuleCenter(Vector2.One, size, angle);

                Vector2 toCenter = exit - Vector2.One;
                // Clamping finds the closest point of the bone. The distance from there to the
                // outline is the radius, on the caps and on the straight sides alike.
                Vector2 toBone = toCenter - Vector2.Clamp(toCenter, -straight, straight);
                Assert.Equal(radius, toBone.Length(), 0.011f);
                // Neighboring angles must give neighboring points, which catches a wrong choice
                // between cap and side. The exit at -1 degree starts the comparison.
                Assert.True(exit.DistTo(before) < 0.3f, $"jumps from {before} to {exit} at {angle} of {size}");
                before = exit;
            }
        }
    }

    /// <summary>
    /// A component shrinks only if its sign is opposite to that of the nullifying one. With (0.5,
    /// 0.5), x goes from -4 to -2, while y = 4 stays.
    /// </summary>
    [Theory]
    [InlineData(-4f, 4f, 0.5f, 0.5f, -2f, 4f)]
    [InlineData(-4f, 4f, -0.5f, -0.5f, -4f, 2f)]
    [InlineData(-4f, 4f, 1f, 0f, 0f, 4f)]
    public void NullifyVectorAffectsOnlyOneDirection(float x, float y, float nullX, float nullY, float afterX, float afterY)
    {
        Assert.Equal(new Vector2(afterX, afterY), Utils.NullifyVector(new Vector2(x, y), new Vector2(nullX, nullY)));
    }

    [Fact]
    public void ContactsAreOnTheSideOfTheTargetThatFacesTheOther()
    {
        using GameLoop loop = new(new ManualClock());
        Collider wall = MakeBlock(new Vector2(1f, 2f), new Vector2(2f, 4f));
        Collider stone = MakeBlock(new Vector2(5.5f, 1.5f), new Vector2(1f, 1f));
        Collider cloud = MakeBlock(Vector2.Zero, new Vector2(18f, 18f));

        // The wall spans 0 to 2 in x and 0 to 4 in y, so its point closest to the stone is (2,
        // 1.5). If the other collider covers the wall's center or is null, that center is the
        // answer.
        Assert.Equal(new Vector2(2f, 1.5f), Utils.GetCollidersContactPoint(stone, wall));
        Assert.Equal(new Vector2(1f, 2f), Utils.GetCollidersContactPoint(cloud, wall));
        Assert.Equal(new Vector2(1f, 2f), Utils.GetCollidersContactPoint(null, wall));
        Assert.Equal(stone.Transform.Position, Utils.GetCollidersContactPoint(stone, null));

        // The ball's bounds cover the wall's center, but the ball does not.
        Collider ball = MakeBlock(new Vector2(5f, 6f), Vector2.One);
        // The wall's center is about 5.66 away from the ball's, beyond the radius of 4.5, so the
        // result is the closest corner, (2, 4).
        ball.Shape = Shape.Circle(4.5f);
        Assert.Equal(wall.Bounds.Max, Utils.GetCollidersContactPoint(ball, wall));
    }

    static Collider MakeBlock(Vector2 middle, Vector2 size)
    {
        GameObject block = new("Block");
        block.Transform.Position = middle;
        return block.Add<Collider>(collider => collider.Shape = Shape.Box(size));
    }
}
