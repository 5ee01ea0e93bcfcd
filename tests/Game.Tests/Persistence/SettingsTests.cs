/*
 * Checks what Settings and SettingsOld write to an encrypted settings file held in memory. Start
 * and OpenFile build new objects over the same MemoryFiles, so calling them again acts like
 * restarting the game: a value has to come back from the stored bytes. Store prepares such a file,
 * and Stored decrypts it to compare its text, including the order of the keys.
 */
namespace Brimquaver.Persistence.Tests;

/// <summary>Tests how settings are stored.</summary>
public sealed class SettingsTests : IDisposable
{
    readonly List<Exception> _log = [];
    readonly GameLoop _loop;
    readonly MemoryFiles _disk = new();

    public SettingsTests()
    {
        _loop = new GameLoop(new ManualClock(), log: (_, exception) => _log.Add(exception));
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    [Fact]
    public void OnlyChangesAreStored()
    {
        Settings settings = Start();
        // Music is already on by default, so setting it to true changes nothing and no file is
        // created.
        settings.isMusicOn.Set(true);
        Assert.False(OpenFile().IsExists());

        settings.isMusicOn.Set(false);
        settings.adventurePenalty.Set(2);
        Assert.Equal("""{"sounds.is_music [0]":false,"adventure.penalty [0]":2}""", Stored());

        settings.isMusicOn.Set(true);
        // True is now written although it equals the default, and the key has moved behind the
        // penalty, so the expected text depends on the order of the calls.
        Assert.Equal("""{"adventure.penalty [0]":2,"sounds.is_music [0]":true}""", Stored());
        Assert.Equal((true, 2), (Start().isMusicOn.Get(), Start().adventurePenalty.Get()));
    }

    [Fact]
    public void UnknownKeysAreDropped()
    {
        // Two keys here have no matching setting, and the penalty is a text where a number is
        // expected, which is read as 0 and not as 2.
        Store("""{"vibration [1]":true,"vibration [0]":false,"stranger":1,"adventure.penalty [0]":"2"}""");

        Settings settings = Start();

        Assert.Equal((false, 0), (settings.isVibration.Get(), settings.adventurePenalty.Get()));
        // Changing a setting writes the file again, and the new text no longer has the unknown
        // keys.
        settings.language.Set(10);
        Assert.Equal("""{"adventure.penalty [0]":0,"vibration [0]":false,"language [0]":10}""", Stored());
    }

    [Fact]
    public void TheFirstDefaultIsCachedButNotSaved()
    {
        Settings settings = Start();
        // The default passed first sticks for this object, so the next call without one also gives
        // 10. A new Settings gives 43, which shows that 10 was not stored.
        Assert.Equal(10, settings.language.Get(10));
        Assert.Equal(10, settings.language.Get());
        Assert.Equal(43, Start().language.Get());
    }

    [Fact]
    public void ADamagedFileMeansDefaultsAndIsKept()
    {
        // These are plain bytes, not an encrypted document, so loading fails even though the text
        // itself is valid JSON.
        _disk.Write("settings", "{}"u8);

        Assert.True(Start().isMusicOn.Get());

        Assert.Single(_log);
        Assert.Equal("{}"u8, _disk.Read("settings.damaged", 10)!);
    }

    [Fact]
    public void LegacySettingsUseUnversionedKeys()
    {
        SettingsOld settings = new(OpenFile());
        settings.SetInt(SettingsOld.Setting.LANGUAGE, 0);
        Assert.False(OpenFile().IsExists());

        // The same setting takes a bool here. False is written, whereas the int 0 above left no
        // file.
        settings.SetBool(SettingsOld.Setting.LANGUAGE, false);
        settings.SetIntPair(SettingsOld.Setting.SELECTED_LEVEL, -3, 4);
        Assert.Equal("""{"language":false,"selected_level":"-3:4"}""", Stored());

        PairI? level = new SettingsOld(OpenFile()).GetIntPair(SettingsOld.Setting.SELECTED_LEVEL, null);
        Assert.Equal((-3, 4), (level?.first, level?.second));
    }

    Settings Start() => new(OpenFile());

    FileSaver OpenFile() => new("settings", new DataFolder("", _disk));

    /// <summary>
    /// Gives null if nothing can be loaded. The encryption flag has to match the one in Store.
    /// </summary>
    string? Stored() => OpenFile().Load(isFileEncrypted: true)?.ToString();

    void Store(string document) => OpenFile().Save(JsonValue.Parse(document), encrypt: true);
}
