namespace Brimquaver.Heroes;

/// <summary>How the hero gets health back, and what happens when he has none left.</summary>
public abstract partial class Hero
{
    /// <summary>The mark is on him. Nothing heals him any more, but until his time is up he fights on.</summary>
    bool _isLowHpState;

    /// <summary>Answers whether he had need of it.</summary>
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

    /// <summary>After a boost that changes it on the way. What he can have more, he gets at once.</summary>
    public void UpdateMaxHp()
    {
        int before = MaxHealth;
        SetMaxHp(data!.GetScaledMaxHp(), isSetCurrentHp: false);
        Heal(MaxHealth - before);
    }

    /// <param name="share">Of all the health that he can have.</param>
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
