/*
 * Plays through the level editor in a headless game and checks what ends up on disk, in the static
 * G state and on the screen. Each test gets its own temporary data folder, and the constructor
 * waits for the boot to finish before any test clicks. Buttons are clicked by name, and Restart
 * shows whether a saved level can be found again from its files alone.
 */
namespace Brimquaver.Editor.Tests;

/// <summary>Saving, duplicating and deleting player-made levels, on a real disk.</summary>
public sealed class CustomLevelTests : IDisposable
{
    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    readonly HeadlessGame _game;

    public CustomLevelTests()
    {
        _game = new HeadlessGame(new HeadlessOptions { Files = new DiskFiles(), DataFolder = _folder.FullName });
        _game.WaitForBoot();
    }

    /// <summary>
    /// Builds a fresh list from G.levels on each access, so it reflects the latest save, deletion
    /// or restart.
    /// </summary>
    static List<LevelMeta> Saved => [.. G.levels.Values.SelectMany(static levels => levels.temp)];

    string Custom => Path.Join(_folder.FullName, "custom");

    public void Dispose()
    {
        // The game goes first, so that it no longer uses the folder when it is deleted.
        _game.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void EveryShippedLevelIsSavedWithTheSameRecords()
    {
        // The list is complete before the first save, because saving adds levels. The fixed count
        // keeps the loop from passing on an empty list.
        List<LevelMeta> shipped = [.. G.levels.Keys.SelectMany(CanvasLevels.GetLevels)];
        Assert.Equal(13, shipped.Count);
        foreach (LevelMeta level in shipped)
        {
            _game.OpenEditor(level);
            _game.Click("Save");
            // Saving a shipped level creates a duplicate, and G.levelMeta then refers to that
            // duplicate instead of the shipped level.
            Assert.Equal((level.baseFileName + "_saved_dupl", level.Visual, level.Mode), (G.levelMeta!.baseFileName, G.levelMeta.Visual, G.levelMeta.Mode));
            Assert.Equal(RecordsOf(level), RecordsOf(G.levelMeta));
        }

        // Files may write a number as 1 or 1.0, and the editor sorts the records by layer.
        static IEnumerable<string> RecordsOf(LevelMeta meta)
        {
            // "1.0" becomes "1", but "1.05" stays, since no word boundary follows its zero.
            return meta.GetLevelData().GetArray("level_objects")!
                .Select(static record => System.Text.RegularExpressions.Regex.Replace(record.ToString(), @"\.0+\b", "")).Order();
        }
    }

    [Fact]
    public void NewLevelsAreNumberedOverAllWorldsAndRestarts()
    {
        _game.OpenEditor();
        _game.Click("Save");
        // The second click saves the same level again, so there must still be only one.
        _game.Click("Save");
        string name = Assert.Single(Saved).baseFileName;
        Assert.Matches("^BRW_0_[A-Y]{3}$", name);
        Assert.Equal("""{"level_objects":[]}""", File.ReadAllText(Path.Join(Custom, $"{name}.json")));
        Assert.Equal("""{"mode":0,"is_pref":false,"world":"BRW"}""", File.ReadAllText(Path.Join(Custom, $"{name}_meta.json")));

        _game.Restart();
        _game.OpenEditor(World.Type.FROZEN_FRENZY);
        _game.Click("Save");
        LevelMakerController.I!.SwitchMode();
        _game.Click("Save");
        // Cuts the underscore and the three random letters off the name. The numbers 0, 1, 2 run
        // on over the worlds and the restart, and switching the mode turns the next save into a
        // new level.
        Assert.Equal(["BRW_0 SURVIVAL", "FF_1 SURVIVAL", "FF_2 BOSS"], Saved.Select(static meta => $"{meta.baseFileName[..^4]} {meta.Mode}").Order());
    }

    [Fact]
    public void AFailedSaveSaysSoAndCanBeRepeated()
    {
        // A file with the folder's name keeps the folder from being created, which makes the save
        // fail on a real disk.
        File.WriteAllText(Custom, "A file in the place of the folder.");
        _game.OpenEditor();
        _game.Place("Layout", "Ground", Vector2.Zero);
        _game.Click("Save");
        Assert.Contains(G.lang.editorSaveFailed, _game.Texts);
        Assert.Empty(Saved);

        File.Delete(Custom);
        _game.Click("Save");
        // Saving must write the metadata file again although the level was saved before; the
        // restart then has to find it.
        File.Delete(G.levelMeta!.GetTmpLevelMetaFilePath());
        _game.Click("Save");
        _game.Restart();
        Assert.Single(Assert.Single(Saved).GetLevelData().GetArray("level_objects")!);
    }

    [Fact]
    public void TheListNeverOverwritesALevelAndAsksBeforeDeleting()
    {
        _game.Play(1);
        _game.Click("Document");
        _game.Click("Duplicate");
        // Index 1 selects the second button of that name. The taken name gets a _2 instead of
        // being overwritten.
        _game.Click("Duplicate", 1);
        Assert.Equal(["0_brw_first_dupl", "0_brw_first_dupl_2"], Saved.Select(static meta => meta.baseFileName));

        _game.Click("Trash", 1);
        _game.Play(0.5);
        // Trash alone deletes nothing; only Confirm removes the level, together with both of its
        // files.
        Assert.Equal(2, Saved.Count);
        _game.Click("Confirm");
        _game.Play(0.5);
        Assert.Equal(["0_brw_first_dupl_2.json", "0_brw_first_dupl_2_meta.json"], Directory.GetFiles(Custom).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        Assert.DoesNotContain("0_brw_first_dupl", _game.Texts);
    }

    [Fact]
    public void ANameCannotLeaveTheFolder()
    {
        string outside = Path.Join(_folder.FullName, "outside.json");
        Directory.CreateDirectory(Custom);
        // The name below leads to this existing file, so a failure cannot be explained by a
        // missing one.
        File.WriteAllText(outside, "{}");
        LevelMeta meta = new() { baseFileName = "../outside", isTemp = true };
        // Assert.Throws requires exactly IOException, so a derived FileNotFoundException would not
        // pass.
        Assert.Throws<IOException>(meta.GetLevelData);
        Assert.Throws<IOException>(() => CustomLevels.Save(meta, LevelMakerController.Serialize([])));
        // Delete does not throw for such a name, but it must leave the file outside untouched.
        CustomLevels.Delete(meta);
        Assert.Equal("{}", File.ReadAllText(outside));
    }
}
