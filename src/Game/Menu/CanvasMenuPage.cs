namespace Brimquaver.Menu;

/// <summary>A full-screen page of the menu. <see cref="MenuController"/> shows one at a time.</summary>
public abstract class CanvasMenuPage : CanvasSingleton
{
    /// <summary>The currencies that the top bar shows on this page.</summary>
    public List<LibCurrency.Type> prefDisplayCurrencies = [];

    /// <summary>True to stack the currencies vertically, for pages that need the width.</summary>
    public bool prefIsCurrenciesVertical;

    /// <summary>The page that the back button returns to. Set by <see cref="MenuController.ShowNextPage"/>, otherwise null.</summary>
    [Fresh]
    public CanvasMenuPage? prevPage;

    /// <summary>False while another page is current, and while a reward screen has hidden this one.</summary>
    public bool IsOpen => GetCanvas().Enabled;

    public virtual List<LibCurrency.Type> GetDisplayCurrencies() => prefDisplayCurrencies;

    public virtual void OnBackBtnClicked()
    {
        if (prevPage.Exists())
        {
            MenuController.I?.ShowPage(prevPage);
        }
    }

    /// <summary>Returns the scene's page of that type and builds it on first use. Null outside the menu.</summary>
    /// <remarks>A page built this way is shown before its first frame: set it up in <paramref name="fill"/> or in SetVisible.</remarks>
    protected static T? GetOrBuild<T>(Action<T, Rect> fill) where T : CanvasMenuPage, new()
    {
        if (GetInstance<T>() == null && MenuController.I != null)
        {
            Build(fill);
        }
        return GetInstance<T>();
    }

    /// <summary>Builds a page, hidden.</summary>
    protected static void Build<T>(Action<T, Rect> fill) where T : CanvasMenuPage, new()
    {
        Canvas.Build(typeof(T).Name, order: 0, page =>
        {
            // The cover makes the canvas modal for the keyboard and gives it its own focus.
            page.Cover();
            page.GameObject.Add<T>(made => fill(made, page));
        }).Enabled = false;
    }

    /// <summary>Adds the back button and the page's title, and returns the title.</summary>
    protected Label AddHeader(Rect page, string title)
    {
        BackButton.Build(page, OnBackBtnClicked);
        return page.Title(title, 68f, Spot.TopLeft(192f, 36f, 760f, 84f));
    }
}
