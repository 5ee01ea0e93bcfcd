using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Heroes;

/// <summary>The death countdown of a hero at zero health. Thorns appear around the hero one by one, then close in and kill the hero.</summary>
public sealed class HeroDeathMark : Component
{
    /// <summary>Address of the template.</summary>
    public const string kPath = "Assets/Prefabs/Level/Effects/VFXHeroDeathMark";

    /// <summary>Seconds of the countdown, before boosts.</summary>
    const float _kCountdown = 2f;

    /// <summary>Seconds from the end of the countdown to the hero's death.</summary>
    const float _kCollapse = 0.55f;

    const string _kDieTrigger = "Die";

    const int _kMarks = 5;
    const float _kRadius = 1.62f;

    static readonly List<AnimatorState> _kThornStates =
    [
        new("Appear", 0.2f, static (thorn, time) => thorn.Transform.LocalScale = new Vector2(float.Lerp(1.9f, 1f, time.OutQuad())))
        {
            Transitions = [new AnimatorTransition("Die", _kDieTrigger)],
        },
        new("Die", 0.1f, static (thorn, time) => thorn.Transform.LocalScale = new Vector2(1f + 0.4f * time, 1f - 0.25f * time)),
    ];

    static readonly List<AnimatorState> _kExplosionStates =
    [
        new("Burst", 0.65f, static (burst, time) => burst.Transform.LocalScale = new Vector2(1f + 0.15f * time.OutQuad())),
    ];

    List<Animator> _prefMarks = [];
    Animator _prefExplosion = null!;

    Hero _hero = null!;

    /// <summary>Starts the countdown. The mark must be a child of the hero.</summary>
    public void Animate(Hero hero)
    {
        _hero = hero;
        float countdown = _kCountdown + LevelSquad.I.GetBoostValue(LibAlchemy.RegularBoostID.DEATH_DELAY);
        foreach ((int order, Animator mark) in _prefMarks.Index())
        {
            this.Delay(countdown * order / _prefMarks.Count, () => mark.GameObject.SetActive(true), isFixed: false, HERO);
            LevelController.I?.BindTimeX(HERO, mark);
        }
        this.Delay(countdown, AnimateKill, isFixed: false, HERO);
        Shake(countdown);
        float scale = Transform.LocalScale.X;
        Play(new AnimXScale(countdown, Transform, scale - 0.2f, scale + 0.2f, UMath.Easing.LINEAR, isFixedUpdate: false));
    }

    protected override void OnDestroyed() => _prefMarks.ForEach(static mark => LevelController.I?.UnbindTimeX(mark));

    /// <summary>Shakes the thorns for slightly longer than the countdown.</summary>
    void Shake(float countdown)
    {
        AnimXRotation shake = new(0.03f, target: null, 0f, -5f, UMath.Easing.LINEAR, isFixedUpdate: false)
        {
            targets = _prefMarks.ConvertAll(static mark => mark.Transform),
            loopType = AnimX.LoopType.LOOP,
            loopsCount = ((countdown + 0.3f) / 0.12f).Round(),
        };
        shake.AddStep(0.06f, -5f, 5f, UMath.Easing.LINEAR).AddStep(0.03f, 5f, 0f, UMath.Easing.LINEAR);
        Play(shake);
    }

    void AnimateKill()
    {
        float scale = Transform.LocalScale.X;
        AnimXScale collapse = new(0.3f, Transform, scale, scale + 0.25f, UMath.Easing.IN_OUT_SINE, isFixedUpdate: false) { delay = 0.25f };
        collapse.AddStep(0.3f, scale + 0.25f, 0f, UMath.Easing.OUT_QUAD);
        Play(collapse);
        this.Delay(_kCollapse - 0.1f, () => _prefMarks.ForEach(static mark => mark.SetTrigger(_kDieTrigger)), isFixed: false, HERO);
        this.Delay(_kCollapse, Kill, isFixed: false, HERO);
    }

    /// <summary>Kills the hero. The explosion is detached first, so that it outlives the mark.</summary>
    void Kill()
    {
        _prefExplosion.Transform.SetParent(null);
        _prefExplosion.GameObject.SetActive(true);
        Animator burst = _prefExplosion;
        LevelController.I?.BindTimeX(HERO, burst);
        burst.DoOnCompleted(() => EndExplosion(burst), forceUpdate: true, HERO);
        LevelController.I?.OnHeroDiedByMark();
        _hero.Kill();
    }

    static void EndExplosion(Animator burst)
    {
        LevelController.I?.UnbindTimeX(burst);
        burst.GameObject.Destroy();
    }

    /// <summary>Plays a tween on the hero's time layer, so that it stops during a pause.</summary>
    static void Play(AnimX anim)
    {
        anim.levelTimeLayer = HERO;
        anim.Play();
    }

    [Template(kPath)]
    static void Build(GameObject root)
    {
        HeroDeathMark mark = root.Add<HeroDeathMark>();
        for (int i = 0; i < _kMarks; i++)
        {
            Transform place = root.AddChild("Place").Transform;
            place.LocalRotation = 360f / _kMarks * i;
            GameObject thorn = place.GameObject.AddChild("Thorn");
            thorn.Transform.LocalPosition = _kRadius.HVector();
            mark._prefMarks.Add(AddHiddenEffect(thorn, "death_thorn", _kThornStates));
        }
        mark._prefExplosion = AddHiddenEffect(root.AddChild("Explosion"), "death_mark_end", _kExplosionStates);
    }

    static Animator AddHiddenEffect(GameObject place, string effect, List<AnimatorState> states)
    {
        place.SetActive(false);
        EffectRenderer renderer = place.Add<EffectRenderer>();
        renderer.Effect = effect;
        renderer.IsPlayedOnEnable = true;
        TimeXBinder binder = place.Add<TimeXBinder>();
        binder.timeLayer = HERO;
        binder.particles = [renderer];
        return place.Add<Animator>(animator => animator.States = states);
    }
}
