/*
 * Builds the gift card with the parts for all its states at once: wrapped, revealed, claimed,
 * locked or waiting. Build creates the object, and the callback that receives the new OracleGift
 * fills its fields through AddFrame, AddContent and AddFoot. Prepare, SetCardSkin and ShowReward
 * then only switch these parts and change their pictures and texts, so a card needs Prepare before
 * it shows a day.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// Layout: the day on the upper edge, the box or its content, the title, and the claim button or the countdown.
public sealed partial class OracleGift
{
    public const float kCornerScale = 0.85f;

    /// <summary>
    /// The ceremony's echo copies this size and kCornerScale to match the frame.
    /// </summary>
    public static readonly Vector2 kSize = new(312f, 500f);

    const float _kPictureSize = 170f;

    GameObject _prefHighlight = null!;
    Image _prefFrame = null!;
    Image _prefDayPlate = null!;
    Label _prefDay = null!;
    Image _prefBox = null!;
    /// <summary>
    /// Shown for days to come, and for today's gift in the strip while it is not yet available.
    /// </summary>
    GameObject _prefLock = null!;
    GameObject _prefCheck = null!;
    GameObject _prefReward = null!;
    Image _prefCurrency = null!;
    TokenFrame _prefToken = null!;
    Label _prefRewardCount = null!;
    Label _prefTitle = null!;
    GameObject _prefTitlePlate = null!;
    GameObject _prefTimeLeft = null!;
    GameObject _prefClaimBtn = null!;
    PageFlash _prefRevealFlash = null!;

    /// <summary>Builds a card in the middle of its parent.</summary>
    /// <param name="hasFoot">False for a card without a claim button or a countdown, whose content sits lower.</param>
    public static OracleGift Build(Rect parent, bool hasFoot)
    {
        return GameObject.Build("Gift", Fill, parent.Transform).Get<OracleGift>()!;

        // Hides Spot's Fill inside this method, which is why the calls below spell out
        // Spot.Fill().
        void Fill(GameObject made)
        {
            Rect place = made.Add<Rect>();
            place.Size = kSize;
            made.Add<Shade>().CatchesPointers = true;
            Rect body = place.Place(Spot.Fill(), "Body");
            made.Add<OracleGift>(gift =>
            {
                gift.AddFrame(body);
                gift.AddContent(body.Place(Spot.Fill().Moved(0f, hasFoot ? 0f : 30f), "Content"));
                // Built even without hasFoot, because Prepare switches the claim button and the
                // countdown on any card. PrepareEnchancement leaves both hidden.
                gift.AddFoot(body);
                gift._prefRevealFlash = PageFlash.Build(body, Middle(), radius: 420f);
                gift.Does(gift.OnClicked);
            });
        }
    }

    void AddFrame(Rect body)
    {
        _prefHighlight = PageLight.Build(body, Middle(), PageLight.kWarm.Faded(0.55f), 330f, flat: 1.2f).GameObject;
        _prefFrame = body.Picture("card.svg#card", Fill(), kCornerScale);
        _prefDayPlate = body.Plate("level", Top(-16f, 176f, 52f), 0.52f).Get<Image>()!;
        _prefDay = _prefDayPlate.Rect.Bold("", 28f, Middle());
    }

    void AddContent(Rect content)
    {
        Rect picture = content.Place(Top(80f, _kPictureSize, _kPictureSize), "Picture");
        _prefBox = picture.Icon("icons/signs.svg#GiftCommon", _kPictureSize, Middle().Moved(0f, 14f));
        // Fills the same square as the box. SetCardSkin shows the box and hides this; ShowReward
        // does the reverse, and shows neither if there is no reward.
        Rect reward = picture.Place(Fill(), "Reward");
        _prefReward = reward.GameObject;
        _prefCurrency = reward.Place(Middle(150f, 150f), "Icon").GameObject.Add<Image>();
        // Lies over the currency icon's place. ShowReward clears the icon for a reward without a
        // currency and hides this frame for one without a token.
        _prefToken = TokenFrame.BuildPlain(reward, Middle(160f, 160f));
        _prefRewardCount = reward.Bold("", 38f, Bottom(-46f)).Outlined();
        _prefLock = picture.Icon("icons/signs.svg#Lock", 70f, BottomRight(-16f, -24f)).GameObject;
        _prefCheck = content.Icon("icons/signs.svg#Check", 70f, Bottom(48f)).GameObject;
        // Reaches 6 further than the title on each side: 312 - 2 * 16 = 280 against 268.
        _prefTitlePlate = content.Plate("counter", AlongTop(80f, 296f, 16f, 16f), 0.7f).GameObject;
        _prefTitle = content.Bold("", 32f, AlongTop(80f, 296f, 22f, 22f)).Outlined();
    }

    void AddFoot(Rect body)
    {
        // One place for both the countdown and the claim button, as ShowAvailability shows just
        // one of them at a time.
        Spot foot = AlongBottom(88f, 30f, 32f, 32f);
        Label timeLeft = body.Text("", 27f, foot).In(Kit.Cream);
        _prefTimeLeft = CountdownLabel.Add(timeLeft, static () => LibOracle.I.GetTimeBeforeNextGift(), G.lang.availableInF).GameObject;
        Rect claim = body.Picture("button.svg#main", foot, 0.8f).Rect;
        claim.Bold(G.lang.claim, 36f, Fill(new Edges(20f, 8f, 20f, 18f))).In(Kit.Brown);
        _prefClaimBtn = claim.GameObject;
    }
}
