using System.Text.Json.Nodes;
using ContentBuilder.Building;

namespace ContentBuilder.Levels;

/// <summary>The level list, and the generation of level files from their designs.</summary>
sealed class LevelList(Sources levels)
{
    public const string Address = "Assets/Prefabs/Level/Maps/level_metas.json";

    /// <summary>The list's entries, for <see cref="Level.Read"/>.</summary>
    public JsonArray Records => levels.ReadJson(Address)["metas"]!.AsArray();

    /// <summary>Returns the level file generated from the level's design, or null if it has no design.</summary>
    public string? WriteFromDesign(Level level)
    {
        string path = $"designs/{level.Name}.txt";
        if (!levels.Has(path))
        {
            return null;
        }
        string file = levels.FullPath(path);
        Design design = Design.Read(levels.Read(path), file);
        return design.World == level.World && design.Mode == level.Mode
            ? LevelWriter.Write(design)
            : throw new BuildException(file, 1, $"The list of levels says {level.World.Name}, {level.Mode}.");
    }

    /// <summary>Writes the file of each level that has a design.</summary>
    public void WriteAll(BuildErrors errors)
    {
        foreach (JsonNode? record in Records)
        {
            errors.Guard(levels.FullPath(Address), () =>
            {
                Level level = Level.Read(record!.AsObject());
                if (WriteFromDesign(level) is { } text)
                {
                    Directory.CreateDirectory(Path.GetDirectoryName(levels.FullPath(level.Address))!);
                    File.WriteAllText(levels.FullPath(level.Address), text);
                }
            });
        }
    }
}
