namespace Brimquaver;

/// <summary>The content of the game, opened once for all tests that only ask it for something.</summary>
static class BuiltContent
{
    public static ContentStore Store { get; } =
        new(new GameContent(Path.Combine(AppContext.BaseDirectory, "content")), GraphicsDevice.WithoutWindow());
}
