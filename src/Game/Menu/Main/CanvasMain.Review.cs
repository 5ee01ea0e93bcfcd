namespace Brimquaver.Menu;

// The one-time request for a store review.
public sealed partial class CanvasMain
{
    /// <summary>Does nothing without a review provider, because the dialog would promise something that never comes.</summary>
    public void ShowAppReviewRequestDialog()
    {
        if (GameProcess.Current.AppReview is not { } store)
        {
            return;
        }
        Settings.I.isAppReviewRequested.Set(true);
        Task<bool> preparing = store.PrepareAsync();
        OverlayDialog.I.ShowOk(
            G.lang.enjoyingBrimquaver, G.lang.enjoyingBrimquaverDesc, "OK", () => RequestAppReviewDialog(store, preparing), isCloseButtonHidden: true);
    }

    async void RequestAppReviewDialog(IAppReview store, Task<bool> preparing)
    {
        try
        {
            if (preparing is { IsCompletedSuccessfully: true, Result: true } || await store.PrepareAsync())
            {
                await store.LaunchAsync();
            }
        }
        catch (Exception exception)
        {
            Loop.Report(this, exception);
        }
    }
}
