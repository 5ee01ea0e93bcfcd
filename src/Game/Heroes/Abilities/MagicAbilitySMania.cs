namespace Brimquaver.Heroes;

/// <summary>The super mania ability: for a while the hero is at the top berserk grade and gains mania by moving.</summary>
public sealed class MagicAbilitySMania : Magic
{
    /// <summary>Mania gained per unit traveled.</summary>
    const float _kMania = 7f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f)];

    EffectRenderer _prefVisuals = null!;

    float _timeLeft;
    Vector2 _lastPos;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        if (OwnerHero is not { } hero)
        {
            Sleep();
            return;
        }
        _timeLeft = spell!.ability!.duration;
        _lastPos = hero.Center();
        hero.berserkOverride = (Hero.kBerserkGradeTimes.Length - 1, GameObject);
        hero.AddBerserkTime(0f, isImpulse: true);
        delOnSleep += _ => Release(hero);
        _prefVisuals.Play();
    }

    protected override void PlaySFX() => SFX.PlayAt("ability_mania", Transform.Position);

    protected override void OnFrame()
    {
        if (_timeLeft < 0f || OwnerHero is not { } hero || !hero.Exists())
        {
            Sleep();
            return;
        }
        _timeLeft -= TimeX.dtHero;
        Transform.Position = hero.Transform.Position;
        hero.AddMania(_kMania * hero.Center().DistTo(_lastPos), applyBoosts: true);
        _lastPos = hero.Center();
    }

    /// <summary>Clears the berserk override, unless a newer cast has taken it over.</summary>
    void Release(Hero hero)
    {
        if (hero.berserkOverride?.Owner == GameObject)
        {
            hero.berserkOverride = null;
        }
    }

    [Template("Assets/Prefabs/Level/Effects/Heroes/Abilities/MagicAbility Smania")]
    static void Build(GameObject root)
    {
        MagicAbilitySMania magic = root.Add<MagicAbilitySMania>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect("super_mania");
    }
}
