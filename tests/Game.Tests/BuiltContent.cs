namespace Brimquaver;

/// <summary>The game's built content, opened once and shared by the tests that only read it.</summary>
static class BuiltContent
{
    public static ContentStore Store { get; } =
        new(new GameContent(Path.Combine(AppContext.BaseDirectory, "content")), GraphicsDevice.WithoutWindow());
}
