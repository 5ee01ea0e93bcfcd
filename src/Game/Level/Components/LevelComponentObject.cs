namespace Brimquaver.Level;

/// <summary>Describes a piece of a level template. It has no behaviour.</summary>
public sealed class LevelComponentObject : Component
{
    /// <summary>The kind of piece.</summary>
    public enum ID
    {
        UNKNOWN = 0,
        SPIKES = 1,
        LASER = 2,
        TNT = 3,
        TRAMPOLINE = 4,
        JUMP_NUT = 5,
        FLOATING_PLATFORM = 6,
        COCOON = 7,
        COCOON_SPAWNER = 8,
        LIGHT_GATES = 9,
        LEVITATION = 10,
        COLD_SNAP = 11,
        BONUS = 12,
        GROUND_DECOR_BIG = 13,
        GROUND_DECOR_SMALL = 14,
    }

    /// <summary>The kind of marker that a piece represents.</summary>
    public enum InfoID
    {
        UNKNOWN = 0,
        REGION = 1,
        ESCAPE_BEACON = 2,
        PATH_REGION = 3,
        PERSEVERANCE_TOKEN = 4,
    }

    public ID id;
    public InfoID infoID;
    public bool ignore;
    public bool isRecreatable;
    public bool flipRendererOnMirror;
    public bool useMirrorComponent;
    public bool hasInitComponent;
    public List<LevelComponentObject> prohibitsObjects = [];
    public bool isMirrorAllowed = true;
    public Vector2 componentPos;
    public string containerID = "";
}
