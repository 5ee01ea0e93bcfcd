using static Brimquaver.Level.LevelObject.Type;

namespace Brimquaver.Ui;

/// <summary>Shows a boss's animated figure on a 300 x 400 card, clipped to the card's frame.</summary>
public sealed class BossFigure : Component
{
    /// <summary>
    /// For each boss: its rig, its scale in canvas units per world unit, and the position of its feet relative to the card's center.
    /// </summary>
    static readonly Dictionary<LevelObjectType, (string Rig, float Scale, float X, float Y)> _kPoses = new()
    {
        [NPC_BOSS_ANCIENT_WARRIOR] = ("broken-world/ancient-warrior-boss", 60f, -14f, -122f),
        [NPC_BOSS_SQUID_BALL] = ("broken-world/squid-ball-boss", 58f, 0f, -94f),
        [NPC_BOSS_WITCH] = ("broken-world/witch-boss", 42f, -4f, -114f),
        [NPC_BOSS_VOID_BRINGER] = ("broken-world/void-bringer-boss", 56f, 0f, -100f),
        [NPC_BOSS_ANGEL_WARRIOR] = ("ascended-sky/angel-warrior-boss", 55f, 0f, -114f),
        [NPC_BOSS_ASCENDED_ANGEL] = ("ascended-sky/ascended-angel-boss", 55f, 0f, -114f),
        [NPC_BOSS_ASCENDED_GIANT] = ("ascended-sky/ascended-giant-boss", 68f, 0f, -112f),
        [NPC_BOSS_SKY_MAGE] = ("ascended-sky/sky-mage-boss", 63f, 14f, -114f),
        [NPC_BOSS_FROST_GIANT] = ("frozen-frenzy/frost-giant-boss", 49f, 0f, -104f),
        [NPC_BOSS_FROZEN_STATUE] = ("frozen-frenzy/frozen-statue-boss", 55f, 0f, -114f),
        [NPC_BOSS_WINTER_FRENZY] = ("frozen-frenzy/winter-frenzy-boss", 55f, -14f, -114f),
        [NPC_BOSS_WINTER_SHAMAN] = ("frozen-frenzy/winter-shaman-boss", 55f, 0f, -114f),
        [GUARDIAN_BOSS_HATRED] = ("guardians/hatred", 47f, 0f, -120f),
        [GUARDIAN_BOSS_FEAR] = ("guardians/fear", 27f, -6f, -150f),
        [GUARDIAN_BOSS_ORACLE] = ("guardians/oracle-idle", 50f, 0f, -114f),
    };

    GameObject? _figure;

    public static BossFigure Build(Rect card)
    {
        Rect window = card.Place(Spot.Fill(new Edges(13f)), "Leader");
        window.GameObject.Add<Mask>();
        return window.Place(Spot.Middle(1f, 1f)).GameObject.Add<BossFigure>();
    }

    /// <param name="isGolden">True for a champion.</param>
    public void Show(LevelObjectType type, bool isGolden)
    {
        (string look, float scale, float x, float y) = _kPoses[type];
        string name = $"enemies/{look}";
        Rig rig = AddressManager.I.GetScriptableObject<Rig>(name)!;
        SpriteAtlas atlas = GameHost.I.Content.OpenAtlas(look.StartsWith("guardians/", StringComparison.Ordinal) ? "guardians" : WorldLook.GetGroup(type));
        _figure?.Destroy();
        _figure = GameObject.Build(look, Fill, Transform);

        void Fill(GameObject made)
        {
            // Face left, toward the player's side of the map.
            made.Transform.LocalScale = new Vector2(-scale, scale);
            made.Transform.LocalPosition = new Vector2(x, y);
            made.Add<SkeletonAnimation>(figure =>
            {
                figure.prefRig = name;
                figure.prefAnimation = rig.Motions.ContainsKey("idle") ? "idle" : "walk";
                figure.Art = new FigureArt(rig, Skin.Plain, slot => atlas.FindPart(name, "", slot.Name));
                figure.Material = isGolden ? Material.Golden() : null;
            });
        }
    }

    /// <param name="material">The material, or null for the original colors.</param>
    public void SetMaterial(Material? material) => _figure?.Get<SkeletonAnimation>()!.Material = material;

    /// <summary>Stops the animation, to mark a defeated boss.</summary>
    public void Freeze() => _figure?.Get<SkeletonAnimation>()!.TimeScale = 0f;
}
