/*
 * Listens to the label's TextLinks, which it adds if there is none, and logs a warning when a
 * clicked address can't be opened.
 */
namespace Brimquaver.Ui;

/// <summary>Opens the links in its label in the player's browser.</summary>
public sealed class TextLinkOpener : Component
{
    protected override void OnCreated()
    {
        TextLinks links = Get<TextLinks>() ?? GameObject.Add<TextLinks>();
        Get<Label>()!.CatchesPointers = true;
        links.Clicked += Open;
    }

    static void Open(string address)
    {
        if (!GameHost.I.Controls.Computer.TryOpenPage(address))
        {
            // Line breaks in the address would split the log entry.
            D.Print($"[TextLinkOpener] [Open]: The link was not opened: {address.ReplaceLineEndings(" ")}", D.LogType.WARNING);
        }
    }
}
