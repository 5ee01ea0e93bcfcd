/*
 * Draws one mark on the trophy rail, either a medal with a number on it or a small plain tick.
 * Build creates both variants at the same centre, and Show picks one of them and colours it by
 * comparing the given threshold with the player's trophies in LibHunting. Show must run after
 * Build, since the number starts empty and both pictures start as the unreached medal.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>A mark on a trophy rail: a medal with a number of trophies, or a plain tick.</summary>
public sealed class TrophyMark : Component
{
    Image _prefTick = null!;
    Image _prefMedal = null!;
    Label _prefNumber = null!;

    public static TrophyMark Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot with { Size = Vector2.One }, "Mark");
        return place.GameObject.Add<TrophyMark>(mark =>
        {
            mark._prefTick = place.Icon("control.svg#medal_plain", 38f, Middle());
            mark._prefMedal = place.Icon("control.svg#medal_plain", 96f, Middle());
            mark._prefNumber = mark._prefMedal.Rect.Bold("", 32f, Middle());
        });
    }

    public void Show(int trophies, bool hasNumber)
    {
        // Reaching the exact number counts: with 30 trophies, a mark for 30 is lit and one for 31
        // is not.
        bool isReached = trophies <= LibHunting.Trophies;
        _prefMedal.Picture = _prefTick.Picture = UserInterface.Current.Kit.Find(isReached ? "control.svg#medal_small" : "control.svg#medal_plain");
        // The number is a child of the medal, so switching off the medal's object hides both,
        // while the tick needs only its image disabled.
        _prefMedal.GameObject.SetActive(hasNumber);
        _prefTick.Enabled = !hasNumber;
        _prefNumber.Text = $"{trophies}";
        _prefNumber.Color = isReached ? Kit.Cream : Kit.Shadowed;
    }
}
