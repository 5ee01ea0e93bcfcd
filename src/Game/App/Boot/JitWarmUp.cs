namespace Brimquaver.App;

/// <summary>
/// Runs the first frame's loading code on a worker thread while the window opens. The results are discarded: the point is the JIT
/// compilation, which takes much longer than the loading itself.
/// </summary>
static class JitWarmUp
{
    /// <summary>Starts the warm-up. It uses one thread, because several threads compiling at once delay the window.</summary>
    public static void Begin(GameContent content) => Task.Run(() =>
    {
        Template.FindAll(typeof(JitWarmUp).Assembly);
        // Save files are encrypted.
        Cryptography.Decrypt(Cryptography.Encrypt("", Cryptography.Config.Password), Cryptography.Config.Password);
        RigReader.Read(GameLoader.LogoRig, content.ReadText($"rigs/{GameLoader.LogoRig}"));
        LevelCatalogue.WarmUp(content);
        Lang.WarmUp(content);
    });
}
