/*
 * Plays 400 random turns in each listed level and checks the hero's feet against the ground
 * colliders after every step of 0.025 seconds. IsInside catches a hero who has sunk in, and IsOn
 * catches one who touches a surface without being grounded. The random seed is fixed, so a failure
 * comes back with the same moves.
 */
using Brimquaver.Level.Tests.Play;

namespace Brimquaver.Level.Tests;

/// <summary>Drives the hero with random input through the shipped levels. The hero must never get stuck in the ground or hover above it.</summary>
public class RandomMovementTests
{
    /// <summary>
    /// Left and right are listed twice, so each is drawn in two of six turns, and "down" and "wait"
    /// in one of six.
    /// </summary>
    static readonly string[] Moves = ["left", "right", "right", "left", "down", "wait"];

    [Theory]
    [InlineData("0_brw_first", World.Type.BROKEN_WORLD)]
    [InlineData("brw_survival", World.Type.BROKEN_WORLD)]
    [InlineData("as_survival", World.Type.ASCENDED_SKY)]
    [InlineData("as_boss", World.Type.ASCENDED_SKY)]
    [InlineData("ff_survival", World.Type.FROZEN_FRENZY)]
    [InlineData("fl_boss", World.Type.FIRE_LAIR)]
    [InlineData("ms_boss", World.Type.MIRROR_SANDS)]
    [InlineData("edge_boss", World.Type.EDGE)]
    public void TheHeroIsGroundedOnSurfacesAndNeverInsideThem(string level, World.Type world)
    {
        using Playground playground = Playground.Open(level, world);
        TestHero hero = playground.Hero;
        List<Collider> grounds = [.. playground.Level.visibleGrounds.Select(static ground => ground.GameObject.GetBelow<Collider>()!)];
        Random random = new(3);
        int stepsOnGround = 0;
        for (int turn = 0; turn < 400; turn++)
        {
            // Granted anew each turn, so a jump can also start in the air.
            hero.GiveAirJumps(1);
            string move = Moves[random.Next(Moves.Length)];
            playground.Play(random.Next(2) == 0 ? "jump" : "");
            for (int step = random.Next(1, 40); step > 0; step--)
            {
                playground.Play($"{move} 0.025");
                Vector2 feet = hero.Feet;
                string where = $"turn {turn}, {move}: {feet}, inertia {hero.Physics.inertia}";
                Assert.DoesNotContain(grounds, ground => IsInside(ground, feet + new Vector2(0f, 0.5f)));
                // "down" is left out because the hero may be dropping through the surface, and
                // upward inertia means that he is leaving it.
                bool isOnGround = move != "down" && hero.Physics.inertia.Y <= 0f && grounds.Exists(ground => IsOn(ground, feet));
                stepsOnGround = isOnGround ? stepsOnGround + 1 : 0;
                // The physics get three steps to notice the ground; from the fourth in a row, 0.1
                // seconds, the hero must be grounded.
                Assert.True(stepsOnGround < 4 || (hero.Physics.IsGrounded && hero.CurrentGround != null), where);
            }
        }
        Assert.Contains(hero.Path, static moment => moment.IsGrounded);
    }

    static bool IsInside(Collider ground, Vector2 point)
    {
        Box bounds = ground.Bounds;
        return point.X > bounds.Min.X && point.X < bounds.Max.X && point.Y > bounds.Min.Y && point.Y < bounds.Max.Y;
    }

    /// <summary>
    /// The tolerance of 0.015 applies both above and below the top edge.
    /// </summary>
    static bool IsOn(Collider ground, Vector2 feet)
    {
        Box bounds = ground.Bounds;
        return ground.Enabled && feet.X > bounds.Min.X && feet.X < bounds.Max.X && MathF.Abs(feet.Y - bounds.Max.Y) < 0.015f;
    }
}
