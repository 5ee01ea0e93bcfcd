namespace Brimquaver.Heroes;

/// <summary>
/// The heroes that there are. They share one pattern: their numbers stand in a table, how they move in a file of its own, and the class
/// of a kind has only what no other has.
/// </summary>
public abstract partial class HeroKind : Hero
{
    static readonly Vector2 _kSize = new(1f, 2.1f);

    /// <summary>Where attacks leave the weapon.</summary>
    public Transform prefMuzzle = null!;

    /// <summary>Each look has a template of its own, which sets it.</summary>
    public int skinIndex;

    public override Vector2 StatsBarOffset => new(0f, Profile.barHeight);

    public override (string MagicPath, float Cooldown) AttackInfo => (GetSkinPath(Profile.attackMagic), Profile.attackCooldown);

    /// <summary>What is added to the addresses of magics that look different with the hero's skin.</summary>
    protected virtual string SkinSuffix => "";

    /// <summary>All of a hero except what he looks like.</summary>
    /// <param name="addFigure">Puts the figure on its object, and answers who plays its animations.</param>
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

    /// <summary>The weapon goes where he aims, whichever side he faces.</summary>
    public override void SetAttackAngle(float angle) => _prefSpine.Aim = UMath.GetAimAngle(angle);

    protected override void OnCreated()
    {
        base.OnCreated();
        WakeFigure();
        if (LevelController.I != null)
        {
            JumpSpell!.MagicPath = Profile.airJumpMagic == "" ? "" : GetSkinPath(Profile.airJumpMagic);
            StartAttacking(Profile.attackRange);
        }
    }

    protected string GetSkinPath(string magicPath) => magicPath + SkinSuffix;
}
