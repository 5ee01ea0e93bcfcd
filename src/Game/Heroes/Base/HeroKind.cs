namespace Brimquaver.Heroes;

/// <summary>
/// Base class of the six playable heroes. It adds animation, effects and templates to <see cref="Hero"/>, driven by the profiles in
/// HeroKind.Table.cs, so that a subclass holds only what is unique to its hero.
/// </summary>
public abstract partial class HeroKind : Hero
{
    /// <summary>Slightly narrower than a unit, so that the hero fits through a gap of one unit.</summary>
    static readonly Vector2 _kSize = new(0.98f, 2.1f);

    /// <summary>The point from which attacks leave the weapon.</summary>
    public Transform prefMuzzle = null!;

    /// <summary>The value of the hero's skin enum, set by the template.</summary>
    public int skinIndex;

    public override Vector2 StatsBarOffset => new(0f, Profile.barHeight);

    public override (string MagicPath, float Cooldown) AttackInfo => (GetMagicSkinPath(Profile.attackMagic), Profile.attackCooldown);

    /// <summary>Appended to the addresses of magics that vary with the skin.</summary>
    protected virtual string SkinSuffix => "";

    /// <summary>Builds a hero, leaving the figure to the caller.</summary>
    /// <param name="addFigure">Adds the figure to the given object and returns its animation player.</param>
    public static T Build<T>(GameObject root, Func<GameObject, IAnimPlayer<AnimType>> addFigure) where T : HeroKind, new()
    {
        root.Layer = G.playerLayer.id;
        root.Add<Body>();
        root.Add<Collider>().Shape = Shape.Capsule(_kSize);
        GameObject figure = root.AddChild("Figure");
        EffectRenderer targetLock = root.AddEffect("target_lock");
        targetLock.IsPlayedOnEnable = true;
        targetLock.GameObject.SetActive(false);
        return root.Add<T>(hero =>
        {
            hero._prefSpine = addFigure(figure);
            hero._prefAppearanceTransform = figure.Transform;
            hero.prefMuzzle = figure.AddChild("Muzzle").Transform;
            hero._prefHeroTargetLock = targetLock.Transform;
        });
    }

    /// <summary>Aims the weapon, whichever way the hero faces.</summary>
    public override void SetAttackAngle(float angle) => _prefSpine.Aim = UMath.GetAimAngle(angle);

    protected override void OnCreated()
    {
        base.OnCreated();
        InitFigure();
        if (LevelController.I != null)
        {
            JumpSpell!.MagicPath = Profile.airJumpMagic == "" ? "" : GetMagicSkinPath(Profile.airJumpMagic);
            StartAttacking(Profile.attackRange);
        }
    }

    protected string GetMagicSkinPath(string magicPath) => magicPath + SkinSuffix;
}
