/*
 * Checks the state that a squad keeps during an adventure: experience, boosts, the current hero
 * and the heroes waiting to join. The tests share LevelSquad.I and the libraries behind it, which
 * the game in _game sets up. Several of them also check that changes to the squad stay out of the
 * player's collection.
 */
using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.State.Tests;

/// <summary>Tests the squad's experience, boosts and extra heroes.</summary>
public sealed class SquadTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test and each row of a theory, so every one gets a
    /// game of its own.
    /// </summary>
    readonly LibraryGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachLevelNeedsMoreExperience()
    {
        LevelSquad squad = LevelSquad.I;
        List<int> required = [];
        for (int level = 1; level <= 8; level++)
        {
            required.Add(squad.GetExpRequired());
            // Adds exactly what is required, so nothing is carried over to the next level.
            squad.AddHunterExperience(squad.GetExpRequired());
            squad.LevelUp();
        }
        // The requirement rises by 70 up to level 5 and by 35 after that.
        Assert.Equal([70, 140, 210, 280, 350, 385, 420, 455], required);
        // Level 9 would need 455 + 35 = 490, so 500 reaches level 10 with 10 left.
        squad.AddHunterExperience(500);
        // Both calls raise the boost, to level 2. Epic experience ends at -1000, so it can fall
        // below zero.
        squad.AddUpgrade(EpicBoostID.VAMPIRISM, ignoreExperience: false);
        squad.AddUpgrade(EpicBoostID.VAMPIRISM, ignoreExperience: true);
        Assert.Equal((10, 10, -1000, 10f), (squad.hunterLevel, squad.hunterExperience, squad.hunterEpicExp, squad.GetBoostValue(EpicBoostID.VAMPIRISM)));
        Assert.Equal((2, 0), (squad.GetBoostInfo(EpicBoostID.VAMPIRISM).level, squad.GetBoostInfo(RegularBoostID.REFLECT_DMG).level));
    }

    /// <summary>
    /// The expected values are health, both damages, mania per second, mania capacity and jump charges: first without upgrades, then
    /// with many.
    /// </summary>
    [Theory]
    [InlineData("daded", "1000 80/240 20 300 1", "8400 216/648 48 750 3")]
    [InlineData("ash", "1100 190/12 20 300 1", "8640 513/24 48 750 3")]
    public void HeroStatsIncludeLevelsStarsAndBoosts(string id, string weak, string strong)
    {
        // Works on a duplicate, because the levels set below would otherwise change the hero in
        // the collection.
        LibHero.Data hero = (LibHero.Data)LibHero.I.GetData(id)!.Duplicate();
        hero.SetTotalLevel(level: 0, stars: 1);
        LevelSquad.I.SetCurrentHero(hero);
        Assert.Equal(weak, Describe());

        hero.SetTotalLevel(level: 10, stars: 9);
        // The hero is set again after its level changes, so that the squad's stats are taken from
        // the new level.
        LevelSquad.I.SetCurrentHero(hero);
        for (PermaBoostID boost = 0; boost < PermaBoostID.COUNT; boost++)
        {
            // Writes the levels straight into the group's data, without prices or purchases. COUNT
            // is the end of the enum and not a boost.
            LibAlchemy.I.GetGroupData(BoostGroupType.PERMA)![(int)boost] = 100;
        }
        LevelSquad.I.AddBoost(RegularBoostID.MAX_HP);
        LevelSquad.I.AddBoost(RegularBoostID.MANIA_GAINS);
        // The same boost is added twice to include stacking in the expected values.
        LevelSquad.I.AddBoost(RegularBoostID.MANIA_GAINS);
        LevelSquad.I.AddBoost(EpicBoostID.DMG);
        Assert.Equal(strong, Describe());

        static string Describe()
        {
            LevelSquad.HeroData data = LevelSquad.I.heroData;
            (int main, int secondary) = data.GetDmg();
            return $"{data.GetScaledMaxHp()} {main}/{secondary} {data.GetManiaSpeed():0.##} {data.GetManiaCapacity()} {data.GetJumpCharges()}";
        }
    }

    [Fact]
    public void ASquadAbilityDoesNotChangeTheCollection()
    {
        LibAbility.Data dash = new LevelSquad.Ability(LibAbility.Type.DASH, level: 4, stars: 2).Make();
        Assert.Equal((4, 2, 415), (dash.level.v, dash.stars, dash.dmg));
        // Make builds separate data with its own level and stars, so the collection's ability
        // stays at level 0.
        Assert.Equal(0, LibAbility.I.GetData(LibAbility.Type.DASH)!.level.v);
    }

    [Fact]
    public void ExtraHeroesAreTakenInOrder()
    {
        LevelSquad squad = LevelSquad.I;
        squad.AddExtraHero(LibHero.I.GetData("ash")!);
        squad.AddExtraHero(LibHero.I.GetData("lexie")!);
        // Heroes leave in the order they were added, and an empty queue gives null.
        Assert.Equal(["ash", "lexie", null], new[] { squad.TryTakeExtraHero(), squad.TryTakeExtraHero(), squad.TryTakeExtraHero() }.Select(static hero => hero?.id));
        Assert.Equal(["ash", "lexie"], squad.extraHeroesUsed);
        squad.rewards.Add(new LibCurrency.Counter(3, LibCurrency.Type.HUNT_TROPHIES));
        squad.Reset();
        // Reset forgets the used heroes and returns to the default hero, but keeps the rewards
        // collected so far.
        Assert.Equal((0, 1, "daded"), (squad.extraHeroesUsed.Count, squad.rewards.Count, squad.heroData.id));
    }
}
