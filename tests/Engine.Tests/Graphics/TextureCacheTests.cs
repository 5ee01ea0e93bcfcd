/*
 * Checks which textures stay loaded when more are drawn than the budget of two allows. Each
 * texture logs its name when it loads, and an Id of 0 means that it isn't loaded. DrawFrame draws
 * its textures in order and ends the frame, which is what makes one texture more recently used
 * than another.
 */
namespace Engine.Graphics.Tests;

public class TextureCacheTests
{
    readonly GraphicsDevice _device = GraphicsDevice.WithoutWindow();
    readonly List<string> _loads = [];

    [Fact]
    public void TheLeastRecentlyUsedTextureMakesRoomAndIsReloadedWhenDrawn()
    {
        Texture first = Create("first");
        Texture second = Create("second");
        DrawFrame(first, second);
        DrawFrame(first);
        DrawFrame(first);
        // The third texture needs room while "second" was last drawn three frames ago and "first"
        // only one.
        DrawFrame(Create("third"), first);
        Assert.Equal(0u, second.Id);

        DrawFrame(second);
        Assert.Equal(["first", "second", "third", "second"], _loads);
    }

    [Fact]
    public void TexturesOnScreenStayLoadedAboveTheBudgetUntilTheyLeaveIt()
    {
        Texture[] textures = [Create("a"), Create("b"), Create("c"), Create("d")];
        DrawFrame(textures);
        DrawFrame(textures);
        _device.TrimTextures();
        DrawFrame(textures);
        // Four textures exceed the budget, yet each was loaded just once, so none was dropped
        // between frames.
        Assert.Equal(["a", "b", "c", "d"], _loads);

        DrawFrame(textures[3]);
        _device.TrimTextures();
        Assert.Equal(2, textures.Count(static texture => texture.Id != 0));
    }

    [Fact]
    public void APinnedTextureStaysLoaded()
    {
        Texture pinned = Create("pinned");
        pinned.IsPinned = true;
        pinned.Load();
        DrawFrame(Create("a"), Create("b"));
        Assert.NotEqual(0u, pinned.Id);
    }

    /// <summary>Two of these fit the budget.</summary>
    Texture Create(string name) => new(_device, 1024, 1024, pages: 12, _ => _loads.Add(name));

    void DrawFrame(params Texture[] textures)
    {
        foreach (Texture texture in textures)
        {
            _device.Batch.Draw(new Picture(texture), Vector2.Zero);
        }
        _device.EndFrame();
    }
}
