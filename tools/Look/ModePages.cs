/*
 * Sets up a stage and puts an overlay or some portals and choice areas of the level modes on it.
 * Build makes the stage and delays the action that the table holds for the name; that action makes
 * its objects through Open or Make, or calls the instance of an overlay directly.
 */
using Brimquaver.Framework;
using Brimquaver.Level;
using Brimquaver.Modes;
using Brimquaver.State;

namespace Look;

/// <summary>What the modes of the levels put before the player, without the way there.</summary>
static class ModePages
{
    static readonly Dictionary<string, Action> _all = new()
    {
        ["Modes/Choice"] = Choice,
        ["Modes/Summons"] = Summons,
        ["Modes/Upgrade"] = static () => Open(OverlayHunterUpgrade.AddTo, static () => OverlayHunterUpgrade.I!.Animate(isAbility: false, null)),
        ["Modes/Ability"] = static () => Open(OverlayHunterUpgrade.AddTo, static () => OverlayHunterUpgrade.I!.Animate(isAbility: true, null)),
        ["Modes/Stage"] = static () => OverlayStageCompleted.I.Show(
            isSuccess: true, new OverlayStageCompleted.Rewards { bonusSouls = 1200, maxMania = 4, maniaSouls = 300, hitlessSouls = 150 }, static () => { }),
    };

    public static IEnumerable<string> Names => _all.Keys;

    public static bool Has(string name) => _all.ContainsKey(name);

    /// <summary>
    /// The name must be one that Has accepts, or the lookup in the table throws.
    /// </summary>
    public static void Build(string name)
    {
        Stage.Open(World.Type.BROKEN_WORLD);
        Stage.AddGround(isBig: true, surface: Vector2.Zero, tiles: 15);
        // Shows 3 units below the ground's surface, which is at height 0, and 13 above it.
        Stage.LookAt(-14.2f, -3f, 28.4f, 16f);
        // Nothing comes to life before the whole scene stands.
        GameControllerU.Delay(0f, _all[name], isFixed: false, TimeX.TimeLayer.NONE);
    }

    static void Open(Action<GameObject> add, Action show)
    {
        // Comes before show, which uses the overlay's instance and would fail if there were none
        // yet.
        GameObject.Build("Page", root => add(root));
        show();
    }

    /// <summary>After a leader is unlocked.</summary>
    static void Choice()
    {
        LabeledLevelPortal exit = Make<LabeledLevelPortal>(AddressLib.Level.labeledLevelPortal, -3.5f);
        exit.Show(isGolden: false);
        ChoiceAreaExtraChallenge challenge = Make<ChoiceAreaExtraChallenge>(AddressLib.Level.choiceAreaExtraChallenge, 3.5f);
        challenge.SetData(difficulty: 1, time: 20);
        challenge.Show(isGolden: false);
    }

    static void Summons()
    {
        // The places run -9, -3, 3, 9, so of four bosses the two on the right are golden. A fifth
        // would stand at 15, beyond the edge of the view at 14.2.
        int place = -9;
        foreach (LevelObject.Type type in World.Bosses(World.Type.BROKEN_WORLD)!)
        {
            ChoiceAreaBossSummon area = Make<ChoiceAreaBossSummon>(AddressLib.Level.choiceAreaSummon, place);
            area.Prepare(new BossLevelController.BossInfo { type = type, isGolden = place > 0 }, onSummoned: null, extraTime: 10);
            place += 6;
        }
    }

    static T Make<T>(string address, float x) where T : Component => Template.Find(address)!.Make(position: new Vector2(x, 0f)).Get<T>()!;
}
