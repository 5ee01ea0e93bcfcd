namespace Brimquaver.Enemies;

// Teleports and illusions. Each teleport adds an illusion until all four positions around the hero are taken. Illusions attack like
// the real boss.
public sealed partial class GuardianBossFear
{
    static readonly (bool IsRight, bool IsBot)[] _kPlaces = [(false, false), (true, true), (false, true), (true, false)];

    readonly List<GuardianBossFear> _illusions = [];

    EffectRenderer _prefVfxTeleport = null!;

    /// <summary>The boss that this illusion belongs to. Null for the real boss.</summary>
    GuardianBossFear? _realBoss;

    /// <summary>Returns the side of the hero and the floor that he was placed on.</summary>
    public (bool IsRight, bool IsBot) GetPosition() => (!IsMovingRight, IsBot);

    /// <summary>Moves him off screen, facing the hero.</summary>
    public void MoveBehindCamera(bool isRight, bool isBot)
    {
        IsMovingRight = !isRight;
        Vector2 pos = (LevelController.CurrentHero?.Center() ?? LevelCamera.I?.Transform.Position ?? Center()) - (Forward * kMaxDist).HVector();
        if (_floors is { } floors)
        {
            _prefAppearance!.LocalScale = new Vector2(Forward, isBot ? 1f : -1f);
            pos.Y = (isBot ? floors.Bot : floors.Top) + Up * _kSize.Y / 2f;
        }
        else
        {
            pos.Y = Center().Y;
        }
        Physics!.SetPos(pos);
        nStatsBar?.UpdatePosition();
    }

    void CastTeleport()
    {
        _uCastTeleport.Reset(_uCastTeleport.period);
        _illusions.ForEach(static illusion => illusion.Vanish());
        ScheduleStep(Vanish(), Reappear, TimeLayer);
    }

    /// <summary>Starts the teleport animation and makes him invulnerable. Returns the animation's length in seconds.</summary>
    float Vanish()
    {
        CancelCast(mix: 0f);
        _isCasting = _isFrozen = _isInvul = true;
        delOnInvicible?.Invoke(this);
        nStatsBar?.SetHidden(true);
        _animBg.PlayReverse();
        _prefVfxTeleport.Play();
        SFX.PlayAt("teleport", Center());
        _prefSpine.SetTimeLayer(TimeLayer);
        return _prefSpine.Play(AnimType.TELEPORT, _kBodyTrack, loop: false);
    }

    void Reappear()
    {
        if (_illusions.Count + 1 < _kPlaces.Length)
        {
            CreateIllusiton();
        }
        List<(bool IsRight, bool IsBot)> free = [.. _kPlaces];
        foreach (GuardianBossFear actor in _illusions.Append(this))
        {
            (bool isRight, bool isBot) = free.PickPop();
            actor.MoveBehindCamera(isRight, isBot);
            actor.ResumeWalking();
            actor._animBg.Play();
            actor.nStatsBar?.SetHidden(false);
        }
    }

    void CreateIllusiton()
    {
        GuardianBossFear illusion = Template.Find(_kTemplate)!.Make(position: Center()).Get<GuardianBossFear>()!;
        illusion.isIllusion = true;
        illusion._realBoss = this;
        illusion.bossData!.difficulty = bossData!.difficulty;
        illusion.StartLogic();
        _illusions.Add(illusion);
    }

    /// <summary>On death, an illusion removes only itself; the real boss also kills all illusions.</summary>
    void DissolveIllusions()
    {
        _realBoss?._illusions.Remove(this);
        while (_illusions.Count > 0)
        {
            _illusions.PopLast().TakeDamage(new DamageInfo(MaxHealth));
        }
    }
}
