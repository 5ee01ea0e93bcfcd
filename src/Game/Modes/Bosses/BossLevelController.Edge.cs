/*
 * Runs the guardian level of the EDGE world, where AnimateGuardian calls OfferLastFight instead of
 * starting a cutscene. That places a summon area, which gets SummonOracleTroops as its callback to
 * bring in the enemies.
 */
namespace Brimquaver.Modes;

// The final fight at the Edge: the player summons two champions, and the oracle appears with them.
public partial class BossLevelController
{
    /// <summary>
    /// PrepareGuardian sets the count of undefeated bosses to this in advance, and
    /// SummonOracleTroops adds nothing to it. It must match the number of sides there.
    /// </summary>
    const int _kFinalChampions = 2;
    const int _kFinalExtraTime = 30;

    static void PreloadLastFight()
    {
        WorldLook.PreloadBoss(Adventure.I.GetCycleInfo().finalChampion);
        GameHost.I.Content.OpenAtlas("oracle").Pin();
        AddressManager.I.GetAudio(AddressLib.World_EDGE.musicAction);
    }

    void OfferLastFight()
    {
        Vector2 place = GetGroundPos().Center;
        // Only the height comes from the ground if the hero's position is known.
        place.X = HeroPosition?.X ?? place.X;
        ChoiceAreaBossSummon area = Template.Find(AddressLib.Level.choiceAreaSummon)!.Make(position: place).Get<ChoiceAreaBossSummon>()!;
        area.Prepare(bossInfo: null, SummonOracleTroops, _kFinalExtraTime, isPortalGolden: true);
        area.AddPreview(LevelObjectType.GUARDIAN_BOSS_ORACLE, Vector2.Zero);
    }

    void SummonOracleTroops(ChoiceAreaBossSummon area)
    {
        AddExtraTime(area.GetExtraTime());
        WorldBackground.AnimateFgFlash("FFAB00".ToHexColor());
        WorldBackground.I?.SetVisible(true);
        PlayEdgeMusicAction();
        // Both summons receive this same instance, so a change to it would affect both champions.
        BossInfo champion = new() { type = Adventure.I.GetCycleInfo().finalChampion, isGolden = true, hasTwoAbilities = true };
        foreach (float side in (ReadOnlySpan<float>)[-5f, 5f])
        {
            ChoiceAreaBossSummon.Summon(champion, area.Transform.Position + new Vector2(side, 3f));
        }
        // The oracle is invulnerable and leaves when the champions are dead.
        Vector2 place = area.Transform.Position + new Vector2(URandom.Sign() * 8f, 9f);
        // MakeGuardian has set the difficulty and started the logic before the entrance plays.
        // Outside an adventure it is the hard one.
        MakeGuardian<GuardianBossOracle>(LevelObjectType.GUARDIAN_BOSS_ORACLE, place).AnimateHeadAppearance(isHard: !IsAdventure || Adventure.I.IsHard());
    }
}
