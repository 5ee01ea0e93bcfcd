/*
 * Checks how the level camera follows a target, reacts to a pusher, computes bounds and zooms.
 * Each test builds its own Playground, sets the camera's fields by hand and advances the clock
 * itself. The expected positions therefore depend on the frame length and on the view's half
 * height of 8.
 */
using Brimquaver.Level.Tests.Play;

namespace Brimquaver.Level.Tests;

public sealed class CameraTests
{
    const float Frame = 0.025f;

    /// <summary>
    /// The view is 16 units high at 16:9, so the inner and outer dead zones reach 1.78 and 4.27 horizontally, and 0.9 and 3 vertically.
    /// </summary>
    [Theory]
    [InlineData("Inside the inner zone the camera stays", 1.7f, 0.8f, 0f, 0f)]
    [InlineData("Between the zones the camera drifts", 3f, 0f, 0.061f, 0f)]
    [InlineData("The target never leaves the outer zone", 6f, -5f, 1.944f, -2.205f)]
    public void TheCameraFollowsItsTargetOutsideTheDeadZone(string what, float x, float y, float movedX, float movedY)
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        camera.JumpTo(Vector2.Zero);
        GameObject hero = new("Hero");
        hero.Transform.Position = new Vector2(x, y);
        camera.target = hero.Add<StandingUnit>();
        playground.RunFrame(Frame);
        Vector2 moved = camera.Transform.Position;
        // The expected shift adds two parts: 5% of the excess over the inner zone, and the whole
        // excess over the outer zone. For x = 6 that is 0.05 * (6 - 1.78) = 0.211 plus 6 - 4.27 =
        // 1.733, so 1.944.
        Assert.True(Vector2.Distance(moved, new Vector2(movedX, movedY)) < 0.002f, $"{what}: {moved}");
    }

    [Fact]
    public void ACameraPusherLiftsTheViewUntilItIsDestroyed()
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        camera.JumpTo(Vector2.Zero);
        camera.target = new GameObject("Hero").Add<StandingUnit>();
        CameraPusher pusher = Template.Find(AddressLib.Level.cameraPusher)!.Make(position: new Vector2(0f, -5f)).Get<CameraPusher>()!;
        camera.activePushers.Add(pusher);
        playground.Wait(0.5f);
        // The pusher at -5 becomes the lower edge of the view, so the camera settles at -5 + 8 =
        // 3. The checks halfway need a wide tolerance because the camera is still moving.
        Assert.Equal(2f, camera.Transform.Position.Y, 0.11f);
        playground.Wait(1f);
        Assert.Equal(3f, camera.Transform.Position.Y, 0.01f);
        pusher.GameObject.Destroy();
        playground.Wait(0.5f);
        Assert.Equal(1.5f, camera.Transform.Position.Y, 0.11f);
        playground.Wait(1f);
        Assert.Equal(0f, camera.Transform.Position.Y, 0.01f);
    }

    /// <summary>The bounds of an empty level must not be an inverted, infinite box.</summary>
    [Fact]
    public void TheBoundsOfAnEmptyLevelAreTheCurrentView()
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        // Playground sets a floor at 72, which must not influence the expected bounds.
        camera.worldFloor = null;
        camera.JumpTo(new Vector2(3f, 4f));
        camera.LoadBounds([], addBounds: false);
        Assert.True(camera.globalBounds.Center().IsNear(new Vector2(3f, 4f), 0.0001f));
        Assert.True(camera.globalBounds.Size().IsNear(camera.cameraSize, 0.0001f));
    }

    /// <summary>The camera zooms in, holds and zooms out. A second request in the same frame has no further effect.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void ASwiftZoomGoesInAndReturns(int framesPerSecond)
    {
        using Playground playground = new(framesPerSecond);
        LevelCamera camera = playground.Camera;
        camera.SwiftZoomIn(1f, timeZoom: 0.25f, timeRemain: 0.5f, isAbsoluteChange: false);
        camera.SwiftZoomIn(1f, timeZoom: 0.25f, timeRemain: 0.5f, isAbsoluteChange: false);
        playground.Wait(0.4f);
        // After 0.4 s the zoom of 0.25 s is over and the hold still lasts. Two stacked requests
        // would give 6 instead of 8 - 1 = 7.
        Assert.Equal(7f, camera.cameraObj.HalfHeight, 0.01f);
        playground.Wait(2f);
        Assert.Equal(8f, camera.cameraObj.HalfHeight, 0.01f);
    }

    sealed class StandingUnit : Unit;
}
