/*
 * Shows two failure banners over the menu that differ only in their text, and two notice windows
 * in scenes of their own.
 */
namespace Look;

/// <summary>The notices shown when a save file cannot be written or read.</summary>
sealed class SaveNotices : IStateSet
{
    /// <summary>
    /// The windows get empty callbacks, so quit here runs no quitting code.
    /// </summary>
    public IEnumerable<LookState> States =>
    [
        LookState.InMenu("Saves/Not saving", prepare: null, static _ => SaveFailureBanner.Build(G.lang.saveFailed)),
        LookState.InMenu("Saves/Save files in use", prepare: null, static _ => SaveFailureBanner.Build(G.lang.saveRefused)),
        LookState.InNewScene("Saves/Blocked", static () => NoticeWindow.Open(G.lang.saveFileBlocked, DataFolder.Current.GetPath(K.Files.CURRENCY), G.lang.quit, static () => { })),
        LookState.InNewScene("Saves/Damaged", static () => NoticeWindow.Open(G.lang.saveFileDamaged, details: "", "OK", static () => { })),
    ];
}
