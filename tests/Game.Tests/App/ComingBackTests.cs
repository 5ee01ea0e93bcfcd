/*
 * Follows one adventure across two runs of the game that share the same in-memory files. The first
 * run begins the adventure and finishes a portal, and disposing it closes the game mid-adventure.
 * The second run must come up in the next level by itself, and giving up there must pay the souls
 * and end the adventure.
 */
namespace Brimquaver.App.Tests;

public class ComingBackTests
{
    /// <summary>Into an adventure, out of the game in the middle of it, back again, and out to the menu.</summary>
    [Fact]
    public void AnAdventureGoesOnWithTheNextStartAndIsPaidInTheEnd()
    {
        MemoryFiles files = new();
        using (HeadlessGame play = new(files: files))
        {
            play.Play(1);
            Assert.Equal(("Menu", Account.StatusType.LOADED, 20), (play.Host.Loop.Scenes.Current.Name, Account.I.Status, LibCurrency.I.SoulSeekers));
            Assert.True(Adventure.I.TryBegin());
            // The level is loaded from the callback of the flush, not directly after TryBegin.
            Account.I.FlushTransactions(static () => SceneSwitch.LoadLevel(G.LevelContext.Type.ADVENTURE, isFirstLoad: false));
            play.Play(0.5);
            play.ReadStory();
            play.Play(4);
            Assert.Equal(("SceneLevel", "brw_survival", true), (play.Host.Loop.Scenes.Current.Name, G.levelMeta!.baseFileName, play.Hero.IsAlive));
            Adventure.I.FinishPortal(souls: 900, shards: 0, coins: 0, milestonesCount: 1);
        }
        using (HeadlessGame play = new(files: files))
        {
            play.Play(3);
            play.ReadStory();
            play.Play(3);
            Assert.Equal(("SceneLevel", "brw_boss", true), (play.Host.Loop.Scenes.Current.Name, G.levelMeta!.baseFileName, play.Hero.IsAlive));
            ((LevelController)GameController.I!).OnGivenUp();
            play.Play(1.5);
            play.PassPortal();
            // The 900 souls were earned in the first run, so they had to survive in the files to
            // be paid here.
            Assert.Equal(("Menu", 900, false), (play.Host.Loop.Scenes.Current.Name, LibCurrency.I.Souls, Adventure.I.IsActive()));
        }
    }
}
