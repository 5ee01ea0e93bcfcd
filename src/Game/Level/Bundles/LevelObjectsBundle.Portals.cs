namespace Brimquaver.Level;

/// <summary>Through which of its portals an enemy comes: one that names its kind, or else one that suits it, and each in its turn.</summary>
public sealed partial class LevelObjectsBundle
{
    /// <summary>Wider grounds than this are long.</summary>
    const float _kLongGround = 6f;

    public readonly List<NPCPortal> npcPortals = [];

    /// <summary>All kinds that a portal names.</summary>
    public readonly List<LevelObjectType> portalNpcTypes = [];

    readonly List<NPCPortalNode> _portalsSequence = [];
    readonly Dict<LevelObjectType, NPCPortalSubSequence> _typedPortalSubSequences = [];
    readonly NPCPortalSubSequence _flyingPortalSequence = new();

    /// <summary>Those on short grounds come first.</summary>
    readonly NPCPortalSubSequence _allGroundPortalSequence = new();
    readonly NPCPortalSubSequence _longGroundPortalSequence = new();

    /// <param name="portal">Without one, the next that suits.</param>
    /// <param name="callback">Gets them, or null when nobody may come any more.</param>
    public void Spawn(LevelObjectType npcType, int level, NPCPortal? portal, Action<List<NPC>?>? callback, float scale)
    {
        portal ??= FindPortal(npcType);
        if (portal == null)
        {
            callback?.Invoke(null);
            return;
        }
        portal.hasSouls.v = true;
        portal.Spawn(npcType, level, sequence: null, callback, scale);
    }

    /// <summary>In another order from now on, and all are unused.</summary>
    public void ShufflePortalSequence()
    {
        foreach (NPCPortalSubSequence sequence in _typedPortalSubSequences.Values)
        {
            sequence.Clear();
        }
        _flyingPortalSequence.Clear();
        _allGroundPortalSequence.Clear();
        _longGroundPortalSequence.Clear();
        _portalsSequence.Shuffle();
        SortPortals();
    }

    void AddPortal(NPCPortal portal)
    {
        npcPortals.Add(portal);
        _portalsSequence.Add(new NPCPortalNode(portal));
    }

    void SortPortals()
    {
        foreach (NPCPortalNode node in _portalsSequence)
        {
            node.sequence = 0;
            foreach (LevelObjectType type in node.portal.GetAllNPCTypes())
            {
                _typedPortalSubSequences.AddOrGet(type).nodes.Add(node);
            }
            NPCPortalSubSequence suited = node.portal.Ground is not { } ground ? _flyingPortalSequence
                : ground.GetWidth() > _kLongGround ? _longGroundPortalSequence
                : _allGroundPortalSequence;
            suited.nodes.Add(node);
        }
        _allGroundPortalSequence.nodes.AddRange(_longGroundPortalSequence.nodes);
        portalNpcTypes.Clear();
        portalNpcTypes.AddRange(_typedPortalSubSequences.Keys);
    }

    /// <summary>Who can't walk away needs a place of its own, if there is one.</summary>
    NPCPortal? FindPortal(LevelObjectType npcType)
    {
        NPC.NPCProfile profile = NPC.GetProfile(npcType);
        bool isFlying = profile.movementType == NPC.NPCProfile.MovementType.FLYING;
        if (_typedPortalSubSequences.GetValueOrDefault(npcType) is { } typed)
        {
            return typed.GetNextPortal(profile.IsRoot);
        }
        if (isFlying && _flyingPortalSequence.nodes.Count > 0)
        {
            return _flyingPortalSequence.GetNextPortal(skipRooted: false);
        }
        if (!profile.IsRoot && _longGroundPortalSequence.nodes.Count > 0)
        {
            return _longGroundPortalSequence.GetNextPortal(skipRooted: false);
        }
        return _allGroundPortalSequence.nodes.Count > 0
            ? _allGroundPortalSequence.GetNextPortal(profile.IsRoot)
            : _flyingPortalSequence.GetNextPortal(skipRooted: false);
    }

    /// <summary>A portal may stand in several lists, and counts as used in all of them.</summary>
    sealed class NPCPortalNode(NPCPortal portal)
    {
        public readonly NPCPortal portal = portal;

        /// <summary>The first round in which it may be used again.</summary>
        public int sequence;
    }

    /// <summary>Goes round, and uses each portal once in a round.</summary>
    sealed class NPCPortalSubSequence
    {
        public readonly List<NPCPortalNode> nodes = [];

        int _sequence;
        int _index;

        public void Clear()
        {
            nodes.Clear();
            _sequence = 0;
            _index = 0;
        }

        /// <param name="skipRooted">As long as there is another one, leave out those in which somebody stands for good.</param>
        public NPCPortal? GetNextPortal(bool skipRooted)
        {
            if (nodes.Count == 0)
            {
                return null;
            }
            int nextRound = int.MaxValue;
            for (int i = 0; i < nodes.Count; i++)
            {
                if (_index >= nodes.Count)
                {
                    _sequence++;
                    _index = 0;
                }
                NPCPortalNode node = nodes[_index++];
                if (_sequence >= node.sequence && !(skipRooted && node.portal.IsCurrentlyRooted))
                {
                    node.sequence = _sequence + 1;
                    return node.portal;
                }
                nextRound = Math.Min(nextRound, node.sequence);
            }
            if (!skipRooted)
            {
                _sequence = nextRound;
            }
            return GetNextPortal(skipRooted: false);
        }
    }
}
