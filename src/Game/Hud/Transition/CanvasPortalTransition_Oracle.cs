using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>Shows the last level's progress on the oracle's visions. Their rewards are claimed in the menu.</summary>
public sealed class CanvasPortalTransition_Oracle : Component
{
    const float _kGap = 20f;

    List<OracleVisionButton> _prefBtnsVisions = [];

    public static CanvasPortalTransition_Oracle Build(Rect page)
    {
        Rect root = page.Place(Fill(), "Visions");
        List<LibOracle.VisionType> types = LibOracle.VisionType.COUNT.ToList();
        return root.GameObject.Add<CanvasPortalTransition_Oracle>(oracle => oracle._prefBtnsVisions = [.. types.Select(AddVision)]);

        OracleVisionButton AddVision(LibOracle.VisionType type, int index)
        {
            float down = (index - (types.Count - 1) / 2f) * (OracleVisionButton.kHeight + _kGap);
            // The screen's center must fall between two rows, or key presses would not reach the page's click area.
            return OracleVisionButton.Build(root, Middle(864f, OracleVisionButton.kHeight).Moved(-220f, down), type);
        }
    }

    public void Show()
    {
        GameObject.SetActive(true);
        foreach ((int index, OracleVisionButton vision) in _prefBtnsVisions.Index())
        {
            vision.Show(isAnimated: true);
            vision.Get<Rect>()!.SlideIn(new Vector2(160f, 0f), delay: 0.05f * index);
        }
    }

    /// <summary>Slides the visions away and deactivates them after half a second.</summary>
    public void Hide() => Get<Rect>()!.SlideOut(new Vector2(-160f, 0f), time: 0.5f);
}
