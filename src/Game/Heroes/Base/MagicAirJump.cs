/*
 * Shows a one-shot effect at an air jump and goes to sleep two seconds later, with no damage code
 * of its own. The template methods choose the effect by name and all end in the general Build, so
 * the variants differ only in that effect and in what BuildPhoenix adds: a sound and a magnet.
 */
namespace Brimquaver.Heroes;

/// <summary>The purely cosmetic effect of some heroes' air jumps.</summary>
public sealed class MagicAirJump : Magic
{
    const string _kSparkle = "_SPARKLE";
    const string _kFrozen = "_FROZEN";

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f)];

    EffectRenderer _prefVisuals = null!;
    /// <summary>
    /// Assigned only in BuildPhoenix, so it stays null for the Garlic and Lexie variants.
    /// </summary>
    string? _prefSound;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        // Only the phoenix variants carry a magnet, so the others skip this line. The target is
        // set on each execution because the owner is known only then.
        Get<TransformMagnet>()?.prefTarget = ownerGo?.Transform;
        _prefVisuals.Play();
        SleepAfter(2f);
    }

    protected override void PlaySFX() => SFX.PlayAt(_prefSound, Transform.Position);

    [Template(AddressLib.Level.Hero.magicGarlicJump)]
    static void BuildGarlic(GameObject root) => Build(root, "garlic_jump");

    [Template(AddressLib.Level.Hero.magicLexieJump)]
    static void BuildLexie(GameObject root) => Build(root, "lexie_jump");

    [Template(AddressLib.Level.Hero.magicLexieJump + _kSparkle)]
    static void BuildSparklingLexie(GameObject root) => Build(root, "lexie_jump_sparkle");

    [Template(AddressLib.Level.Hero.magicPhoenixJump)]
    static void BuildPhoenix(GameObject root) => BuildPhoenix(root, "phoenix_jump");

    [Template(AddressLib.Level.Hero.magicPhoenixJump + _kFrozen)]
    static void BuildFrozenPhoenix(GameObject root) => BuildPhoenix(root, "phoenix_jump_frozen");

    static void BuildPhoenix(GameObject root, string effect)
    {
        MagicAirJump magic = Build(root, effect);
        magic._prefSound = "phoenix_jump";
        root.Add<TransformMagnet>();
    }

    static MagicAirJump Build(GameObject root, string effect)
    {
        MagicAirJump magic = root.Add<MagicAirJump>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect(effect);
        return magic;
    }
}
