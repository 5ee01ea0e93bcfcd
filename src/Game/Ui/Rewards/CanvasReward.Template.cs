/*
 * Builds the reward screen's elements when CanvasReward.I finds no instance, and stores them in
 * the component. The slots are reused for each page of rewards: AnimateNextReward clears,
 * positions and fills them.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

// The layout of the reward screen.
public sealed partial class CanvasReward
{
    const int _kOrder = 40;
    /// <summary>
    /// AnimateNextReward centers the row: three rewards stand at -450, 0 and 450, two at -225 and
    /// 225.
    /// </summary>
    const float _kSlotDistance = 450f;

    Label _prefTitle = null!;
    GameObject _prefHint = null!;
    Button _prefClickArea = null!;
    List<GroupReward> _prefSlots = [];

    static void Fill(Rect page)
    {
        Burst.Build(page);
        Label title = page.Title("", 120f, Top(70f, 1400f, 180f));
        Rect slots = page.Place(Middle(10f, 10f).Moved(0f, -10f), "Slots");
        List<GroupReward> groups = [.. Enumerable.Range(0, _kRewardsPerPage).Select(_ => GroupReward.Build(slots))];
        Rect hint = TapHint.Build(page);
        page.GameObject.Add<CanvasReward>(canvas =>
        {
            canvas._prefTitle = title;
            canvas._prefHint = hint.GameObject;
            canvas._prefSlots = groups;
            canvas._prefClickArea = page.PressArea(canvas.OnClicked);
            canvas._prefClickArea.GameObject.Add<BackButton>();
        });
    }
}
