namespace Brimquaver.Heroes;

/// <summary>A magic that makes dizzy enemies burst as long as they are in its region.</summary>
public abstract class MagicExplosive : Magic, IExplosiveMagic
{
    readonly HashSet<NPC> _npcs = [];

    public bool ContainsNPC(NPC npc) => _npcs.Contains(npc);

    /// <summary>Whoever enters bursts if he is dizzy.</summary>
    /// <param name="dmg">Hits each of them once. Left out by those who hit in another way.</param>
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
