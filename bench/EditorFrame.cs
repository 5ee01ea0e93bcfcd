/*
 * Measures three costs of the level editor with headless games. Opening and saving are each timed
 * once, by the wall clock in milliseconds, after the game has booted. Dragging is the median over
 * many frames in a generated level, divided by the cost of a played frame so that the result
 * depends less on the machine. Each measurement starts its own game.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>The level editor: dragging in a large level, opening and saving.</summary>
static class EditorFrame
{
    const int Frames = 300;
    const int ObjectCount = 1000;

    /// <summary>Returns the cost of a frame of dragging among 1,000 objects, as a multiple of a played frame.</summary>
    public static double MeasureDragRatio() => MeasureDrag() / LevelFrame.Measure();

    public static double MeasureOpening()
    {
        using GraphicsDevice device = GraphicsDevice.WithoutWindow(decodesTextures: true);
        using HeadlessGame game = new(new HeadlessOptions { Device = device });
        game.WaitForBoot();
        // The editor loads the level that is set here, so this must come before the scene switch.
        // Boot time stays outside the measurement.
        G.levelMeta = LargestLevel;
        return Time(() =>
        {
            SceneSwitch.LoadLevelMaker();
            game.PlayFrame();
            DrawFrame(game);
        });
    }

    /// <summary>Saves to a real disk.</summary>
    public static double MeasureSaving()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            using HeadlessGame game = new(new HeadlessOptions { Files = new DiskFiles(), DataFolder = folder.FullName });
            game.WaitForBoot();
            game.OpenEditor(LargestLevel);
            return Time(CanvasMapMaker.I!.OnSaveBtnClicked);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static LevelMeta LargestLevel => G.levels[World.Type.BROKEN_WORLD].procedural[LevelMeta.ModeType.SURVIVAL];

    /// <summary>Fills a grid with the records of the largest level, 6 units apart, and drags one of them in circles.</summary>
    static double MeasureDrag()
    {
        const int Columns = 50;
        using HeadlessGame game = HeadlessGame.InMenu();
        List<JsonValue> source = LargestLevel.GetLevelData().GetArray(LevelLoader.kKeyLevelObjects)!
            .FindAll(static record => (LevelObjectType)LevelObject.LoadType(record) is not (LevelObjectType.OBJECTS_BUNDLE or LevelObjectType.LEVEL_ENTER_PORTAL));
        JsonValue level = JsonValue.NewObject();
        level.Add(LevelLoader.kKeyLevelObjects, JsonValue.NewArray(Enumerable.Range(0, ObjectCount).Select(i =>
        {
            // Parsing the text again makes a separate copy. The source records are reused in turn,
            // and each use needs its own id and position.
            JsonValue record = JsonValue.Parse(source[i % source.Count].ToString());
            record["id"] = i + 1;
            // The grid has 50 columns and 20 rows: record 0 lies at (-150, -60), and record 999,
            // in column 49 and row 19, at (144, 54).
            record["pos"] = new Vector2(i % Columns * 6f - 150f, i / Columns * 6f - 60f).Raw();
            return record;
        })));
        game.OpenEditor(CustomLevels.Save(new LevelMeta { isTemp = true }, level));
        game.MovePointer(game.Locate("Ground"));
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        Vector2 screen = game.Host.Interface.ScreenSize;
        double median = Meter.Median(Frames, () =>
        {
            game.MovePointer(screen / 2f + (3f * game.Host.Loop.Time.Frame).ToVector() * screen.Y * 0.4f);
            DrawFrame(game);
        });
        // The level was filled with 1,000 objects, so a higher count shows that the press on the
        // palette took effect. Otherwise the median would describe idle frames.
        return CanvasMapMaker.I!.Objects.All.Count > ObjectCount ? median : throw new InvalidOperationException("Nothing was dragged.");
    }

    static void DrawFrame(HeadlessGame game)
    {
        game.PlayFrame();
        game.Host.Draw();
        game.Host.Device.EndFrame();
    }

    static double Time(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
