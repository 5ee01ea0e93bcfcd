namespace Brimquaver.Enemies;

// With each teleport there is one more of him, until all four places around the hero are taken. Illusions attack as he does.
public sealed partial class GuardianBossFear
{
    static readonly (bool IsRight, bool IsBot)[] _kPlaces = [(false, false), (true, true), (false, true), (true, false)];

    readonly List<GuardianBossFear> _illusions = [];

    EffectRenderer _prefVfxTeleport = null!;

    /// <summary>Only an illusion has one.</summary>
    GuardianBossFear? _realBoss;

    /// <summary>On which side of the hero he was put, and on which floor.</summary>
    public (bool IsRight, bool IsBot) GetPosition() => (!IsMovingRight, IsBot);

    /// <summary>Puts him out of the view, facing the hero.</summary>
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
        Then(Vanish(), Reappear, TimeLayer);
    }

    /// <summary>Answers how long it takes.</summary>
    float Vanish()
    {
        BreakOffCast(mix: 0f);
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
            actor.WalkOn();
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

    /// <summary>An illusion dies alone, the real one takes them all with him.</summary>
    void DissolveIllusions()
    {
        _realBoss?._illusions.Remove(this);
        while (_illusions.Count > 0)
        {
            _illusions.PopLast().TakeDamage(new DamageInfo(MaxHealth));
        }
    }
}
