namespace Brimquaver.Modes;

// The worlds of the guardians. At the end of all worlds the player calls the last champions himself.
public partial class BossLevelController
{
    const int _kFinalChampions = 2;
    const int _kFinalExtraTime = 30;

    /// <summary>Where the music becomes loud.</summary>
    const float _kMusicStart = 44.5f;

    void PrepareGuardian() => _undefeatedBosses = _kFinalChampions;

    /// <summary>Soon after the hero has come.</summary>
    void AnimateGuardian()
    {
        Vector2 place = GetGroundPos().Center;
        if (hero is { } caller)
        {
            place.X = caller.Transform.Position.X;
        }
        ChoiceAreaBossSummon area = Template.Find(AddressLib.Level.choiceAreaSummon)!.Make(position: place).Get<ChoiceAreaBossSummon>()!;
        area.Prepare(bossInfo: null, SummonOracleTroops, _kFinalExtraTime, isPortalGolden: true);
        area.AddLikeness(LevelObjectType.GUARDIAN_BOSS_ORACLE, Vector2.Zero);
    }

    void SummonOracleTroops(ChoiceAreaBossSummon area)
    {
        AddExtraTime(area.GetExtraTime());
        WorldBackground.AnimateFgFlash("FFAB00".ToHexColor());
        WorldBackground.I?.SetVisible(true);
        MusicPlayer.I?.Play(AddressManager.I.GetAudio(AddressLib.World_EDGE.musicAction), volume: 0.7f);
        MusicPlayer.I?.Seek(_kMusicStart);
        LevelObjectType type = Adventure.I.GetCycleInfo().finalChampion;
        BossInfo champion = new() { type = NPC.CanBeMade(type) ? type : LevelObjectType.NPC_BOSS_ANCIENT_WARRIOR, isGolden = true, hasTwoAbilities = true };
        foreach (float side in (ReadOnlySpan<float>)[-5f, 5f])
        {
            ChoiceAreaBossSummon.Summon(champion, area.Transform.Position + new Vector2(side, 3f));
        }
        if (G.levelMeta!.Visual == World.Type.EDGE)
        {
            WakeOracle(area.Transform.Position + new Vector2(URandom.Sign() * 8f, 9f));
        }
    }

    /// <summary>She can't be defeated, and goes when the champions have fallen.</summary>
    static void WakeOracle(Vector2 place)
    {
        string address = NPC.CreateNPCObjectMeta(LevelObjectType.GUARDIAN_BOSS_ORACLE)!.GetLevelPath();
        GuardianBossOracle oracle = Template.Find(address)!.Make(position: place).Get<GuardianBossOracle>()!;
        oracle.StartLogic();
        oracle.AnimateHeadAppearance(isHard: !IsAdventure || Adventure.I.IsHard());
    }
}
