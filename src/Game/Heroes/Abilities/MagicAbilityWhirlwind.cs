namespace Brimquaver.Heroes;

/// <summary>The whirlwind ability: blades spin around the hero and damage nearby enemies repeatedly.</summary>
public sealed class MagicAbilityWhirlwind : MagicExplosive
{
    const float _kDmgPeriod = 0.2f;
    const float _kDissapearTime = 0.1f;

    /// <summary>Radius of the blades' tips.</summary>
    const float _kRadius = 2.9f;

    static readonly Vector2 _offset = new(0f, 0.3f);
    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefVisuals = null!;

    /// <summary>Seconds until the next hit, for each enemy in range.</summary>
    readonly Dictionary<NPC, float> _dmgCooldowns = [];

    /// <summary>A per-step copy of the enemies in range, because hits may remove them.</summary>
    readonly List<NPC> _npcsToDamage = [];

    Body _prefSwords = null!;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnCreated() => _prefSwords = Get<Body>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        LibAbility.Data ability = spell!.ability!;
        _dmg = (ability.dmg * _kDmgPeriod / ability.duration).Round();
        _dmgCooldowns.Clear();
        ListenForEnemies();
        OpenRegion(Get<Collider>()!, ability.duration);
        _prefVisuals.Play();
        Delay(ability.duration - _kDissapearTime, _prefVisuals.Stop);
        SleepAfter(ability.duration + 0.4f);
    }

    protected override void PlaySFX() => SFX.PlayAt("ability_whirl", Transform.Position);

    protected override void OnFixedStep()
    {
        if (ownerUnit.Exists())
        {
            _prefSwords.MoveTo(ownerUnit.Center() + _offset);
        }
        _npcsToDamage.Clear();
        _npcsToDamage.AddRange(_dmgCooldowns.Keys);
        foreach (NPC npc in _npcsToDamage)
        {
            _dmgCooldowns[npc] -= GetDeltaTime(isUpdate: false);
            if (_dmgCooldowns[npc] < 0f && npc.Exists())
            {
                _dmgCooldowns[npc] += _kDmgPeriod;
                DealDamageToNPC(npc);
            }
        }
    }

    protected override void OnNPCEntered(NPC npc)
    {
        _dmgCooldowns[npc] = _kDmgPeriod;
        base.OnNPCEntered(npc);
        DealDamageToNPC(npc);
    }

    protected override void OnNPCExited(NPC npc)
    {
        base.OnNPCExited(npc);
        _dmgCooldowns.Remove(npc);
    }

    void DealDamageToNPC(NPC npc)
    {
        DealDmg(npc, _prefSwords.Position, npc.Center(), _dmg, VFXHitEffect.EffectColor.ORANGE);
        npc.TryExplode(this);
    }

    [Template("Assets/Prefabs/Level/Effects/Heroes/Abilities/MagicAbility Whirlwind")]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(_kRadius));
        MagicAbilityWhirlwind magic = root.Add<MagicAbilityWhirlwind>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect("whirlwind");
    }
}
