using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.Heroes;

/// <summary>What follows the hero's hits on enemies, with the boosts of alchemy: scars, and links to those who stand near.</summary>
public abstract partial class Hero
{
    /// <summary>The box around an enemy in which others are linked with it.</summary>
    const float _kShatterSize = 9f;

    /// <summary>So long a hit on the same enemy needs no new links.</summary>
    const float _kShatterMemory = 0.3f;

    /// <summary>Whom the enemies that were hit just now are linked with.</summary>
    readonly Dictionary<NPC, HashSet<NPC>> _shatterTempMap = [];

    MagicUse<MagicBoostRadiance>? _maniaSphere;

    /// <summary>An enemy has taken a hit, whoever dealt it. Only the hero's own hits have consequences.</summary>
    public void OnDamageDealtToNPC(NPC npc, DamageInfo dmgInfo, int dmg)
    {
        if (dmgInfo.owner.Unit != this)
        {
            return;
        }
        Heal(LevelSquad.I.GetBoostValue(EpicBoostID.VAMPIRISM).FloorToInt());
        if (dmgInfo.customValue is null or DamageInfoCustomData { skipArcane: false })
        {
            Scar(npc, LevelSquad.I.GetBoostValue(RegularBoostID.ARCANE_SCAR).FloorToInt());
        }
        if (dmgInfo.customValue is null or DamageInfoCustomData { skipShatter: false })
        {
            Shatter(npc, (LevelSquad.I.GetBoostValue(EpicBoostID.SHATTER) * dmgInfo.damage).FloorToInt());
        }
    }

    /// <summary>Lets the hero shine as brightly as his boosts say.</summary>
    void TryCreateManiaSphere()
    {
        float power = LevelSquad.I.GetBoostValue(EpicBoostID.RADIANCE) * (1f + LevelSquad.I.GetBoostValue(EpicBoostID.DMG));
        int dmg = power.FloorToInt();
        if (_maniaSphere?.Magic is { } sphere)
        {
            sphere.SetDmg(dmg);
        }
        else if (dmg > 0 && MagicControl.I is { } magics)
        {
            Magic made = magics.Execute(AddressLib.Level.Hero.magicBoostRadiance, dmg, GameObject, Transform.Position);
            _maniaSphere = new MagicUse<MagicBoostRadiance>((MagicBoostRadiance)made);
        }
    }

    void Scar(NPC npc, int dmg)
    {
        if (dmg < 1 || !npc.IsAlive || !npc.CanDamage())
        {
            return;
        }
        if (npc.GetArcaneScarCount() >= MagicBoostArcaneScar.kMostOnOne)
        {
            LevelController.DealDmg(
                npc, this, npc.Center(), npc.GetRandomColliderPos(), dmg, VFXHitEffect.EffectColor.PURPLE, isHitVFXNearSource: true,
                static info => info.customValue = new DamageInfoCustomData(skipShatter: true, skipArcane: true));
            return;
        }
        Magic scar = MagicControl.I!.Prepare(AddressLib.Level.Hero.magicBoostArcaneScar, GameObject, npc.Center());
        ((MagicBoostArcaneScar)scar).SetTarget(npc);
        scar.Execute(dmg);
    }

    void Shatter(NPC npc, int dmg)
    {
        if (dmg < 1 || LevelController.I is not { } level)
        {
            return;
        }
        bool isLinked = _shatterTempMap.TryGetValue(npc, out HashSet<NPC>? neighbours);
        if (neighbours == null)
        {
            neighbours = level.quadrantNPCMap.FindAll(npc.Center(), new Vector2(_kShatterSize));
            neighbours.Remove(npc);
            _shatterTempMap[npc] = neighbours;
            ForgetLinksOf(npc);
        }
        foreach (NPC neighbour in neighbours)
        {
            // Two enemies don't shatter back and forth.
            if (neighbour.Exists() && neighbour.CanDamage() && _shatterTempMap.GetValueOrDefault(neighbour)?.Contains(npc) != true)
            {
                ShatterTo(npc, neighbour, dmg, isLinked);
            }
        }
        if (!npc.IsAlive)
        {
            _shatterTempMap.Remove(npc);
        }
    }

    void ForgetLinksOf(NPC npc)
    {
        this.Delay(_kShatterMemory, () => _shatterTempMap.Remove(npc), isFixed: true, TimeX.TimeLayer.HERO);
    }

    void ShatterTo(NPC npc, NPC neighbour, int dmg, bool isLinked)
    {
        if (isLinked)
        {
            LevelController.DealDmg(
                neighbour, this, npc.Center(), neighbour.Center(), dmg, VFXHitEffect.EffectColor.ORANGE, isHitVFXNearSource: false,
                static info => info.customValue = new DamageInfoCustomData(skipShatter: true, skipArcane: false));
            return;
        }
        Magic link = MagicControl.I!.Prepare(AddressLib.Level.Hero.magicBoostShatter, GameObject, npc.Center());
        ((MagicBoostShatter)link).LinkWith(neighbour);
        link.Execute(dmg);
    }

    /// <summary>Marks hits that follow from others, so that they don't call each other without end.</summary>
    public sealed record DamageInfoCustomData(bool skipShatter, bool skipArcane);
}
