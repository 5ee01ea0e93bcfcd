/*
 * Plays the figure, effect and sign animations of a charge area, and builds the objects they need.
 * AddTo gives the area its trigger and RegionNotifier and leaves the visual group inactive until
 * AnimateAppear. The appearing figure then raises an event that is passed on through onAppeared,
 * which ChoiceChargeArea uses to make the area chargeable. Charging and stopping switch between
 * AnimateCharge and AnimateIdle, and AnimateHide ends the sequence. The charge itself is timed in
 * ChoiceChargeArea, so the animation here only has to match its length.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>The visuals of a charge area: two claws around a light that fills while the hero is inside.</summary>
public sealed class ChoiceAreaFg : Component
{
    const string _kGolden = "golden";

    [Fresh]
    public Action? onAppeared;

    SpineAnimPlayer<AnimType> _prefFigure = null!;
    EffectRenderer _prefSuccess = null!;

    /// <summary>The labels and icons above the area.</summary>
    GameObject _prefSigns = null!;

    enum AnimType
    {
        APPEAR = 0,
        IDLE = 1,
        CHARGE = 2,
        SUCCESS = 3,
        HIDE = 4,
    }

    public void AnimateAppear(bool isGolden)
    {
        _prefFigure.prefSpine.prefSkin = isGolden ? _kGolden : "";
        GameObject.SetActive(true);
        _prefFigure.Play(AnimType.APPEAR, 0, loop: false);
        // Queued behind the appearance, so the figure starts looping by itself once it has opened.
        _prefFigure.PlayAppend(AnimType.IDLE, 0f, loop: true, 0);
        Grow(_prefSigns.Transform, 0f, 1f);
    }

    /// <param name="time">The charge duration in seconds.</param>
    public void AnimateCharge(float time)
    {
        // Fits the animation to the charge: one that lasts 3 seconds plays at speed 2 for a charge
        // of 1.5 seconds. The time must not be 0, because it is the divisor.
        _prefFigure.SetBaseAnimSpeed(AnimType.CHARGE, _prefFigure.GetAnim(AnimType.CHARGE).Length / time);
        _prefFigure.Play(AnimType.CHARGE, 0, loop: false);
    }

    public void AnimateIdle() => _prefFigure.Play(AnimType.IDLE, 0, loop: true);

    /// <param name="isSuccess">True if the area was fully charged.</param>
    public void AnimateHide(bool isSuccess)
    {
        // An area can be closed before it was ever shown, and then there is nothing to hide.
        if (!GameObject.IsActive)
        {
            return;
        }
        _prefFigure.Play(isSuccess ? AnimType.SUCCESS : AnimType.HIDE, 0, loop: false);
        if (isSuccess)
        {
            _prefSuccess.Play();
        }
        Grow(_prefSigns.Transform, 1f, 0f);
    }

    protected override void OnCreated()
    {
        _prefFigure.Init();
        _prefFigure.prefSpine.EventRaised += OnAnimationEvent;
    }

    protected override void OnDestroyed() => _prefFigure.Clear();

    void OnAnimationEvent(string name)
    {
        // The event is raised by the figure's animation data. If a rig lacks it, onAppeared does
        // not run and the area stays unchargeable.
        if (name == "ready")
        {
            onAppeared?.Invoke();
        }
    }

    static void Grow(Transform signs, float from, float to)
    {
        const float GrowTime = 0.25f;
        AnimXScale growing = new(GrowTime, signs, from, to, UMath.Easing.OUT_LIGHT_QUAD, isFixedUpdate: false) { levelTimeLayer = ENVIRONMENT };
        growing.Play();
        // Applies the starting scale at once, so that the signs are not drawn at their previous
        // scale before the first animated frame.
        growing.ForceAnimateFrame(0f, callUpdates: false);
    }

    /// <summary>Adds a trigger and the initially hidden visuals to an area.</summary>
    /// <param name="signsPlace">The place of the labels, in canvas units from a point above the area.</param>
    /// <param name="fillSigns">Builds the labels in that place.</param>
    internal static ChoiceAreaFg AddTo(GameObject area, Spot signsPlace, Action<Rect> fillSigns)
    {
        // Converts canvas units to world units, so that a page as tall as the interface covers 16
        // units of the world.
        const float PageScale = 16f / UserInterface.Height;
        const float SignsHeight = 4.4f;
        Collider trigger = area.Add<Collider>();
        trigger.Shape = Shape.Box(new Vector2(3f, 3f), new Vector2(0f, 1.5f));
        trigger.IsTrigger = true;
        area.Add<RegionNotifier>();
        GameObject group = area.AddChild("Foreground");
        SkeletonAnimation spine = group.AddChild("Figure").Add<SkeletonAnimation>(static made =>
        {
            made.prefRig = "objects/charge-area";
            GValues.sLayerObjectsBg.AssignTo(made, 1);
        });
        EffectRenderer success = group.AddEffect("choice_done", ENVIRONMENT);
        GameObject signs = group.AddChild("Signs");
        signs.Transform.LocalPosition = new Vector2(0f, SignsHeight);
        GameObject page = signs.AddChild("Page");
        page.Transform.LocalScale = new Vector2(PageScale);
        Rect rect = page.Add<Rect>();
        GValues.sLayerSpellsBg.AssignTo(page.Add<WorldCanvas>(), 1);
        Rect content = rect.Place(signsPlace, "Content");
        content.GameObject.Add<FadeOverUnits>().prefIsInWorld = true;
        fillSigns(content);
        // Stays hidden until AnimateAppear. AnimateHide also relies on this state to recognize an
        // area that was not shown.
        group.SetActive(false);
        return group.Add<ChoiceAreaFg>(made =>
        {
            made._prefFigure = new SpineAnimPlayer<AnimType> { prefSpine = spine, _prefTimeLayer = HERO };
            made._prefSuccess = success;
            made._prefSigns = signs;
        });
    }
}
