/*
 * Checks what a hero gains from kills: berserk time, a short speed boost and mania. Two of the
 * tests are driven by scripts of words, where a word changes the hero or lets time pass and the
 * state is then written as text for one comparison. MakeEnemy supplies the victims, and the tests
 * report the kills themselves through OnRewardingNPCExploded, so no fight has to be played.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Heroes.Tests;

public sealed class HeroTests
{
    /// <summary>
    /// Checks the berserk grade, its remaining seconds and the speed factor after each script word: a number waits that many seconds,
    /// and a name is an enemy that the hero explodes.
    /// </summary>
    [Theory]
    [InlineData("warrior 1.5 1", 0f, "0 2s x1.1, 0 0.5s x1.03, -1 0s x1")]
    [InlineData("warrior warrior warrior", 0f, "0 2s x1.1, 0 3.5s x1.18, 1 2.5s x1.3")]
    [InlineData("boss boss boss boss boss boss", 0f, "1 4s x1.36, 2 3s x1.5, 3 3.5s x1.7, 4 4s x1.9, 4 8s x2, 4 8s x2")]
    [InlineData("warrior", 0.5f, "0 2s x1.15")]
    [InlineData("forced warrior 1 free 0.025", 0f, "-1 0s x2, 0 2s x2, 0 2s x2, 0 2s x2, 0 1.98s x1.1")]
    public void KillsBuildUpBerserk(string script, float moveSpeedBoost, string expected)
    {
        using Arena arena = new(squad: new TestSquad((LibAlchemy.RegularBoostID.MOVESPEED, moveSpeedBoost)));
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        // The query is lazy and runs inside string.Join, once and in script order. Each text is
        // built right after its word has acted, so enumerating the results twice would replay the
        // script.
        IEnumerable<string> results = script.Split(' ').Select(word =>
        {
            switch (word)
            {
                case "forced":
                    // The override raises the speed factor to that of grade 4 but leaves the
                    // reported grade alone, so the first result is "-1 0s x2". Once it is cleared,
                    // the factor falls back to x1.1 for grade 0.
                    hero.berserkOverride = (4, arena.Level.GameObject);
                    hero.AddBerserkTime(0f, isImpulse: true);
                    break;
                case "free":
                    hero.berserkOverride = null;
                    break;
                case "warrior" or "boss":
                    // Kills add time until a cap: with six bosses, the last two results are both
                    // grade 4 with 8 seconds.
                    hero.OnRewardingNPCExploded(MakeEnemy(arena, word));
                    break;
                default:
                    arena.Play(float.Parse(word));
                    break;
            }
            return $"{hero.BerserkGrade} {hero.BerserkTime:0.##}s x{hero.GetBerserkSpeedBonus():0.##}";
        });
        Assert.Equal(expected, string.Join(", ", results));
    }

    /// <summary>The boost is brief, and several kills do not stack it.</summary>
    [Fact]
    public void AKillGivesASpeedBoost()
    {
        using Arena arena = new();
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        hero.OnRewardingNPCExploded(MakeEnemy(arena, "warrior"));
        hero.OnRewardingNPCExploded(MakeEnemy(arena, "boss"));
        // The ground speed also contains the berserk factor, which these kills raise too. Dividing
        // by it leaves the kill boost alone, which fades from 9 to 7 to 5.
        float atOnce = hero.GroundMSComp.Value / hero.GetBerserkSpeedBonus();
        arena.Play(0.2);
        float later = hero.GroundMSComp.Value / hero.GetBerserkSpeedBonus();
        arena.Play(0.3);
        float last = hero.GroundMSComp.Value / hero.GetBerserkSpeedBonus();
        Assert.Equal("9 7 5", $"{atOnce:0.##} {later:0.##} {last:0.##}");
    }

    /// <summary>Checks the mania bar after each script word. The capacity is 300, an omega attack costs 200, and the regeneration is 20.</summary>
    [Theory]
    [InlineData("1 -100 -0.5 -199.5 5", 0f, "1 YELLOW, 0.67 YELLOW, 0.67 BLUE, 0 BLUE, 0.67 YELLOW")]
    [InlineData("-350 warrior 1", 0f, "0.17 RED, 0.13 RED, 0.01 BLUE")]
    [InlineData("-300 warrior boss", 0.5f, "0 BLUE, 0.06 BLUE, 0.46 BLUE")]
    public void TheManiaBarFollowsGainsAndCosts(string script, float maniaBoost, string expected)
    {
        using Arena arena = new(squad: new TestSquad((LibAlchemy.RegularBoostID.MANIA_GAINS, maniaBoost)));
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        HeroStatsBar bar = new GameObject("Bar").Add<HeroStatsBar>();
        hero.hStatsBar = bar;
        hero.SetHeroData(new TestHeroStats());
        // YELLOW means enough mania for an omega attack: exactly 200 is YELLOW and 199.5 is BLUE,
        // though both show as 0.67. Below zero the bar shows the size of the debt in RED, so -50
        // of 300 gives 0.17.
        Assert.Equal(expected, string.Join(", ", script.Split(' ').Select(Play)));

        string Play(string word)
        {
            if (!float.TryParse(word, out float number))
            {
                hero.OnRewardingNPCExploded(MakeEnemy(arena, word));
            }
            else if (number < 0f)
            {
                // Boosts are applied to costs as well, but must not enlarge them: with a boost of
                // 0.5, -300 still ends at exactly 0.
                hero.AddMania(number, applyBoosts: true);
            }
            else
            {
                arena.Play(number);
            }
            // The bar needs a step to redraw. Gameplay time is stopped for that step so that no
            // mania regenerates and blurs the expected value.
            TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
            arena.Play(FrameTime.FixedDelta);
            TimeX.RemoveTimeScale(this);
            return $"{bar.ManiaLine:0.##} {bar.ManiaColor}";
        }
    }

    /// <summary>
    /// Any name other than "boss" gives a warrior. The enemy is disabled and far away, so it serves
    /// as the victim of a kill and nothing more.
    /// </summary>
    static Brute MakeEnemy(Arena arena, string name)
    {
        LevelObjectType type = name == "boss" ? LevelObjectType.NPC_BOSS_WITCH : LevelObjectType.NPC_ANCIENT_WARRIOR;
        return arena.Add<Brute>(x: 40f, made =>
        {
            made.prefType = type;
            made.Enabled = false;
        });
    }
}
