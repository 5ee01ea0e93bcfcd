/*
 * Provides the frame, light, check mark and selected state shared by the hunt cards. Build creates
 * these parts around the content that a subclass adds in its fill callback. SetSelected stores the
 * state and calls ShowState, which redraws the card with the picture that CardPicture chooses.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A card that lights up and shows a check mark while it is selected.</summary>
public abstract class SelectableCard : Button
{
    Image _prefCard = null!;
    PageLight _prefLight = null!;
    Image _prefCheck = null!;

    public bool IsSelected { get; private set; }

    /// <summary>The first paragraph of the card's description.</summary>
    public string Hint { get; protected set => field = value.Split('\n')[0]; } = "";

    protected virtual string CardPicture => IsSelected ? "card.svg#card_on" : "card.svg#card";

    public virtual void SetSelected(bool isSelected)
    {
        IsSelected = isSelected;
        _prefLight.Enabled = _prefCheck.Enabled = isSelected;
        if (isSelected)
        {
            _prefCheck.Transform.Pop(from: 2f, time: 0.2f);
        }
        ShowState();
    }

    /// <param name="fill">Adds the content to the card's body.</param>
    protected static T Build<T>(Rect parent, Spot spot, Action<T, Rect> fill) where T : SelectableCard, new()
    {
        const float CornerScale = 0.8f;
        Rect place = parent.Place(spot, "Card");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<T>(card =>
        {
            card.SquashPower = 0.05f;
            Rect body = place.Place(Fill(), "Body");
            card._prefLight = PageLight.Build(body, Middle(), PageLight.kWarm.Faded(0.5f), spot.Size.X * 0.85f, spot.Size.Y / spot.Size.X);
            card._prefCard = body.Picture("card.svg#card", Fill(), CornerScale);
            // Runs after the card picture and before the check mark, so the content lies between
            // them.
            fill(card, body);
            card._prefCheck = body.Icon("icons/signs.svg#Check", 64f, BottomRight(0f, 0f));
            // With a centered pivot, Pop scales the check mark around its middle. The position is
            // set afterwards because it refers to the pivot.
            card._prefCheck.Rect.Pivot = new Vector2(0.5f);
            card._prefCheck.Rect.AnchoredPosition = new Vector2(-20f, 24f);
            // Must come last: it uses the light, the check mark and, in overrides, parts made by
            // the fill callback.
            card.SetSelected(false);
        });
    }

    protected override void ShowState()
    {
        base.ShowState();
        _prefCard.Picture = UserInterface.Current.Kit.Find(CardPicture);
        _prefCard.Tint = IsSelected || IsHovered ? Color.White : Color.Parse("#d8d8d8");
    }
}
