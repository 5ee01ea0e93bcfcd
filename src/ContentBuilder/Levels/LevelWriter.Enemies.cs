using System.Text.Json.Nodes;

namespace ContentBuilder.Levels;

/// <summary>The portals of enemies, and which phase follows which.</summary>
sealed partial class LevelWriter
{
    readonly List<(DesignLine Line, JsonObject Portal, int Index)> _phases = [];

    /// <summary>
    /// A portal that waits for the mode to call on it. Its one phase names the kinds that come through it.
    /// Without kinds it has no phase yet: "phase" lines follow.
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

    /// <summary>"phase name 2 warrior 1 ball" belongs to the portal above it. Without "after" it begins with the level.</summary>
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

    /// <summary>Groups of enemies that come one after the other.</summary>
    JsonObject MakePhase(DesignLine line, IEnumerable<(string Name, int Count)> enemies, int wait, int every)
    {
        JsonArray gaps = [];
        JsonArray groups = [];
        foreach ((string name, int count) in enemies)
        {
            Enemy enemy = Array.Find(_design.World.Enemies, enemy => enemy.Name == name) ?? throw BuildError(line, $"No enemy \"{name}\" lives here.");
            gaps.Add(wait);
            groups.Add(new JsonObject { ["lvl"] = 0, ["count"] = count, ["period"] = every, ["type"] = enemy.Type });
        }
        return new JsonObject { ["has_souls"] = true, ["sequences"] = new JsonObject { ["gaps"] = gaps, ["npcs"] = groups } };
    }

    /// <summary>Whoever clears a phase starts the ones that wait for it.</summary>
    void ChainPhases()
    {
        foreach ((DesignLine line, JsonObject portal, int index) in _phases.Where(phase => phase.Line.After.Length > 0))
        {
            // All actions of a portal run when its first phase is cleared, so the others have no followers.
            JsonObject before = _phases.Find(phase => phase.Line.Names[0] == line.After && phase.Index == 0).Portal
                ?? throw BuildError(line, $"No portal has \"{line.After}\" as its first phase.");
            before["actions"]!.AsArray().Add(Action(2, "npc_portal", "start_phase", (int)portal["id"]!, index));
        }
    }
}
