namespace Brimquaver.Heroes;

// Healing, armor and the death countdown.
public abstract partial class Hero
{
    /// <summary>True during the death countdown, when the hero fights on but can't be healed.</summary>
    bool _isLowHpState;

    /// <summary>Heals the hero. Returns true if any health was restored.</summary>
    public bool Heal(int value)
    {
        if (value <= 0 || _isLowHpState)
        {
            return false;
        }
        int healed = Math.Min(MaxHealth - CurrentHealth, value);
        SetCurrentHP(CurrentHealth + value);
        if (healed > 0)
        {
            LevelController.I?.ShowDamage(Transform.Position, healed, MagicActionText.TextType.HEAL);
        }
        return healed > 0;
    }

    /// <summary>Recomputes the maximum health after a boost, and heals by the increase.</summary>
    public void UpdateMaxHp()
    {
        int before = MaxHealth;
        SetMaxHp(data!.GetScaledMaxHp(), isSetCurrentHp: false);
        Heal(MaxHealth - before);
    }

    /// <param name="share">Shield to add, as a fraction of the maximum health.</param>
    public void AddArmor(float share) => SetCurrentShield(Shield + (share * MaxHealth).Round());

    public override void Kill()
    {
        LeaveGround();
        base.Kill();
    }

    protected override void AnimateDeath()
    {
        if (_isLowHpState.Block(true))
        {
            return;
        }
        LevelCamera.I?.ClearSwiftZoomIn();
        Template.Find(HeroDeathMark.kPath)!.Make(Transform).Get<HeroDeathMark>()!.Animate(this);
        hStatsBar?.AnimateDeathWarning();
    }
}
