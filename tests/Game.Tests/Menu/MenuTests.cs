namespace Brimquaver.Menu.Tests;

[Collection(nameof(RunsAlone))]
public class MenuTests
{
    /// <summary>In the narrowest window that a page has to fit.</summary>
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
    public void EveryLanguageHasRoom(string language, string play)
    {
        using HeadlessGame player = new(language);
        player.Host.Resize(1024, 768);
        player.Play(0.3);
        Assert.True(LoadingScreen.I!.GetCanvas().Enabled);
        Assert.Empty(player.CutTexts);
        player.Play(2);
        Assert.Contains(play, player.Texts);
        Assert.Empty(player.CutTexts);
    }

    /// <summary>A restart from the menu leaves nothing behind.</summary>
    [Fact]
    public void AHundredRestartsCostNothing()
    {
        using HeadlessGame player = new();
        player.Play(2);
        Restart(times: 20);
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        int survivors = player.Host.Loop.Scenes.Survivors.Roots.Count;
        Restart(times: 80);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 500_000);
        Assert.Equal(survivors, player.Host.Loop.Scenes.Survivors.Roots.Count);

        void Restart(int times)
        {
            for (int i = 0; i < times; i++)
            {
                SceneSwitch.RestartGame();
                player.Play(1, framesPerSecond: 20);
                Assert.Equal(SceneSwitch.kSceneMenu, player.Host.Loop.Scenes.Current.Name);
            }
        }
    }
}
