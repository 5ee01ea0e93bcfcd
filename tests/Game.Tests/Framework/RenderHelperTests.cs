/*
 * Exercises rendering helpers and judges them by lifetimes, draw orders and positions instead of
 * pixels. Most tests start a headless game, since effects, pooled magic, souls and trails need a
 * running scene; the test of the strip is pure arithmetic and needs none. Where a test repeats a
 * step, local functions at its end create the objects or read their order.
 */
using Line = Engine.Graphics.Line;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests the rendering helpers for particles, trails and backgrounds.</summary>
public sealed class RenderHelperTests
{
    [Fact]
    public void ParticleSettingsChangeOnlyTheirOwnPlayer()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        EffectRenderer changed = new GameObject("Changed").AddEffect("garlic_jump");
        EffectRenderer other = new GameObject("Other").AddEffect("garlic_jump");

        // Both renderers use the same effect, so a setting written to shared data would show up in
        // the other one too.
        changed.SetStartLifeTime(2f);
        changed.Play();
        other.Play();
        game.Play(1);

        Assert.Equal(((2f, 2f), true), (changed.GetLifetime(), changed.IsPlaying));
        // With lifetimes of at most 0.5 seconds, the untouched effect is over after the one second
        // played, while the changed one is still running.
        Assert.Equal(((0.3f, 0.5f), false), (other.GetLifetime(), other.IsPlaying));
    }

    [Fact]
    public void AReusedMagicIsDrawnInFrontOfOlderOnes()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Magic first = Cast();
        Magic second = Cast();
        first.Sleep();

        // The cast must hand out the sleeping object again, and it also gives that object the new
        // order checked below.
        Assert.Same(first, Cast());
        // Orders wrap around at kOrderCount, so a plain comparison could fail. Adding the count
        // keeps the difference from going negative: with a count of 100, orders 0 and 99 give (0 -
        // 99 + 100) % 100 = 1.
        Assert.Equal(1, (OrderOf(first) - OrderOf(second) + EffectRenderer.kOrderCount) % EffectRenderer.kOrderCount);

        static Magic Cast() => MagicControl.I!.Execute(SoulsParticles.kPath, owner: null, Vector2.Zero);

        static int OrderOf(Magic magic) => magic.GameObject.GetBelow<EffectRenderer>()!.Order;
    }

    [Fact]
    public void AReusedSoulIsDrawnInFrontOfOlderOnes()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        SoulSphere first = Spawn(Make());
        SoulSphere second = Spawn(Make());

        // Spawning the same sphere again has to renew its order, or it would stay behind the one
        // spawned in between.
        Spawn(first);

        Assert.True(OrderOf(first) > OrderOf(second));

        static SoulSphere Make() => Template.Find(SoulSphere.GetPath(SoulSphere.SphereType.SOULS))!.Make().Get<SoulSphere>()!;

        SoulSphere Spawn(SoulSphere sphere)
        {
            sphere.SpawnExplosive(new Vector2(50f), game.Hero);
            return sphere;
        }

        static int OrderOf(SoulSphere sphere) => sphere.GameObject.GetBelow<SpriteRenderer>()!.Order;
    }

    [Fact]
    public void ALocalTrailMovesWithItsParentAndShrinksAtRest()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        GameObject parent = new("Parent");
        // The ten points are set while the line is being added, so they exist before the trail
        // renderer joins it.
        Line line = parent.AddChild("Trail").Add<Line>(static made => made.Points = [.. new Vector2[10]]);
        line.GameObject.Add<LocalTrailRenderer>();
        game.PlayFrame();

        line.Transform.LocalPosition = new Vector2(10f, 0f);
        parent.Transform.Position = new Vector2(0f, 50f);
        game.PlayFrame();
        Assert.Equal(0.01f, Vector2.Distance(new Vector2(10f, 50f), line.Points[0]), tolerance: 0.001f);
        // The parent moved by 50 and the line by only 10 within it. A length below 3 shows that
        // the parent's movement did not stretch the trail.
        Assert.InRange(Vector2.Distance(line.Points[0], line.Points[^1]), 2.3f, 3f);

        game.Play(3.2);
        Assert.All(line.Points, point => Assert.Equal(line.Transform.Position, point));
    }

    [Theory]
    [InlineData(1.2f, 10f)]
    [InlineData(1.75f, 20f)]
    [InlineData(1.875f, 25f)]
    [InlineData(2.2f, 30f)]
    public void AnAspectTableInterpolatesAndStopsAtItsEnds(float aspect, float expected)
    {
        using HeadlessGame game = new();
        Transform part = new GameObject("Part").Transform;
        WorldCanvasBg.AspectSlider slider = new() { adjustType = WorldCanvasBg.AspectSlider.AdjustType.ALL, targets = [part] };
        // The entries are deliberately out of order, so the result must not depend on their
        // sequence.
        slider.aspects = [new(2f, default, new Vector2(30f)), new(1.33f, default, new Vector2(10f)), new(1.75f, default, new Vector2(20f))];

        // An aspect of 1.875 lies halfway between 1.75 and 2, which gives 20 + 0.5 * 10 = 25.
        // Below 1.33 and above 2, the nearest entry applies unchanged.
        slider.Apply(aspect);

        Assert.Equal((new Vector2(expected), Vector2.One), (part.LocalPosition, part.LocalScale));
    }

    [Fact]
    public void VariedCopiesOfAStripStillMeetAtTheirSeams()
    {
        BgParallaxObj variation = new(Seed: 7);
        // The range runs from -5 to 4, so negative indexes are covered as well.
        Matrix3x2[] places = [.. Enumerable.Range(-5, 10).Select(variation.PlaceJoined)];

        // Both signs must occur, or the seams between plain and mirrored copies would go untested.
        Assert.Equal([-1, 1], places.Select(static place => MathF.Sign(place.M11)).Distinct().Order());
        foreach ((Matrix3x2 left, Matrix3x2 right) in places.Zip(places.Skip(1)))
        {
            // Each place is relative to its own tile, and the right tile starts one width further
            // on.
            Assert.True(Vector2.Distance(Edge(left, isRight: true), Edge(right, isRight: false) + BgParallaxObj.kWidth.HVector()) < 0.01f);
        }

        // A negative M11 mirrors the copy, which swaps its ends: its right edge on screen is then
        // the local x of 0.
        static Vector2 Edge(Matrix3x2 place, bool isRight) => Vector2.Transform(new Vector2(isRight == place.M11 > 0f ? BgParallaxObj.kWidth : 0f, 0f), place);
    }
}
