namespace Brimquaver.App;

/// <summary>
/// Holds the start of the game while a save file cannot be opened, for example because a virus scanner has it. It keeps trying,
/// and tells the player when that takes long.
/// </summary>
sealed class SaveFileWaiter : Component
{
    const float _kRetrySeconds = 0.25f;
    const float _kSilentSeconds = 2f;

    SaveStorage _storage = null!;
    Action _onOpened = null!;
    float _waited;
    float _nextTry;
    bool _isNoticeShown;

    public static void Add(SaveStorage storage, Action onOpened)
    {
        new GameObject("Save file waiter").Add<SaveFileWaiter>(waiter => (waiter._storage, waiter._onOpened) = (storage, onOpened));
    }

    protected override void OnFrame()
    {
        _waited += Loop.Time.Delta;
        if (_waited < _nextTry)
        {
            return;
        }
        _nextTry = _waited + _kRetrySeconds;
        bool isLate = _waited >= _kSilentSeconds;
        if (_storage.FindBlockedFile(onlyProgress: isLate) is not { } path)
        {
            Enabled = false;
            _onOpened();
        }
        else if (isLate && !_isNoticeShown.Block(true))
        {
            // A private copy, because the settings file may be blocked too and must be read again later.
            Settings settings = new(new FileSaver(K.Files.SETTINGS, _storage.Folder));
            G.lang = Lang.Load(settings.language.Get(Lang.GetDeviceLanguage()));
            NoticeWindow.Open(G.lang.saveFileBlocked, path, G.lang.quit, GameProcess.Current.Quit);
        }
    }
}
