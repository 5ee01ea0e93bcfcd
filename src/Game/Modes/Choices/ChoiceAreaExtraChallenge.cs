/*
 * Builds and fills the signs of an area that offers a harder fight for more time, while showing,
 * charging and closing all come from ChoiceChargeArea. Build assigns the label fields that SetData
 * writes to, so SetData needs an area made from the template.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>A charge area that accepts an extra challenge: more bosses and more time.</summary>
public sealed class ChoiceAreaExtraChallenge : ChoiceChargeArea
{
    Label _prefTxtDifficulty = null!;
    Label _prefTxtExtraTime = null!;
    Rect _prefGoDifficulty = null!;

    /// <param name="difficulty">The difficulty increase to show, or 0 for none.</param>
    /// <param name="time">The extra time in seconds.</param>
    public void SetData(int difficulty, int time)
    {
        _prefTxtDifficulty.Text = $"+{difficulty}";
        _prefTxtExtraTime.Text = $"+{time}";
        // A difficulty of 0 hides the whole skull plate, so its "+0" is not seen. The time plate
        // has no such case and shows "+0".
        _prefGoDifficulty.GameObject.SetActive(difficulty > 0);
    }

    [Template(AddressLib.Level.choiceAreaExtraChallenge)]
    static void Build(GameObject root)
    {
        ChoiceAreaExtraChallenge area = root.Add<ChoiceAreaExtraChallenge>();
        area._prefGroupFg = ChoiceAreaFg.AddTo(root, Middle(340f, 228f).Moved(0f, -84f), page =>
        {
            area.AddTitle(page, G.lang.extraChallenge, -82f);
            Rect plate = page.Plate("counter", Middle(340f, 92f), 0.75f);
            plate.Text(G.lang.extraChallengeDesc, 27f, Middle(300f, 78f)).In(Kit.Cream);
            Rect signs = page.Row(18f, Middle().Moved(0f, 84f));
            (area._prefGoDifficulty, area._prefTxtDifficulty) = AddSign(signs, "icons/signs.svg#Skull");
            (_, area._prefTxtExtraTime) = AddSign(signs, "icons/signs.svg#Clock");
        });
    }

    /// <summary>
    /// Returns the plate along with its label, so that a caller can hide the icon and number
    /// together.
    /// </summary>
    static (Rect Plate, Label Number) AddSign(Rect signs, string icon)
    {
        Rect plate = signs.Plate("counter", Next(0f, 60f), 0.75f).InRow(8f, new Edges(18f, 0f, 24f, 0f), Align.Middle);
        // The plate is placed with a width of 0 and takes its real width from the icon and number.
        plate.Get<LayoutGroup>()!.FitsWidth = true;
        plate.Icon(icon, 44f, Next());
        return (plate, plate.Bold("", 36f, Next()));
    }
}
