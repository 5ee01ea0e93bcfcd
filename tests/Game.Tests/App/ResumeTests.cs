/*
 * Checks that closing the game loses neither the place nor the earnings of an adventure. Two
 * headless games run one after the other on the same MemoryFiles, so the second sees only what the
 * first one saved. The first stops after a finished portal, and the second has to open the
 * following level without passing through a new TryBegin.
 */
namespace Brimquaver.App.Tests;

/// <summary>Tests resuming an adventure after the game was closed.</summary>
public class ResumeTests
{
    [Fact]
    public void AnAdventureResumesAfterARestartAndPaysWhenGivenUp()
    {
        MemoryFiles files = new();
        using (HeadlessGame game = new(files: files))
        {
            game.Play(1);
            Assert.Equal(("Menu", Account.StatusType.LOADED, 20), (game.Host.Loop.Scenes.Current.Name, Account.I.Status, LibCurrency.I.SoulSeekers));
            Assert.True(Adventure.I.TryBegin());
            Account.I.FlushTransactions(static () => SceneSwitch.LoadLevel(G.LevelContext.Type.ADVENTURE, isFirstLoad: false));
            // Time must pass for the scene to load before the story can be read, and again
            // afterwards for the hero to appear.
            game.Play(0.5);
            game.ReadStory();
            game.Play(4);
            Assert.Equal(("SceneLevel", "brw_survival", true), (game.Host.Loop.Scenes.Current.Name, G.levelMeta!.baseFileName, game.Hero.IsAlive));
            // Records the portal's earnings and moves the adventure on from brw_survival, which is
            // why the next run opens brw_boss.
            Adventure.I.FinishPortal(souls: 900, shards: 0, coins: 0, milestonesCount: 1);
        }
        using (HeadlessGame game = new(files: files))
        {
            game.Play(3);
            game.ReadStory();
            game.Play(3);
            Assert.Equal(("SceneLevel", "brw_boss", true), (game.Host.Loop.Scenes.Current.Name, G.levelMeta!.baseFileName, game.Hero.IsAlive));
            ((LevelController)GameController.I!).OnGivenUp();
            game.Play(1.5);
            game.PassPortal();
            // Giving up ends the adventure but still pays the 900 souls of the finished portal.
            Assert.Equal(("Menu", 900, false), (game.Host.Loop.Scenes.Current.Name, LibCurrency.I.Souls, Adventure.I.IsActive()));
        }
    }
}
