using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>
/// Shows the progress toward unlocking the world's bosses, with one segment and milestone icon for each. Once all are unlocked, the bar
/// fills again in gold for the champions.
/// </summary>
public sealed class BossUnlockBar : Component
{
    const float _kSegmentWidth = 200f;

    /// <summary>Kept free on each side of the page for the hero's bars.</summary>
    const float _kSideMargin = 480f;

    const float _kHeight = 34f;
    const float _kSignSize = 74f;
    const float _kFlashTime = 0.8f;

    /// <summary>Seconds from the bar's flash until its milestone lights up.</summary>
    const float _kMilestoneDelay = 0.25f;

    const string _kBossIcon = "icons/signs.svg#Leader";
    const string _kChampionIcon = "icons/signs.svg#Champion";

    static readonly Color _kBossLight = Color.Parse("#ff7a6a");

    readonly List<Image> _milestones = [];

    ProgressBar _prefRegular = null!;
    ProgressBar _prefGolden = null!;

    public static BossUnlockBar Build(Rect page, Spot spot)
    {
        Rect bar = page.Place(spot with { Size = new Vector2(_kSegmentWidth, _kHeight) }, "BossUnlockBar");
        ProgressBar regular = bar.Bar("life", 0f, Fill());
        ProgressBar golden = regular.Get<Rect>()!.Picture("bar.svg#gold", Fill()).Rect.GameObject.Add<ProgressBar>(static made =>
        {
            made.Fill = made.Get<Image>()!;
            made.Jump(0f);
        });
        return bar.GameObject.Add<BossUnlockBar>(made =>
        {
            made._prefRegular = regular;
            made._prefGolden = golden;
        });
    }

    /// <param name="totalCount">The number of bosses in the world.</param>
    /// <param name="unlockedCount">The number of bosses already defeated.</param>
    public void Prepare(int totalCount, int unlockedCount)
    {
        Rect bar = Get<Rect>()!;
        for (int i = 0; i < totalCount; i++)
        {
            Image milestone = bar.Icon("control.svg#medal_plain", _kSignSize, Middle());
            milestone.Rect.AnchorMin = milestone.Rect.AnchorMax = new Vector2((i + 1f) / totalCount, 0.5f);
            milestone.Rect.Icon(_kBossIcon, _kSignSize * 0.6f, Middle());
            _milestones.Add(milestone);
            if (i < unlockedCount)
            {
                UnlockRegular(milestone);
            }
        }
        SetProgress(0f);
    }

    /// <param name="progress">0 to 1 for the regular bosses, 1 to 2 for the champions.</param>
    public void SetProgress(float progress)
    {
        _prefRegular.Value = progress;
        _prefGolden.Value = progress - 1f;
    }

    /// <summary>Flashes the bar, then lights a milestone.</summary>
    public void Highlight(int index, bool isRegular)
    {
        Rect bar = Get<Rect>()!;
        bar.FlashLight(GetLight(isRegular), new Vector2(bar.Size.X * 0.65f, _kHeight * 1.4f), _kFlashTime);
        if (_milestones.Get(index) is { } milestone)
        {
            this.Delay(_kMilestoneDelay, () => Animate(milestone, isRegular), isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    protected override void OnFrame()
    {
        Rect bar = Get<Rect>()!;
        bar.Size = new Vector2(MathF.Min(_kSegmentWidth * _milestones.Count.Max(1), bar.Parent!.Size.X - 2f * _kSideMargin), _kHeight);
    }

    static Color GetLight(bool isRegular) => isRegular ? _kBossLight : PageLight.kGolden;

    static void Animate(Image milestone, bool isRegular)
    {
        UnlockRegular(milestone);
        if (!isRegular)
        {
            milestone.Transform.Children[0].Get<Image>()!.Picture = UserInterface.Current.Kit.Find(_kChampionIcon);
        }
        milestone.Rect.FlashLight(GetLight(isRegular), new Vector2(_kSignSize * 1.1f), _kFlashTime);
        new AnimXScale(0.5f, milestone.Rect.Transform, 2.4f, 1f, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false).Play();
    }

    static void UnlockRegular(Image milestone) => milestone.Picture = UserInterface.Current.Kit.Find("control.svg#medal");
}
