namespace Brimquaver.App;

/// <summary>Compiles code on a worker thread before the game's thread needs it.</summary>
public static class JitWarmUp
{
    /// <summary>
    /// Runs the first frame's code while the window opens, and discards the results. It uses two threads, because more threads compiling
    /// at once delay the window.
    /// </summary>
    /// <param name="folder">The folder of <paramref name="content"/>.</param>
    internal static void Begin(GameContent content, string folder)
    {
        Task.Run(() => RunLoaders(content));
        // A game leaves state in its thread, so it gets one of its own.
        Task.Factory.StartNew(() => RehearseFirstFrame(folder), TaskCreationOptions.LongRunning);
    }

    /// <summary>Compiles all methods of the game and the engine, so that no fight stalls on code that runs for the first time.</summary>
    public static Task CompileAll()
    {
        return Task.Factory.StartNew(
            static () =>
            {
                // Listing the templates searches for them, which the scene after the logo would otherwise wait for.
                _ = Template.All;
                MethodCompiler.Compile(typeof(JitWarmUp).Assembly, typeof(GameLoop).Assembly, typeof(GameContent).Assembly);
            },
            TaskCreationOptions.LongRunning);
    }

    /// <summary>Runs the slowest steps of the first frame ahead of <see cref="RehearseFirstFrame"/>.</summary>
    static void RunLoaders(GameContent content)
    {
        Template.Register(typeof(GameLoader));
        // Save files are encrypted.
        Cryptography.Decrypt(Cryptography.Encrypt("", Cryptography.Config.Password), Cryptography.Config.Password);
        RigReader.Read(GameLoader.LogoRig, content.ReadText($"rigs/{GameLoader.LogoRig}"));
        LevelCatalogue.WarmUp(content);
        Lang.WarmUp(content);
    }

    /// <summary>Starts a game without window, files, log or network. If it fails, the real game reports the same problem.</summary>
    static void RehearseFirstFrame(string folder)
    {
        D.IsThreadMuted = true;
        using GraphicsDevice device = GraphicsDevice.WithoutWindow();
        using GameHost game = new(device, new GameOptions(folder) { Cloud = new NoCloud(), Log = static (_, _) => { } });
        game.Start();
        game.Loop.RunFrame();
        game.Draw();
        device.EndFrame();
    }

    sealed class NoCloud : ICloud
    {
        public Task<CloudReply> PostAsync(string function, string body) => Task.FromResult(CloudReply.Nothing);
    }
}
