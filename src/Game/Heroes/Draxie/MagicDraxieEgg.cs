/*
 * Runs a five-second countdown shown by changing sprites, then lights jets of fire and sleeps.
 * OnExecute resets the egg and schedules each stage, while the region set up in OnCreated lets a
 * hero's touch call Explode early. Touch and timer share Explode, and _isDying lets only the first
 * of them through.
 */
namespace Brimquaver.Heroes;

/// <summary>A dragon egg that cracks, shakes and explodes into jets of fire. The hero's touch sets it off at once.</summary>
public sealed class MagicDraxieEgg : Magic
{
    const int _kJets = 4;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 15f)];

    SpriteRenderer _prefEgg = null!;

    /// <summary>The sprites: whole, cracked and about to burst.</summary>
    List<string> _prefStateSprites = [];

    AnimXRotation _animShake = null!;
    bool _isDying;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnCreated()
    {
        // Registered once per instance, so reuse doesn't add a second handler.
        Get<RegionNotifier>()!.Add<Hero>(_ => Explode(), ignoreObject: null, exit: null, callLimit: -1);
        _animShake = new AnimXRotation(0.1f, _prefEgg.Transform, -8f, 8f, UMath.Easing.LINEAR, isFixedUpdate: false)
        {
            loopType = AnimX.LoopType.PING_PONG,
        };
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        _isDying = false;
        // The owner hero's current main damage replaces the value passed in, which remains only if
        // there is no hero or no data.
        _dmg = OwnerHero?.data?.GetDmg().Main ?? _dmg;
        _prefEgg.Sprite = _prefStateSprites[0];
        // The shaking may have left the sprite tilted in an earlier use.
        _prefEgg.Transform.LocalRotation = 0f;
        OpenRegion(Get<Collider>()!);
        Delay(2.5f, () => _prefEgg.Sprite = _prefStateSprites[1]);
        // The egg shakes for the last second, from 4 to 5, unless it is touched first.
        Delay(4f, () =>
        {
            _prefEgg.Sprite = _prefStateSprites[^1];
            Play(_animShake);
        });
        Delay(5f, Explode);
    }

    void Explode()
    {
        if (_isDying.Block(true))
        {
            return;
        }
        SFX.PlayAt("egg_crack", Transform.Position);
        // Lights four jets of four waves each, and gives them the egg's damage, owner and time
        // layer.
        DraxieJets.Light(_kJets, MagicDraxieAttack.kMinWaveCount, _dmg, ownerGo, Transform.Position, timeLayer);
        Sleep();
    }

    [Template(AddressLib.Level.Hero.magicDraxieEgg)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Capsule(new Vector2(0.8f, 1.1f)));
        MagicDraxieEgg magic = root.Add<MagicDraxieEgg>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        // The order matters: the code picks the first sprite at the start, the second after 2.5
        // seconds and the last one for the shaking.
        magic._prefStateSprites = ["objects/dragon-egg.svg#whole", "objects/dragon-egg.svg#cracked", "objects/dragon-egg.svg#bursting"];
        magic._prefEgg = root.AddChild("Egg").Add<SpriteRenderer>();
        magic._prefEgg.Sprite = magic._prefStateSprites[0];
    }
}
