namespace Brimquaver.Heroes;

/// <summary>
/// The unit that is played, base of all its kinds: how it wakes and what it does in each frame and step. What that is has files of its
/// own, one for each subject.
/// </summary>
public abstract partial class Hero : Unit
{
    const float _kBaseSpeed = 5f;
    const float _kBaseJumpPower = 1.2f;

    /// <summary>Whatever changes how high the hero jumps puts a cell in.</summary>
    public FloatComp compJumpPower { get; } = new(_kBaseJumpPower);

    /// <summary>So near souls come to him.</summary>
    public float CollectableRange { get; set; } = 3f;

    /// <summary>The bar above the hero, once he has one.</summary>
    [Fresh]
    public HeroStatsBar? hStatsBar { get; set; }

    /// <summary>Null outside a level, where a hero is only looked at.</summary>
    public GroundedPhysics? GPhysics { get; private set; }

    /// <summary>Null until he is told what he is worth.</summary>
    public LevelSquad.HeroData? data { get; private set; }

    public override TimeX.TimeLayer TimeLayer => TimeX.TimeLayer.HERO;

    /// <summary>Comes right after the hero was made.</summary>
    public void SetHeroData(LevelSquad.HeroData heroData)
    {
        data = heroData;
        FillMania(heroData);
        JumpSpell?.charges = heroData.GetJumpCharges();
        TryCreateManiaSphere();
    }

    /// <summary>After a boost that changes it on the way.</summary>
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

    /// <summary>How the hero looks when he jumps off the air.</summary>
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
        WakeSpells();
        WakeLooks();
        delOnDamageTaken += OnDamageTaken;
        GPhysics = new GroundedPhysics(this, Get<Body>()!, Get<Collider>()!, TimeX.FdtHero) { gravityScale = 1f };
        Physics = GPhysics;
        compJumpPower.onUpdated = GPhysics.SetJumpPower;
        compJumpPower.Update();
        WakeBerserk();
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
            ForgetHits(TimeX.fdtHero);
            TickSpells(TimeX.fdtHero);
            FadeBerserkImpulse(TimeX.fdtHero);
            KeepInLevel(TimeX.fdtHero);
            GainMania(TimeX.fdtHero);
        }
    }
}
