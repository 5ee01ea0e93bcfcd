namespace Engine.Input;

public enum CursorShape
{
    Arrow,
    Hand,
    Text,
    Hidden,
}

/// <summary>
/// What the game does on the player's computer outside of its own picture. A game without a window only remembers it.
/// </summary>
public sealed class Computer
{
    string _clipboard = "";

    /// <summary>The text that the player copied last, here or in another program.</summary>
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

    /// <summary>The page that was opened last.</summary>
    public Uri? OpenedPage { get; private set; }

    /// <summary>How often the player was called.</summary>
    public int Calls { get; private set; }

    internal IPlatformServices? Native { get; set; }

    /// <summary>Marks the game in the task bar until the player looks. Somebody who looks already sees nothing of it.</summary>
    public void CallPlayer()
    {
        Calls++;
        Native?.CallPlayer();
    }

    /// <summary>Shows a page in the player's browser. Anything but a web address would start programs, so it is refused.</summary>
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

/// <summary>The part of it that the system does.</summary>
interface IPlatformServices
{
    string Clipboard { get; set; }

    void ShowCursor(CursorShape shape);

    bool TryOpenPage(string address);

    void CallPlayer();
}
