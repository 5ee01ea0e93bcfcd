namespace Brimquaver.Testing;

// Steps into a hunt.
public partial class HeadlessGame
{
    /// <summary>Starts the current part of a hunt from the menu, without checking for cards, and waits for its squad page.</summary>
    public void StartHunt(LibHunting.Type type)
    {
        LibHunting.I.SetupLevelMeta(type);
        LibHunting.I.GetData(type).RemoveLife();
        MenuController.I!.LoadLevel(G.LevelContext.Type.HUNTING);
        WaitForScene(SceneSwitch.kSceneLevel);
        Play(1.5);
    }

    /// <summary>Plays until a scene has started. The cloud replies on another thread, so this also waits in real time.</summary>
    public void WaitForScene(string name)
    {
        for (int tries = 0; tries < 1000 && SceneName != name; tries++)
        {
            Thread.Sleep(1);
            Play(0.05);
        }
        Require(SceneName == name, $"The scene {name} did not start.");
    }

    /// <summary>Completes the selection on the open squad or boost page: of each group, the last cards stay selected.</summary>
    public void SelectHuntCards() => FindAll<SelectableCard>().ForEach(static card => card.Click());

    /// <summary>Passes the squad and boost pages. The hero has not entered yet.</summary>
    public void PassHuntPages()
    {
        for (int page = 0; page < 2; page++)
        {
            SelectHuntCards();
            CanvasHuntingLevel.I!.OnActionBtnPressed();
        }
    }
}
