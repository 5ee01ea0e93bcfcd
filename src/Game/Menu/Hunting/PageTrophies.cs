using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The endless horizontal road of rewards. A small pool of cards and marks is recycled as it scrolls.</summary>
public sealed class PageTrophies : Component
{
    /// <summary>The distance of one trophy on the rail.</summary>
    const float _kMarkSpacing = 124f;

    const float _kTrophySpacing = LibHunting.kTrophiesPerReward * _kMarkSpacing;
    const float _kRailStart = 132f;
    const float _kRailY = 812f;

    readonly List<HuntTrophy> _trophies = [];
    readonly List<TrophyMark> _marks = [];

    Action<HuntTrophy> _onClaim = null!;
    ScrollView _prefScroll = null!;
    Rect _prefItems = null!;
    Rect _prefStar = null!;
    Rect _prefStarRay = null!;

    /// <summary>The reward of the leftmost card, or -1 when all cards must be redrawn.</summary>
    int _firstIndex = -1;

    float ViewWidth => _prefScroll.Rect.Size.X;

    public static PageTrophies Build(Rect page, Action<HuntTrophy> onClaim)
    {
        Rect root = page.Place(Fill(), "TrophyRoad");
        return root.GameObject.Add<PageTrophies>(road =>
        {
            road._onClaim = onClaim;
            road._prefScroll = root.Scroll(Fill(), static view => view.Place(Left(0f, 1f, UserInterface.Height), "Road"));
            road.FillContent(road._prefScroll.Content);
        });
    }

    /// <summary>Scrolls the progress star to the centre.</summary>
    public void Open()
    {
        float offset = MathF.Max(PositionOf(LibHunting.Trophies) - ViewWidth / 2f, 0f);
        Extend(offset);
        _prefScroll.Stop();
        _prefScroll.Offset = new Vector2(offset, 0f);
        Refresh();
    }

    /// <summary>Shows the player's current progress, and focuses the card nearest to the star.</summary>
    public void Refresh()
    {
        UpdateProgressRay();
        _firstIndex = -1;
        UpdateInfiniteRects();
        int reached = (LibHunting.GetReachedRewardsCount() - 1).Max(0);
        Vector2 offset = _prefScroll.Offset;
        UserInterface.Current.Focus.Set(_trophies.MinBy(trophy => (trophy.index - reached).Abs()));
        _prefScroll.Offset = offset;
    }

    protected override void OnFrame() => UpdateInfiniteRects();

    /// <summary>The x of a number of trophies on the rail. The first trophy is a whole card away from the start.</summary>
    static float PositionOf(int trophies) => _kRailStart + (trophies > 0 ? _kTrophySpacing + (trophies - 1) * _kMarkSpacing : 0f);

    void FillContent(Rect content)
    {
        Color rail = Color.Parse("#07171e");
        content.Shade(rail, rail, AlongTop(22f, _kRailY - 11f, _kRailStart));
        _prefStarRay = content.Shade(Color.Parse("#ffd45e"), Color.Parse("#dd7f2e"), TopLeft(_kRailStart, _kRailY - 6f, 1f, 12f)).Rect;
        content.Icon(HuntInfo.kTrophy, 120f, TopLeft(_kRailStart - 60f, _kRailY - 60f));
        _prefItems = content.Place(Fill(), "Items");
        _prefStar = content.Place(TopLeft(0f, _kRailY + 96f, 1f, 1f), "Star");
        PageLight.Build(_prefStar, Middle(), PageLight.kGolden.Faded(0.8f), 120f);
        FloatingMotion.Add(_prefStar.Icon("icons/signs.svg#StarOn", 92f, Middle()).Rect, height: 6f, period: 1.8f);
    }

    /// <summary>Keeps road ahead of the view, so that scrolling never ends on the right.</summary>
    void Extend(float offset)
    {
        Rect content = _prefScroll.Content;
        if (content.Size.X < offset + 2f * ViewWidth)
        {
            content.Size = content.Size with { X = offset + 3f * ViewWidth };
        }
    }

    void UpdateProgressRay()
    {
        float progress = PositionOf(LibHunting.Trophies);
        _prefStar.AnchoredPosition = _prefStar.AnchoredPosition with { X = progress };
        _prefStarRay.Size = _prefStarRay.Size with { X = progress - _kRailStart };
    }

    void UpdateInfiniteRects()
    {
        float offset = _prefScroll.Offset.X;
        Extend(offset);
        // One card beyond each side of the view, for the arrow keys to move to.
        int first = ((offset - PositionOf(1)) / _kTrophySpacing - 1f).FloorToInt().Max(0);
        while (_trophies.Count < (ViewWidth / _kTrophySpacing).CeilToInt() + 4)
        {
            AddToPool();
            _firstIndex = -1;
        }
        if (first == _firstIndex)
        {
            return;
        }
        for (int index = first; index < first + _trophies.Count; index++)
        {
            // A reward keeps its card while it is in view, and with it the keyboard focus.
            int slot = index % _trophies.Count;
            if (_firstIndex < 0 || _trophies[slot].index != index)
            {
                ShowReward(slot, index);
            }
        }
        _firstIndex = first;
    }

    void AddToPool()
    {
        HuntTrophy trophy = HuntTrophy.Build(_prefItems, TopLeft(0f, 244f, 310f, 480f), _onClaim);
        trophy.Rect.Pivot = new Vector2(0.5f, 1f);
        _trophies.Add(trophy);
        for (int i = 0; i < LibHunting.kTrophiesPerReward; i++)
        {
            _marks.Add(TrophyMark.Build(_prefItems, TopLeft(0f, _kRailY)));
        }
    }

    void ShowReward(int slot, int index)
    {
        int required = LibHunting.GetRequiredTrophies(index);
        _trophies[slot].Show(index);
        MoveTo(_trophies[slot].Rect, required);
        for (int i = 0; i < LibHunting.kTrophiesPerReward; i++)
        {
            TrophyMark mark = _marks[slot * LibHunting.kTrophiesPerReward + i];
            mark.Show(required + i, hasNumber: i == 0 || required + i == LibHunting.Trophies);
            MoveTo(mark.Get<Rect>()!, required + i);
        }
    }

    static void MoveTo(Rect item, int trophies) => item.AnchoredPosition = item.AnchoredPosition with { X = PositionOf(trophies) };
}
