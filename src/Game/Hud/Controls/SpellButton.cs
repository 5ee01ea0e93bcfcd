namespace Brimquaver.Hud;

/// <summary>Casts one of the hero's spells, and shows its cooldown and charges.</summary>
public sealed class SpellButton : Control
{
    /// <summary>Icon brightness right after a cast. It rises halfway to full during the cooldown.</summary>
    const float _kDisabled = 0.5f;

    /// <summary>A click closer than this to the center, in canvas units, gives no aim direction.</summary>
    const float _kAimDistance = 50f;

    const float _kBounceTime = 0.05f;
    const float _kBounceScale = 0.85f;

    static readonly Color _kSpent = Color.White.Faded(0.3f);

    /// <summary>The part that bounces when pressed.</summary>
    public Rect _prefBody = null!;
    public Image _prefImg = null!;
    public Image _prefCd = null!;

    /// <summary>The glow shown while the spell is ready.</summary>
    public Image _prefReady = null!;

    /// <summary>The eye icon shown during the fear curse.</summary>
    public GameObject _prefCurse = null!;

    /// <summary>The remaining cooldown in seconds.</summary>
    public Label _prefTime = null!;

    /// <summary>One marker for each charge after the first.</summary>
    public List<Image> _prefCharges = [];

    readonly AnimXScale _bounce = new();
    int _secondsShown;

    public Spell? spell { get; private set; }

    /// <summary>Fraction of the cooldown that remains, or 0 while a charge is available.</summary>
    public float FillAmount { get; private set; }

    /// <param name="bound">The spell to cast, or null to make the button do nothing.</param>
    public void Init(Spell? bound)
    {
        spell = bound;
        if (bound?.ability is { } ability)
        {
            _prefImg.Picture = AddressManager.I.GetSprite(ability.GetIconAddress()!);
        }
        UpdateCharges();
    }

    public void SetCurseVisible(bool isVisible) => _prefCurse.SetActive(isVisible);

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        ExecuteSpell(GetAimDirection(pointer.Position));
    }

    /// <summary>Casts the spell, or shows above the hero why it cannot be cast.</summary>
    /// <param name="direction">The aim direction, or zero for automatic aim.</param>
    public void ExecuteSpell(Vector2 direction)
    {
        if (spell == null || TimeX.GetScale(TimeX.TimeLayer.HERO) <= 0f)
        {
            return;
        }
        if (!spell.Activate(direction))
        {
            ShowRefusal(spell);
        }
        _bounce.Play(0f);
    }

    /// <summary>Shows on the hero's status bar that the spell is on cooldown or has no target.</summary>
    public void ShowRefusal(Spell refused)
    {
        if (refused.HasCD())
        {
            refused.Owner.hStatsBar?.ShowSpellCd(this);
        }
        else if (refused.ability?.AMeta.isReqTarget == true)
        {
            refused.Owner.hStatsBar?.ShowSpellError();
        }
    }

    protected override void OnCreated()
    {
        _bounce.targets.Add(_prefBody.Transform);
        _bounce.AddStep(_kBounceTime, 1f, _kBounceScale, UMath.Easing.LINEAR);
        _bounce.AddStep(_kBounceTime, _kBounceScale, 1f, UMath.Easing.LINEAR);
    }

    protected override void OnFrame()
    {
        if (spell != null)
        {
            UpdateCooldown(spell);
            UpdateCharges();
        }
    }

    void UpdateCooldown(Spell shown)
    {
        bool isReady = !shown.HasCD();
        FillAmount = isReady ? 0f : (shown.ChargeCooldownLeft / shown.Cooldown).Clamp01();
        float brightness = isReady ? 1f : float.Lerp((1f + _kDisabled) / 2f, _kDisabled, FillAmount);
        _prefImg.Tint = Color.From(brightness, brightness, brightness);
        _prefCd.Amount = FillAmount;
        _prefReady.Enabled = isReady;
        ShowSeconds(isReady ? 0 : (shown.ChargeCooldownLeft / shown.cdMult.Value).CeilToInt());
    }

    /// <summary>Shows the remaining cooldown, except during the last second.</summary>
    void ShowSeconds(int seconds)
    {
        if (seconds != _secondsShown)
        {
            _secondsShown = seconds;
            _prefTime.Text = seconds > 1 ? seconds.ToString(CultureInfo.InvariantCulture) : "";
        }
    }

    void UpdateCharges()
    {
        int total = spell?.charges ?? 0;
        int left = spell?.ChargesLeft() ?? 0;
        for (int i = 0; i < _prefCharges.Count; i++)
        {
            _prefCharges[i].GameObject.SetActive(i < total - 1);
            _prefCharges[i].Tint = i < left - 1 ? Color.White : _kSpent;
        }
    }

    Vector2 GetAimDirection(Vector2 pixel)
    {
        Vector2 offset = (pixel - Rect.ScreenBox.Center) / UserInterface.Current.Scale;
        return offset.Length() < _kAimDistance ? Vector2.Zero : Vector2.Normalize(offset);
    }
}
