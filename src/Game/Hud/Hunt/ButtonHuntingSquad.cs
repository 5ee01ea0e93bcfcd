/*
 * Shows a hero or an ability token as a selectable card. The two builders differ only in layout
 * and token frame, and both leave the card empty until Prepare stores the token's meta. Data looks
 * the token up again from that meta, so it needs Prepare first.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The selectable card of a hero or an ability offered before a hunt.</summary>
public sealed class ButtonHuntingSquad : SelectableCard
{
    TokenFrame _prefToken = null!;
    Label _prefTitle = null!;
    LibToken.Meta _meta = null!;

    public LibToken.Data Data => LibToken.GetData(_meta)!;

    public static ButtonHuntingSquad BuildHero(Rect parent, Spot spot)
    {
        return Build<ButtonHuntingSquad>(parent, spot, static (card, body) =>
        {
            card._prefToken = TokenFrame.Build(body, Top(26f, 184f, 184f));
            card._prefTitle = body.Bold("", 40f, Bottom(22f, 290f, 54f));
        });
    }

    public static ButtonHuntingSquad BuildAbility(Rect parent, Spot spot)
    {
        return Build<ButtonHuntingSquad>(parent, spot, static (card, body) =>
        {
            card._prefToken = TokenFrame.BuildPlain(body, Left(30f, 116f, 116f));
            card._prefTitle = body.Bold("", 34f, Right(24f, 240f, 100f));
            card._prefTitle.Align = Align.Start;
        });
    }

    public void Prepare(LibToken.Data data)
    {
        _meta = data.meta;
        _prefToken.SetData(data);
        _prefTitle.Text = _meta.GetTitle();
        Hint = _meta.GetDesc();
    }

    public override void SetSelected(bool isSelected)
    {
        // The base Build already calls this with false, before Prepare, so only what the fill
        // callbacks created may be used here: _prefToken exists, _meta does not.
        base.SetSelected(isSelected);
        _prefToken.SetHighlightVisible(isSelected);
    }
}
