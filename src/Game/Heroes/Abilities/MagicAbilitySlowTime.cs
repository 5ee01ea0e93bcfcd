namespace Brimquaver.Heroes;

/// <summary>The slow time ability: slows all enemies and their magics, and damages the enemies near the hero.</summary>
public sealed class MagicAbilitySlowTime : MagicExplosive
{
    const float _kTimeScale = 0.3f;
    const float _kRadius = 7f;

    /// <summary>Seconds until the music returns to normal speed.</summary>
    const float _kMusicTime = 0.9f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefPulse = null!;
    EffectRenderer _prefBubble = null!;

    Body _rb = null!;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnCreated() => _rb = Get<Body>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        TimeX.SetTimeScale(GameObject, _kTimeScale, TimeX.TimeLayer.ENEMIES, TimeX.TimeLayer.ENEMY_MAGIC);
        delOnSleep += _ => RestoreTimeScale();
        LevelController.I?.SlowMusic(_kMusicTime);
        ListenForEnemies(spell!.ability!.dmg);
        OpenRegion(Get<Collider>()!);
        _prefPulse.Play();
        _prefBubble.Play();
        SleepAfter(spell.ability.duration);
    }

    protected override void PlaySFX() => SFX.PlayAt("ability_slow", Transform.Position);

    protected override void OnFixedStep()
    {
        if (ownerUnit.Exists())
        {
            _rb.MoveTo(ownerUnit.Center());
        }
    }

    protected override void OnDestroyed() => RestoreTimeScale();

    void RestoreTimeScale() => TimeX.RemoveTimeScale(GameObject);

    [Template("Assets/Prefabs/Level/Effects/Heroes/Abilities/MagicAbility SlowTime")]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(_kRadius));
        MagicAbilitySlowTime magic = root.Add<MagicAbilitySlowTime>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefPulse = root.AddEffect("slow_time");
        magic._prefBubble = root.AddEffect("slow_time_bubble");
    }
}
