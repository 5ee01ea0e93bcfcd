/*
 * Builds a page with one button for each listed vision type, and keeps the buttons so that Show
 * can animate their progress.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>What the last level has done for the oracle's visions. They are claimed in the menu.</summary>
public sealed class CanvasPortalTransition_Oracle : Component
{
    List<OracleVisionButton> _prefBtnsVisions = [];

    public static CanvasPortalTransition_Oracle Build(Rect page)
    {
        Rect whole = page.Place(Fill(), "Visions");
        whole.Title(G.lang.visions, 84f, Top(60f, 1200f, 110f));
        Rect column = whole.Column(24f, Middle().Moved(-230f, 40f));
        List<LibOracle.VisionType> types = LibOracle.VisionType.COUNT.ToList();
        // The buttons are created here in the order of the types and stored at once, so Show has
        // them as soon as Build returns.
        return whole.GameObject.Add<CanvasPortalTransition_Oracle>(
            oracle => oracle._prefBtnsVisions = [.. types.Select(type => OracleVisionButton.Build(column, Next(), type))]);
    }

    public void Show()
    {
        // The page is activated first, before its buttons are told to animate.
        GameObject.SetActive(true);
        _prefBtnsVisions.ForEach(static vision => vision.Show(isAnimated: true));
    }
}
