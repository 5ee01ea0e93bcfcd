/*
 * Builds the cards that the portal editor is made of. Each static Build method adds a card to a
 * parent and fills in its content. A chooser card gets its enemy at once and keeps it, while the
 * two timeline cards start with empty labels. PortalSequencePanel fills those through the setters
 * whenever it refreshes, so a timeline card can show a different entry after each change.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>A card of the enemy chooser: one enemy at one armor level.</summary>
public sealed class PortalNPCButton : Button
{
    /// <summary>
    /// The card has no click handler yet. FillChooser attaches one that passes on the same type and
    /// level.
    /// </summary>
    public static PortalNPCButton Build(Rect parent, LevelObjectType type, int level)
    {
        PortalNPCButton button = parent.Card<PortalNPCButton>(Next(120f, 126f));
        ObjectIcon.Build(button.Content, Middle(92f, 92f)).Show(type, level);
        return button;
    }
}

/// <summary>An entry of the timeline: the enemy, when it starts, and how many spawn at what period.</summary>
public sealed class PortalNPCSequenceButton : Button
{
    ObjectIcon _prefNPC = null!;
    Label _prefStartTime = null!;
    Label _prefPeriod = null!;

    /// <summary>
    /// Both callbacks stay with the button for good, so they must find the entry by its position
    /// and not hold on to one.
    /// </summary>
    public static PortalNPCSequenceButton Build(Rect parent, Action onClicked, Action onRemoveClicked)
    {
        PortalNPCSequenceButton button = parent.Card<PortalNPCSequenceButton>(Next(240f, PortalSequencePanel.kCardHeight));
        button.Does(onClicked);
        button._prefStartTime = button.Content.Text("", 30f, Top(24f));
        button._prefNPC = ObjectIcon.Build(button.Content, Top(84f, 176f, 176f));
        button._prefPeriod = button.Content.Bold("", 38f, Bottom(36f));
        button.Content.Button(ButtonKind.Danger, TopRight(-8f, -22f, 64f, 62f), icon: "icons/signs.svg#Trash", does: onRemoveClicked);
        return button;
    }

    public void SetStartTime(string text) => _prefStartTime.Text = text;

    /// <summary>
    /// Expects finished text, such as "0:02 x 3" for three spawns with a period of two seconds.
    /// </summary>
    public void SetPeriod(LevelObjectType type, int level, string text)
    {
        _prefNPC.Show(type, level);
        _prefPeriod.Text = text;
    }
}

/// <summary>The wait before an entry of the timeline.</summary>
public sealed class PortalTimeGapButton : Button
{
    Label _prefTimeStart = null!;
    Label _prefLength = null!;

    /// <summary>
    /// Uses the "card_off" look and a smaller size, which sets waits apart from enemies in the row.
    /// </summary>
    public static PortalTimeGapButton Build(Rect parent, Action onClicked)
    {
        PortalTimeGapButton button = parent.Card<PortalTimeGapButton>(Next(140f, 230f), "card_off");
        button.Does(onClicked);
        button._prefTimeStart = button.Content.Text("", 28f, Top(22f));
        button.Content.Icon("icons/signs.svg#Clock", 72f, Middle());
        button._prefLength = button.Content.Bold("", 36f, Bottom(24f));
        return button;
    }

    public void SetStartingTime(string text) => _prefTimeStart.Text = text;

    public void SetLength(string text) => _prefLength.Text = text;
}
