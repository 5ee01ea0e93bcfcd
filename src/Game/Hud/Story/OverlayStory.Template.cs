/*
 * Builds the controls that the rest of the class fills with text and animates. Fill runs when the
 * template's canvas is made: it adds the component, lays out an intro group and a message group,
 * and puts one press area over both that passes clicks to OnClicked. ShowIntro and
 * ShowTutorialText then activate one group and deactivate the other, and SlideDown brings the
 * message parts into place.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

// The layout of the chapter intro and of the oracle's message panel.
public sealed partial class OverlayStory
{
    /// <summary>Above the HUD, below the pause overlay.</summary>
    const int _kOrder = 15;

    /// <summary>Distance that the oracle slides down when she appears, in canvas units.</summary>
    const float _kOracleSlideDistance = 90f;
    /// <summary>
    /// The text slides in with each message, the oracle only when she newly appears.
    /// </summary>
    const float _kTextSlideDistance = 30f;
    const float _kSlideTime = 0.35f;

    static readonly Color _kNight = Color.Parse("#0b0a1e");

    Button _prefPage = null!;
    Rect _prefGroupIntro = null!;
    Label _prefTxtChapterTitle = null!;
    Label _prefTxtChapterDesc = null!;
    Label _prefTxtChapterDescTag = null!;
    Rect _prefIntroHint = null!;
    Rect _prefMessageHint = null!;
    Rect _prefGroupMessage = null!;
    Rect _prefGroupOracle = null!;
    Rect _prefGroupText = null!;
    Label _prefTxtTutorialDesc = null!;

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayStory>(story =>
        {
            story.FillIntro(page.Place(Spot.Fill(), "Intro"));
            story.FillMessage(page.Place(Spot.Fill(), "Message"));
            // Created after both groups so that it lies over them and catches their clicks. Open
            // also gives it the keyboard focus.
            story._prefPage = page.PressArea(story.OnClicked);
            story._prefPage.SquashPower = 0f;
        });
    }

    void FillIntro(Rect page)
    {
        _prefGroupIntro = page;
        PageBackdrop.Build(page);
        PageBackdrop.AddEclipse(page, Middle().Moved(0f, -180f), scale: 1.5f, strength: 0.45f);
        OracleFigure.Build(page, Middle().Moved(0f, 110f), scale: 96f);
        // Each label starts where the one above ends: 690 + 110 = 800 and 800 + 130 = 930. A
        // taller label means moving those below it.
        _prefTxtChapterTitle = page.Title("", 84f, Top(690f, 1400f, 110f));
        _prefTxtChapterDesc = page.Text("", 46f, Top(800f, 1360f, 130f)).In(Kit.Cream);
        _prefTxtChapterDescTag = page.Text("", 34f, Top(930f, 900f, 44f)).In(Kit.Amber);
        _prefIntroHint = page.AddContinueKeys(Bottom(36f));
    }

    void FillMessage(Rect page)
    {
        _prefGroupMessage = page;
        page.Shade(_kNight.Faded(0.9f), _kNight.Faded(0f), AlongTop(700f));
        // Text and oracle need separate groups because they slide by different distances, 30 and
        // 90.
        _prefGroupText = page.Place(Spot.Fill(), "Text");
        Rect panel = _prefGroupText.Panel(Top(150f, 1190f, 236f).Moved(110f, 0f));
        _prefTxtTutorialDesc = panel.Text("", 42f, Left(170f, 960f, 140f).Moved(0f, -20f)).In(Kit.Cream);
        _prefMessageHint = panel.AddContinueKeys(BottomRight(44f, 22f));
        _prefGroupOracle = page.Place(Spot.Fill(), "Oracle");
        OracleFigure.Build(_prefGroupOracle, Top(452f).Moved(-525f, 0f), scale: 70f);
    }

    static void SlideDown(Rect group, float distance)
    {
        AnimXPosition slide = new(_kSlideTime, group, new Vector2(0f, distance), Vector2.Zero, UMath.Easing.OUT_CUBIC, substeps: null, isFixedUpdate: false);
        slide.Play();
        // Applies the starting offset at once, or the group could be drawn at its resting place
        // before the first animated frame.
        slide.ForceAnimateFrame(0f, callUpdates: false);
    }
}
