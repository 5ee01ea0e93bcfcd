namespace Brimquaver.App;

/// <summary>Compiles code on a worker thread before the game's thread needs it.</summary>
public static class JitWarmUp
{
    /// <summary>
    /// Runs the first frame's loading code while the window opens, and discards the results. It uses one thread, because several
    /// threads compiling at once delay the window.
    /// </summary>
    internal static void Begin(GameContent content) => Task.Run(() =>
    {
        Template.FindAll(typeof(JitWarmUp).Assembly);
        // Save files are encrypted.
        Cryptography.Decrypt(Cryptography.Encrypt("", Cryptography.Config.Password), Cryptography.Config.Password);
        RigReader.Read(GameLoader.LogoRig, content.ReadText($"rigs/{GameLoader.LogoRig}"));
        LevelCatalogue.WarmUp(content);
        Lang.WarmUp(content);
    });

    /// <summary>Compiles all methods of the game and the engine, so that no fight stalls on code that runs for the first time.</summary>
    public static Task CompileAll()
    {
        return Task.Factory.StartNew(
            static () => MethodCompiler.Compile(typeof(JitWarmUp).Assembly, typeof(GameLoop).Assembly, typeof(GameContent).Assembly),
            TaskCreationOptions.LongRunning);
    }
}
