/*
 * Builds the screen between levels and holds the steps that show its timer and the card of the
 * next fight. Prepare comes before the other steps, because it creates every element on its first
 * call and returns the screen to a blank state on each call. The steps then switch on what they
 * need and start the animations.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// What lies between two levels.
public sealed partial class CanvasPortalTransition
{
    /// <summary>Above the level's interface, and below dialogs.</summary>
    const int Order = 30;

    /// <summary>
    /// ShowCard brings the card to this scale, and Fill builds it at the same one.
    /// </summary>
    const float CardScaleOnMap = 1.26f;
    const float CardScale = 1.6f;

    static readonly Vector2 CardPlaceOnMap = new(0f, -50f);
    static readonly Vector2 CardPlaceBesideVisions = new(520f, -40f);
    static readonly Vector2 CardPlace = new(0f, 34f);
    static readonly Color Night = Color.Parse("#0b0a1e");
    static readonly Color Dusk = Color.Parse("#6a3ca6");

    /// <summary>
    /// Until this is true the fields below are null.
    /// </summary>
    bool _isPrepared;
    CanvasPortalTransition_Map _prefMap = null!;
    CanvasPortalTransition_Oracle _prefOracle = null!;
    CanvasPortalTransition_Preparation _prefPreparation = null!;
    CanvasPortalTransition_Completed _prefCompleted = null!;
    CanvasPortalTransition_WorldCard _prefWorldCard = null!;
    Label _prefMapTitle = null!;
    Label _prefMapText = null!;
    Label _prefTitle = null!;
    Rect _prefGroupTimer = null!;
    Label _prefTxtTimer = null!;
    Label _prefTimeDepleated = null!;
    GameObject _prefHint = null!;
    Button _prefClickArea = null!;

    /// <summary>Hangs it below an object of the scene. The level's controller has to be there already.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject page = scene.AddChild("PortalTransition");
        page.Add<Rect>();
        page.Add<Canvas>().Order = Order;
        page.Add<Raycaster>();
        page.Add<Group>();
        // The screen's own component goes on last, when the rectangle, canvas, raycaster and group
        // are already in place.
        page.Add<CanvasPortalTransition>();
    }

    /// <summary>Most levels end without a word about it, so the pages are only made when they are needed.</summary>
    void Prepare()
    {
        if (!_isPrepared)
        {
            _isPrepared = true;
            Fill(GetCanvas().Rect);
        }
        // The list can only be made after Fill, which assigns these fields. Everything that an
        // earlier use may have left on is switched off here, so a step need not clean up after the
        // one before.
        GameObject[] pages =
        [
            _prefMap.GameObject, _prefOracle.GameObject, _prefPreparation.GameObject, _prefCompleted.GameObject, _prefWorldCard.GameObject,
            _prefGroupTimer.GameObject,
        ];
        pages.ForEach(static page => page.SetActive(false));
        // The titles are emptied instead of switched off, so a step only has to set their text.
        _prefTitle.Text = _prefMapTitle.Text = _prefMapText.Text = "";
        _prefClickArea.GameObject.SetActive(true);
        _prefHint.SetActive(false);
    }

    /// <summary>
    /// The order of building matters: the background covers the whole page and must come first. The
    /// click area follows the map, the oracle and the completed page, but precedes the preparation
    /// page and the world card.
    /// </summary>
    void Fill(Rect page)
    {
        page.Cover(Night);
        page.Shade(Night, Dusk, Spot.Fill());
        page.Art("worlds/landmarks.svg#halo", Middle()).Tint = Color.White.Faded(0.3f);
        AddHills(page);
        _prefMap = CanvasPortalTransition_Map.Build(page);
        _prefMapTitle = page.Title("", 72f, TopLeft(72f, 44f, 900f, 90f));
        _prefMapText = page.Text("", 30f, TopLeft(74f, 136f, 900f, 44f));
        _prefTitle = page.Title("", 68f, Top(56f, 1300f, 90f));
        AddTimer(page);
        _prefHint = TapHint.Build(page, bottom: 12f).GameObject;
        _prefOracle = CanvasPortalTransition_Oracle.Build(page);
        _prefCompleted = CanvasPortalTransition_Completed.Build(page);
        _prefClickArea = page.PressArea(OnBgClicked);
        _prefPreparation = CanvasPortalTransition_Preparation.Build(page);
        _prefWorldCard = CanvasPortalTransition_WorldCard.Build(page, Middle(), CardScaleOnMap);
    }

    /// <summary>As wide as any window.</summary>
    static void AddHills(Rect page)
    {
        Rect hills = page.Drawing("worlds/broken-world/hills.svg#near", Middle().Moved(0f, 330f));
        hills.Transform.LocalScale = new Vector2(2.2f);
        hills.GameObject.Add<Group>().Alpha = 0.4f;
    }

    void AddTimer(Rect page)
    {
        _prefGroupTimer = page.Place(Middle(600f, 300f), "Timer");
        _prefGroupTimer.Icon("icons/signs.svg#Clock", 150f, Left(70f));
        _prefTxtTimer = _prefGroupTimer.Title("", 180f, Right(40f, 300f, 220f));
        // The negative offset puts the loss beyond the right edge of the group, beside the
        // seconds.
        _prefTimeDepleated = _prefGroupTimer.Title("", 90f, Right(-190f, 200f, 120f)).In(Kit.Red);
    }

    void ShowTimer(int seconds)
    {
        _prefTitle.Text = G.lang.timeIsDepleting;
        _prefTxtTimer.Text = $"{seconds}";
        // The loss stays empty until DepleteTimer, so that an old one is not seen next to the new
        // time.
        _prefTimeDepleated.Text = "";
        _prefGroupTimer.GameObject.SetActive(true);
    }

    /// <summary>
    /// Needs ShowTimer first, which switches the group on. Both numbers are printed as given and
    /// nothing is subtracted here: 12 and 5 show "12" and "-5", so the caller passes the time that
    /// is left after the loss.
    /// </summary>
    void DepleteTimer(int seconds, int lost)
    {
        _prefTxtTimer.Text = $"{seconds}";
        _prefTimeDepleated.Text = $"-{lost}";
        new AnimXScale(0.35f, _prefTimeDepleated.Transform, 3f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
        SFX.Play("bonus_negative");
        _prefHint.SetActive(true);
    }

    /// <summary>The next fight comes out of the map.</summary>
    void ShowCard(CanvasPortalTransition_WorldCard card)
    {
        _prefWorldCard.CopyFrom(card);
        _prefWorldCard.GameObject.SetActive(true);
        // The place is set directly, so the move that follows covers no distance and only the
        // scale can visibly change.
        _prefWorldCard.Get<Rect>()!.AnchoredPosition = CardPlaceOnMap;
        MoveCard(CardPlaceOnMap, CardScaleOnMap);
        _prefHint.SetActive(true);
    }

    /// <summary>
    /// Both animations begin at the card's present place and scale, so a caller gives only the
    /// target. The start is read from the horizontal scale alone, which relies on the card being
    /// scaled equally both ways.
    /// </summary>
    void MoveCard(Vector2 place, float scale)
    {
        Rect card = _prefWorldCard.Get<Rect>()!;
        new AnimXPosition(MoveTime, card, card.AnchoredPosition, place, UMath.Easing.OUT_QUAD, substeps: null, isFixedUpdate: false).Play();
        new AnimXScale(MoveTime, card.Transform, card.Transform.LocalScale.X, scale, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
    }
}
