/*
 * Draws a link from its own position to one enemy, damages that enemy at once and sleeps after
 * half a second. LinkWith must come before execution, because OnExecute reads the target, uses it
 * and clears it.
 */
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>The shatter boost: passes part of a hit on to a nearby enemy.</summary>
public sealed class MagicBoostShatter : Magic
{
    const float _kLength = 0.5f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefLink = null!;

    NPC? _target;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void LinkWith(NPC target) => _target = target;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        // Without a living link target there is nothing to draw or hit, so the magic ends at once.
        if (!_target.Exists())
        {
            Sleep();
            return;
        }
        Vector2 from = Transform.Position;
        Vector2 to = _target.Center();
        Transform.LocalRotation = from.AngleTo(to);
        // The effect is turned toward the enemy and stretched to the exact distance, so it spans
        // both points. It isn't updated afterward, even if the enemy moves.
        _prefLink.Set("length", from.DistTo(to));
        _prefLink.Play();
        DealDmg(_target, from, to, _dmg, ORANGE);
        // A pooled instance executed without a new LinkWith then sleeps instead of hitting the
        // previous enemy.
        _target = null;
        SleepAfter(_kLength);
    }

    protected override void PlaySFX() => SFX.PlayAt("boost_shatter", Transform.Position);

    /// <summary>Shatter damage doesn't shatter again.</summary>
    protected override void AdjustDmgInfo(DamageInfo info) => info.customValue = new Hero.DamageInfoCustomData(skipShatter: true, skipArcane: false);

    [Template(AddressLib.Level.Hero.magicBoostShatter)]
    static void Build(GameObject root)
    {
        MagicBoostShatter magic = root.Add<MagicBoostShatter>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefLink = root.AddEffect("shatter");
    }
}
