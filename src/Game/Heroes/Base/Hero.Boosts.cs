using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.Heroes;

// The alchemy boosts that deal damage or react to it: vampirism, arcane scars, shatter and radiance.
public abstract partial class Hero
{
    /// <summary>Size of the box around a hit enemy within which shatter spreads.</summary>
    const float _kShatterSize = 9f;

    /// <summary>Seconds for which further hits on the same enemy reuse its shatter links.</summary>
    const float _kShatterMemory = 0.3f;

    /// <summary>The linked neighbors of each recently hit enemy.</summary>
    readonly Dictionary<NPC, HashSet<NPC>> _shatterTempMap = [];

    MagicUse<MagicBoostRadiance>? _maniaSphere;

    /// <summary>Called after any hit on an enemy. Applies the on-hit boosts if this hero dealt it.</summary>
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

    /// <summary>Creates the radiance sphere or updates its damage, according to the current boosts.</summary>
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
        if (npc.GetArcaneScarCount() >= MagicBoostArcaneScar.kMaxPerEnemy)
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
        bool isLinked = _shatterTempMap.TryGetValue(npc, out HashSet<NPC>? neighbors);
        if (neighbors == null)
        {
            neighbors = level.quadrantNPCMap.FindAll(npc.Center(), new Vector2(_kShatterSize));
            neighbors.Remove(npc);
            _shatterTempMap[npc] = neighbors;
            ForgetLinksOf(npc);
        }
        foreach (NPC neighbor in neighbors)
        {
            // Don't shatter back to the enemy that the damage came from.
            if (neighbor.Exists() && neighbor.CanDamage() && _shatterTempMap.GetValueOrDefault(neighbor)?.Contains(npc) != true)
            {
                ShatterTo(npc, neighbor, dmg, isLinked);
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

    void ShatterTo(NPC npc, NPC neighbor, int dmg, bool isLinked)
    {
        if (isLinked)
        {
            LevelController.DealDmg(
                neighbor, this, npc.Center(), neighbor.Center(), dmg, VFXHitEffect.EffectColor.ORANGE, isHitVFXNearSource: false,
                static info => info.customValue = new DamageInfoCustomData(skipShatter: true, skipArcane: false));
            return;
        }
        Magic link = MagicControl.I!.Prepare(AddressLib.Level.Hero.magicBoostShatter, GameObject, npc.Center());
        ((MagicBoostShatter)link).LinkWith(neighbor);
        link.Execute(dmg);
    }

    /// <summary>Marks secondary hits, so that scars and shatter don't trigger each other endlessly.</summary>
    public sealed record DamageInfoCustomData(bool skipShatter, bool skipArcane);
}
