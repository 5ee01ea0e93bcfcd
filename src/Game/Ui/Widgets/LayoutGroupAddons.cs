namespace Brimquaver.Ui;

/// <summary>
/// Fits labels to their text, and its own rectangle to its children, in the same call that sets a text. Use it for a plate or a
/// price whose size is needed at once or has a minimum; otherwise <see cref="LayoutGroup.FitsWidth"/> is enough.
/// </summary>
public sealed class LayoutGroupAddons : Component
{
    public List<TextSizeInfo> _prefTexts = [];

    /// <summary>Whether the component's own rectangle is resized too.</summary>
    public bool _prefUpdateLayoutSize = true;

    /// <summary>Added once to the total size of the children.</summary>
    public Vector2 _prefLayoutSizeMargins;

    public Vector2 _prefLayoutMinSize;

    public Rect rectTransform => Get<Rect>()!;

    /// <summary>Makes a box follow the width of its children. Its current height becomes its minimum height.</summary>
    /// <param name="sideMargin">Free space to the left and to the right of the children.</param>
    /// <param name="labels">The labels below the box, in the order of their indices.</param>
    public static LayoutGroupAddons AddTo(Rect box, float sideMargin, params Label[] labels)
    {
        box.Get<LayoutGroup>()?.FitsWidth = false;
        return box.GameObject.Add<LayoutGroupAddons>(layout =>
        {
            layout._prefTexts = [.. labels.Select(static label => new TextSizeInfo { text = label, initSize = label.Rect.Size, isHeightContant = true })];
            layout._prefLayoutSizeMargins = new Vector2(2f * sideMargin, 0f);
            layout._prefLayoutMinSize = new Vector2(0f, box.Size.Y);
        });
    }

    public void SetText(string text, int index = 0)
    {
        if (index < _prefTexts.Count)
        {
            _prefTexts[index].text.Text = text;
            UpdateTextSizes();
        }
    }

    public void SetColor(Color color, int index = 0)
    {
        if (index < _prefTexts.Count)
        {
            _prefTexts[index].text.Color = color;
        }
    }

    /// <summary>Refits every label, then the box.</summary>
    public void UpdateTextSizes()
    {
        foreach (TextSizeInfo entry in _prefTexts)
        {
            entry.Fit();
        }
        if (_prefUpdateLayoutSize)
        {
            rectTransform.Size = Vector2.Max(MeasureChildren() + _prefLayoutSizeMargins, _prefLayoutMinSize);
        }
    }

    /// <summary>The group's spacing counts once, however many children there are.</summary>
    Vector2 MeasureChildren()
    {
        LayoutGroup? group = Get<LayoutGroup>();
        int along = group is { IsVertical: false } ? 0 : 1;
        Vector2 total = Vector2.Zero;
        foreach (Transform child in Transform.Children)
        {
            if (child.GameObject.Get<Rect>() is { IsFree: false } rect)
            {
                Vector2 size = rect.Size * child.LocalScale;
                total[along] += size[along];
                total[1 - along] = MathF.Max(total[1 - along], size[1 - along]);
            }
        }
        total[along] += group?.Spacing ?? 0f;
        return total;
    }

    /// <summary>A label and the rules for fitting it to its text.</summary>
    [Authored]
    public sealed class TextSizeInfo
    {
        public required Label text;

        /// <summary>The size in which the text is laid out before it is measured.</summary>
        public Vector2 initSize;

        public bool isWidthContant;
        public bool isHeightContant;

        internal void Fit()
        {
            text.Rect.Size = initSize;
            Vector2 size = text.Block.TextSize;
            text.Rect.Size = new Vector2(isWidthContant ? initSize.X : size.X, isHeightContant ? initSize.Y : size.Y);
        }
    }
}
