/*
 * Checks the story overlay by logging, in one list, both the text on the screen and the callbacks
 * that run when a line is closed.
 */
namespace Brimquaver.Hud.Tests;

public class StoryTests
{
    /// <summary>Lines added while the player reads are queued, and the hero cannot move until the last one is closed.</summary>
    [Fact]
    public void StoryLinesAreShownOneAtATime()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        List<string> log = [];
        OverlayStory oracle = OverlayStory.Create();
        oracle.QueueTutorial("one", () => log.Add("read one"));
        // This callback adds "four" when "two" is closed. By then "three" is already waiting, so
        // "four" must come after it.
        oracle.QueueTutorial("two", () => oracle.TryShowTutorial("four", () => log.Add("read four")));
        oracle.ShowTutorialText();
        oracle.TryShowTutorial("three", () => log.Add("read three"));
        float startX = game.Hero.Transform.Position.X;
        game.Hold(Key.D, 0.5);
        // Four passes each close a line, and the last two find no text, hence the two empty
        // entries.
        for (int i = 0; i < 6; i++)
        {
            log.Add(string.Join(' ', game.Texts.Intersect(["one", "two", "three", "four"])));
            game.Hold(Key.Enter, 0.1);
            if (i < 3)
            {
                Assert.Equal(startX, game.Hero.Transform.Position.X);
            }
            game.Play(0.6);
        }
        Assert.Equal("one, read one, two, three, read three, four, read four, , ", string.Join(", ", log));
        game.Hold(Key.D, 0.5);
        Assert.True(game.Hero.Transform.Position.X > startX + 1f);
    }
}
