namespace Look;

/// <summary>What the player sees when the disk gets in the way.</summary>
sealed class SaveNotices : IStateSet
{
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Saves/Not saving", prepare: null, static _ => SaveFailureBanner.Build()),
        LookState.InNewScene("Saves/Blocked", static () => NoticeWindow.Open(G.lang.saveFileBlocked, DataFolder.Current.GetPath(K.Files.CURRENCY), G.lang.quit, static () => { })),
        LookState.InNewScene("Saves/Damaged", static () => NoticeWindow.Open(G.lang.saveFileDamaged, details: "", "OK", static () => { })),
    ];
}
