namespace Brimquaver.Menu;

/// <summary>A page of the menu. One is shown at a time, and <see cref="MenuController"/> leads from one to the next.</summary>
public abstract class CanvasMenuPage : CanvasSingleton
{
    /// <summary>What the player may want to spend here. The bar on top shows it.</summary>
    public List<LibCurrency.Type> prefDisplayCurrencies = [];

    /// <summary>They stand below each other, where the page needs the room beside them.</summary>
    public bool prefIsCurrenciesVertical;

    /// <summary>Where the way back leads. A page that was opened by itself has none.</summary>
    [Fresh]
    public CanvasMenuPage? prevPage;

    public virtual List<LibCurrency.Type> GetDisplayCurrencies() => prefDisplayCurrencies;

    public virtual void OnBackBtnClicked()
    {
        if (prevPage.Exists())
        {
            MenuController.I?.ShowPage(prevPage);
        }
    }

    /// <summary>Makes a page, hidden until somebody opens it.</summary>
    protected static void Build<T>(Action<T, Rect> fill) where T : CanvasMenuPage, new()
    {
        Canvas.Build(typeof(T).Name, order: 0, page => page.GameObject.Add<T>(made => fill(made, page))).Enabled = false;
    }

    /// <summary>The button back and the name of the page.</summary>
    protected void AddHeader(Rect page, string title)
    {
        BackButton.Build(page, OnBackBtnClicked);
        page.Title(title, 68f, Spot.TopLeft(192f, 36f, 760f, 84f));
    }
}
