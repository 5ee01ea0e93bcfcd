namespace Brimquaver.Hud;

/// <summary>A group of cards of which a fixed number must be selected. One more deselects the oldest.</summary>
public sealed class CardSelection<T> where T : SelectableCard
{
    readonly List<T> _selected = [];
    readonly Label _title;
    readonly string _titleText;
    readonly int _required;

    /// <param name="title">Shows the text and the number of cards still to select.</param>
    public CardSelection(List<T> cards, int required, Label title, string titleText, Action onChanged)
    {
        Cards = cards;
        _required = required;
        _title = title;
        _titleText = titleText;
        cards.ForEach(card => card.Does(() =>
        {
            Toggle(card);
            onChanged();
        }));
        ShowTitle();
    }

    public IReadOnlyList<T> Cards { get; }

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<T> Selected => _selected;

    public bool IsComplete => _selected.Count == _required;

    void Toggle(T card)
    {
        card.SetSelected(!_selected.Remove(card));
        if (card.IsSelected)
        {
            _selected.Add(card);
        }
        if (_selected.Count > _required)
        {
            _selected.PopFirst().SetSelected(false);
        }
        ShowTitle();
    }

    void ShowTitle() => _title.Text = $"{_titleText} ({_required - _selected.Count})";
}
