/*
 * Builds the transition cover with its timer, loss label, rewards and hint hidden, and holds the
 * helpers that reveal them. AddTo creates the widgets and routes presses on the page to
 * OnBgClicked, which does nothing until LetClick's delay has armed an action. The Animate methods
 * set the title first, then call ShowTimer or ShowRewards; DepleteTimer only makes sense after
 * ShowTimer.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

// What the pages look like.
public sealed partial class CanvasPortalTransition
{
    /// <summary>Above the level and its interface, and below dialogs.</summary>
    const int _kOrder = 30;
    const float _kCounterSize = 92f;

    static readonly Color _kSky = Color.Parse("#0f2f3d");
    static readonly Color _kGround = Color.Parse("#2f7580");

    Rect _prefRays = null!;
    Label _prefTitle = null!;
    Label _prefText = null!;
    Rect _prefTimer = null!;
    Label _prefTxtTimer = null!;
    Label _prefTimeDepleated = null!;
    Rect _prefRewards = null!;
    Label _prefHint = null!;

    /// <summary>Hangs it below an object of the scene. The level's controller has to be there already.</summary>
    public static void AddTo(GameObject scene)
    {
        // OnCreated subscribes to onAdventureLost through LevelController.I?, so with no
        // controller the subscription is skipped silently.
        GameObject root = scene.AddChild("CanvasPortalTransition");
        Rect page = root.Add<Rect>();
        root.Add<Canvas>().Order = _kOrder;
        root.Add<Raycaster>();
        root.Add<Group>();
        root.Add<CanvasPortalTransition>(made =>
        {
            page.Shade(_kSky, _kGround, Fill());
            made._prefRays = page.Drawing("ui/burst.svg#rays", Middle().Moved(0f, -60f));
            made._prefRays.Transform.LocalScale = new Vector2(3f);
            // A group of its own dims the rays alone, apart from the group on the root.
            made._prefRays.GameObject.Add<Group>().Alpha = 0.22f;
            made._prefTitle = page.Title("", 100f, Top(250f, 1500f, 130f));
            made._prefText = page.Text("", 38f, Top(392f, 1200f, 60f)).In(Kit.Cream);
            made.AddTimer(page);
            made._prefRewards = page.Panel(Middle(0f, 182f).Moved(0f, 70f)).InRow(56f, new Edges(60f, 0f), Align.Middle);
            // The panel is placed with zero width, so its width has to come from the counters in
            // the row.
            made._prefRewards.Get<LayoutGroup>()!.FitsWidth = true;
            made._prefRewards.GameObject.SetActive(false);
            made._prefHint = page.Text(G.lang.tapToContinue, 36f, Bottom(96f)).In(Kit.Cream);
            made._prefHint.GameObject.SetActive(false);
            page.PressArea(made.OnBgClicked).SquashPower = 0f;
        });
    }

    void AddTimer(Rect page)
    {
        _prefTimer = page.Plate("title", Middle(420f, 170f).Moved(0f, 70f), 1.5f);
        _prefTimer.Icon("icons/signs.svg#Clock", 90f, Left(70f));
        _prefTxtTimer = _prefTimer.Title("", 110f, Middle().Moved(46f, 0f));
        // Hangs on the page, not on the plate, so it needs its own activation. The plate ends 210
        // right of the middle; an offset of 320 puts the label beside it.
        _prefTimeDepleated = page.Title("", 80f, Middle().Moved(320f, 70f)).In(Kit.Red);
        _prefTimer.GameObject.SetActive(false);
        _prefTimeDepleated.GameObject.SetActive(false);
    }

    void ShowTimer(int seconds)
    {
        _prefTimer.GameObject.SetActive(true);
        _prefTxtTimer.Text = $"{seconds}";
    }

    /// <summary>
    /// If GetTime() gives 60 and 5 were lost, ShowTimer was given 65; this writes 60 and shows "-5"
    /// next to it.
    /// </summary>
    void DepleteTimer(int lost)
    {
        _prefTxtTimer.Text = $"{GetTime()}";
        _prefTimeDepleated.Text = $"-{lost}";
        _prefTimeDepleated.GameObject.SetActive(true);
        new AnimXScale(0.35f, _prefTimeDepleated.Transform, 3f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
        SFX.Play("bonus_negative");
    }

    void ShowRewards(List<LibCurrency.Counter> rewards)
    {
        _prefTimer.GameObject.SetActive(false);
        foreach (LibCurrency.Counter reward in rewards)
        {
            CurrencyCounter counter = CurrencyCounter.Build(_prefRewards, Next(), _kCounterSize);
            counter.prefCountFormatStr = "+{0}";
            counter.SetData(reward);
        }
        // Without rewards the panel would be an empty frame, so it stays hidden.
        _prefRewards.GameObject.SetActive(rewards.Count > 0);
    }
}
