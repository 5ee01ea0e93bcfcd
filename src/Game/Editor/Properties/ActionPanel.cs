namespace Brimquaver.Editor;

/// <summary>The scrolling list of action rows.</summary>
public sealed class ActionPanel : Component
{
    /// <summary>Raised when the user removes a row.</summary>
    public Action<LevelAction>? dOnActionRemoved;

    readonly List<LevelActionEntry> _entries = [];
    ScrollView _scroll = null!;
    LevelObject _lo = null!;

    public static ActionPanel Build(Rect frame)
    {
        ActionPanel panel = frame.GameObject.Add<ActionPanel>();
        panel._scroll = frame.Scroll(Spot.Fill(8f), static view => view.Place(Spot.AlongTop()).InColumn(10f, new Edges(0f, 10f)));
        return panel;
    }

    /// <summary>Replaces the rows with one for each action.</summary>
    public void Load(List<LevelAction> actions, LevelObject lo)
    {
        Clear();
        _lo = lo;
        actions.ForEach(action => CreateActionEntry(action));
    }

    public LevelActionEntry CreateActionEntry(LevelAction act)
    {
        LevelActionEntry entry = LevelActionEntry.Build(_scroll.Content);
        entry.Load(_lo, act);
        entry.dOnRemovedClicked = RemoveEntry;
        _entries.Add(entry);
        return entry;
    }

    /// <summary>Scrolls a row into view.</summary>
    public void Reveal(LevelActionEntry entry)
    {
        _scroll.Content.Arrange();
        _scroll.Reveal(entry.Get<Rect>()!);
    }

    public void Clear()
    {
        _entries.ForEach(Discard);
        _entries.Clear();
    }

    public void RemoveEntry(LevelActionEntry entry)
    {
        _entries.Remove(entry);
        dOnActionRemoved?.Invoke(entry.Action);
        Discard(entry);
    }

    /// <summary>Destruction waits for the end of the frame, so the row also leaves the layout now.</summary>
    static void Discard(LevelActionEntry entry)
    {
        entry.GameObject.SetActive(false);
        entry.GameObject.Destroy();
    }
}
