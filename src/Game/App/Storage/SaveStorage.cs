namespace Brimquaver.App;

/// <summary>Opens the player's data folder for one running game, and tells the player when the disk gets in the way.</summary>
sealed class SaveStorage : IDisposable
{
    static readonly string[] _kProgressFiles =
    [
        K.Files.ACC_META, K.Files.GENERAL, K.Files.CURRENCY, K.Files.ORACLE, K.Files.HUNTING, K.Files.ADVENTURE, K.Files.ALCHEMY,
        K.Files.COLLECTION, K.Files.SHOP,
    ];

    readonly IDisposable? _lock;
    Canvas? _banner;
    bool _isJournalRead;

    /// <exception cref="IOException">The folder cannot be written, or another copy of the game uses it. The message is for the player.</exception>
    public SaveStorage(IFiles disk, string path, GameLoop loop)
    {
        try
        {
            new DataFolder(path, disk).Check();
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"{G.lang.saveFolderUnwritable}\n\n{path}\n{cause.Message}", cause);
        }
        try
        {
            _lock = disk.Lock(Path.Join(path, "lock"));
        }
        catch (IOException cause)
        {
            throw new IOException(G.lang.gameAlreadyRunning, cause);
        }
        catch (UnauthorizedAccessException cause)
        {
            // A lock file that belongs to another user must not keep the player out.
            loop.Report(this, cause);
        }
        Files = new JournaledFiles(disk, path, loop);
        Folder = new DataFolder(path, Files);
        loop.Plug(Stage.Frame, UpdateBanner);
    }

    public JournaledFiles Files { get; }

    public DataFolder Folder { get; }

    /// <summary>Reads the save files ahead. Returns the path of one that cannot be opened at the moment, or null if the game can start.</summary>
    /// <param name="onlyProgress">True to give up on the journal and the settings, which the game can do without.</param>
    public string? FindBlockedFile(bool onlyProgress)
    {
        if (!_isJournalRead && !Files.TryReplayJournal())
        {
            if (!onlyProgress)
            {
                return Folder.GetPath("");
            }
            Files.DropJournal();
        }
        _isJournalRead = true;
        IEnumerable<string> names = onlyProgress ? _kProgressFiles : _kProgressFiles.Append(K.Files.SETTINGS);
        return names.Select(Folder.GetPath).FirstOrDefault(path => !Files.TryPreload(path));
    }

    public void Dispose()
    {
        Files.Dispose();
        _lock?.Dispose();
    }

    void UpdateBanner()
    {
        if (Files.IsFailing)
        {
            _banner ??= SaveFailureBanner.Build(Files.IsAccessRefused ? G.lang.saveRefused : G.lang.saveFailed);
        }
        else if (_banner != null)
        {
            _banner.GameObject.Destroy();
            _banner = null;
        }
    }
}
