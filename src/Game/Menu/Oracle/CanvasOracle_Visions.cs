/*
 * Shows one button per vision type and animates them whenever the tab is enabled. Build fills the
 * list while its object is inactive, so OnEnabled finds the buttons ready once CanvasOracle
 * activates the tab.
 */
namespace Brimquaver.Menu;

/// <summary>The visions tab of the oracle page. Its buttons are refreshed each time the tab is enabled.</summary>
public sealed class CanvasOracle_Visions : Component
{
    const float _kGap = 16f;

    readonly List<OracleVisionButton> _prefBtns = [];

    public static CanvasOracle_Visions Build(Rect parent, Spot spot, CanvasOracle page)
    {
        Rect list = parent.Place(spot, "Visions");
        list.GameObject.SetActive(false);
        return list.GameObject.Add<CanvasOracle_Visions>(tab =>
        {
            foreach (LibOracle.VisionType type in LibOracle.VisionType.COUNT.ToList())
            {
                // The enum value is the row number, so row 2 starts two button heights and two
                // gaps (32) down.
                Spot row = Spot.AlongTop(OracleVisionButton.kHeight, (int)type * (OracleVisionButton.kHeight + _kGap));
                OracleVisionButton button = OracleVisionButton.Build(list, row, type);
                button.Init(page, page.OnReputationGained);
                tab._prefBtns.Add(button);
            }
        });
    }

    protected override void OnEnabled() => _prefBtns.ForEach(static button => button.Show(isAnimated: true));
}
