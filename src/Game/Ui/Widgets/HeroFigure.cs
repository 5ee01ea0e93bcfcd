namespace Brimquaver.Ui;

/// <summary>Shows a token on a page: a hero as an animated model in the selected skin, and any other token as a hovering icon.</summary>
public sealed class HeroFigure : Component
{
    /// <summary>The atlas with all heroes at card size, and the large ability icons.</summary>
    public const string kCollectionAtlas = "collection";

    /// <summary>The icon's size, the height of its centre and how far it bobs, in level units.</summary>
    const float _kIconSize = 1.4f;
    const float _kIconHeight = 1.25f;
    const float _kBobHeight = 0.05f;
    const float _kBobPeriod = 3f;

    /// <summary>In order of preference: some heroes have an idle animation for menus.</summary>
    static readonly string[] _kMotions = ["idle_menu", "idle"];

    /// <summary>Canvas units for each level unit.</summary>
    float _prefScale;

    string? _prefAtlas;
    Image _prefIcon = null!;
    GameObject? _figure;
    string _look = "";
    float _time;

    /// <summary>Recolours the model or the icon. Null for their own colours.</summary>
    public Material? Material
    {
        get => _prefIcon.Material;
        set
        {
            _prefIcon.Material = value;
            _figure?.Get<SkeletonAnimation>()!.Material = value;
        }
    }

    /// <param name="feet">The position of the figure's feet.</param>
    /// <param name="atlas">The atlas with the model's sprites, or null for the hero's own, which has the highest resolution.</param>
    public static HeroFigure Build(Rect parent, Spot feet, float scale, string? atlas = null)
    {
        Rect place = parent.Place(feet with { Size = new Vector2(1f) }, "Hunter");
        PageLight.BuildShadow(place, Spot.Middle(), radius: 0.85f * scale);
        Image icon = place.Place(Spot.Middle(_kIconSize * scale, _kIconSize * scale).Moved(0f, -_kIconHeight * scale), "Icon").GameObject.Add<Image>();
        return place.GameObject.Add<HeroFigure>(figure =>
        {
            figure._prefScale = scale;
            figure._prefAtlas = atlas;
            figure._prefIcon = icon;
        });
    }

    public void Show(LibToken.Data token)
    {
        string id = token.meta.id;
        // Skin 0 is the rig's default art.
        string skin = token.skin == 0 ? "" : token.meta.SkinToString(token.skin)?.ToLowerInvariant() ?? "";
        if (_look == $"{id}@{skin}")
        {
            return;
        }
        _look = $"{id}@{skin}";
        _figure?.Destroy();
        Rig? rig = token is LibHero.Data ? AddressManager.I.GetScriptableObject<Rig>($"heroes/{id}") : null;
        _figure = rig == null ? null : GameObject.Build(id, made => AddModel(made, rig, id, rig.HasSkin(skin) ? skin : ""), Transform);
        _prefIcon.Picture = rig == null ? LoadIcon(token) : null;
    }

    protected override void OnFrame()
    {
        if (_prefIcon.Picture != null)
        {
            _time = (_time + Time.Delta) % _kBobPeriod;
            float height = _kIconHeight + _kBobHeight * MathF.Sin(_time * MathF.Tau / _kBobPeriod);
            _prefIcon.Rect.AnchoredPosition = new Vector2(0f, height * _prefScale);
        }
    }

    void AddModel(GameObject made, Rig rig, string id, string skin)
    {
        SpriteAtlas atlas = GameHost.I.Content.OpenAtlas(_prefAtlas ?? $"hunter-{id}");
        made.Transform.LocalScale = new Vector2(_prefScale);
        made.Add<SkeletonAnimation>(figure =>
        {
            figure.prefRig = $"heroes/{id}";
            figure.prefSkin = skin;
            figure.prefAnimation = _kMotions.First(rig.Motions.ContainsKey);
            figure.MinContour = 0f;
            figure.Material = Material;
            figure.Art = new FigureArt(rig, rig.FindSkin(skin), slot => atlas.FindPart(rig.Name, skin, slot.Name));
        });
    }

    static Picture? LoadIcon(LibToken.Data token)
    {
        return token is LibAbility.Data
            ? GameHost.I.Content.OpenAtlas(kCollectionAtlas).Find($"ui/icons/abilities.svg#AbilityIcon {token.meta.prefabID}")
            : AddressManager.I.GetSprite(token.GetIconAddress()!);
    }
}
