namespace Brimquaver.Hud.Tests;

public class StoryTests
{
    /// <summary>Whatever is said while the player reads waits for its turn, and nothing happens in the level meanwhile.</summary>
    [Fact]
    public void TheOracleSpeaksLineByLine()
    {
        using HeadlessGame play = HeadlessGame.InFirstLevel();
        List<string> story = [];
        OverlayStory oracle = OverlayStory.Create();
        oracle.QueueTutorial("one", () => story.Add("read one"));
        oracle.QueueTutorial("two", () => oracle.TryShowTutorial("four", () => story.Add("read four")));
        oracle.ShowTutorialText();
        oracle.TryShowTutorial("three", () => story.Add("read three"));
        float place = play.Hero.Transform.Position.X;
        play.Hold(Key.D, 0.5);
        for (int i = 0; i < 6; i++)
        {
            story.Add(string.Join(' ', play.Texts.Intersect(["one", "two", "three", "four"])));
            play.Hold(Key.Enter, 0.1);
            if (i < 3)
            {
                Assert.Equal(place, play.Hero.Transform.Position.X);
            }
            play.Play(0.6);
        }
        Assert.Equal("one, read one, two, three, read three, four, read four, , ", string.Join(", ", story));
        play.Hold(Key.D, 0.5);
        Assert.True(play.Hero.Transform.Position.X > place + 1f);
    }
}
