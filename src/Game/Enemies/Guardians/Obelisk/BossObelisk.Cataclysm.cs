namespace Brimquaver.Enemies;

// The cataclysm: the obelisk vanishes while the curses of three worlds fall on the hero. Damage makes the next one come sooner.
public sealed partial class BossObelisk
{
    const float _kCataclysmPeriod = 30f;
    const float _kCataclysmLength = 5f;

    /// <summary>Fraction of the cataclysm period that is skipped over the loss of the obelisk's whole health.</summary>
    const float _kWoundHaste = 0.9f;

    /// <summary>Seconds from reappearing until the obelisk is solid again.</summary>
    const float _kReturnTime = 0.1f;

    /// <summary>Seconds between curses at power level 0. It falls to <see cref="_kFastestCurses"/> as the level rises.</summary>
    const float _kSlowestCurses = 0.8f;
    const float _kFastestCurses = 0.6f;
    const float _kPowerShare = 0.33f;

    /// <summary>Distance from the hero at which bombs spawn.</summary>
    const float _kBombDistance = 10f;

    /// <summary>Radius around the obelisk that is targeted when there is no hero.</summary>
    const float _kStrayDistance = 5f;

    /// <summary>The mix of curses. It is repeated to fill the cataclysm and then shuffled.</summary>
    static readonly World.Type[] _kCursePattern =
    [
        World.Type.MIRROR_SANDS, World.Type.MIRROR_SANDS, World.Type.MIRROR_SANDS,
        World.Type.FIRE_LAIR, World.Type.FIRE_LAIR,
        World.Type.BROKEN_WORLD,
    ];

    readonly UpdateBool _uShouldCataclysm = new(_kCataclysmPeriod);
    readonly UpdateBool _uNextCataclysmCurse = new(1f);

    /// <summary>Curses still to spawn. They spawn even if the obelisk dies.</summary>
    readonly Queue<World.Type> _cataclysmPosCurses = [];

    EffectRenderer _prefVFXEcho = null!;

    /// <summary>Marks the obelisk's position while it is gone.</summary>
    EffectRenderer _prefVFXAbsence = null!;

    /// <summary>Timer of the current cataclysm. Null outside one.</summary>
    UpdateBool? _uIsCataclysm;

    void PrepareCurses()
    {
        _uNextCataclysmCurse.period = float.Lerp(_kSlowestCurses, _kFastestCurses, (_kPowerShare * _powerLevel).Clamp01());
    }

    /// <param name="lost">Health lost, as a fraction of the maximum.</param>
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
