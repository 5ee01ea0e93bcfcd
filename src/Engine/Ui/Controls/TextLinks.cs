namespace Engine.Ui;

/// <summary>Makes the links of the label on the same object clickable. The label must catch pointers.</summary>
public sealed class TextLinks : Component, IPressTarget, IHoverTarget
{
    string? _pressed;

    /// <summary>Raised with the ID of the clicked link, as in <c>&lt;link=id&gt;</c>.</summary>
    public event Action<string>? Clicked;

    public void OnPointerDown(Pointer pointer)
    {
        _pressed = LinkAt(pointer.Position);
    }

    public void OnPointerUp(Pointer pointer)
    {
        string? link = _pressed;
        _pressed = null;
        if (link != null && pointer.IsClick && LinkAt(pointer.Position) == link)
        {
            Clicked?.Invoke(link);
        }
    }

    public void OnHover(bool isOver) { }

    public CursorShape CursorAt(Vector2 pixel)
    {
        return LinkAt(pixel) == null ? CursorShape.Arrow : CursorShape.Hand;
    }

    string? LinkAt(Vector2 pixel)
    {
        return Get<Label>()?.LinkAt(pixel);
    }
}
