namespace Brimquaver.State;

// The first versions of the game had two other files for what is kept here.
public sealed partial class LibGeneral
{
    /// <summary>One that can't be read is laid aside, for whoever may be able to repair it.</summary>
    static void TakeOver(string name, Action<JsonValue> load)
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

    void TakeOverFirstForm()
    {
        TakeOver(K.Files.ACCOUNT_DEPRECATED, account =>
        {
            SelectedHero hero = new();
            JSONBinder binder = new();
            binder.Add("ts_daily", _tsDaily, 0);
            binder.Add("ts_hourly", _tsHourly, 0);
            binder.Add("hero", hero);
            binder.Load(account);
            squadSelection.hunterMain.v = hero.id.v;
            SaveData();
        });
        TakeOver(K.Files.ONBOARDING_DEPRECATED, record =>
        {
            onboarding.Load(record);
            SaveData();
        });
    }

    sealed class SelectedHero : JsonSupport
    {
        public readonly Ref<string?> id = new(LibHero.StartingHero);

        public SelectedHero()
        {
            _dataBinder.Add("id", id, LibHero.StartingHero);
        }
    }
}
