namespace Engine.Assets;

public enum AssetKind
{
    /// <summary>A picture on the pages of its groups.</summary>
    Picture,

    /// <summary>A figure: its text is "rigs/NAME", its parts lie on the pages of its groups.</summary>
    Rig,

    /// <summary>An effect: its text is "effects/NAME".</summary>
    Effect,

    /// <summary>What a world lends to levels and menus: a key of "worlds/worlds.json".</summary>
    World,

    Sound,
    Music,

    /// <summary>A level or the list of all levels: its text has the address as its name.</summary>
    Level,
}

/// <summary>One of the things that serve an address.</summary>
/// <param name="Skin">The look of a rig, or nothing.</param>
/// <param name="Groups">Where its pictures lie. Hunters have pages for levels and larger ones for menus.</param>
public sealed record AssetRef(AssetKind Kind, string Name, string Skin, string[] Groups)
{
    internal static AssetRef Read(BinaryReader reader)
    {
        AssetKind kind = (AssetKind)reader.ReadByte();
        string name = reader.ReadString();
        string skin = reader.ReadString();
        string[] groups = new string[reader.ReadByte()];
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i] = reader.ReadString();
        }
        return new AssetRef(kind, name, skin, groups);
    }

    internal void Write(BinaryWriter writer)
    {
        writer.Write((byte)Kind);
        writer.Write(Name);
        writer.Write(Skin);
        writer.Write((byte)Groups.Length);
        foreach (string group in Groups)
        {
            writer.Write(group);
        }
    }
}
