using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The lantern-lit podium on the left of the main page and the token page.</summary>
public sealed class TokenPodium : Component
{
    const float _kFigureScale = 240f;
    const float _kHalfWidth = 330f;

    HeroFigure _prefFigure = null!;

    public Rect Feet => Get<Rect>()!;

    /// <param name="rightSide">The width that the page keeps for its other content. The podium is centred in the rest.</param>
    public static TokenPodium Build(Rect page, float rightSide)
    {
        Rect ground = page.Place(Fill(new Edges(0f, 0f, rightSide, 0f)), "Podium");
        Rect feet = ground.Place(Bottom(0f, 10f, 10f), "Base");
        ShrinkToFit.Add(feet, _kHalfWidth);
        feet = feet.Place(Bottom(200f, 10f, 10f), "Feet");
        PageLight.Build(feet, Middle().Moved(0f, -360f), Color.Parse("#ffe6b0").Faded(0.16f), 520f);
        Podium.Build(feet, World.Type.BROKEN_WORLD, fronts: 2, scale: 1.39f);
        Podium.Add(feet, "worlds/broken-world/props.svg#lantern", -268f, 1.86f, new Vector2(0.14f, 0.05f));
        PageLight.Build(feet, Middle().Moved(-182f, -330f), Color.Parse("#ffc978").Faded(0.3f), 180f);
        Podium.Add(feet, "worlds/broken-world/props.svg#grass", 240f, 1f, new Vector2(0.63f, 0.05f));
        HeroFigure figure = HeroFigure.Build(feet, Middle(), _kFigureScale);
        return feet.GameObject.Add<TokenPodium>(podium => podium._prefFigure = figure);
    }

    /// <summary>Puts a hero's model or an ability's icon on the podium.</summary>
    public void ShowData(LibToken.Data token) => _prefFigure.Show(token);

    /// <summary>Makes the figure bounce, as after a level-up.</summary>
    public void Pop() => _prefFigure.Transform.Pop(from: 1.12f, time: 0.35f);
}
