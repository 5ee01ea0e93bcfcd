/*
 * Checks the way from start to menu: the texts of the loading screen and the main page in nine
 * languages, then memory and surviving objects over a hundred restarts. The memory readings cover
 * the whole process, so tests running at the same time would distort them.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Tests starting and restarting into the menu.</summary>
[Collection(nameof(RunsAlone))]
public class MenuTests
{
    /// <summary>Uses the narrowest supported window.</summary>
    [Theory]
    [InlineData("en", "Play")]
    [InlineData("es", "Jugar")]
    [InlineData("zh", "开始")]
    [InlineData("pt", "Jogar")]
    [InlineData("ru", "Играть")]
    [InlineData("uk", "Грати")]
    [InlineData("hi", "खेलो")]
    [InlineData("fr", "Jouer")]
    [InlineData("id", "Main")]
    public void TextsFitOnTheLoadingScreenAndTheMainPage(string language, string play)
    {
        using HeadlessGame game = new(language);
        game.Host.Resize(1024, 768);
        // After 0.3 seconds the loading screen is still up, so it is measured first.
        game.Play(0.3);
        Assert.True(LoadingScreen.I!.GetCanvas().Enabled);
        Assert.Empty(game.CutTexts);
        game.Play(2);
        Assert.Contains(play, game.Texts);
        Assert.Empty(game.CutTexts);
    }

    [Fact]
    public void AHundredRestartsLeakNothing()
    {
        using HeadlessGame game = new();
        game.Play(2);
        // The first 20 restarts let caches and pools fill, so the baseline holds what is allocated
        // only once.
        Restart(times: 20);
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        int survivors = game.Host.Loop.Scenes.Survivors.Roots.Count;
        Restart(times: 80);
        // Only growth counts: 500,000 bytes over 80 restarts allow 6,250 for each.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 500_000);
        Assert.Equal(survivors, game.Host.Loop.Scenes.Survivors.Roots.Count);

        void Restart(int times)
        {
            for (int i = 0; i < times; i++)
            {
                SceneSwitch.RestartGame();
                game.Play(1, framesPerSecond: 20);
                Assert.Equal(SceneSwitch.kSceneMenu, game.Host.Loop.Scenes.Current.Name);
            }
        }
    }
}
