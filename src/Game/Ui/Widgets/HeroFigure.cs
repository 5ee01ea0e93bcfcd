namespace Brimquaver.Ui;

/// <summary>A hunter who stands on a page, in the look that the player has chosen for him.</summary>
public sealed class HeroFigure : Component
{
    /// <summary>Some rest in another way than between two fights.</summary>
    static readonly string[] Motions = ["idle_menu", "idle"];

    /// <summary>Units of the page for each one of a level.</summary>
    float _prefScale;

    GameObject? _figure;
    string _look = "";

    /// <param name="feet">Where he stands.</param>
    public static HeroFigure Build(Rect parent, Spot feet, float scale)
    {
        Rect place = parent.Place(feet with { Size = new Vector2(1f) }, "Hunter");
        PageLight.BuildShadow(place, Spot.Middle(), radius: 0.85f * scale);
        return place.GameObject.Add<HeroFigure>(hunter => hunter._prefScale = scale);
    }

    public void Show(LibToken.Data hunter)
    {
        string id = hunter.meta.id;
        // The first skin is the drawing itself.
        string skin = hunter.skin == 0 ? "" : hunter.meta.SkinToString(hunter.skin)?.ToLowerInvariant() ?? "";
        if (_look == $"{id}@{skin}")
        {
            return;
        }
        _look = $"{id}@{skin}";
        _figure?.Destroy();
        _figure = GameObject.Build(id, made => Fill(made, id, skin), Transform);
    }

    void Fill(GameObject made, string id, string skin)
    {
        string name = $"heroes/{id}";
        made.Transform.LocalScale = new Vector2(_prefScale);
        if (AddressManager.I.GetScriptableObject<Rig>(name) is not { } rig)
        {
            return;
        }
        made.Add<SkeletonAnimation>(figure =>
        {
            figure.prefRig = name;
            figure.prefSkin = skin;
            figure.prefAnimation = Motions.First(rig.Motions.ContainsKey);
            figure.LeastContour = 0f;
            figure.Art = LoadLargeArt(rig, id, skin);
        });
    }

    /// <summary>Pages show hunters several times as large as levels do.</summary>
    static FigureArt LoadLargeArt(Rig rig, string id, string skin)
    {
        SpriteAtlas book = GameHost.I.Content.OpenAtlas($"hunter-{id}");
        return new FigureArt(rig, rig.FindSkin(skin), slot => book.FindPart(rig.Name, skin, slot.Name));
    }
}
