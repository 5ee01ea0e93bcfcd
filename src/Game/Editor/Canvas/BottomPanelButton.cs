namespace Brimquaver.Editor;

/// <summary>A card of the palette.</summary>
public sealed class BottomPanelButton : Button
{
    const float _kSize = 148f;

    BottomPanel _panel = null!;
    ObjectIcon _icon = null!;

    /// <summary>The entry that the card shows.</summary>
    public Info Entry { get; private set; } = null!;

    public static BottomPanelButton Build(Rect row, BottomPanel panel)
    {
        BottomPanelButton button = row.Card<BottomPanelButton>(Spot.Next(_kSize, _kSize));
        button._panel = panel;
        button._icon = ObjectIcon.Build(button.Content, Spot.Middle(_kSize - 36f, _kSize - 36f));
        button.Does(() => panel.delOnObjectButtonActivated?.Invoke(button.Entry, null));
        return button;
    }

    public void Show(Info entry)
    {
        Entry = entry;
        _icon.Show(entry.objType, (entry as NPCInfo)?.level);
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        _panel.OnButtonPressed(this, pointer);
    }

    public override void OnHover(bool isOver)
    {
        base.OnHover(isOver);
        _panel.ShowName(isOver ? LevelObject.GetDisplayName(Entry.objType) : "");
    }

    /// <summary>A palette entry.</summary>
    public record Info(LevelObjectType objType)
    {
        public LevelObject.ObjectMeta objInfo => LevelObject.kTypeInfoMap[objType];
    }

    /// <summary>A palette entry for an enemy with an armor level.</summary>
    public sealed record NPCInfo(LevelObjectType objType, int level) : Info(objType);
}
