namespace Brimquaver.App;

/// <summary>
/// While the window opens, another thread reads once what the first frame will read. The results are dropped: what counts is that
/// the code is compiled by then, which takes much longer than the reading.
/// </summary>
static class JitWarmUp
{
    /// <summary>One after the other: several threads that compile at once hold up the window.</summary>
    public static void Begin(GameContent content) => Task.Run(() =>
    {
        Template.FindAll(typeof(JitWarmUp).Assembly);
        // What is remembered of the player is encrypted.
        Cryptography.Decrypt(Cryptography.Encrypt("", Cryptography.Config.Password), Cryptography.Config.Password);
        RigReader.Read(GameLoader.LogoRig, content.ReadText($"rigs/{GameLoader.LogoRig}"));
        LevelCatalogue.Rehearse(content);
        Lang.Rehearse(content);
    });
}
