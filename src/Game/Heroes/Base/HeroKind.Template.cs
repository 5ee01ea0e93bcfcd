namespace Brimquaver.Heroes;

// One template for each skin of each hero.
public abstract partial class HeroKind
{
    protected const string _kTemplates = "Assets/Prefabs/Level/Objects/Hero/";

    [Template(_kTemplates + "Draxie")]
    static void BuildDraxie(GameObject root) => Build<HeroDraxie>(root, "heroes/draxie");

    [Template(_kTemplates + "Garlic")]
    static void BuildGarlic(GameObject root) => Build<HeroGarlic>(root, "heroes/garlic");

    [Template(_kTemplates + "Lexie_DEFAULT")]
    static void BuildLexie(GameObject root) => Build<HeroLexie>(root, "heroes/lexie");

    [Template(_kTemplates + "Lexie_SPARKLE")]
    static void BuildSparklingLexie(GameObject root) => Build<HeroLexie>(root, "heroes/lexie", HeroLexie.SkinType.SPARKLE);

    [Template(_kTemplates + "Phoenix_FEMALE_BASE")]
    static void BuildPhoenix(GameObject root) => Build<HeroPhoenix>(root, "heroes/phoenix");

    [Template(_kTemplates + "Phoenix_MALE_BASE")]
    static void BuildMalePhoenix(GameObject root) => Build<HeroPhoenix>(root, "heroes/phoenix", HeroPhoenix.SkinType.MALE_BASE);

    [Template(_kTemplates + "Phoenix_FROZEN_SPARK")]
    static void BuildFrozenPhoenix(GameObject root) => Build<HeroPhoenix>(root, "heroes/phoenix", HeroPhoenix.SkinType.FROZEN_SPARK);

    [Template(_kTemplates + "Phoenix_FROZEN_FLAME")]
    static void BuildFrozenMalePhoenix(GameObject root) => Build<HeroPhoenix>(root, "heroes/phoenix", HeroPhoenix.SkinType.FROZEN_FLAME);

    [Template(_kTemplates + "Daded_DEFAULT")]
    static void BuildDaded(GameObject root) => Build<HeroDaded>(root, "heroes/daded");

    [Template(_kTemplates + "Daded_SANTA")]
    static void BuildSanta(GameObject root) => Build<HeroDaded>(root, "heroes/daded", HeroDaded.SkinType.SANTA);

    /// <param name="skin">A value of the hero's skin enum. The rig's skin has the same name in lower case.</param>
    protected static T Build<T>(GameObject root, string rig, Enum? skin = null) where T : HeroKind, new()
    {
        HeroProfile profile = FindProfile(typeof(T));
        SkeletonAnimation spine = null!;
        T hero = Build<T>(root, figure =>
        {
            figure.Transform.LocalPosition = new Vector2(0f, -_kSize.Y / 2f);
            spine = figure.Add<SkeletonAnimation>(made =>
            {
                made.prefRig = rig;
                made.prefSkin = skin?.ToString().ToLowerInvariant() ?? "";
                DrawOrder.PutHero(made);
            });
            SpineAnimPlayer<AnimType> player = new() { prefSpine = spine, _prefTimeLayer = TimeX.TimeLayer.HERO };
            foreach ((AnimType anim, string name) in profile.animNames)
            {
                player._prefAnims[anim] = new SpineAnimPlayer<AnimType>.AnimInfo { anim = name };
            }
            return player;
        });
        root.Add<HeroHalo>().prefSpine = spine;
        root.Add<HeroHitFlash>().prefSpine = spine;
        hero.skinIndex = Convert.ToInt32(skin, CultureInfo.InvariantCulture);
        if (profile.muzzle != null)
        {
            BoneFollower.Add(hero.prefMuzzle.GameObject, spine, profile.muzzle);
        }
        foreach ((string effect, string joint) in profile.omegaSigns)
        {
            hero._prefOmegaSigns.Add(AddEffect(effect, joint));
        }
        foreach ((string effect, string joint) in profile.bodyEffects)
        {
            AddEffect(effect + hero.SkinSuffix.ToLowerInvariant(), joint).IsPlayedOnEnable = true;
        }
        if (profile.airJumpEffect != null)
        {
            hero._prefAirJump = root.AddEffect(profile.airJumpEffect);
        }
        return hero;

        EffectRenderer AddEffect(string effect, string joint)
        {
            EffectRenderer made = spine.GameObject.AddEffect(effect);
            BoneFollower.Add(made.GameObject, spine, joint);
            DrawOrder.PutOnHero(made);
            return made;
        }
    }
}
