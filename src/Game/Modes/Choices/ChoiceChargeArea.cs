using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>
/// An area that the player selects by keeping the hero inside until it is charged. Leaving resets the charge. It is invisible and
/// inactive until <see cref="Show"/> is called.
/// </summary>
public abstract class ChoiceChargeArea : Component
{
    /// <summary>The charge duration. The names are in milliseconds.</summary>
    public enum ChargeTime
    {
        MS_1000 = 0,
        MS_1500 = 1,
        MS_2000 = 2,
    }

    /// <summary>Seconds from closing until the object is destroyed.</summary>
    const float _kDestroyDelay = 1f;

    public ChargeTime prefChargeTime;

    /// <summary>Raised when the charge completes.</summary>
    [Fresh]
    public Action? onCharged;

    protected Label? _prefTitle;
    protected ChoiceAreaFg? _prefGroupFg;

    Hero? _heroInside;
    bool _isOccupied;
    float _chargedTime;
    bool _isCharging;
    bool _isCharged;
    SFXPlayer? _sfxCharging;

    protected bool IsDying { get; private set; }

    /// <summary>Returns the charge duration in seconds.</summary>
    public float GetChargingTotalTime()
    {
        return prefChargeTime switch
        {
            ChargeTime.MS_1500 => 1.5f,
            ChargeTime.MS_2000 => 2f,
            _ => 1f,
        };
    }

    public void SetTitle(string text) => _prefTitle?.Text = text;

    /// <summary>Adds the title on a dark plate, which keeps it readable against a pale sky.</summary>
    /// <param name="y">The distance below the middle of the page.</param>
    protected void AddTitle(Rect page, string text, float y)
    {
        Rect plate = page.Plate("counter", Spot.Middle(0f, 64f).Moved(0f, y), 0.75f).InRow(0f, new Edges(26f, 0f, 26f, 0f), Align.Middle);
        plate.Get<LayoutGroup>()!.FitsWidth = true;
        _prefTitle = plate.Bold(text, 38f, Spot.Next());
    }

    /// <param name="isGolden">True to use the champions' golden colors.</param>
    public virtual void Show(bool isGolden)
    {
        _prefGroupFg?.AnimateAppear(isGolden);
        SFX.PlayAt("choice_appear", Transform.Position);
    }

    /// <summary>Closes the area so that it can no longer be selected, and destroys it shortly afterwards.</summary>
    public void AnimateDeath()
    {
        if (IsDying)
        {
            return;
        }
        IsDying = true;
        StopCharge();
        Hide(_isCharged);
        this.DelayDestroy(_kDestroyDelay, ENVIRONMENT);
    }

    protected virtual void Hide(bool isSuccess)
    {
        SetChargeable(false);
        _prefGroupFg?.AnimateHide(isSuccess);
    }

    /// <summary>Called when the area has appeared. Makes it chargeable.</summary>
    protected virtual void OnAppearAnimCompleted() => SetChargeable(true);

    protected void SetChargeable(bool isChargeable)
    {
        if (Get<Collider>() is { } area)
        {
            area.Enabled = isChargeable && !IsDying;
        }
    }

    protected override void OnCreated()
    {
        if (Get<RegionNotifier>() is { } region)
        {
            region.Add<Hero>(OnHeroEntered, null, OnHeroLeft, -1);
            SetChargeable(false);
        }
        _prefGroupFg?.onAppeared = OnAppearAnimCompleted;
    }

    protected override void OnFrame()
    {
        FollowHero();
        if (_isCharging)
        {
            UpdateCharge();
        }
    }

    protected override void OnDestroyed() => _sfxCharging?.Stop();

    void OnHeroEntered(Hero hero)
    {
        _heroInside = hero;
        FollowHero();
    }

    void OnHeroLeft(Hero hero)
    {
        if (_heroInside == hero)
        {
            // The frame in which the hero leaves still counts.
            if (_isCharging && hero.Exists() && hero.IsAlive)
            {
                UpdateCharge();
            }
            _heroInside = null;
            FollowHero();
        }
    }

    /// <summary>Starts or stops charging. Only a hero under the player's control charges the area, which excludes cutscenes.</summary>
    void FollowHero()
    {
        bool isOccupied = _heroInside.Exists() && InputMain.I?.Target == _heroInside;
        if (isOccupied == _isOccupied)
        {
            return;
        }
        _isOccupied = isOccupied;
        if (isOccupied)
        {
            StartCharge();
        }
        else
        {
            StopCharge();
        }
    }

    void StartCharge()
    {
        if (IsDying)
        {
            return;
        }
        string sound = $"choice_charge_{Math.Clamp((int)prefChargeTime, 0, 2) + 1}";
        _sfxCharging = SFX.I.Play(AddressManager.I.GetAudio(sound), Transform.Position, volume: 1f);
        _chargedTime = 0f;
        _isCharged = false;
        _isCharging = true;
        _prefGroupFg?.AnimateCharge(GetChargingTotalTime());
    }

    void StopCharge()
    {
        if (!_isCharging)
        {
            return;
        }
        _isCharging = false;
        _sfxCharging?.Stop();
        _sfxCharging = null;
        _prefGroupFg?.AnimateIdle();
    }

    void UpdateCharge()
    {
        _chargedTime += TimeX.dtHero;
        if (_chargedTime < GetChargingTotalTime())
        {
            return;
        }
        _isCharging = false;
        _isCharged = true;
        // Let the sound play to its end.
        _sfxCharging = null;
        _prefGroupFg?.AnimateIdle();
        onCharged?.Invoke();
    }
}
