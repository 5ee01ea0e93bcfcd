/*
 * Lays out the screen shown between levels and moves the parts that its pages share. AddTo creates
 * just an empty canvas with the component; the pages are built in Prepare, which Appear calls at
 * the start of a transition, so the _pref fields are null before that. Each flow then activates
 * the pages it needs. The enlarged card passes from page to page: ShowCard lays it over the map,
 * and MoveCard carries it to the visions and on to the preparation page.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

// The layout and animations of the transition screen.
public sealed partial class CanvasPortalTransition
{
    /// <summary>Above the HUD, below dialogs.</summary>
    const int _kOrder = 30;

    const float _kCardScaleOnMap = 1.26f;
    /// <summary>
    /// Upper limit on the preparation page. ShowPreparation goes lower if AvailableCardWidth is
    /// less than 1.6 card widths.
    /// </summary>
    const float _kCardScale = 1.6f;

    static readonly Vector2 _kCardPositionBesideVisions = new(460f, 72f);
    static readonly Vector2 _kTimerPositionBesideVisions = new(460f, -282f);
    static readonly Vector2 _kCardPosition = new(0f, 34f);

    bool _isPrepared;
    PageBackdrop _prefBackdrop = null!;
    Rect _prefEclipse = null!;
    CanvasPortalTransition_Map _prefMap = null!;
    CanvasPortalTransition_Oracle _prefOracle = null!;
    CanvasPortalTransition_Preparation _prefPreparation = null!;
    CanvasPortalTransition_Completed _prefCompleted = null!;
    CanvasPortalTransition_WorldCard _prefWorldCard = null!;
    TransitionTitle _prefTitle = null!;
    PortalTimer _prefGroupTimer = null!;
    GameObject _prefHint = null!;
    Button _prefClickArea = null!;

    /// <summary>Builds the canvas as a child of <paramref name="scene"/>. The level controller must already exist.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject page = scene.AddChild("PortalTransition");
        page.Add<Rect>();
        page.Add<Canvas>().Order = _kOrder;
        page.Add<Raycaster>();
        page.Add<Group>();
        // Added last, since its OnCreated already hides the canvas and subscribes to the level
        // controller's events.
        page.Add<CanvasPortalTransition>();
    }

    /// <summary>Builds the pages on first use, since most levels never show them, and hides them all.</summary>
    void Prepare()
    {
        // Block sets the flag and returns its earlier value, so Fill runs once and later calls
        // only reset the pages.
        if (!_isPrepared.Block(true))
        {
            Fill(GetCanvas().Rect);
        }
        GameObject[] pages =
        [
            _prefMap.GameObject, _prefOracle.GameObject, _prefPreparation.GameObject, _prefCompleted.GameObject, _prefWorldCard.GameObject,
            _prefGroupTimer.GameObject, _prefHint,
        ];
        pages.ForEach(static page => page.SetActive(false));
        _prefTitle.SetTitle("");
        // ShowPreparation switches this off, and Appear is about to give it the focus.
        _prefClickArea.GameObject.SetActive(true);
    }

    /// <summary>
    /// Later children are drawn over earlier ones, so the order matters: the backdrop comes first,
    /// and the card must cover the map.
    /// </summary>
    void Fill(Rect page)
    {
        _prefBackdrop = PageBackdrop.Build(page);
        _prefEclipse = PageBackdrop.AddEclipse(page, Middle().Moved(0f, -20f), scale: 1.5f, strength: 0.3f);
        _prefMap = CanvasPortalTransition_Map.Build(page);
        _prefTitle = new TransitionTitle(page.Title("", 72f, Top(56f, 1300f, 96f)), popScale: 0.6f);
        _prefHint = TapHint.Build(page, bottom: 24f).GameObject;
        _prefCompleted = CanvasPortalTransition_Completed.Build(page);
        // Lies above the map and the results, whose clicks arrive through OnBgClicked, but below
        // the pages added after it.
        _prefClickArea = page.PressArea(OnBgClicked);
        _prefOracle = CanvasPortalTransition_Oracle.Build(page);
        _prefWorldCard = CanvasPortalTransition_WorldCard.Build(page, Middle(), _kCardScaleOnMap, isShining: true);
        _prefPreparation = CanvasPortalTransition_Preparation.Build(page);
        _prefGroupTimer = PortalTimer.Build(page);
    }

    /// <summary>Replaces the night backdrop with that of a world.</summary>
    void ShowWorld(World.Type world)
    {
        _prefBackdrop.Show(world);
        _prefEclipse.GameObject.SetActive(false);
    }

    /// <summary>Shows an enlarged copy of the next fight's card over the map.</summary>
    void ShowCard(CanvasPortalTransition_WorldCard card)
    {
        _prefWorldCard.GameObject.SetActive(true);
        _prefWorldCard.CopyFrom(card);
        // The copy takes the scale and place of the map's card, so it seems to grow out of it.
        // Both must be set before MoveCard, which starts from the current values.
        _prefWorldCard.Transform.LocalScale = card.Transform.LocalScale;
        _prefWorldCard.Get<Rect>()!.AnchoredPosition = CanvasPortalTransition_Map.kCurrentCardPosition;
        MoveCard(CanvasPortalTransition_Map.kCurrentCardPosition, _kCardScaleOnMap);
        _prefHint.SetActive(true);
    }

    /// <summary>
    /// Animates from wherever the card is now, so callers give only the target. ShowVisions waits
    /// for the same _kMoveTime before it accepts the next click.
    /// </summary>
    void MoveCard(Vector2 place, float scale)
    {
        Rect card = _prefWorldCard.Get<Rect>()!;
        new AnimXPosition(_kMoveTime, card, card.AnchoredPosition, place, UMath.Easing.OUT_QUAD, substeps: null, isFixedUpdate: false).Play();
        new AnimXScale(_kMoveTime, card.Transform, card.Transform.LocalScale.X, scale, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
    }
}
