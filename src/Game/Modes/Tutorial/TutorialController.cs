using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>Runs a new player's first level. There is no time limit: each lesson waits for the player to complete it, then starts the next.</summary>
public sealed partial class TutorialController : LevelController
{
    /// <summary>The distance from the level's center to each edge.</summary>
    const float _kHalfWidth = 25f;

    /// <summary>The number of soul spheres that lead to the first lesson.</summary>
    const int _kFirstSpheres = 4;

    const float _kTalkDelay = 1f;

    /// <summary>The position of the shield pickup, around which all lessons are placed.</summary>
    Vector2 _levelCenterPos;
    float _groundY;
    StageType _stageType;
    readonly List<GameObject> _blackEdges = [];
    readonly List<Magic> _hintLabels = [];
    bool _isStartingOver;

    /// <summary>The lessons, in order.</summary>
    enum StageType
    {
        SOULS = 0,
        WITCH = 1,
        MOBS = 2,
        ORACLE = 3,
    }

    /// <summary>The scene's instance, or null outside the tutorial.</summary>
    public static new TutorialController? I => LevelController.I as TutorialController;

    public override bool IsTutorial => true;

    /// <summary>The point on the ground below the level's center.</summary>
    Vector2 GroundPos => _levelCenterPos with { Y = _groundY };

    static PlayerActions Actions => GameHost.I.Actions;

    static OverlayStory Story => OverlayStory.Create();

    /// <summary>Restarts the tutorial.</summary>
    public override void OnHeroDiedByMark() => StartOver();

    public override void CloseLevel() => StartOver();

    protected override void OnCreated()
    {
        base.OnCreated();
        StopNavigateArrow();
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        InputMain.I?.prefManiaMeter.GameObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        SpawnCrowd();
        PointToNearestSphere();
        UpdateDropHint();
        WaitForAccount();
    }

    protected override void StartLogic()
    {
        // Only now, so that they can take the memory of the intro's pictures.
        _kCrowdTypes.Select(World.FromNPC).ForEach(WorldLook.PreloadEnemies);
        WorldLook.PreloadBoss(_kBossType);
        base.StartLogic();
        timerInfo = null;
        _exitPortal?.GameObject.SetActive(false);
        _exitPortal = null;
        BonusShield shield = loadedLevelObjects.OfType<BonusShield>().First();
        shield.onTriggered += TeachArmor;
        _levelCenterPos = shield.Transform.Position;
        bool isGrounded = BodyWorld.Current.Raycast(_levelCenterPos, -Vector2.UnitY, 500f, (uint)GValues.layerMaskGround, out Hit ground);
        _groundY = _levelCenterPos.Y - (isGrounded ? ground.Distance : 0f);
        Vector2 entry = _levelCenterPos with { X = _enterPortal!.Transform.Position.X };
        for (int i = 1; i <= _kFirstSpheres; i++)
        {
            Vector2 place = Vector2.Lerp(entry, _levelCenterPos, i / (_kFirstSpheres + 1f));
            MakeSoulSphere(SoulSphere.SphereType.SOULS, place).Spawn(place, delay: 0f);
        }
        CloseSides();
        InputMain.I!.PointTo(shield.Transform, growthSpeed: 1f);
    }

    protected override void OnHeroCreated(Hero created)
    {
        WalkHint.Show();
        base.OnHeroCreated(created);
        created.autoSpellRadar?.SetHidden(true);
        created.hStatsBar?.SetHidden(true);
        InputMain.I!.SetJumpBtnActive(false);
        this.Delay(_kTalkDelay, Greet, isFixed: false, ENVIRONMENT);
    }

    /// <summary>Does nothing, because the exit appears after the last question.</summary>
    protected override void TryOpenExit()
    {
    }

    void Greet()
    {
        Story.QueueTutorial(G.lang.tutorialOracleIntro0);
        Story.QueueTutorial(G.lang.tutorialOracleIntro1);
        Story.QueueTutorial(G.lang.tutorialOracleIntro2, ShowWalkHint);
        Story.ShowTutorialText();
    }

    void ShowWalkHint() => MakeHint(new Vector2(-10.5f, 4f), G.lang.tutorialMove.Format(Actions.Left.KeyName(), Actions.Right.KeyName()));

    /// <summary>Bounds the endless floor with a wall of darkness on each side.</summary>
    void CloseSides()
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            GameObject edge = Template.Find(AddressLib.World_EDGE.levelBlackEdge)!.Make(position: _levelCenterPos + new Vector2(side * _kHalfWidth, 0f));
            edge.Transform.LocalScale = new Vector2(side, 1f);
            _blackEdges.Add(edge);
        }
        VectorBox bounds = LevelCamera.I!.globalBounds;
        bounds.left = MathF.Max(bounds.left, _levelCenterPos.X - _kHalfWidth);
        bounds.right = MathF.Min(bounds.right, _levelCenterPos.X + _kHalfWidth);
    }

    /// <summary>Shows a hint until <see cref="ClearHints"/>.</summary>
    void MakeHint(Vector2 place, string text, Vector2 extraSpace = default, bool isBig = false) => _hintLabels.Add(ShowHint(place, text, extraSpace, isBig));

    /// <param name="place">The position relative to the level's center.</param>
    /// <param name="extraSpace">Additional size for longer texts.</param>
    Magic ShowHint(Vector2 place, string text, Vector2 extraSpace, bool isBig)
    {
        Magic hint = MagicControl.Prepare(AddressLib.Level.hintLabel, owner: null, _levelCenterPos + place);
        // Extra height for two-line hints.
        hint.Execute(new HintLabel.HintParams(text) { extraSpace = extraSpace + new Vector2(0f, 0.35f), isBig = isBig });
        return hint;
    }

    void ClearHints()
    {
        _hintLabels.ForEach(static hint => hint.Sleep());
        _hintLabels.Clear();
    }

    void StartOver()
    {
        CloseUI();
        hero = null;
        if (!_isStartingOver.Block(true))
        {
            this.Delay(LoadingScreen.I!.AnimateShow(endWithBlackOverlay: true), SceneSwitch.RestartGame, isFixed: false, NONE);
        }
    }
}
