using Brimquaver.Level.Tests.Play;

namespace Brimquaver.Level.Tests;

public sealed class CameraTests
{
    const float Frame = 0.025f;

    /// <summary>The view is 16 high and as wide as that of a window of 16 to 9, so the dead zones are 1.78 and 4.27 wide, 0.9 and 3 high.</summary>
    [Theory]
    [InlineData("Near the middle nothing moves", 1.7f, 0.8f, 0f, 0f)]
    [InlineData("Farther out the camera drifts after him", 3f, 0f, 0.061f, 0f)]
    [InlineData("He never leaves the outer zone", 6f, -5f, 1.944f, -2.205f)]
    public void TheCameraFollows(string what, float x, float y, float movedX, float movedY)
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        camera.JumpTo(Vector2.Zero);
        GameObject hero = new("Hero");
        hero.Transform.Position = new Vector2(x, y);
        camera.target = hero.Add<StandingUnit>();
        playground.RunFrame(Frame);
        Vector2 moved = camera.Transform.Position;
        Assert.True(Vector2.Distance(moved, new Vector2(movedX, movedY)) < 0.002f, $"{what}: {moved}");
    }

    [Fact]
    public void AnAreaLiftsTheViewAndLetsItSink()
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        camera.JumpTo(Vector2.Zero);
        camera.target = new GameObject("Hero").Add<StandingUnit>();
        CameraPusher pusher = Template.Find(AddressLib.Level.cameraPusher)!.Make(position: new Vector2(0f, -5f)).Get<CameraPusher>()!;
        camera.activePushers.Add(pusher);
        playground.Wait(0.5f);
        Assert.Equal(2f, camera.Transform.Position.Y, 0.11f);
        playground.Wait(1f);
        Assert.Equal(3f, camera.Transform.Position.Y, 0.01f);
        pusher.GameObject.Destroy();
        playground.Wait(0.5f);
        Assert.Equal(1.5f, camera.Transform.Position.Y, 0.11f);
        playground.Wait(1f);
        Assert.Equal(0f, camera.Transform.Position.Y, 0.01f);
    }

    /// <summary>A level of nothing is as large as the view, and not the whole world turned inside out.</summary>
    [Fact]
    public void AnEmptyLevelIsWhereTheCameraIs()
    {
        using Playground playground = new();
        LevelCamera camera = playground.Camera;
        camera.worldFloor = null;
        camera.JumpTo(new Vector2(3f, 4f));
        camera.LoadBounds([], addBounds: false);
        Assert.True(camera.globalBounds.Center().IsNear(new Vector2(3f, 4f), 0.0001f));
        Assert.True(camera.globalBounds.Size().IsNear(camera.cameraSize, 0.0001f));
    }

    /// <summary>It comes near, stays a while and goes back. A second one in the same moment counts for nothing.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void AHitBringsTheCameraNear(int framesPerSecond)
    {
        using Playground playground = new(framesPerSecond);
        LevelCamera camera = playground.Camera;
        camera.SwiftZoomIn(1f, timeZoom: 0.25f, timeRemain: 0.5f, isAbsoluteChange: false);
        camera.SwiftZoomIn(1f, timeZoom: 0.25f, timeRemain: 0.5f, isAbsoluteChange: false);
        playground.Wait(0.4f);
        Assert.Equal(7f, camera.cameraObj.HalfHeight, 0.01f);
        playground.Wait(2f);
        Assert.Equal(8f, camera.cameraObj.HalfHeight, 0.01f);
    }

    sealed class StandingUnit : Unit;
}
