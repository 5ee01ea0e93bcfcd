/*
 * Runs the oracle's conversation as a chain of callbacks, where each answer carries the step that
 * follows it. CreateOracleSummon places the summoning area, and OnNpcStart asks the first question
 * once the oracle is there. AskForPraise, AskForStyle and ShowExitPortal come next, each step
 * starting with ClearOracleChoice. Open answers sit in _alternativeSummonArea until one is chosen.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using BossInfo = Brimquaver.Modes.BossLevelController.BossInfo;

namespace Brimquaver.Modes;

// The oracle's questions. The player replies by standing in a charge area.
public sealed partial class TutorialController
{
    /// <summary>The distance between two choices.</summary>
    const float _kAnswerGap = 10f;

    /// <summary>The damage for a wrong choice, as a fraction of maximum health.</summary>
    const float _kStrikeShare = 0.1f;

    static readonly Vector2 _kQuestionSpace = new(3f, 1.5f);

    /// <summary>The choices of the current question.</summary>
    readonly List<ChoiceAreaBossSummon> _alternativeSummonArea = [];

    /// <summary>Null until the oracle has appeared.</summary>
    GuardianBossOracle? _oracle;

    public override void OnNpcStart(NPC npc)
    {
        base.OnNpcStart(npc);
        if (npc is not GuardianBossOracle oracle)
        {
            return;
        }
        // Has to be set before the questions begin, because GetOracleStrikeOrigin dereferences it
        // without a null check.
        _oracle = oracle;
        oracle.AnimateIdleForm();
        WorldBackground.I?.SetVisible(true);
        _blackEdges.ForEach(static edge => edge.SetActive(false));
        PlayEdgeMusicAction();
        ShowOracleSingleChoice(AskForPraise, G.lang.tutorialOracleQuestion1);
    }

    /// <summary>Returns the origin of the oracle's lightning.</summary>
    public Vector2 GetOracleStrikeOrigin() => _oracle!.Transform.Position + new Vector2(-1.7f, 1f);

    void CreateOracleSummon()
    {
        BossInfo oracle = new() { type = LevelObjectType.GUARDIAN_BOSS_ORACLE, isGolden = true, hasTwoAbilities = true };
        ChoiceAreaBossSummon area = CreateSummonArea();
        // EndCrowd switched portal spawning off; activating this area switches it on again.
        area.Prepare(oracle, _ => isPortalSpawnAllowed = true, extraTime: 0);
        // Near the choices, so that a narrow window shows her whole.
        area.SetSpawnPosition(GroundPos + new Vector2(4.6f, 5.5f));
    }

    /// <summary>
    /// "No" costs a tenth of maximum health and brings the same question back after a second, so
    /// only "yes" leads on. Without a living hero the strike is skipped, but the question still
    /// returns.
    /// </summary>
    void AskForPraise()
    {
        ShowOracleDoubleChoice(Strike, G.lang.no, TravelOn, G.lang.yes, G.lang.tutorialOracleQuestion2);

        void Strike()
        {
            if (hero is { } target && target.Exists())
            {
                OverlayLevel.I?.StrikerTimeHero(target, GetOracleStrikeOrigin(), _kStrikeShare);
            }
            this.Delay(1f, AskForPraise, isFixed: false, ENVIRONMENT);
        }

        void TravelOn() => ShowOracleSingleChoice(AskForStyle, G.lang.tutorialOracleQuestion3);
    }

    void AskForStyle()
    {
        // Both answers lead to the exit, so the choice has no effect on what follows.
        ShowOracleDoubleChoice(ShowExitPortal, G.lang.tutorialStyleChoice2, ShowExitPortal, G.lang.tutorialStyleChoice1, G.lang.tutorialOracleQuestion4);
    }

    void ShowOracleSingleChoice(Action onEntered, string hint)
    {
        ClearOracleChoice();
        AddAnswer(GroundPos, G.lang.accept, onEntered);
        MakeHint(new Vector2(-2.6f, 7.5f), hint, _kQuestionSpace, isBig: true);
    }

    void ShowOracleDoubleChoice(Action onEnteredLeft, string leftTitle, Action onEnteredRight, string rightTitle, string hint)
    {
        ClearOracleChoice();
        // With the center at x = 100, the right answer stands at 100, the left one at 90 and the
        // hint at 95, which is also where ClearOracleChoice puts the hero.
        AddAnswer(GroundPos, rightTitle, onEnteredRight);
        AddAnswer(GroundPos - new Vector2(_kAnswerGap, 0f), leftTitle, onEnteredLeft);
        MakeHint(new Vector2(-_kAnswerGap / 2f, 7f), hint, _kQuestionSpace, isBig: true);
    }

    /// <summary>Adds a choice. Selecting it closes all choices.</summary>
    void AddAnswer(Vector2 place, string title, Action onEntered)
    {
        // Unlike the overload without parameters, this one sets no title and leaves the goal arrow
        // alone.
        ChoiceAreaBossSummon area = CreateSummonArea(place);
        area.SetTitle(title);
        area.Prepare(bossInfo: null, Answer, extraTime: 0);
        _alternativeSummonArea.Add(area);

        void Answer(ChoiceAreaBossSummon chosen)
        {
            _alternativeSummonArea.ForEach(static answer => answer.AnimateDeath());
            // Must come before onEntered, which may add the next question's answers to this same
            // list; clearing afterwards would drop them, and they could no longer be closed.
            _alternativeSummonArea.Clear();
            onEntered();
        }
    }

    /// <summary>Clears the hints and moves the hero between the positions of the next choices.</summary>
    void ClearOracleChoice()
    {
        SFX.Play(AddressLib.Global.audioOracleChoir);
        hero?.Physics?.SetPos(_levelCenterPos + new Vector2(-5f, 2f));
        WorldBackground.AnimateFgFlash("FFAB00".ToHexColor());
        ClearHints();
    }

    void ShowExitPortal()
    {
        ClearOracleChoice();
        LabeledLevelPortal exit = Template.Find(AddressLib.Level.labeledLevelPortal)!.Make(position: GroundPos).Get<LabeledLevelPortal>()!;
        exit.HideLabels();
        exit.onHeroEntered = OnHeroEscaped;
        exit.Show(isGolden: true);
        // StartLogic left this null. OnHeroEscaped closes the portal stored here when the hero
        // enters.
        _exitPortal = exit.prefPortal;
        _oracle?.HideIdle();
        MakeHint(new Vector2(0f, 7f), G.lang.tutorialOracleQuestion5, _kQuestionSpace, isBig: true);
    }
}
