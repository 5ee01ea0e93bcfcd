namespace Brimquaver.Heroes;

/// <summary>A melee hero whose claws heal him. His omega attack also makes him move and attack faster for a moment.</summary>
public sealed class HeroAsh : HeroKind
{
    /// <summary>Seconds after an attack until he looks straight ahead again.</summary>
    const float _kAimLength = 0.3f;

    const float _kManiaLength = 1.75f;

    /// <summary>Speed bonus after an omega attack, in units per second.</summary>
    const float _kManiaSpeed = 3.5f;

    /// <summary>Extra cooldown recovery per second after an omega attack.</summary>
    const float _kManiaRecovery = 2.25f;

    AshTail? _prefTail;

    /// <summary>Timer of the speed bonus. Null while it is inactive.</summary>
    UpdateBool? _maniaSpeedTimer;
    readonly Float _maniaSpeedBuff = new(0f);
    GameController.DelayedTask? _resetAngleTask;

    public override void AnimateDoubleJump()
    {
        base.AnimateDoubleJump();
        _prefTail?.Tuck();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GroundMSComp.Add(_maniaSpeedBuff, ValueComp.OpType.ADD, shouldUpdate: false);
        AirMSComp.Add(_maniaSpeedBuff, ValueComp.OpType.ADD, shouldUpdate: false);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        GPhysics?.delIsMovingChanged += () => _prefTail?.isRunning = GPhysics.IsMoving;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_maniaSpeedTimer)
        {
            AttackSpell!.Tick(_kManiaRecovery * TimeX.dtHero);
            if (_maniaSpeedTimer.Update(TimeX.dtHero, includeReset: false))
            {
                SetManiaSpeed(null, 0f);
            }
        }
    }

    public override void SetAttackAngle(float angle)
    {
        base.SetAttackAngle(angle);
        _resetAngleTask?.Cancel();
        if (!UMath.GetAimAngle(angle).IsNear(0f))
        {
            _resetAngleTask = this.Delay(_kAimLength, () => SetAttackAngle(0f), isFixed: false, TimeX.TimeLayer.HERO);
        }
    }

    protected override void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
        ((MagicAshAttack)magic).PrepareData(targetPos, isOmega, data!.GetDmg().Secondary);
        if (isOmega)
        {
            SetManiaSpeed(new UpdateBool(_kManiaLength), _kManiaSpeed);
        }
    }

    void SetManiaSpeed(UpdateBool? timer, float speed)
    {
        _maniaSpeedTimer = timer;
        _maniaSpeedBuff.v = speed;
        UpdateSpeedComps();
    }

    [Template(_kTemplates + "Ash")]
    static void Build(GameObject root)
    {
        HeroAsh ash = Build<HeroAsh>(root, "heroes/ash");
        ash._prefTail = root.AddChild("Tail").Add<AshTail>(tail => tail.prefSpine = root.GetBelow<SkeletonAnimation>()!);
    }
}
