/*
 * Builds a chapter card with its mark on the rail, and switches its looks. Fill runs once from
 * Build; afterwards ShowLock sets the locked or open look, and SetEmphasis scales and lights the
 * card by its distance from the centre. SetEmphasis reads the lock's active state, so a change of
 * lock reaches the light at the next SetEmphasis call. RefillRail makes that call for each placed
 * element on every frame while the page is open.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

public sealed partial class GroupChapterReward
{
    const float _kWidth = 520f;
    const float _kHeight = 740f;
    const float _kTextWidth = 450f;
    const float _kIconSize = 186f;
    const float _kIconTop = 146f;

    /// <summary>A locked card has no rewards, so its icon moves to the middle.</summary>
    const float _kLockedIconTop = (_kHeight - _kIconSize) / 2f;

    /// <summary>The size of a card beside the centred one.</summary>
    const float _kSideScale = 0.86f;

    /// <summary>
    /// Filled once by Fill, in the order of a chapter's rewards.
    /// </summary>
    readonly List<ChapterProgressReward> _prefRewards = [];

    Image _prefCard = null!;
    Image _prefLitCard = null!;
    PageLight _prefGlow = null!;
    Label _prefTitle = null!;
    Label _prefSubtitle = null!;
    Image _prefChapterIcon = null!;
    Image _prefLock = null!;
    Rect _prefRewardsGroup = null!;
    Label _prefNextRewardText = null!;
    Button _prefClaimButton = null!;
    Button _prefSelectButton = null!;
    Image _prefMark = null!;
    Label _prefNumber = null!;

    /// <param name="anchor">A point on the rail.</param>
    public static GroupChapterReward Build(Rect anchor) => anchor.GameObject.Add<GroupChapterReward>(group => group.Fill(anchor));

    /// <param name="emphasis">1 for the centred card, 0 from one place beside it.</param>
    public void SetEmphasis(float emphasis)
    {
        // Halfway between two places, emphasis 0.5 gives a scale of 0.93. The mark, the number and
        // the glow hang on the anchor rather than on the card, so they keep their size.
        _prefCard.Transform.LocalScale = new Vector2(float.Lerp(_kSideScale, 1f, emphasis));
        // A locked card still grows towards the centre but gets no light.
        float light = _prefLock.GameObject.IsActiveSelf ? 0f : emphasis;
        _prefLitCard.Tint = Color.White.Faded(light);
        _prefGlow.Color = PageLight.kWarm.Faded(0.4f * light);
    }

    void Fill(Rect anchor)
    {
        // The centre lies 370 + 78 = 448 above the rail, so the card's lower edge stays 78 above
        // it. Its top is 818 above the rail, 28 below the top of the view.
        Spot middle = Middle(_kWidth, _kHeight).Moved(0f, -_kHeight / 2f - 78f);
        _prefGlow = PageLight.Build(anchor, middle, Color.Clear, radius: 520f, flat: 0.76f);
        _prefCard = anchor.Picture("card.svg#card", middle, 1f);
        Rect card = _prefCard.Rect;
        // Fills the card as its child and scales with it. Its opacity alone blends the lit look
        // over the plain one.
        _prefLitCard = card.Picture("card.svg#card_on", Spot.Fill(), 1f);
        _prefTitle = card.Bold("", 54f, Top(36f, _kTextWidth, 68f));
        _prefSubtitle = card.Text("", 32f, Top(100f, _kTextWidth, 40f));
        _prefChapterIcon = card.Place(Top(_kIconTop, _kIconSize, _kIconSize), "Icon").GameObject.Add<Image>();
        _prefLock = _prefChapterIcon.Rect.Icon("icons/signs.svg#Lock", 92f, Middle());
        // Holds what a locked card must not show, so ShowLock can hide it in one step.
        _prefRewardsGroup = card.Place(Spot.Fill(), "Rewards");
        Rect row = _prefRewardsGroup.Row(8f, Top(344f, _kTextWidth, 168f), Align.Middle);
        for (int i = 0; i < LibAdventure.kRewardsPerChapter; i++)
        {
            _prefRewards.Add(ChapterProgressReward.Build(row));
            // A click on any medal runs the same handler as the claim button, for the card as a
            // whole.
            _prefRewards[i].onClaimed = OnRewardsClaimed;
        }
        // This text and the claim button both start at 520, so they would overlap if shown
        // together.
        _prefNextRewardText = _prefRewardsGroup.Text("", 32f, Top(520f, _kTextWidth, 90f)).In(Kit.Amber);
        _prefClaimButton = _prefRewardsGroup.Button(ButtonKind.Main, Top(520f, 380f, 96f), G.lang.claim, size: 42f, does: OnRewardsClaimed);
        // Belongs to the card and not to the rewards group, so ShowLock leaves it alone and its
        // visibility has to be set separately.
        _prefSelectButton = card.Button(ButtonKind.Plain, Top(622f, 380f, 82f), G.lang.select, size: 34f, does: OnSelectedClicked);
        _prefMark = anchor.Icon("control.svg#medal_small", 72f, Middle());
        _prefNumber = anchor.Bold("", 34f, Middle(60f, 50f));
    }

    /// <summary>
    /// Sets both states in full, because a card that was locked for one chapter can be reused for
    /// an open one.
    /// </summary>
    void ShowLock(bool isLocked)
    {
        Kit kit = UserInterface.Current.Kit;
        _prefCard.Picture = kit.Find(isLocked ? "card.svg#card_off" : "card.svg#card");
        _prefMark.Picture = kit.Find(isLocked ? "control.svg#medal_plain" : "control.svg#medal_small");
        _prefTitle.Color = isLocked ? Kit.Shadowed : Kit.Cream;
        _prefChapterIcon.Tint = isLocked ? Kit.Faint.Faded(0.6f) : Color.White;
        _prefChapterIcon.Rect.AnchoredPosition = new Vector2(0f, isLocked ? -_kLockedIconTop : -_kIconTop);
        _prefLock.GameObject.SetActive(isLocked);
        _prefRewardsGroup.GameObject.SetActive(!isLocked);
    }
}
