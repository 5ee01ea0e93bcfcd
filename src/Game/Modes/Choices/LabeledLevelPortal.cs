/*
 * Shows an exit portal with a title and a time price, and closes it when it is used or withdrawn.
 * Unlike the other areas it is entered, not charged: Build adds neither a ChoiceAreaFg nor a
 * RegionNotifier to the root. Show connects the portal's callback and reveals the visuals after a
 * short delay. A hero entering raises onHeroEntered and then runs AnimateDeath, which calls Hide
 * and schedules the destruction.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>An exit portal created by a mode, with a label that shows its destination and time cost.</summary>
public sealed class LabeledLevelPortal : ChoiceChargeArea
{
    const float _kVisualDelay = 0.3f;

    /// <summary>The height of the portal's origin above the ground.</summary>
    const float _kOriginHeight = 1.65f;

    /// <summary>Raised when the hero enters the portal.</summary>
    [Fresh]
    public Action<Hero>? onHeroEntered;

    public LevelPortal prefPortal = null!;

    Label _prefTxtTimeDepletion = null!;
    GameObject _prefGoLabel = null!;
    GameObject _prefVisualRoot = null!;

    public override void Show(bool isGolden)
    {
        // Without a ChoiceAreaFg the base method only plays the sound.
        base.Show(isGolden);
        prefPortal.onHeroEntered = OnAnimateDeath;
        this.Delay(_kVisualDelay, ShowVisuals, isFixed: false, ENVIRONMENT);
    }

    public void HideLabels() => _prefGoLabel.SetActive(false);

    protected override void Hide(bool isSuccess)
    {
        // Disconnected first, so that a portal which is closing can no longer select this area.
        prefPortal.onHeroEntered = null;
        // After the hero has entered, the portal is detached for the level transition and must stay open.
        if (prefPortal.Transform.Parent == _prefVisualRoot.Transform && _prefVisualRoot.IsActive)
        {
            _prefGoLabel.SetActive(false);
            prefPortal.AnimateClose(isPortalTransition: false);
            // The shrinking ends 0.9 seconds after closing (0.5 delay plus 0.4), just before the
            // base class destroys the object at 1 second. A longer animation would be cut off.
            new AnimXScale(0.4f, _prefVisualRoot.Transform, 1f, 0f, UMath.Easing.IN_QUAD, isFixedUpdate: false) { delay = 0.5f, levelTimeLayer = ENVIRONMENT }.Play();
        }
    }

    void ShowVisuals()
    {
        // The area may have been closed during the delay. Hide skipped the inactive visuals then,
        // so nothing would close a portal opened now.
        if (IsDying)
        {
            return;
        }
        _prefTxtTimeDepletion.Text = $"-{Adventure.I.GetTimeDepleation()}";
        _prefVisualRoot.SetActive(true);
        prefPortal.AnimateOpening();
    }

    void OnAnimateDeath(Hero hero)
    {
        // The callback must come first: if it detaches the portal, Hide sees the changed parent
        // and leaves the portal open.
        onHeroEntered?.Invoke(hero);
        AnimateDeath();
    }

    [Template(AddressLib.Level.labeledLevelPortal)]
    static void Build(GameObject root)
    {
        const float PageScale = 16f / UserInterface.Height;
        LabeledLevelPortal area = root.Add<LabeledLevelPortal>();
        GameObject visuals = root.AddChild("Visuals");
        area._prefVisualRoot = visuals;
        area.prefPortal = Template.Find(AddressLib.Level.levelExitPortal)!.Make(visuals.Transform).Get<LevelPortal>()!;
        area.prefPortal.Transform.LocalPosition = new Vector2(0f, _kOriginHeight);
        area._prefGoLabel = visuals.AddChild("Label");
        area._prefGoLabel.Transform.LocalPosition = new Vector2(0f, 4.6f);
        area._prefGoLabel.Transform.LocalScale = new Vector2(PageScale);
        Rect page = area._prefGoLabel.Add<Rect>();
        // Behind the hero, who may jump past it.
        GValues.sLayerSpellsBg.AssignTo(area._prefGoLabel.Add<WorldCanvas>(), 1);
        page = page.Place(Middle(340f, 134f).Moved(0f, -5f), "Content");
        page.GameObject.Add<FadeOverUnits>().prefIsInWorld = true;
        area.AddTitle(page, G.lang.fightBosses, -35f);
        Rect price = page.Plate("counter", Middle(0f, 60f).Moved(0f, 37f), 0.75f).InRow(8f, new Edges(18f, 0f, 24f, 0f), Align.Middle);
        price.Get<LayoutGroup>()!.FitsWidth = true;
        price.Icon("icons/signs.svg#Clock", 44f, Next());
        area._prefTxtTimeDepletion = price.Bold("", 36f, Next()).In(Kit.Red);
        // Hidden until ShowVisuals, and Hide tests this state to tell whether there is a portal to
        // close.
        visuals.SetActive(false);
    }
}
