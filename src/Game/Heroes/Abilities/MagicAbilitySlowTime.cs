namespace Brimquaver.Heroes;

/// <summary>Time nearly stands still for all enemies. Those near the hero are hurt, too.</summary>
public sealed class MagicAbilitySlowTime : MagicExplosive
{
    const float _kPace = 0.3f;
    const float _kRadius = 7f;

    /// <summary>In which the music finds its pace again.</summary>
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
        TimeX.SetTimeScale(GameObject, _kPace, TimeX.TimeLayer.ENEMIES, TimeX.TimeLayer.ENEMY_MAGIC);
        delOnSleep += _ => FreeTime();
        LevelController.I?.SlowMusic(_kMusicTime);
        ListenForEnemies(spell!.ability!.dmg);
        OpenRegion(Get<Collider>()!);
        _prefPulse.Play();
        _prefBubble.Play();
        Delay(spell.ability.duration, Sleep);
    }

    protected override void PlaySFX() => SFX.PlayAt("ability_slow", Transform.Position);

    protected override void OnFixedStep()
    {
        if (ownerUnit.Exists())
        {
            _rb.MoveTo(ownerUnit.Center());
        }
    }

    protected override void OnDestroyed() => FreeTime();

    void FreeTime() => TimeX.RemoveTimeScale(GameObject);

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
