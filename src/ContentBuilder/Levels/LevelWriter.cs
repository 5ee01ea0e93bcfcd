/*
 * Turns a parsed design into the text of a level file. Write adds the design's own lines, then
 * each layout at its own origin behind a bundle object that lists its members, then links the
 * enemy phases, and finally serialises the object list. The steps share that list, one id counter
 * and the current origin, so the order of calls decides ids and positions. Phases are linked last
 * because one may wait for a phase that a later line declares.
 */
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using ContentBuilder.Building;

namespace ContentBuilder.Levels;

/// <summary>Generates a level file from a design, with keys in the order in which the game writes them.</summary>
sealed partial class LevelWriter
{
    // Layouts are placed far apart, so that each portal finds its own ground when the level starts.
    const int Columns = 5;
    const float ColumnWidth = 100;
    const float RowHeight = 60;

    // Rows stacked this far apart form a wall: no character fits between them.
    const float StackStep = 3;

    static readonly JsonSerializerOptions _plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly Design _design;
    readonly JsonArray _objects = [];
    /// <summary>
    /// The last id given out; Record raises it first, so ids start at 1.
    /// </summary>
    int _id;
    /// <summary>
    /// Record adds this to each position, so the coordinates in a design line are relative to it.
    /// </summary>
    Vector2 _origin;

    /// <summary>The horizontal extent of the big rows so far, for "big left" and "big right".</summary>
    (float Left, float Right) _ends;

    LevelWriter(Design design)
    {
        _design = design;
    }

    public static string Write(Design design)
    {
        // The same origin as that of layout 0, so the design's own lines share its coordinates.
        LevelWriter writer = new(design) { _origin = new Vector2(0, design.World.HasEndlessFloor ? LevelMeasures.EndlessFloor : 0) };
        foreach (DesignLine line in design.Own.Lines)
        {
            writer.Add(line);
        }
        for (int i = 0; i < design.Layouts.Count; i++)
        {
            writer.AddLayout(design.Layouts[i], i);
        }
        writer.ChainPhases();
        return ToText(writer._objects);
    }

    /// <summary>Writes one object per line, for readable diffs.</summary>
    static string ToText(JsonArray objects)
    {
        StringBuilder text = new("{\"level_objects\":[\n");
        text.AppendJoin(",\n", objects.Select(item => item!.ToJsonString(_plain)));
        return text.Append("\n]}\n").ToString();
    }

    void AddLayout(Layout layout, int index)
    {
        // Layout 7 goes to column 2 of row 1, at (200, 60). Over an endless floor the layouts form
        // a single row instead, since each needs the floor's height: layout 7 is then at x = 700.
        _origin = _design.World.HasEndlessFloor
            ? new Vector2(index * ColumnWidth, LevelMeasures.EndlessFloor)
            : new Vector2(index % Columns * ColumnWidth, index / Columns * RowHeight);
        // Created before its members so that it takes the id just below theirs, but inserted only
        // at the end, once the frame around the members is known.
        JsonObject bundle = Record(17, 0, 0, 1);
        int start = _objects.Count;
        int firstId = _id + 1;
        // Rows of the previous layout must not affect "big left" and "big right" in this one.
        _ends = default;
        float width = 0;
        foreach (DesignLine line in layout.Lines)
        {
            if (line.Word == "width")
            {
                width = Number(line, 0);
            }
            else
            {
                Add(line);
            }
        }

        // The level editor expects the frame to contain every member's position and rows.
        Frame frame = Frame.Around(_objects.Skip(start).Select(item => LevelObject.Read(JsonNode.Parse(item!.ToJsonString())!.AsObject())));
        // A "width" line replaces only the horizontal extent, centred on the origin: width 40 at x
        // = 200 gives 180 to 220. Bottom and top still come from the members.
        if (width > 0)
        {
            frame = frame with { Left = _origin.X - width / 2, Right = _origin.X + width / 2 };
        }
        bundle["pos"] = Place((frame.Left + frame.Right) / 2, (frame.Bottom + frame.Top) / 2);
        bundle["scale"] = new JsonArray(Round(frame.Width), Round(frame.Height));
        // Relies on the members' ids being consecutive: with firstId 5 and _id 8 this lists 5, 6,
        // 7 and 8. A record created while the layout is read but not added to the list would leave
        // an id here without an object.
        bundle["objs"] = new JsonArray([.. Enumerable.Range(firstId, _id + 1 - firstId).Select(id => JsonValue.Create(id))]);
        bundle["wave_count"] = 0;
        _objects.Insert(start, bundle);
    }

    void Add(DesignLine line)
    {
        switch (line.Word)
        {
            case "big":
                AddBig(line);
                break;
            case "phase":
                AddPhase(line);
                break;
            default:
                // The position is read before the keyword is looked up, so an unknown word with
                // fewer than two numbers is reported as lacking a number.
                _objects.Add(Make(line, Number(line, 0), Number(line, 1), line.Setting("chance", 1)));
                break;
        }
    }

    JsonObject Make(DesignLine line, float x, float y, float chance)
    {
        switch (line.Word)
        {
            case "small":
                return Record(_design.World.SmallTile, x, y - LevelMeasures.SmallSurface, chance, ("width", (int)Number(line, 2)), ("shaky_refresh", (int)line.Setting("shaky", -1)));
            case "platform":
                return Record(20, x, y, chance);
            case "enter":
                return Record(11, x, y + LevelMeasures.LevelPortal, chance);
            case "exit":
                return Record(12, x, y + LevelMeasures.LevelPortal, chance);
            case "centre":
                return With(Record(18, x, y + LevelMeasures.LevelPortal, chance), "mark_t", 3);
            case "mark":
                return With(Record(18, x, y, chance), "mark_t", 0);
            case "push":
                return Record(30, x, y, chance, ("width", (int)Number(line, 2)));
            case "wall":
                return With(Record(45, x, y, chance), "scale", new JsonArray(Round(Number(line, 2)), Round(Number(line, 3))));
            case "shield":
                return With(Record(51, x, y, chance), "actions", new JsonArray(Action(0, "lo", "destroy", 0, 0)));
            case "launcher":
                JsonObject launcher = Record(57, x, y, chance);
                // Both inserts go directly before "pos", so the second lands after the first:
                // charge_time, angle, pos.
                launcher.Insert(launcher.IndexOf("pos"), "charge_time", Round(line.Setting("recharge", 3)));
                launcher.Insert(launcher.IndexOf("pos"), "angle", Round(line.Setting("angle", 90)));
                return With(launcher, "actions", new JsonArray());
            case "on":
                return MakePortal(line, x, y + LevelMeasures.EnemyPortal, chance);
            case "air":
                return MakePortal(line, x, y, chance);
            default:
                return MakeProp(line, x, y, chance);
        }
    }

    JsonObject MakeProp(DesignLine line, float x, float y, float chance)
    {
        // The file stores the prop's position in the world's list, so reordering that list changes
        // the generated levels.
        int prop = Array.IndexOf(_design.World.Props, line.Word);
        JsonObject record = prop >= 0 ? Record(_design.World.Prop, x, y, chance, ("prop_ind", prop)) : throw BuildError(line, $"This world has no object \"{line.Word}\".");
        record.Insert(record.IndexOf("spawn_chance") + 1, "scale", Round(line.Setting("size", 1)));
        return record;
    }

    /// <summary>
    /// Adds "big x height tiles", or "big left height tiles" for a row attached to the left of all rows so far. "stack 3" adds two more
    /// rows below, written first so that the upper rows are drawn over them.
    /// </summary>
    void AddBig(DesignLine line)
    {
        string side = line.Names.FirstOrDefault("");
        // With a side there is no x, so the numbers move up by one: "big 10 4 6" and "big left 4
        // 6" both mean height 4 and 6 tiles.
        int first = side.Length > 0 ? 0 : 1;
        float top = Number(line, first);
        int tiles = (int)Number(line, first + 1);
        float half = LevelMeasures.RowWidth(true, tiles) / 2;
        float x = side switch
        {
            "left" => _ends.Left - half,
            "right" => _ends.Right + half,
            _ => Number(line, 0),
        };
        // The first row replaces the empty extent instead of being merged with it, which would
        // stretch it to x = 0. A row from 40 to 60 followed by a "right" row 10 wide puts that
        // one's centre at 65 and the extent at 40 to 70.
        _ends = _ends == default ? (x - half, x + half) : (Math.Min(_ends.Left, x - half), Math.Max(_ends.Right, x + half));
        // With "stack 3" and top 9, this writes surfaces at 3, 6 and 9.
        for (int i = (int)line.Setting("stack", 1) - 1; i >= 0; i--)
        {
            _objects.Add(Record(_design.World.BigTile, x, top - i * StackStep - LevelMeasures.BigSurface, line.Setting("chance", 1), ("width", tiles), ("shaky_refresh", -1)));
        }
    }

    /// <summary>
    /// Sets the key order: id, the given numbers, spawn_chance, pos, type. Callers that need a key
    /// elsewhere insert it by index.
    /// </summary>
    JsonObject Record(int type, float x, float y, float chance, params (string Key, int Value)[] numbers)
    {
        JsonObject record = new() { ["id"] = ++_id };
        foreach ((string key, int value) in numbers)
        {
            record[key] = value;
        }
        record["spawn_chance"] = Round(chance);
        record["pos"] = Place(_origin.X + x, _origin.Y + y);
        record["type"] = type;
        return record;
    }

    /// <summary>
    /// Puts a new key after "type". The value must be a fresh node, because a JsonNode can have
    /// only one parent.
    /// </summary>
    static JsonObject With(JsonObject record, string key, JsonNode value)
    {
        record[key] = value;
        return record;
    }

    static JsonObject Action(int target, string subject, string action, int id, int index)
    {
        return new JsonObject
        {
            ["tt"] = target,
            ["max_calls"] = 1,
            ["obj_id"] = subject,
            ["act_id"] = action,
            ["in"] = new JsonObject { ["id"] = id, ["i"] = index, ["b"] = false },
        };
    }

    float Number(DesignLine line, int index)
    {
        return index < line.Numbers.Count ? line.Numbers[index] : throw BuildError(line, $"\"{line.Word}\" needs another number.");
    }

    BuildException BuildError(DesignLine line, string message)
    {
        return new BuildException(_design.File, line.Line, message);
    }

    static decimal Round(float value)
    {
        // Going through decimal keeps binary float digits out of the JSON. Ties go to the even
        // digit, so 0.125 becomes 0.12.
        return Math.Round((decimal)value, 2);
    }

    static string Place(float x, float y)
    {
        // The comma separates the coordinates, so the culture must not use it as decimal sign: 1.5
        // and -2 give "1.50,-2.00".
        return string.Create(CultureInfo.InvariantCulture, $"{x:0.00},{y:0.00}");
    }
}
