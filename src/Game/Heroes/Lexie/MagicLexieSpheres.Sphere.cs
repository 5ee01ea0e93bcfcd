/*
 * Makes, ends and builds the spheres that the orbit code moves. CreateSpheres pushes what
 * MakeSphere returns, and DestroySpheres pops a sphere before giving it to EndSphere. The skin
 * that the magic's template stores in _prefSkin decides both the sphere template and the hit
 * color.
 */
using static Brimquaver.Heroes.HeroLexie.SkinType;
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

// Creating and removing single spheres, and the templates.
public sealed partial class MagicLexieSpheres
{
    /// <summary>Seconds that a sphere's end effect is shown.</summary>
    const float _kEndLength = 0.5f;

    const float _kRadius = 0.4f;

    const string _kSphere = AddressLib.Level.Hero.magicLexieAttackSpheres + "_Sphere";
    const string _kSparkleSphere = _kSphere + "_SPARKLE";

    SphereInfo MakeSphere(Vector2 pos)
    {
        GameObject made = LevelController.MakeStocked(_prefSkin == SPARKLE ? _kSparkleSphere : _kSphere, Transform, pos)!;
        BindTimeAllParticles(made);
        made.Get<RegionNotifier>()!.Add<IDamageable>(OnEnemyEnter, ignoreObject: ownerUnit, exit: null, callLimit: -1);
        List<EffectRenderer> effects = made.GetAllBelow<EffectRenderer>();
        // Relies on BuildSphere adding the idle effect before the end effect. In the other order,
        // EndSphere would stop and play the wrong ones.
        return new SphereInfo(made.Get<Body>()!, idle: effects[0], end: effects[1]);
    }

    void OnEnemyEnter(RegionNotifier.NotificationParams<IDamageable> info)
    {
        // The damage is read at the moment of the hit, so the value from the latest CreateSpheres
        // call also applies to older spheres.
        DealDmg(info, _dmg, _prefSkin == SPARKLE ? PURPLE : ORANGE, isHitVFXNearSource: true);
    }

    /// <summary>
    /// The sphere has already left the stack, so MoveSpheres no longer steers it and the end effect
    /// plays where it stopped.
    /// </summary>
    void EndSphere(SphereInfo sphere)
    {
        SFX.PlayAt("sphere_collapse", sphere.rb.Position);
        sphere.rb.Simulated = false;
        sphere.idle.Stop();
        sphere.end.Play();
        // The magic goes to sleep 1 second after its last sphere ends, so this delay of 0.5
        // seconds runs out first.
        Delay(_kEndLength, () =>
        {
            UnbindTimeAllParticles(sphere.rb.GameObject);
            sphere.rb.GameObject.Destroy();
        });
    }

    [Template(AddressLib.Level.Hero.magicLexieAttackSpheres)]
    static void BuildDefault(GameObject root) => Build(root, DEFAULT);

    [Template(AddressLib.Level.Hero.magicLexieAttackSpheres + "_SPARKLE")]
    static void BuildSparkle(GameObject root) => Build(root, SPARKLE);

    static void Build(GameObject root, HeroLexie.SkinType skin)
    {
        MagicLexieSpheres magic = root.Add<MagicLexieSpheres>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefSkin = skin;
    }

    [Template(_kSphere)]
    static void BuildDefaultSphere(GameObject sphere) => BuildSphere(sphere, "lexie_sphere");

    [Template(_kSparkleSphere)]
    static void BuildSparkleSphere(GameObject sphere) => BuildSphere(sphere, "lexie_sphere_sparkle").Set("light", Color.Parse("#9a6cf0"));

    /// <summary>Adds the idle effect and then the end effect, which is returned.</summary>
    static EffectRenderer BuildSphere(GameObject sphere, string look)
    {
        sphere.AddFreeBody();
        // Enabled in the template, because MakeSphere doesn't open the region.
        sphere.AddRegion(Shape.Circle(_kRadius)).Enabled = true;
        sphere.AddEffect(look).IsPlayedOnEnable = true;
        return sphere.AddEffect("lexie_sphere_end");
    }

    /// <summary>One orbiting sphere.</summary>
    sealed class SphereInfo(Body rb, EffectRenderer idle, EffectRenderer end)
    {
        public readonly Body rb = rb;
        public readonly EffectRenderer idle = idle;
        public readonly EffectRenderer end = end;

        /// <summary>Distance from the hero. It starts at 0, as does the angle.</summary>
        public float distance;
        public float angle;
        /// <summary>
        /// Set by SpreadSpheres, relative to the shared orbit angle. Four spheres get 360, 270, 180
        /// and 90 degrees, oldest first, and angle eases toward that.
        /// </summary>
        public float targetAngle;
    }
}
