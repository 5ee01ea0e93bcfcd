namespace Brimquaver.Ui;

/// <summary>Keeps stacked copies of one text in step, such as a text and its shadow.</summary>
public sealed class DoubleText : Component
{
    /// <summary>Each is a <see cref="Label"/> or a <see cref="WorldLabel"/>. If empty, all active ones below are used.</summary>
    public List<Component> texts = [];

    public void Init()
    {
        if (texts.Count == 0)
        {
            texts = GameObject.GetAllBelow<Component>(activeOnly: true).FindAll(static part => part is Label or WorldLabel);
        }
    }

    public void SetText(string text)
    {
        foreach (Component copy in texts)
        {
            (copy as Label)?.Text = text;
            (copy as WorldLabel)?.Text = text;
        }
    }

    /// <summary>Each copy keeps its colour.</summary>
    public void SetAlpha(float a)
    {
        foreach (Component copy in texts)
        {
            (copy as Label)?.Tint = Tints.Change(copy, ((Label)copy).Tint, UColor.MakeWhite(a), isOnlyAlpha: true);
            (copy as WorldLabel)?.Tint = Tints.Change(copy, ((WorldLabel)copy).Tint, UColor.MakeWhite(a), isOnlyAlpha: true);
        }
    }

    /// <summary>Gives the world-space copies consecutive orders.</summary>
    public void SetSortingOrder(int order)
    {
        foreach (WorldLabel copy in texts.OfType<WorldLabel>())
        {
            copy.Order = order++;
        }
    }

    /// <summary>Returns the size of the first copy's text.</summary>
    public Vector2 GetSize() => texts[0] is Label label ? label.Block.TextSize : ((WorldLabel)texts[0]).TextSize;

    protected override void OnCreated() => Init();
}
