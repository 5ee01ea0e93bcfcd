namespace Brimquaver.Enemies;

/// <summary>
/// The cataclysm: the stone is gone for a while, and the curses of three worlds fall on the hero. Its bar shows how near the next one is,
/// and each wound brings it nearer.
/// </summary>
public sealed partial class BossObelisk
{
    const float _kCataclysmPeriod = 30f;
    const float _kCataclysmLength = 5f;

    /// <summary>All of its health is worth this share of the time between two cataclysms.</summary>
    const float _kWoundHaste = 0.9f;

    /// <summary>From its return until it is solid again.</summary>
    const float _kReturnTime = 0.1f;

    /// <summary>Between two curses: without any power, and with all.</summary>
    const float _kSlowestCurses = 0.8f;
    const float _kFastestCurses = 0.6f;
    const float _kPowerShare = 0.33f;

    /// <summary>Bombs appear so far from the hero.</summary>
    const float _kBombDistance = 10f;

    /// <summary>Without a hero curses fall within this distance.</summary>
    const float _kStrayDistance = 5f;

    /// <summary>It begins again for as many curses as there is time for.</summary>
    static readonly World.Type[] _kCursePattern =
    [
        World.Type.MIRROR_SANDS, World.Type.MIRROR_SANDS, World.Type.MIRROR_SANDS,
        World.Type.FIRE_LAIR, World.Type.FIRE_LAIR,
        World.Type.BROKEN_WORLD,
    ];

    readonly UpdateBool _uShouldCataclysm = new(_kCataclysmPeriod);
    readonly UpdateBool _uNextCataclysmCurse = new(1f);

    /// <summary>Those that are still to fall. They do so whatever becomes of the stone.</summary>
    readonly Queue<World.Type> _cataclysmPosCurses = [];

    EffectRenderer _prefVFXEcho = null!;

    /// <summary>Marks its place while it is gone.</summary>
    EffectRenderer _prefVFXAbsence = null!;

    /// <summary>There during a cataclysm.</summary>
    UpdateBool? _uIsCataclysm;

    void PrepareCurses()
    {
        _uNextCataclysmCurse.period = float.Lerp(_kSlowestCurses, _kFastestCurses, (_kPowerShare * _powerLevel).Clamp01());
    }

    /// <param name="lost">As a share of its health.</param>
    void HastenCataclysm(float lost) => _uShouldCataclysm.Update(lost * _kCataclysmPeriod * _kWoundHaste, includeReset: false);

    void UpdateCataclysm(float delta)
    {
        if (_uIsCataclysm?.Update(delta, includeReset: true) == true)
        {
            EndCataclysm();
        }
        if (_uShouldCataclysm.Update(delta, includeReset: false) && !_isCasting)
        {
            AnimateCast(StartCataclysm, castVolume: 0.5f);
        }
    }

    void StartCataclysm()
    {
        _uShouldCataclysm.Reset(_kCataclysmPeriod);
        _uIsCataclysm = new UpdateBool(_kCataclysmLength);
        SFX.Play("cataclysm");
        _prefVFXEcho.Play();
        _prefVFXAbsence.Play();
        _prefAppearance!.GameObject.SetActive(false);
        delOnInvicible?.Invoke(this);
        SetPhysicsEnabled(false);
        nStatsBar?.SetHidden(true);

        int count = (_kCataclysmLength / _uNextCataclysmCurse.period).FloorToInt();
        List<World.Type> curses = [.. Enumerable.Range(0, count).Select(static i => _kCursePattern[i % _kCursePattern.Length])];
        curses.Shuffle();
        curses.ForEach(_cataclysmPosCurses.Enqueue);
    }

    void EndCataclysm()
    {
        _uIsCataclysm = null;
        _prefVFXAbsence.Stop();
        _prefAppearance!.GameObject.SetActive(true);
        AnimateCastVFX(castVolume: 1f);
        Delay(_kReturnTime, Solidify, isFixedUpdate: false);
    }

    void Solidify()
    {
        _prefVFXEcho.Play();
        SetPhysicsEnabled(true);
        nStatsBar?.SetHidden(false);
        _isCasting = false;
    }

    void DropCurses(float delta)
    {
        if (_cataclysmPosCurses.Count > 0 && _uNextCataclysmCurse.Update(delta, includeReset: true))
        {
            SpawnCurse(_cataclysmPosCurses.Dequeue());
        }
    }

    void SpawnCurse(World.Type world)
    {
        Vector2 target = LevelController.CurrentHero?.Center() ?? Center().OnCircle(_kStrayDistance * URandom.Value());
        switch (world)
        {
            case World.Type.MIRROR_SANDS:
                MagicGuardianFearArrowCurse.Create(target, GameObject, Profile.dmgMain);
                break;
            case World.Type.FIRE_LAIR:
                MagicGuardianHatredBomb.Create(target.OnCircle(_kBombDistance), GameObject, Profile.dmgMain);
                break;
            default:
                MagicVoidBringer? blast = (MagicVoidBringer?)MagicControl.I?.Prepare(MagicVoidBringer.kPath, GameObject, target);
                blast?.Init(isBossVersion: true);
                blast?.Execute(Profile.dmgMain);
                break;
        }
    }
}
