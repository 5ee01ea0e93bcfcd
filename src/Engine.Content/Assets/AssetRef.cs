namespace Engine.Assets;

/// <summary>The type of asset that an address refers to.</summary>
public enum AssetKind
{
    /// <summary>A sprite in the atlases of its groups.</summary>
    Picture,

    /// <summary>A character. Its definition is the text "rigs/NAME" and its parts are in the atlases of its groups.</summary>
    Rig,

    /// <summary>An effect, defined by the text "effects/NAME".</summary>
    Effect,

    /// <summary>A world's art for levels and menus: a key in "worlds/worlds.json".</summary>
    World,

    Sound,
    Music,

    /// <summary>A level or the level list, stored as a text under its address.</summary>
    Level,
}

/// <summary>One of the assets behind an address.</summary>
/// <param name="Skin">The skin of a rig; empty for the default.</param>
/// <param name="Groups">The atlases that hold its sprites. Heroes have one for levels and a larger one for menus.</param>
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
