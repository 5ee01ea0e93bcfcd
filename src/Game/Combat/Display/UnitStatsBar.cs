namespace Brimquaver.Combat;

/// <summary>The bar above a unit: health, recently lost health and shield. It stays upright when the unit rotates.</summary>
public abstract class UnitStatsBar : Visual
{
    /// <summary>In front of all effects, behind the damage numbers.</summary>
    const int _kOrder = EffectRenderer.kOrder + EffectRenderer.kOrderCount;

    const float _kLossDelay = 0.08f;
    const float _kLossLength = 0.3f;

    protected Unit? _unit;
    protected int _hp;

    readonly AnimX _animDmg = new() { length = _kLossLength, delay = _kLossDelay, levelTimeLayer = TimeX.TimeLayer.ENVIRONMENT };
    (float From, float To) _animateHpFromTo;

    int _shieldCapacity;

    /// <summary>Added to <see cref="Unit.StatsBarOffset"/>.</summary>
    public virtual Vector2 Offset => Vector2.Zero;

    public virtual bool IsVisible => GameObject.IsActive;

    /// <summary>The area that the bar covers, in world units.</summary>
    public abstract Box Bounds { get; }

    /// <summary>Filled fraction of the health bar, from 0 to 1.</summary>
    public float HpLine { get; private set; }

    public float LostHpLine { get; private set; }

    /// <summary>Filled fraction of the shield bar; 0 without a shield.</summary>
    public float ShieldLine { get; private set; }

    /// <summary>Binds the bar to a unit. Call it only once.</summary>
    public virtual void Init(Unit unit)
    {
        _unit = unit;
        GValues.sLayerSpellsFg.AssignTo(this, 0);
        Order = _kOrder;
        unit.delOnCurrentHpChanged += hp => HpChanged(hp);
        unit.delOnShieldChanged += ShieldChanged;
        _animDmg.onUpdate = UpdateLostHpBar;
        UpdatePosition();
        _hp = unit.MaxHealth;
        HpLine = 1f;
        HpChanged(unit.CurrentHealth);
        ShieldChanged(unit.Shield);
    }

    /// <summary>Repositions the bar. Call it after <see cref="Unit.StatsBarOffset"/> has changed.</summary>
    public void UpdatePosition() => Transform.LocalPosition = _unit!.StatsBarOffset + Offset;

    public void SetHidden(bool isHidden) => GameObject.SetActive(!isHidden);

    /// <summary>Sets the shield value at which the shield bar is full.</summary>
    public void SetShieldCapacity(int capacity)
    {
        _shieldCapacity = capacity;
        ShieldChanged(_unit.Exists() ? _unit.Shield : 0);
    }

    public sealed override void Draw(Batch batch)
    {
        if (_unit.Exists())
        {
            Draw(batch, Transform.Position, Transform.Scale.X.Abs());
        }
    }

    protected abstract void Draw(Batch batch, Vector2 place, float scale);

    /// <summary>Updates the health bar. Returns true if the value changed.</summary>
    protected virtual bool HpChanged(int currentHp)
    {
        if (currentHp == _hp || !_unit.Exists())
        {
            return false;
        }
        ShowLoss(currentHp);
        _hp = currentHp;
        HpLine = ShareOf(currentHp);
        return true;
    }

    protected virtual void ShieldChanged(int shield)
    {
        if (!_unit.Exists())
        {
            return;
        }
        if (shield <= 0 || shield > _shieldCapacity)
        {
            _shieldCapacity = shield;
        }
        ShieldLine = (float)shield / Math.Max(_shieldCapacity, 1);
    }

    protected override void OnDestroyed() => _animDmg.Stop(AnimX.StopType.STOP);

    float ShareOf(float hp) => (hp / Math.Max(_unit!.MaxHealth, 1)).Clamp01();

    /// <summary>Animates the pale "lost health" segment from the old health down to the new.</summary>
    void ShowLoss(int currentHp)
    {
        if (!_animDmg.IsPlaying)
        {
            if (currentHp < _hp)
            {
                _animateHpFromTo = (_hp, currentHp);
                UpdateLostHpBar();
                _animDmg.Play(0f);
            }
        }
        else if (currentHp < GetCurrentAnimatedHp())
        {
            CorrectDmgLossAnim(currentHp);
        }
        else
        {
            _animDmg.Stop(AnimX.StopType.STOP);
            LostHpLine = 0f;
        }
    }

    /// <summary>Returns the health at the end of the "lost health" segment, with cubic ease-in.</summary>
    float GetCurrentAnimatedHp()
    {
        float share = MathF.Pow(_animDmg.Progress, 3f);
        return float.Lerp(_animateHpFromTo.From, _animateHpFromTo.To, share.Clamp01());
    }

    /// <summary>Retargets the running loss animation to a lower health without a visible jump.</summary>
    void CorrectDmgLossAnim(int currentHp)
    {
        float height = GetCurrentAnimatedHp();
        float from = _animateHpFromTo.From;
        _animateHpFromTo.To = currentHp;
        if (_animDmg.Progress > 0.01f)
        {
            float progress = MathF.Cbrt((from - height) / (from - currentHp));
            _animDmg.Play((progress * _kLossLength + _kLossDelay) / (_kLossLength + _kLossDelay));
        }
    }

    void UpdateLostHpBar()
    {
        if (_unit.Exists())
        {
            LostHpLine = ShareOf(GetCurrentAnimatedHp());
        }
    }
}
