using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>Edits the level actions of an object: a tab for each of its events, and a row for each action of the chosen event.</summary>
public sealed class ActionsWindow : EditorWindow
{
    Rect _prefPanel = null!;
    ActionPanel _prefActionPanel = null!;
    Button _prefAddBtn = null!;
    RadioGroup? _headers;
    LevelObject _lo = null!;
    List<LevelObject.ActionEventType> _events = [];
    int _currentEvent;

    string EventId => _events[_currentEvent].id;

    public static ActionsWindow Build()
    {
        return Build<ActionsWindow>(order: 10, _kLargeSize, static (window, panel) =>
        {
            window._prefPanel = panel;
            window._prefActionPanel = ActionPanel.Build(panel.Panel(Fill(new Edges(40f, 136f, 40f, 148f)), "inset", 0.5f));
            window._prefActionPanel.dOnActionRemoved = window.RemoveAction;
            window._prefAddBtn = panel.Button(ButtonKind.Plain, BottomLeft(48f, 32f, 110f, 100f), icon: "icons/signs.svg#Plus", does: window.AddAction);
        });
    }

    public void Show(LevelObject lo)
    {
        _lo = lo;
        _events = lo.GetActionsEvents();
        _headers?.GameObject.SetActive(false);
        _headers?.GameObject.Destroy();
        string[] names = _events.Count == 0 ? ["<none>"] : [.. _events.Select(static type => type.displayName)];
        _headers = _prefPanel.Tabs(64f, TopLeft(48f, 74f), [.. names.Select(static name => ("", name))]);
        _headers.Toggles.ForEach(static header => header.Caption!.HasTags = false);
        _headers.Changed += ShowPanel;
        _prefAddBtn.IsEnabled = _events.Count > 0;
        Open(G.lang.editorActions);
        ShowPanel(0);
    }

    public void ShowPanel(int index)
    {
        _currentEvent = index;
        _prefActionPanel.Load(_events.Count == 0 ? [] : _lo.GetLevelActions(EventId), _lo);
    }

    /// <summary>Adds the default action of the object's class to the shown event.</summary>
    public void AddAction()
    {
        if (_events.Count > 0 && LibLevelAction.I.MakeDefaultAction(LibLevelAction.I.GetListedType(_lo)) is { } action)
        {
            _lo.AddLevelAction(EventId, action);
            _prefActionPanel.Reveal(_prefActionPanel.CreateActionEntry(action));
        }
    }

    public void RemoveAction(LevelAction la) => _lo.RemoveLevelAction(EventId, la);

    /// <summary>Hides the window without closing it, while the user picks a target.</summary>
    public void SetHidden(bool isHidden) => Get<Canvas>()!.Enabled = !isHidden;
}
