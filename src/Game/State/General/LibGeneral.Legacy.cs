namespace Brimquaver.State;

// Migrates the two legacy files that this library replaced.
public sealed partial class LibGeneral
{
    /// <summary>Loads a legacy file and deletes it. A damaged one is moved aside instead.</summary>
    static void MigrateFile(string name, Action<JsonValue> load)
    {
        FileSaver file = new(name, PlayerState.Current.Folder);
        if (!file.IsExists())
        {
            return;
        }
        if (file.TryLoad(isFileEncrypted: true, load, out Exception? failure))
        {
            file.Delete();
        }
        else
        {
            GameLoop.Current.Report(name, failure);
        }
    }

    void MigrateLegacyFiles()
    {
        MigrateFile(K.Files.ACCOUNT_DEPRECATED, account =>
        {
            DEPRECATED_SelectedHero hero = new();
            JSONBinder binder = new();
            binder.Add("ts_daily", _tsDaily, 0);
            binder.Add("ts_hourly", _tsHourly, 0);
            binder.Add("hero", hero);
            binder.Load(account);
            squadSelection.hunterMain.v = hero.id.v;
            SaveData();
        });
        MigrateFile(K.Files.ONBOARDING_DEPRECATED, record =>
        {
            onboarding.Load(record);
            SaveData();
        });
    }

    sealed class DEPRECATED_SelectedHero : JsonSupport
    {
        public readonly Ref<string?> id = new(LibHero.StartingHero);

        public DEPRECATED_SelectedHero()
        {
            _dataBinder.Add("id", id, LibHero.StartingHero);
        }
    }
}
