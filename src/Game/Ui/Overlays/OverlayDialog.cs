namespace Brimquaver.Ui;

/// <summary>The modal dialog. Pages wait in a queue; the methods that add one return it, or null while the dialog is sealed.</summary>
public sealed partial class OverlayDialog : Popup
{
    readonly List<DialogPage> _pages = [];

    DialogPage? _currentPage;

    /// <summary>The scene's instance, created on first use.</summary>
    public static OverlayDialog I => GetInstance<OverlayDialog>() ?? Canvas.Build("Dialog", kOrder, Fill).Get<OverlayDialog>()!;

    /// <summary>True while a final page is shown. No other page is accepted then.</summary>
    public bool IsSealed => _currentPage is { IsSeal: true };

    public DialogPage? ShowInfo(string title, string desc) => AddPage(new DialogPage(title, desc));

    /// <param name="isFinal">Replaces the current page and seals the dialog.</param>
    public DialogPage? ShowOk(
        string title, string desc, string okTitle, Action? onAccepted, bool isCloseButtonHidden = false, Action? onDismissed = null, bool isFinal = false)
    {
        return AddPage(new DialogPage(title, desc)
        {
            AcceptTitle = okTitle,
            OnAccepted = onAccepted,
            IsCloseButtonHidden = isCloseButtonHidden,
            OnDismissed = onDismissed,
            IsSeal = isFinal,
        });
    }

    /// <summary>Reports a failure that the game cannot continue after. The only button restarts the game.</summary>
    public DialogPage? ShowOkRestart()
    {
        return ShowOk(G.lang.oops, G.lang.somethingWentWrong, "OK", RestartWindow.Restart, isCloseButtonHidden: true, isFinal: true);
    }

    /// <summary>Shows a page without buttons, which stays until the caller closes it.</summary>
    public DialogPage? ShowPending(string title, string desc) => AddPage(new DialogPage(title, desc) { IsCloseButtonHidden = true });

    /// <param name="onRejected">Called if the player dismisses the offer.</param>
    public DialogPage? ShowAdChoice(string title, string desc, DialogOffer offer, Action? onRejected = null)
    {
        return AddPage(new DialogPage(title, desc) { Offer = offer, OnDismissed = onRejected });
    }

    /// <summary>Offers something whose payment the caller handles. The page stays open while <paramref name="tryPurchase"/> returns false.</summary>
    public DialogPage? ShowAdChoice(
        string title, string desc, int price, Picture? payIcon, string adPlacement, int adsLeft, Func<bool> tryPurchase, Action onAdAccepted, Action? onRejected = null)
    {
        DialogOffer offer = new(price, LibCurrency.Type.UNKNOWN, adPlacement, adsLeft, static () => { }, onAdAccepted) { TryPurchase = tryPurchase, PayIcon = payIcon };
        return ShowAdChoice(title, desc, offer, onRejected);
    }

    /// <summary>Removes a page, whether shown or queued, without running its callbacks.</summary>
    public void Close(DialogPage? page)
    {
        if (page != null && page == _currentPage)
        {
            ShowNextPage();
        }
        else
        {
            _pages.RemoveAll(waiting => waiting == page);
        }
    }

    public void OnAcceptClicked() => Leave(_currentPage?.OnAccepted);

    public void OnDismissClicked()
    {
        if (_currentPage is { IsCloseButtonHidden: false } page)
        {
            Leave(page.OnDismissed);
        }
    }

    DialogPage? AddPage(DialogPage page)
    {
        if (IsSealed)
        {
            return null;
        }
        _pages.Add(page);
        if (_currentPage == null || page.IsSeal)
        {
            ShowNextPage();
        }
        return page;
    }

    /// <summary>Runs a callback, then advances to the next page unless the callback already has.</summary>
    void Leave(Action? action)
    {
        DialogPage? left = _currentPage;
        action?.Invoke();
        if (_currentPage == left)
        {
            ShowNextPage();
        }
    }

    void ShowNextPage()
    {
        if (_pages.Count == 0)
        {
            _currentPage = null;
            AnimateClose();
            return;
        }
        // A fatal error can occur while the loading screen is up, which would hide the dialog.
        GetCanvas().Order = _pages.Exists(static page => page.IsSeal) ? LoadingScreen.CanvasOrder + 1 : kOrder;
        _currentPage = _pages.PopFirst();
        Write(_currentPage);
        AnimateShow();
    }

    void PrepareOffer(DialogOffer offer)
    {
        if (offer.TryPurchase == null)
        {
            _prefAdChoice.Prepare(offer.Price, Purchase, Watch, offer.Placement, offer.AdsLeft, offer.Currency);
        }
        else
        {
            _prefAdChoice.Prepare(offer.Price, offer.PayIcon, Purchase, Watch, offer.Placement, offer.AdsLeft);
        }

        void Purchase()
        {
            if (offer.TryPurchase?.Invoke() != false)
            {
                TakeOffer(offer.OnPurchased);
            }
        }

        void Watch() => TakeOffer(offer.OnAdAccepted);
    }

    void TakeOffer(Action action) => Leave(action + _currentPage!.OnAccepted);
}
