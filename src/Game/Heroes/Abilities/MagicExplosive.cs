namespace Brimquaver.Heroes;

/// <summary>Base class of hero magics that make dizzy enemies in their region explode.</summary>
public abstract class MagicExplosive : Magic, IExplosiveMagic
{
    readonly HashSet<NPC> _npcs = [];

    public bool ContainsNPC(NPC npc) => _npcs.Contains(npc);

    /// <summary>Starts tracking the enemies in the region and explodes the dizzy ones.</summary>
    /// <param name="dmg">Damage dealt once to each enemy, or null if the subclass deals its own.</param>
    protected void ListenForEnemies(int? dmg = null)
    {
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        if (dmg is { } once)
        {
            SetRegionNotification<NPC>(region, once, VFXHitEffect.EffectColor.ORANGE);
        }
        region.Add<NPC>(OnNPCEntered, ignoreObject: null, OnNPCExited, callLimit: -1);
        _npcs.Clear();
        delOnSleep += _ => _npcs.Clear();
    }

    protected virtual void OnNPCEntered(NPC npc)
    {
        _npcs.Add(npc);
        npc.TryExplode(this);
    }

    protected virtual void OnNPCExited(NPC npc) => _npcs.Remove(npc);
}
