/*
 * Lays out the HUD in code and fills the fields that the rest of OverlayLevel updates. AddTo
 * creates the canvas object and adds the component with a callback, in which the four Add methods
 * place their groups on the page and store each part that changes later. OnCreated then calls
 * MakeNotices, which wraps seven of those groups, so the layout has to be complete by that time.
 * Children added later lie in front of earlier ones, so the order of the statements in a method
 * matters.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

// The layout of the HUD.
public sealed partial class OverlayLevel
{
    /// <summary>Below all overlays that pause the level.</summary>
    const int _kOrder = 10;
    /// <summary>
    /// AddPlate uses this unless the caller passes a height, as the currency counters do with 60.
    /// </summary>
    const float _kPlateHeight = 52f;

    /// <summary>On a narrower page the currencies would reach the timer, so they are stacked.</summary>
    const float _kWidthForCurrencyRow = 1680f;

    Rect _prefGroupTimer = null!;
    Label _prefTimerText = null!;
    Animator _prefTimerShockAnimator = null!;
    Label _prefTxtTimerExtra = null!;
    Rect _prefTempoGroup = null!;
    Label _prefTempoText = null!;
    Rect _prefDifficultyGroup = null!;
    Label _prefDifficultyText = null!;
    TokenFrame _prefHunter = null!;
    ProgressBar _prefLifeBar = null!;

    /// <summary>A full bar that pulses while the hero has no health left.</summary>
    Image _prefLifeWarning = null!;
    Label _prefTxtLife = null!;
    ProgressBar _prefLevelBar = null!;
    ProgressBar _prefEpicBar = null!;
    /// <summary>
    /// Its Enabled flag also holds state: SetHunterEpicLevel reads it back to choose the picture of
    /// the level bar's fill.
    /// </summary>
    Image _prefEpicGlow = null!;
    BossUnlockBar _prefBossUnlockBar = null!;
    Rect _prefNotificationBossUnlocked = null!;
    Label _prefBossesUnlockedCountText = null!;
    Rect _prefGoSimplePortalNotification = null!;
    Image _prefAnnouncementPlate = null!;
    Label _prefAnnouncement = null!;
    Rect _prefLevelUp = null!;
    LayoutGroup _prefCurrencyGroup = null!;
    /// <summary>
    /// Indexed like _shownCurrencies, so both need exactly _kCurrencyCounters entries in the same
    /// order.
    /// </summary>
    List<(Image Icon, Label Count)> _prefCurrencies = [];

    Notice _extraTime = null!;
    Notice _tempo = null!;
    Notice _difficulty = null!;
    Notice _bossUnlocked = null!;
    Notice _portalOpen = null!;
    Notice _announcement = null!;
    Notice _levelUp = null!;

    /// <summary>Builds the HUD as a child of <paramref name="scene"/>. The level controller must already exist.</summary>
    public static void AddTo(GameObject scene)
    {
        GameObject page = scene.AddChild("OverlayLevel");
        Rect rect = page.Add<Rect>();
        page.Add<Canvas>().Order = _kOrder;
        page.Add<Group>();
        page.Add<OverlayLevel>(hud =>
        {
            hud.AddHunter(rect);
            hud.AddTimer(rect);
            hud.AddNotifications(rect);
            hud.AddCurrencies(rect);
        });
    }

    /// <summary>
    /// The constructor of Notice deactivates its element, so all seven start hidden. Those without
    /// a stay remain until Hide is called. The others fade by themselves: the level-up banner waits
    /// 0.9 s and fades for 0.4 s, so its callback runs about 1.3 s after Show.
    /// </summary>
    void MakeNotices()
    {
        const float Pop = 1.6f;
        _extraTime = new Notice(_prefTxtTimerExtra.Rect, from: 2.5f, stay: 1.2f);
        _tempo = new Notice(_prefTempoGroup, Pop);
        _difficulty = new Notice(_prefDifficultyGroup, Pop);
        _bossUnlocked = new Notice(_prefNotificationBossUnlocked, Pop);
        _portalOpen = new Notice(_prefGoSimplePortalNotification, Pop);
        _announcement = new Notice(_prefAnnouncementPlate.Rect, from: 2.5f, stay: 2f);
        _levelUp = new Notice(_prefLevelUp, from: 2.5f, stay: 0.9f);
        _timerShake = _prefGroupTimer.Transform.MakeShake();
    }

    void AddHunter(Rect page)
    {
        Rect panel = page.Place(TopLeft(0f, 0f, 456f, 196f), "Hunter");
        panel.GameObject.Add<FadeOverUnits>();
        _prefLifeBar = panel.Bar("life", 1f, TopLeft(176f, 50f, 280f, 46f));
        // A separate picture over the whole bar, because the bar's own fill is empty when health
        // is 0. It comes before the number, which ShowDeathWarning switches off while this is
        // visible.
        _prefLifeWarning = _prefLifeBar.Get<Rect>()!.Picture("bar.svg#life", Fill());
        _prefLifeWarning.Enabled = false;
        _prefTxtLife = _prefLifeBar.Get<Rect>()!.Bold("", 28f, Middle());
        _prefTxtLife.Look = _prefTxtLife.Look with { Outline = new Outline(Color.Parse("#5a1030"), 0.1f) };
        _prefLevelBar = panel.Bar("mint", 0f, TopLeft(180f, 100f, 250f, 28f));
        _prefEpicBar = panel.Bar("epic", 0f, TopLeft(172f, 132f, 228f, 24f));
        _prefEpicGlow = _prefEpicBar.Get<Rect>()!.Picture("button.svg#focus", Fill(new Edges(-8f)), 0.4f);
        _prefEpicGlow.Enabled = false;
        // Built after the bars so that it covers their left ends: it spans 60 to 200 across the
        // panel, while the bars start at 172 to 180.
        _prefHunter = TokenFrame.Build(panel, TopLeft(60f, 32f, 140f, 140f));
        _prefHunter.SetStarsVisible(false);
    }

    void AddTimer(Rect page)
    {
        // Uses the same spot as the timer's plate and must be added before it, or the wave would
        // burst out in front of the digits.
        _prefTimerShockAnimator = AddShock(page.Place(Top(32f, 220f, 96f), "Shock"));
        _prefGroupTimer = page.Plate("title", Top(32f, 220f, 96f), 1.2f);
        _prefTimerText = _prefGroupTimer.Title("", 64f, Middle());
        (_prefDifficultyGroup, _prefDifficultyText) = AddPlate(page, Top(54f).Moved(-186f, 0f), "icons/signs.svg#Skull");
        (_prefTempoGroup, _prefTempoText) = AddPlate(page, Top(54f).Moved(186f, 0f), icon: "");
        // OnFirstFrame moves this down by _kBossBarHeight when the boss bar is shown, since both
        // start at nearly the same height.
        _prefTxtTimerExtra = page.Title("", 64f, Top(142f)).In(Kit.Amber);
        _prefBossUnlockBar = BossUnlockBar.Build(page, Top(146f).Moved(-18f, 0f));
        foreach (Rect sign in (Rect[])[_prefGroupTimer, _prefDifficultyGroup, _prefTempoGroup, _prefBossUnlockBar.Get<Rect>()!])
        {
            sign.GameObject.Add<FadeOverUnits>();
        }
    }

    /// <summary>A red copy of the timer's plate that bursts out from behind it.</summary>
    static Animator AddShock(Rect place)
    {
        // The light and the wave start transparent and get their colors only from Sample, so the
        // shock is invisible until it is first played.
        PageLight light = PageLight.Build(place, Middle(), Color.Clear, 220f, flat: 0.6f);
        Image wave = place.Picture("plate.svg#title_danger", Fill(), 1.2f);
        wave.Tint = Color.Clear;
        return place.GameObject.Add<Animator>(animator =>
        {
            // Off at first, so that nothing plays when the HUD is built. TryPulseTimer calls
            // Restart when the time runs out.
            animator.Enabled = false;
            animator.States = [new AnimatorState("Shock", 0.55f, Sample)];
        });

        // Expects time to run from 0 to 1. The wave grows from 1 to 1.9 times its size, quickly at
        // first, while its opacity falls from 0.9 to 0. Halfway, OutQuad gives 0.75, so the scale
        // is 1.675 and the opacity 0.45.
        void Sample(Animator animator, float time)
        {
            wave.Transform.LocalScale = new Vector2(1f + 0.9f * time.OutQuad());
            wave.Tint = Color.White.Faded(0.9f * (1f - time));
            light.Color = _kOutOfTime.Faded(1f - time);
        }
    }

    void AddNotifications(Rect page)
    {
        (_prefNotificationBossUnlocked, _prefBossesUnlockedCountText) = AddPlate(page, Top(206f), icon: "");
        (_prefGoSimplePortalNotification, Label open) = AddPlate(page, Top(206f), icon: "");
        // This text is fixed, unlike the count in the boss plate at the same spot, which
        // AnimateBossUnlock rewrites. HideBossUnlockedNotification hides both plates.
        open.Text = G.lang.portalIsOpen;
        // Kept as an Image because ShowBossAnnoucement swaps its picture between the normal and
        // the golden plate.
        _prefAnnouncementPlate = page.Plate("title", Middle(1000f, 138f).Moved(0f, -204f), 1.25f).Get<Image>()!;
        // The size given here lasts: ShowBossAnnoucement replaces the look but copies the size
        // from the old one.
        _prefAnnouncement = _prefAnnouncementPlate.Rect.Title("", 72f, Middle(860f, 110f));
        // Clear of the announcement, which often appears at the same time.
        _prefLevelUp = page.Place(Bottom(40f, 480f, 120f), "LevelUp");
        _prefLevelUp.Title(G.lang.brimquaverUpgradeTitle, 96f, Middle(480f, 120f));
    }

    void AddCurrencies(Rect page)
    {
        Rect row = page.Row(12f, TopRight(204f, 48f));
        row.GameObject.Add<FadeOverUnits>();
        _prefCurrencyGroup = row.Get<LayoutGroup>()!;
        _prefCurrencyGroup.Across = Align.End;
        for (int i = 0; i < _kCurrencyCounters; i++)
        {
            (Rect plate, Label label) = AddPlate(row, Next(), icon: "", height: 60f);
            Image icon = plate.Place(Next(46f, 46f), "Icon").GameObject.Add<Image>();
            // AddPlate has already added the label, so the icon is moved to the front of the row
            // to stand left of it.
            icon.Transform.SiblingIndex = 0;
            // The first counter to be used is at the right edge, so that later ones don't move it.
            plate.Transform.SiblingIndex = 0;
            // The list keeps the order of creation although the plates are reversed on screen:
            // index 0 is the rightmost counter. UpdateCurrency reaches the plate through the
            // icon's parent, so the icon must stay its direct child.
            _prefCurrencies.Add((icon, label));
            plate.GameObject.SetActive(false);
        }
    }

    static (Rect Plate, Label Text) AddPlate(Rect parent, Spot spot, string icon, float height = _kPlateHeight)
    {
        // Replaces any size in the caller's spot. The width of 0 is only a start, as FitsWidth
        // below lets the plate follow its content.
        Rect plate = parent.Plate("counter", spot with { Size = new Vector2(0f, height) }, 0.65f);
        plate.InRow(8f, new Edges(20f, 0f, 24f, 0f), Align.Middle);
        plate.Get<LayoutGroup>()!.FitsWidth = true;
        if (icon != "")
        {
            plate.Icon(icon, 36f, Next());
        }
        return (plate, plate.Bold("", 32f, Next()));
    }
}
