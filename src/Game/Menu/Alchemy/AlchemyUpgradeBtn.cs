using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>One boost on the alchemy wheel, with its level. A click explains the boost.</summary>
public sealed class AlchemyUpgradeBtn : Button
{
    const float _kSize = 160f;

    Image _prefMedal = null!;
    Label _prefTxtLevel = null!;
    PageFlash _prefGoldenHighlight = null!;
    LibAlchemy.BoostID _boostId;
    bool _isLastRaised;

    /// <param name="position">The button's centre, relative to the parent's centre.</param>
    public static AlchemyUpgradeBtn Build(Rect parent, Vector2 position, LibAlchemy.BoostID boostId)
    {
        Rect place = parent.Place(Middle(_kSize, _kSize), "Boost");
        place.AnchoredPosition = position;
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<AlchemyUpgradeBtn>(button =>
        {
            Rect body = place.Place(Fill(), "Body");
            button._boostId = boostId;
            button._prefMedal = body.Picture("control.svg#medal_plain", Fill());
            body.Art(boostId.GetMeta()!.GetIconAddress(), Middle(104f, 104f).Moved(0f, -2f));
            button._prefGoldenHighlight = PageFlash.Build(body, Middle(), radius: 240f);
            Rect plate = body.Plate("level", Bottom(-16f, 0f, 44f), 0.44f).InRow(0f, new Edges(16f, 0f));
            button._prefTxtLevel = plate.Bold("", 28f, Next(0f, 44f)).In(Color.Parse("#ffe3a6"));
            button.Does(button.OnClicked);
        });
    }

    /// <param name="isLastRaised">Keeps the medal golden, so that the player can still see which boost the wheel picked.</param>
    public void Refresh(bool isLastRaised = false)
    {
        _isLastRaised = isLastRaised;
        _prefTxtLevel.Text = $"{_boostId.GetAlchemyLevel()}";
        ShowState();
    }

    public void Highlight()
    {
        Refresh(isLastRaised: true);
        _prefGoldenHighlight.Play(PageLight.kGolden);
        Transform.Pop(from: 1.45f, time: 0.45f);
    }

    protected override void ShowState()
    {
        base.ShowState();
        _prefMedal.Picture = UserInterface.Current.Kit.Find(_isLastRaised || IsHovered ? "control.svg#medal" : "control.svg#medal_plain");
    }

    void OnClicked()
    {
        LibAlchemy.BoostMeta meta = _boostId.GetMeta()!;
        OverlayDialog.I.ShowInfo(meta.GetTitle(), meta.GetDesc(1));
    }
}
