namespace Brimquaver.Menu;

/// <summary>Shows the chapters of the current mode on a rail. The player claims their rewards and picks one to play.</summary>
public sealed partial class CanvasChapterRewards : CanvasMenuPage
{
    /// <summary>How fast the rail closes the distance to the chapter that the keyboard has reached, per second.</summary>
    const float _kGlideRate = 12f;

    /// <summary>The elements that cover the window, in scroll order.</summary>
    readonly List<ScrollElement> _railElements = [];

    /// <summary>Inactive elements that wait to be reused.</summary>
    readonly List<ScrollElement> _elementsBuffer = [];

    float _canvasWidth;
    Control? _lastFocus;
    float? _glideTarget;

    public static CanvasChapterRewards? I => GetOrBuild<CanvasChapterRewards>(static (rewards, page) => rewards.Fill(page));

    /// <summary>The distance scrolled. The element at a multiple of the element width is centred.</summary>
    float Offset
    {
        get => _prefScrollRect.Offset.X;
        set => _prefScrollRect.Offset = new Vector2(value, 0f);
    }

    public override List<LibCurrency.Type> GetDisplayCurrencies()
    {
        return [.. GroupChapterReward.GetRewards(chapterIndex: 0).Take(2).Select(static reward => reward.GetCurrency()!.type)];
    }

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        _prefScrollRect.Enabled = isVisible;
        if (!isVisible)
        {
            return;
        }
        _prefTitle.Text = ModeStyle.CurrentTitle;
        Measure();
        int chapter = GetReachedChapter();
        _prefRailFiller.Size = _prefRailFiller.Size with { X = ChapterRail.GetScrollIndex(chapter) * _kElementWidth };
        if (HasUnclaimedRewardsBefore(chapter))
        {
            chapter--;
        }
        int scrollIndex = ChapterRail.GetScrollIndex(chapter);
        Offset = scrollIndex * _kElementWidth;
        _glideTarget = null;
        RefreshVisible();
        RefillRail();
        _lastFocus = _railElements.Find(element => element.Index == scrollIndex)!.Reward!.DefaultButton;
        UserInterface.Current.Focus.Set(_lastFocus);
    }

    public void RefreshVisible() => _railElements.ForEach(static element => element.Prepare());

    protected override void OnFrame()
    {
        if (IsOpen)
        {
            Measure();
            FollowKeyboard();
            RefillRail();
        }
    }

    /// <summary>The first chapter that is not completed; in turbo mode, the one that pays.</summary>
    static int GetReachedChapter()
    {
        int completed = LibAdventure.I.GetCompletedChaptersCount();
        return Math.Clamp(Adventure.I.Mode == Adventure.ModeType.TURBO ? completed - 1 : completed, 0, ChapterRail.kChaptersCount - 1);
    }

    static bool HasUnclaimedRewardsBefore(int chapter)
    {
        return Adventure.I.Mode != Adventure.ModeType.TURBO && !LibAdventure.I.IsChapterRewardClaimed(chapter * LibAdventure.kRewardsPerChapter - 1);
    }

    /// <summary>Fits the content to the window. The centred element stays centred.</summary>
    void Measure()
    {
        float width = GetCanvas().Rect.Size.X;
        if (width == _canvasWidth)
        {
            return;
        }
        _canvasWidth = width;
        Rect content = _prefScrollRect.Content;
        content.Size = content.Size with { X = width + (ChapterRail.kElementsCount - 1) * _kElementWidth };
        _prefOrigin.AnchoredPosition = _prefOrigin.AnchoredPosition with { X = width / 2f };
        _prefRail.Size = _prefRail.Size with { X = content.Size.X };
    }

    /// <summary>Centres the chapter that the arrow keys have moved to.</summary>
    void FollowKeyboard()
    {
        Focus focus = UserInterface.Current.Focus;
        if (!focus.IsVisible)
        {
            _glideTarget = null;
            return;
        }
        if (focus.Current != _lastFocus)
        {
            _lastFocus = focus.Current;
            _glideTarget = _lastFocus?.GameObject.GetAbove<GroupChapterReward>()?.Get<Rect>()!.AnchoredPosition.X;
        }
        if (_glideTarget is { } target)
        {
            bool isThere = MathF.Abs(target - Offset) < 1f;
            Offset = isThere ? target : float.Lerp(target, Offset, MathF.Exp(-_kGlideRate * Time.Delta));
            _glideTarget = isThere ? null : target;
        }
    }

    /// <summary>Parks the elements that have left the window and places those that have entered it.</summary>
    void RefillRail()
    {
        float center = Offset / _kElementWidth;
        // One more on each side, so that the arrow keys find the chapter behind a milestone.
        float reach = _canvasWidth / 2f / _kElementWidth + 1f;
        int first = Math.Max((int)MathF.Ceiling(center - reach), 0);
        int last = Math.Min((int)(center + reach), ChapterRail.kElementsCount - 1);
        for (int i = _railElements.Count - 1; i >= 0; i--)
        {
            if (_railElements[i].Index < first || _railElements[i].Index > last)
            {
                _railElements[i].Rect.GameObject.SetActive(false);
                _elementsBuffer.Add(_railElements[i]);
                _railElements.RemoveAt(i);
            }
        }
        if (_railElements.Count == 0)
        {
            PlaceElement(first, isLeft: true);
        }
        while (_railElements[0].Index > first)
        {
            PlaceElement(_railElements[0].Index - 1, isLeft: true);
        }
        while (_railElements[^1].Index < last)
        {
            PlaceElement(_railElements[^1].Index + 1, isLeft: false);
        }
        foreach (ScrollElement element in _railElements)
        {
            element.Reward?.SetEmphasis(1f - MathF.Min(MathF.Abs(element.Index - center), 1f));
        }
    }

    void PlaceElement(int scrollIndex, bool isLeft)
    {
        bool isMilestone = ChapterRail.GetWorld(scrollIndex) != null;
        ScrollElement element = _elementsBuffer.Find(parked => parked.WorldMilestone != null == isMilestone) ?? BuildElement(isMilestone);
        _elementsBuffer.Remove(element);
        _railElements.Insert(isLeft ? 0 : _railElements.Count, element);
        element.Index = scrollIndex;
        element.Rect.AnchoredPosition = element.Rect.AnchoredPosition with { X = scrollIndex * _kElementWidth };
        element.Rect.GameObject.SetActive(true);
        element.Prepare();
    }

    /// <summary>A place on the rail. It holds either a chapter or a milestone.</summary>
    sealed class ScrollElement(Rect rect)
    {
        public Rect Rect => rect;

        public GroupChapterReward? Reward { get; init; }

        public ChapterWorldMilestone? WorldMilestone { get; init; }

        public int Index { get; set; }

        public void Prepare()
        {
            Reward?.Prepare(ChapterRail.GetChapter(Index));
            WorldMilestone?.Prepare(ChapterRail.GetWorld(Index)!.Value);
        }
    }
}
