namespace Brimquaver.Heroes;

/// <summary>Base class of the unit that the player controls. This file has the lifecycle; each other Hero.*.cs file covers one subject.</summary>
public abstract partial class Hero : Unit
{
    const float _kBaseSpeed = 5f;
    const float _kBaseJumpPower = 1.2f;

    /// <summary>The jump power. Effects that change it add a modifier.</summary>
    public FloatComp compJumpPower { get; } = new(_kBaseJumpPower);

    /// <summary>Distance within which souls fly to the hero.</summary>
    public float CollectableRange { get; set; } = 3f;

    /// <summary>The bar above the hero. Null until it has been created.</summary>
    [Fresh]
    public HeroStatsBar? hStatsBar { get; set; }

    /// <summary>The hero's physics. Null outside a level, where a hero is only displayed.</summary>
    public GroundedPhysics? GPhysics { get; private set; }

    /// <summary>The hero's stats. Null until <see cref="SetHeroData"/> is called.</summary>
    public LevelSquad.HeroData? data { get; private set; }

    public override TimeX.TimeLayer TimeLayer => TimeX.TimeLayer.HERO;

    /// <summary>Applies the hero's stats. Call it right after creating the hero.</summary>
    public void SetHeroData(LevelSquad.HeroData heroData)
    {
        data = heroData;
        FillMania(heroData);
        JumpSpell?.charges = heroData.GetJumpCharges();
        TryCreateManiaSphere();
    }

    /// <summary>Recomputes the movement speed after a boost.</summary>
    public void UpdateBaseSpeed()
    {
        SetBaseSpeed(_kBaseSpeed * MoveSpeedFactor);
        AddBerserkTime(0f, isImpulse: false);
    }

    public void UpdateSpeedComps()
    {
        GroundMSComp.Update();
        AirMSComp.Update();
    }

    /// <summary>Plays the air jump's animation.</summary>
    public virtual void AnimateDoubleJump()
    {
    }

    /// <summary>Level actions do not affect a hero: the level would have neither a hero nor a loss.</summary>
    public sealed override void ActDestroy()
    {
    }

    /// <inheritdoc cref="ActDestroy"/>
    public sealed override void ActSetActive(bool isActive, bool isAnimated)
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (LevelController.I == null)
        {
            return;
        }
        InitSpells();
        InitLooks();
        delOnDamageTaken += OnDamageTaken;
        GPhysics = new GroundedPhysics(this, Get<Body>()!, Get<Collider>()!, TimeX.FdtHero) { gravityScale = 1f };
        Physics = GPhysics;
        compJumpPower.onUpdated = GPhysics.SetJumpPower;
        compJumpPower.Update();
        InitBerserk();
        UpdateBaseSpeed();
        FixedFrameReporter reporter = GameObject.Add<FixedFrameReporter>();
        reporter.delReportCollisions = ProcessCollisions;
        reporter.delReportNormals = GPhysics.ReportGroundContactNormals;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (LevelController.I != null)
        {
            AnimateDoubleJump();
        }
    }

    protected override void OnFrame()
    {
        _uIsVibrationAllowed.Update(Time.Delta, includeReset: false);
        if (LevelController.I != null)
        {
            ShowMania();
            AddBerserkTime(-TimeX.dtHero, isImpulse: false);
            FaceAim();
            ShowTargetLock();
        }
    }

    protected override void OnFixedStep()
    {
        base.OnFixedStep();
        if (LevelController.I != null)
        {
            HoldGround();
            ExpireRecentHits(TimeX.fdtHero);
            TickSpells(TimeX.fdtHero);
            FadeBerserkImpulse(TimeX.fdtHero);
            KeepInLevel(TimeX.fdtHero);
            GainMania(TimeX.fdtHero);
        }
    }
}
