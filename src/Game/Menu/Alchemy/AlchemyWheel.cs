using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The wheel that carries the boosts of the open group. It spins and flashes after a purchase.</summary>
public sealed class AlchemyWheel : Component
{
    const float _kBoostRadius = 308f;
    const float _kSpinTime = 0.5f;

    /// <summary>The ring looks the same after a third of a turn.</summary>
    const float _kSpinAngle = 120f;

    /// <summary>Idle rotation speed in degrees per second.</summary>
    const float _kIdleSwirlSpeed = 12f;
    const float _kSpinSwirlSpeed = 900f;

    readonly Dictionary<LibAlchemy.BoostGroupType, List<AlchemyUpgradeBtn>> _upgradeBadges = [];

    Transform _prefRing = null!;
    Transform _prefSwirl = null!;
    Transform _prefFlask = null!;
    PageFlash _prefFlash = null!;
    float _spinProgress = 1f;

    public bool IsSpinning => _spinProgress < 1f;

    public static AlchemyWheel Build(Rect parent, Spot spot)
    {
        Rect hub = parent.Place(spot with { Size = Vector2.One }, "Wheel");
        ShrinkToFit.Add(hub, margin: 420f);
        return hub.GameObject.Add<AlchemyWheel>(wheel =>
        {
            PageBackdrop.AddEclipse(hub, Middle(), scale: 2.05f, strength: 0.25f);
            PageLight.Build(hub, Middle(), Color.Parse("#b98aff").Faded(0.45f), 640f);
            wheel._prefRing = AddArt(hub, "ui/wheel.svg#ring", 1.43f);
            wheel._prefSwirl = AddArt(hub, "ui/wheel.svg#swirl", 0.78f);
            PageLight.Build(hub, Middle(), Color.Parse("#e9c8ff").Faded(0.5f), 190f);
            wheel._prefFlask = hub.Art("ui/icons.svg#flask", Middle(180f, 180f)).Transform;
            wheel._prefFlash = PageFlash.Build(hub, Middle(), radius: 420f);
        });
    }

    /// <summary>Shows the group's boosts with their current levels, and hides those of the other groups.</summary>
    public void ShowGroup(LibAlchemy.BoostGroupType group)
    {
        if (!_upgradeBadges.ContainsKey(group))
        {
            _upgradeBadges.Add(group, InitButtons(group));
        }
        foreach ((LibAlchemy.BoostGroupType other, List<AlchemyUpgradeBtn> buttons) in _upgradeBadges)
        {
            buttons.ForEach(button => button.GameObject.SetActive(other == group));
        }
        foreach (AlchemyUpgradeBtn button in _upgradeBadges[group])
        {
            button.Refresh();
            button.Transform.Pop(from: 0.6f, time: 0.25f);
        }
    }

    public void Highlight(LibAlchemy.BoostID boost)
    {
        _upgradeBadges[boost.Group].ForEach(static button => button.Refresh());
        _upgradeBadges[boost.Group][boost.Index].Highlight();
    }

    public void Spin()
    {
        _spinProgress = 0f;
        _prefFlash.Play(Color.Parse("#e9c8ff"));
        _prefFlask.Pop(from: 1.3f, _kSpinTime);
    }

    protected override void OnFrame()
    {
        _spinProgress = MathF.Min(_spinProgress + Time.Delta / _kSpinTime, 1f);
        _prefRing.LocalRotation = IsSpinning ? -_kSpinAngle * _spinProgress.OutQuad() : 0f;
        float speed = float.Lerp(_kSpinSwirlSpeed, _kIdleSwirlSpeed, _spinProgress);
        _prefSwirl.LocalRotation = (_prefSwirl.LocalRotation - speed * Time.Delta) % 360f;
    }

    static Transform AddArt(Rect hub, string address, float scale)
    {
        Transform art = hub.Art(address, Middle()).Transform;
        art.LocalScale = new Vector2(scale);
        return art;
    }

    /// <summary>Clockwise from the top.</summary>
    List<AlchemyUpgradeBtn> InitButtons(LibAlchemy.BoostGroupType group)
    {
        int count = LibAlchemy.GetBoostCount(group);
        return [.. Enumerable.Range(0, count).Select(index =>
            AlchemyUpgradeBtn.Build(Get<Rect>()!, (90f - 360f * index / count).ToVector() * _kBoostRadius, new LibAlchemy.BoostID(group, index)))];
    }
}
