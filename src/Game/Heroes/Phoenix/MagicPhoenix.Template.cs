namespace Brimquaver.Heroes;

// Builds the game objects: body, visuals and effects.
public sealed partial class MagicPhoenix
{
    const string _kFrozen = "_FROZEN";

    static readonly Vector2 _kSize = new(1.3f, 0.9f);

    [Template(AddressLib.Level.Hero.magicPhoenix)]
    static void BuildDefault(GameObject root) => Build(root, skin: "");

    [Template(AddressLib.Level.Hero.magicPhoenix + _kFrozen)]
    static void BuildFrozen(GameObject root) => Build(root, skin: "frozen");

    static void Build(GameObject root, string skin)
    {
        string look = skin == "" ? "" : $"_{skin}";
        root.AddFreeBody();
        root.AddRegion(Shape.Capsule(_kSize));
        MagicPhoenix magic = root.Add<MagicPhoenix>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefIsFrozen = skin != "";
        magic._prefTails = root.AddEffect($"phoenix_bird{look}");
        magic._prefFlare = root.AddEffect($"phoenix_flare{look}");
        magic._prefBird = root.AddChild("Bird").Transform;
        magic._prefSpine = magic._prefBird.GameObject.AddChild("Figure").Add<SkeletonAnimation>(made =>
        {
            made.prefRig = "heroes/phoenix-bird";
            made.prefSkin = skin;
            made.prefAnimation = "fly";
            GValues.sLayerHero.AssignTo(made, 1);
        });
    }
}
