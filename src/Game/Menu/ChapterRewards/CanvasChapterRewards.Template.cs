/*
 * Lays out the chapter page: backdrop, scroll view, rail, its filled part and the title. Fill runs
 * once, when the page is built, and leaves widths of 1 and an empty title, which Measure and
 * SetVisible replace later. BuildElement adds rail elements on demand, when PlaceElement finds no
 * parked one of the right kind.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

public sealed partial class CanvasChapterRewards
{
    const float _kElementWidth = 530f;
    const float _kViewTop = 124f;
    const float _kViewHeight = UserInterface.Height - _kViewTop;

    /// <summary>From the top of the view to the middle of the rail.</summary>
    const float _kRailY = 846f;

    Label _prefTitle = null!;
    ScrollView _prefScrollRect = null!;
    Rect _prefRail = null!;
    Rect _prefRailFiller = null!;

    /// <summary>The position of the rail's first element, relative to which all others are placed.</summary>
    Rect _prefOrigin = null!;

    void Fill(Rect page)
    {
        PageBackdrop.Dusk(page, Color.Parse("#0b2430"), top: 0.7f, middle: 0.55f, foot: 0.85f);
        _prefScrollRect = page.Scroll(Spot.Fill(new Edges(0f, _kViewTop, 0f, 0f)), static view => view.Place(Left(0f, 1f, _kViewHeight), "Content"));
        Rect content = _prefScrollRect.Content;
        Color night = Color.Parse("#07171e");
        // Starting 9 above the rail's middle centres the thickness of 18 on it.
        _prefRail = content.Shade(night, night, TopLeft(0f, _kRailY - 9f, 1f, 18f)).Rect;
        // Measure moves this point to half the window's width, which centres element 0 at offset
        // 0. The filler and the elements are its children and move along.
        _prefOrigin = content.Place(TopLeft(0f, _kRailY, 1f, 1f), "Origin");
        _prefRailFiller = _prefOrigin.Shade(Color.Parse("#ffd45e"), Color.Parse("#dd7f2e"), Left(0f, 1f, 10f)).Rect;
        _prefTitle = AddHeader(page, "");
    }

    ScrollElement BuildElement(bool isMilestone)
    {
        Rect rect = _prefOrigin.Place(Middle(1f, 1f), "Element");
        // The kind is fixed at creation, so a parked chapter card can't be reused as a milestone.
        return isMilestone
            ? new ScrollElement(rect) { WorldMilestone = ChapterWorldMilestone.Build(rect) }
            : new ScrollElement(rect) { Reward = GroupChapterReward.Build(rect) };
    }
}
