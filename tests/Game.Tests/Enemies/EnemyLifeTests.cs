/*
 * Plays short scripts against one enemy and compares the arena's log and the hero's mania with an
 * expected line. A script is split into commands, a local function turns them into calls on the
 * enemy or the hero, and the log is shortened before the comparison. Hero, enemy and explosive
 * live through the whole script, so the order of its commands decides the outcome.
 */
using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.Level.LevelObject.Type;

namespace Brimquaver.Enemies.Tests;

/// <summary>Enemy deaths, their rewards, and the souls they drop.</summary>
public sealed class EnemyLifeTests
{
    /// <summary>
    /// The second text is a list of commands, some with a number: "hit, wait 2, come" kills the
    /// enemy, lets 2 seconds pass and brings the hero to the souls. The third is the shortened log
    /// followed by the hero's final mania.
    /// </summary>
    [Theory]
    [InlineData(NPC_WITCH, "hit, wait 8", "3 soul lies, dizzy, dies, VFXNpcSoul, gone; mania 0")]
    [InlineData(NPC_WITCH, "hit, wait 2, come, wait 8", "3 soul lies, dizzy, 3 soul follows, 3 soul flies, burst, VFXNpcSoul, gone; mania 12")]
    [InlineData(NPC_WITCH, "hit, wait 4, come, burn, wait 4", "3 soul lies, dizzy, 3 soul follows, 3 soul flies, burst, VFXNpcSoul, gone; mania 12")]
    [InlineData(NPC_WITCH, "burn, hit, wait 8", "6 soul flies, burst, VFXNpcSoul, gone; mania 12")]
    [InlineData(NPC_WITCH, "burn, cool, hit, wait 8", "3 soul lies, dizzy, dies, VFXNpcSoul, gone; mania 0")]
    [InlineData(NPC_VOID_MINION, "burn, hit, wait 8", "soul flies, dies, VFXNpcSoul, gone; mania 2")]
    [InlineData(NPC_BOSS_WITCH, "hit, wait 1, come, wait 8", "5 coin lies, dizzy, 5 coin follows, 5 coin flies, burst, VFXNpcSoul, gone, 4 burst; mania 80")]
    [InlineData(NPC_WITCH, "illusion, graze, wait 1, come, wait 8", "3 soul lies, dizzy, 3 soul follows, 3 soul flies, burst, gone; mania 0")]
    [InlineData(NPC_BOSS_WITCH, "gild, wait 10.5, hit 100, hit, wait 0.1", "10 -1 s, hit 82, +10 s, 5 coin lies, dizzy; mania 0")]
    [InlineData(NPC_BOSS_WITCH, "strike 100", "hit 150; mania 0")]
    [InlineData(NPC_WITCH, "strike 100", "hit 100; mania 0")]
    public void EveryKindOfDeathGivesItsRewardOnce(LevelObjectType type, string script, string expected)
    {
        using Arena arena = new(squad: new TestSquad((LibAlchemy.EpicBoostID.BOSS_DMG, 0.5f)));
        PassiveHero hero = arena.Add<PassiveHero>(x: 20f);
        // With no speed the hero stays 20 units away until "come" moves him. The large capacity
        // keeps gained mania from being cut off.
        hero.SetHeroData(new TestHeroStats(Speed: 0, Capacity: 1000));
        hero.AddMania(-1000f, applyBoosts: false);
        arena.Level.hero = hero;
        PassiveEnemy enemy = arena.Add<PassiveEnemy>(x: 0f, made => made.prefType = type);
        enemy.hasSoul.v = true;
        enemy.StartLogic();
        arena.Play(0.1);
        // Throws away what the start of the enemy logged, so the expected texts begin with the
        // script.
        arena.TakeLog();
        FakeExplosiveMagic explosive = new();
        foreach (string command in script.Split(", "))
        {
            Do(command.Split(' '));
        }
        Assert.Equal(expected, $"{Shorten(arena.TakeLog())}; mania {hero.Mania}");

        void Do(string[] words)
        {
            float number = words.Length > 1 ? float.Parse(words[1], CultureInfo.InvariantCulture) : 0f;
            switch (words[0])
            {
                case "wait": arena.Play(number); break;
                case "come": hero.GPhysics!.SetPos(enemy.Center()); break;
                case "burn": enemy.TryExplode(explosive); break;
                // Puts out the same explosive that "burn" attached, so a later death counts as one
                // without fire.
                case "cool": explosive.IsBurning = false; break;
                case "gild": enemy.SetGoldenBlessing(1f); break;
                case "illusion": enemy.isIllusion = true; break;
                // One point of damage is enough to kill an illusion, which then pays no mania.
                case "graze": enemy.TakeDamage(new DamageInfo(1)); break;
                case "strike": Hit(hero); break;
                case "hit" when number > 0f: Hit(owner: null); break;
                // Without a number, "hit" kills outright, but only if the enemy can be damaged at
                // that moment. Otherwise no case matches and nothing happens.
                case "hit" when enemy.CanDamage(): enemy.TakeCriticalDmg(); break;
            }

            void Hit(Unit? owner)
            {
                DamageInfo info = new((int)number, owner, impactDirectionAngle: null);
                enemy.TakeDamage(info);
                // The damage is read after the enemy has taken it and so includes its changes: 100
                // from the hero becomes 150 on a boss through the squad's boost of 0.5.
                arena.Log($"hit {info.damage}");
            }
        }
    }

    /// <summary>Collapses repeats ("a, a, b" becomes "2 a, b") and drops damage numbers and hit particles.</summary>
    static string Shorten(string log)
    {
        List<(string What, int Count)> entries = [];
        // Filtering comes before counting, so a damage number between two equal entries does not
        // split their run. Only neighbors are merged: "a, b, a" stays as it is.
        foreach (string what in log.Split(", ").Where(static what => !what.Contains("DMG") && !what.Contains("particles")))
        {
            if (entries.Count > 0 && entries[^1].What == what)
            {
                entries[^1] = (what, entries[^1].Count + 1);
            }
            else
            {
                entries.Add((what, 1));
            }
        }
        return string.Join(", ", entries.Select(static entry => entry.Count > 1 ? $"{entry.Count} {entry.What}" : entry.What));
    }
}
