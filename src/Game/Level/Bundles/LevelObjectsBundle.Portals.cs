namespace Brimquaver.Level;

// Chooses the portal for each enemy, round-robin: one that lists its type, or else one that suits how it moves.
public sealed partial class LevelObjectsBundle
{
    /// <summary>Platforms wider than this count as long, in world units.</summary>
    const float _kLongGround = 6f;

    public readonly List<NPCPortal> npcPortals = [];

    /// <summary>The enemy types listed by at least one portal.</summary>
    public readonly List<LevelObjectType> portalNpcTypes = [];

    readonly List<NPCPortalNode> _portalsSequence = [];
    readonly Dict<LevelObjectType, NPCPortalSubSequence> _typedPortalSubSequences = [];
    readonly NPCPortalSubSequence _flyingPortalSequence = new();

    /// <summary>All portals on platforms, those on short platforms first.</summary>
    readonly NPCPortalSubSequence _allGroundPortalSequence = new();
    readonly NPCPortalSubSequence _longGroundPortalSequence = new();

    /// <param name="portal">The portal to use, or null to pick the next suitable one.</param>
    /// <param name="callback">Receives the spawned enemies, or null if there is no portal or spawning is disabled.</param>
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

    /// <summary>Shuffles the portals and marks them all as unused.</summary>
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

    /// <summary>Returns the next portal for an enemy type. Stationary enemies prefer one that no other stationary enemy occupies.</summary>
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

    /// <summary>A portal with its usage state, shared by all sequences that contain it.</summary>
    sealed class NPCPortalNode(NPCPortal portal)
    {
        public readonly NPCPortal portal = portal;

        /// <summary>The first round in which the portal may be used again.</summary>
        public int sequence;
    }

    /// <summary>Cycles through a list of portals, using each once per round.</summary>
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

        /// <param name="skipRooted">True to skip portals occupied by a stationary enemy, unless no other is available.</param>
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
