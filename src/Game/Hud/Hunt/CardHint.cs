namespace Brimquaver.Hud;

/// <summary>Shows in its label the description of the card under the pointer, or of the focused one while the keyboard is in use.</summary>
public sealed class CardHint : Component
{
    IReadOnlyList<SelectableCard> _cards = [];

    public static void Add(Label label, IReadOnlyList<SelectableCard> cards) => label.GameObject.Add<CardHint>(hint => hint._cards = cards);

    protected override void OnFrame()
    {
        Focus focus = UserInterface.Current.Focus;
        string text = "";
        for (int i = 0; i < _cards.Count; i++)
        {
            if (focus.IsVisible ? focus.Is(_cards[i]) : _cards[i].IsHovered)
            {
                text = _cards[i].Hint;
            }
        }
        Get<Label>()!.Text = text;
    }
}
