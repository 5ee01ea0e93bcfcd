/*
 * Shows four consecutive rewards of the trophy road on a vertical rail, with a coloured ray that
 * grows up to the player's current trophies. Build lays out the fixed parts and leaves the steps
 * empty; Refresh then picks the window of rewards, fills each step through ShowStep and sets the
 * ray's height and the badge. Refresh has to be called again whenever trophies or claims change,
 * because nothing here listens for changes. The list of steps runs from the bottom up, and the
 * layout and the ray share the same rail constants, so they must be changed together.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A panel with the next few rewards of the trophy road, from the bottom up, and the button that opens the road.</summary>
public sealed class TrophyRoadPreview : Component
{
    const int _kSteps = 4;
    const float _kStepPitch = 146f;

    /// <summary>The centre of the lowest step, from the top of the panel.</summary>
    const float _kFirstStepY = 604f;

    const float _kRailX = 100f;
    /// <summary>
    /// The foot of the rail, from the top of the panel. It lies 86 below the centre of the lowest
    /// step (690 - 604).
    /// </summary>
    const float _kRailEnd = 690f;

    readonly List<Step> _steps = [];

    Rect _prefRay = null!;
    ButtonNotification _prefBadge = null!;

    public Button RoadButton { get; private set; } = null!;

    public static TrophyRoadPreview Build(Rect parent, Spot spot, Action onOpen)
    {
        Rect panel = parent.Panel(spot);
        return panel.GameObject.Add<TrophyRoadPreview>(preview =>
        {
            panel.PressArea(onOpen).TakesKeys = false;
            panel.Bold(G.lang.rewards, 44f, Top(28f, 480f, 60f));
            Color rail = Color.Parse("#07171e");
            // The rail runs from its foot to the centre of the top step: 86 + 3 * 146 = 524, which
            // ends at 690 - 524 = 166, the y of the fourth step.
            float railLength = _kRailEnd - _kFirstStepY + (_kSteps - 1) * _kStepPitch;
            panel.Shade(rail, rail, BottomLeft(_kRailX - 8f, spot.Size.Y - _kRailEnd, 16f, railLength));
            // The ray has the same foot as the rail and is half as wide. Its height of 1 is only a
            // start value that Refresh replaces.
            preview._prefRay = panel.Shade(Color.Parse("#ffd45e"), Color.Parse("#dd7f2e"), BottomLeft(_kRailX - 4f, spot.Size.Y - _kRailEnd, 8f, 1f)).Rect;
            for (int i = 0; i < _kSteps; i++)
            {
                // Each further step lies higher, so a step's place in the list is also its offset
                // from the first reward shown.
                preview._steps.Add(BuildStep(panel, _kFirstStepY - i * _kStepPitch));
            }
            preview.RoadButton = panel.Button(ButtonKind.Plain, Bottom(32f, 460f, 100f), G.lang.trophyRoad, HuntInfo.kTrophy, 36f, onOpen);
            preview._prefBadge = preview.RoadButton.Rect.Badge(0);
        });
    }

    public void Refresh()
    {
        int reached = LibHunting.GetReachedRewardsCount();
        // Keeps up to two reached rewards in view below the coming ones: 5 reached gives first = 3
        // and shows indices 3 to 6, while 0, 1 or 2 reached gives first = 0.
        int first = (reached - 2).Max(0);
        _steps.ForIntEach((i, step) => ShowStep(step, first + i));
        // Progress above the lowest step, counted in steps. It divides by one fixed distance, so
        // the ray meets the marks only while neighbouring rewards are kTrophiesPerReward apart.
        float steps = (LibHunting.Trophies - LibHunting.GetRequiredTrophies(first)).F() / LibHunting.kTrophiesPerReward;
        // The 86 below the lowest step is added in full once a reward is reached. At 1.5 steps the
        // ray is 86 + 1.5 * 146 = 305 high; before the first reward it has no height at all.
        _prefRay.Size = _prefRay.Size with { Y = reached == 0 ? 0f : _kRailEnd - _kFirstStepY + steps * _kStepPitch };
        _prefBadge.Count = LibHunting.I.GetUnclaimedRewardsCount();
    }

    static Step BuildStep(Rect panel, float y)
    {
        // The plate is 108 high, so y - 54 centres it on the same y as its mark.
        Rect plate = panel.Plate("counter", TopRight(44f, y - 54f, 364f, 108f), 1f);
        CurrencyCounter reward = CurrencyCounter.Build(plate, Left(28f), 76f);
        reward.prefCountFormatStr = "x{0}";
        // ShowStep fades the reward through this group and expects to find it.
        reward.GameObject.Add<Group>();
        return new Step(TrophyMark.Build(panel, TopLeft(_kRailX, y)), plate.Get<Image>()!, reward, plate.Icon("icons/signs.svg#Check", 54f, Right(26f)));
    }

    static void ShowStep(Step step, int index)
    {
        (LibCurrency.Counter reward, bool isClaimed, int required) = LibHunting.I.GetRewardInfo(index);
        step.Mark.Show(required, hasNumber: true);
        // A claimable reward gets the bright plate. Reached but claimed ones return to the plain
        // plate and are told apart by the check and the faded counter.
        step.Plate.Picture = UserInterface.Current.Kit.Find(LibHunting.I.CanClaimReward(index) ? "plate.svg#row_on" : "plate.svg#counter");
        step.Reward.SetData(reward);
        step.Reward.Get<Group>()!.Alpha = isClaimed ? 0.5f : 1f;
        step.Check.Enabled = isClaimed;
    }

    /// <summary>The UI elements of one reward step.</summary>
    sealed record Step(TrophyMark Mark, Image Plate, CurrencyCounter Reward, Image Check);
}
