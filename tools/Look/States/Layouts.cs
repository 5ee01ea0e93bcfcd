namespace Look;

/// <summary>Each layout of each level as a whole, as the editor shows it but without the editor's interface.</summary>
sealed class Layouts : IStateSet
{
    /// <summary>Room on each side for the size of the objects.</summary>
    static readonly Vector2 _margin = new(5f, 3f);

    public IEnumerable<LookState> States => ScenesAndTemplates.Levels.SelectMany(static level => GetLayouts(level)
        .Select((records, index) => new LookState($"Layouts/{level.baseFileName} {index + 1:00}", game => Show(game, level, records), Moment: 0.5f)));

    /// <summary>Returns the object records of each bundle. A level without bundles is one layout.</summary>
    static List<List<JsonValue>> GetLayouts(LevelMeta level)
    {
        List<JsonValue> records = level.GetLevelData().GetArray(LevelLoader.kKeyLevelObjects)!;
        List<List<JsonValue>> bundles = [.. records
            .Select(static record => record.GetArray("objs"))
            .OfType<List<JsonValue>>()
            .Select(ids => records.FindAll(record => ids.Exists(id => id.AsInt() == record.GetInt("id", 0))))];
        return bundles.Count > 0 ? bundles : [records];
    }

    static void Show(HeadlessGame game, LevelMeta level, List<JsonValue> records)
    {
        game.WaitForBoot();
        game.OpenEditor(level);
        Vector2[] positions = [.. records.Select(static record => UVector.FromRaw(record["pos"]?.Text).V2())];
        Vector2 min = positions.Aggregate(Vector2.Min) - _margin;
        Vector2 size = positions.Aggregate(Vector2.Max) + _margin - min;
        LevelMakerCamera camera = LevelMakerCamera.I!;
        camera.Zoom(MathF.Max(size.Y, size.X / camera.aspectRatio) / 2f - camera.cameraExtents.Y);
        camera.Pan(min + size / 2f - camera.Transform.Position);
        // The editor activates the objects in view, but only while its canvas is shown.
        game.PlayFrame();
        HeadlessGame.FindAll<Canvas>().ForEach(static canvas => canvas.Enabled = false);
    }
}
