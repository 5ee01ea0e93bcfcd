namespace Brimquaver.Hud;

/// <summary>A panel of developer buttons. It is switched off in the game: it removes itself when it is created.</summary>
public sealed class OverlayDevPanel : MonoSingleton
{
    public Button _prefBtnPrototype = null!;

    /// <summary>Adds a copy of the prototype button.</summary>
    public void AddAction(string text, Action act)
    {
        Button button = _prefBtnPrototype.GameObject.Copy().Get<Button>()!;
        button.Caption!.Text = text;
        button.Does(act);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GameObject.Destroy();
    }
}
