/*
 * Scrolls a month of gift cards while keeping only those near the view active. Recycle derives the
 * wanted index range from the scroll offset, pools the cards outside it and fills the gaps from
 * that pool; it runs inside every jump and in each frame while the canvas is enabled.
 * CenterTodayGift jumps directly, while a card's request for a neighbour goes through GlideTo,
 * which jumps first and then animates the way there. Cards, caret and offset share one formula:
 * the centre of an index lies at 364 * (index + 1).
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The month's gifts as a horizontal strip. Only the cards in view exist; those that scroll out are pooled.</summary>
public sealed class OracleGiftStrip : Component
{
    /// <summary>The distance between two cards, and from each end of the strip to the centre of its outer card.</summary>
    const float _kElementWidth = 364f;

    const float _kGlideTime = 0.2f;

    /// <summary>The cards in view, in no particular order.</summary>
    readonly List<OracleGift> _scrollingElements = [];
    readonly Stack<OracleGift> _scrollingBuffer = [];

    ScrollView _prefScrollRect = null!;
    Rect _prefCaret = null!;
    Action<int> _onGiftClicked = null!;
    AnimX? _animGlide;

    static int GiftCount => LibOracle.I.GetTotalDailyGiftsCount();

    public static OracleGiftStrip Build(Rect parent, Spot spot, Action<int> onGiftClicked)
    {
        // One width more than there are gifts leaves the same margin at both ends: 30 gifts give
        // 364 * 31 = 11284, with the last centre at 10920.
        ScrollView scroll = parent.Scroll(spot, static view => view.Place(Left(0f, _kElementWidth * (GiftCount + 1), 1f), "Cards"));
        Rect caret = scroll.Content.Icon("icons/signs.svg#ArrowUp", 60f, Middle().Moved(0f, 328f)).Rect;
        return scroll.GameObject.Add<OracleGiftStrip>(strip =>
        {
            strip._prefScrollRect = scroll;
            strip._prefCaret = caret;
            strip._onGiftClicked = onGiftClicked;
        });
    }

    /// <summary>Prepares the cards again, centres today's gift and gives it the keyboard focus.</summary>
    public void CenterTodayGift()
    {
        int today = LibOracle.I.GetClaimedGiftCount();
        // Once every gift is claimed, today reaches GiftCount and has no card, so the caret hides
        // and the jump below stops at the last card.
        _prefCaret.GameObject.SetActive(today < GiftCount);
        Place(_prefCaret, today);
        // Recycle leaves cards that stay in view untouched, so they would keep showing their state
        // from before a claim.
        _scrollingElements.ForEach(static card => card.Prepare(card.Index));
        JumpTo(today.Min(GiftCount - 1));
    }

    protected override void OnFrame()
    {
        if (_prefScrollRect.Rect.Canvas!.Enabled)
        {
            Recycle();
        }
    }

    static void Place(Rect rect, int index)
    {
        rect.AnchorMin = rect.AnchorMax = new Vector2(0f, 0.5f);
        // Only X changes, so the caret keeps its own height.
        rect.AnchoredPosition = rect.AnchoredPosition with { X = _kElementWidth * (index + 1) };
    }

    Vector2 GetCenteringOffset(int index) => new(_kElementWidth * (index + 1) - _prefScrollRect.Rect.Size.X / 2f, 0f);

    void JumpTo(int index)
    {
        _animGlide?.Stop(AnimX.StopType.STOP);
        _prefScrollRect.Stop();
        _prefScrollRect.Offset = GetCenteringOffset(index);
        // The target card must exist before FindCard can hand it to the focus.
        Recycle();
        UserInterface.Current.Focus.Set(FindCard(index));
    }

    void GlideTo(int index)
    {
        if (index < 0 || index >= GiftCount)
        {
            return;
        }
        // Read before JumpTo stops a running glide, so that a quick second key press continues
        // from where the strip is now.
        Vector2 from = _prefScrollRect.Offset;
        JumpTo(index);
        Vector2 to = _prefScrollRect.Offset;
        if (Vector2.Distance(from, to) <= 1.5f * _kElementWidth)
        {
            // From further away the focused card would leave the view and be pooled.
            AnimX glide = _animGlide = new AnimX { length = _kGlideTime };
            glide.onUpdate = () => _prefScrollRect.Offset = Vector2.Lerp(from, to, glide.Progress.OutQuad());
            _prefScrollRect.Offset = from;
            glide.Play();
        }
    }

    void Recycle()
    {
        // Card i spans 364 * (i + 0.5) to 364 * (i + 1.5). An offset of 1000 gives floor(2.75 -
        // 0.5) = 2, and card 2 indeed spans 910 to 1274.
        int first = ((int)MathF.Floor(_prefScrollRect.Offset.X / _kElementWidth - 0.5f)).Clamp(0, GiftCount - 1);
        int last = (first + (_prefScrollRect.Rect.Size.X / _kElementWidth).ICeil()).Min(GiftCount - 1);
        // Runs backwards because RemoveAt shifts the later entries. Pooling comes before placing,
        // so that the cards just released can be reused below.
        for (int i = _scrollingElements.Count - 1; i >= 0; i--)
        {
            OracleGift card = _scrollingElements[i];
            if (card.Index < first || card.Index > last)
            {
                card.GameObject.SetActive(false);
                _scrollingBuffer.Push(card);
                _scrollingElements.RemoveAt(i);
            }
        }
        for (int index = first; index <= last; index++)
        {
            if (FindCard(index) == null)
            {
                PlaceElement(index);
            }
        }
    }

    OracleGift? FindCard(int index)
    {
        // A loop, because a lambda would allocate in every frame.
        foreach (OracleGift card in _scrollingElements)
        {
            if (card.Index == index)
            {
                return card;
            }
        }
        return null;
    }

    void PlaceElement(int index)
    {
        if (!_scrollingBuffer.TryPop(out OracleGift? card))
        {
            card = OracleGift.Build(_prefScrollRect.Content, hasFoot: true);
            // Set once per card, since a pooled card keeps its callbacks.
            card.onGiftClicked = _onGiftClicked;
            card.onNeighbourRequested = GlideTo;
        }
        card.GameObject.SetActive(true);
        card.Prepare(index);
        Place(card.Rect, index);
        _scrollingElements.Add(card);
    }
}
