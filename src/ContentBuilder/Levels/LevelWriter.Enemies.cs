using System.Text.Json.Nodes;

namespace ContentBuilder.Levels;

// Enemy portals and their phases.
sealed partial class LevelWriter
{
    readonly List<(DesignLine Line, JsonObject Portal, int Index)> _phases = [];

    /// <summary>
    /// Creates an idle enemy portal that the mode starts, with one phase for the listed enemy kinds. Without kinds, the "phase" lines
    /// that follow supply the phases.
    /// </summary>
    JsonObject MakePortal(DesignLine line, float x, float y, float chance)
    {
        const int Wait = 5;
        JsonObject record = Record(6, x, y, chance, ("phase_ind", -1));
        record.Insert(record.IndexOf("spawn_chance") + 1, "has_souls", true);
        record["phases"] = line.Names.Count == 0 ? new JsonArray() : new JsonArray(MakePhase(line, line.Names.Select(name => (name, 1)), Wait, Wait));
        record["actions"] = new JsonArray();
        return record;
    }

    /// <summary>
    /// Adds a line such as "phase name 2 warrior 1 ball" to the preceding portal. Without "after", the phase starts with the level.
    /// </summary>
    void AddPhase(DesignLine line)
    {
        if (_objects.LastOrDefault() is not JsonObject portal || (int)portal["type"]! != 6 || line.Numbers.Count == 0 || line.Names.Count != line.Numbers.Count + 1)
        {
            throw BuildError(line, "A phase follows its portal and has a name, then a number before each kind.");
        }
        JsonArray phases = portal["phases"]!.AsArray();
        _phases.Add((line, portal, phases.Count));
        if (line.After.Length == 0)
        {
            portal["phase_ind"] = phases.Count;
        }
        phases.Add(MakePhase(line, line.Names.Skip(1).Zip(line.Numbers, (name, count) => (name, (int)count)), (int)line.Setting("wait", 2), (int)line.Setting("every", 3)));
    }

    /// <summary>Creates a phase whose enemy groups spawn in sequence.</summary>
    JsonObject MakePhase(DesignLine line, IEnumerable<(string Name, int Count)> enemies, int wait, int every)
    {
        JsonArray gaps = [];
        JsonArray groups = [];
        foreach ((string name, int count) in enemies)
        {
            Enemy enemy = Array.Find(_design.World.Enemies, enemy => enemy.Name == name) ?? throw BuildError(line, $"This world has no enemy \"{name}\".");
            gaps.Add(wait);
            groups.Add(new JsonObject { ["lvl"] = 0, ["count"] = count, ["period"] = every, ["type"] = enemy.Type });
        }
        return new JsonObject { ["has_souls"] = true, ["sequences"] = new JsonObject { ["gaps"] = gaps, ["npcs"] = groups } };
    }

    /// <summary>Adds the actions that start each "after" phase when its predecessor is cleared.</summary>
    void ChainPhases()
    {
        foreach ((DesignLine line, JsonObject portal, int index) in _phases.Where(phase => phase.Line.After.Length > 0))
        {
            // A portal runs all its actions when its first phase is cleared, so only first phases can have successors.
            JsonObject before = _phases.Find(phase => phase.Line.Names[0] == line.After && phase.Index == 0).Portal
                ?? throw BuildError(line, $"No portal has \"{line.After}\" as its first phase.");
            before["actions"]!.AsArray().Add(Action(2, "npc_portal", "start_phase", (int)portal["id"]!, index));
        }
    }
}
