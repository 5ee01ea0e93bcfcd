namespace Brimquaver.Combat.Tests.Fighting;

/// <summary>The interface over a level that nobody sees. It has letters, and checks in place of pictures.</summary>
sealed class TestInterface(GraphicsDevice device) : IPictures
{
    static readonly InterfaceFonts Fonts = new(Path.Combine(AppContext.BaseDirectory, "fonts"));

    /// <summary>For the game loop of this thread.</summary>
    public static void Add()
    {
        GraphicsDevice device = GraphicsDevice.WithoutWindow();
        _ = new UserInterface(GameLoop.Current, device, new Kit(device, new TestInterface(device), Fonts.Regular, Fonts.Bold));
    }

    Picture IPictures.Find(string name) => device.Placeholder;
}
