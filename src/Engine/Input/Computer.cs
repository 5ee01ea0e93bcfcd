namespace Engine.Input;

/// <summary>The appearance of the mouse cursor.</summary>
public enum CursorShape
{
    Arrow,
    Hand,
    Text,
    Hidden,
}

/// <summary>Access to the clipboard, cursor, browser, full screen, task bar and notifications. Without a window, requests are only recorded.</summary>
public sealed class Computer
{
    string _clipboard = "";
    bool _isFullScreen;

    /// <summary>The text on the system clipboard.</summary>
    public string Clipboard
    {
        get => Native?.Clipboard ?? _clipboard;
        set
        {
            _clipboard = value;
            if (Native is { } native)
            {
                native.Clipboard = value;
            }
        }
    }

    public bool IsFullScreen
    {
        get => Native?.IsFullScreen ?? _isFullScreen;
        set
        {
            _isFullScreen = value;
            if (Native is { } native)
            {
                native.IsFullScreen = value;
            }
        }
    }

    public CursorShape Cursor
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Native?.ShowCursor(value);
            }
        }
    }

    /// <summary>The last web page that was opened, or null.</summary>
    public Uri? OpenedPage { get; private set; }

    /// <summary>How often the player's attention was requested.</summary>
    public int AttentionRequests { get; private set; }

    /// <summary>The last notification that was requested, or null.</summary>
    public (string Title, string Text)? LastNotification { get; private set; }

    internal IPlatformServices? Native { get; set; }

    /// <summary>Flashes the window in the task bar until it gets the focus. Has no visible effect if it already has it.</summary>
    public void RequestAttention()
    {
        AttentionRequests++;
        Native?.RequestAttention();
    }

    /// <summary>Shows a desktop notification. Returns false if the system has no notification service or refuses.</summary>
    public bool TryShowNotification(string title, string text)
    {
        LastNotification = (title, text);
        return Native?.TryShowNotification(title, text) ?? false;
    }

    /// <summary>Opens a page in the browser. Only http and https are accepted, because other schemes could start programs.</summary>
    public bool TryOpenPage(string address)
    {
        bool isWebAddress = Uri.TryCreate(address, UriKind.Absolute, out Uri? page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps);
        if (!isWebAddress)
        {
            return false;
        }
        OpenedPage = page;
        return Native?.TryOpenPage(page!.AbsoluteUri) ?? true;
    }
}

/// <summary>The operating system's implementation of <see cref="Computer"/>.</summary>
interface IPlatformServices
{
    string Clipboard { get; set; }

    bool IsFullScreen { get; set; }

    void ShowCursor(CursorShape shape);

    bool TryOpenPage(string address);

    void RequestAttention();

    bool TryShowNotification(string title, string text);
}
