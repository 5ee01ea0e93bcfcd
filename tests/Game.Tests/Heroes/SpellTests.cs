using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.State.LibAbility.Type;

namespace Brimquaver.Heroes.Tests;

public sealed class SpellTests
{
    /// <summary>
    /// The charges that are left after each word, or no when the spell refuses. A number waits for so many seconds. There are two
    /// charges, and each takes half a second.
    /// </summary>
    [Theory]
    [InlineData(SLOW_TIME, "cast cast cast 0.5 cast 1", "1 0 no 1 0 2")]
    [InlineData(DASH, "cast 0.1 cast 0.025 cast", "1 1 no 1 0")]
    [InlineData(SUN_RAYS, "cast", "no")]
    [InlineData(EXTRA_SHOT, "cast", "no")]
    public void AbilitiesHaveCharges(LibAbility.Type type, string script, string expected)
    {
        using Arena arena = new();
        Pacifist hero = arena.Add<Pacifist>(x: 0f);
        hero.SetHeroData(new Worth(Speed: 0));
        hero.AddMania(-300f, applyBoosts: false);
        Spell spell = new(Abilities.Make(type), hero) { MagicPath = "" };
        hero.AddAbility(Abilities.Make(type));
        int casts = 0;
        IEnumerable<string> told = script.Split(' ').Select(word =>
        {
            if (word == "cast")
            {
                bool isCast = spell.Activate(Vector2.Zero);
                casts += isCast.Bit(1);
                return isCast ? $"{spell.ChargesLeft()}" : "no";
            }
            float seconds = float.Parse(word);
            arena.Play(seconds);
            spell.Tick(seconds);
            return $"{spell.ChargesLeft()}";
        });
        Assert.Equal(expected, string.Join(' ', told));
        Assert.Equal(10f * casts, hero.Mania);
    }

    /// <summary>How fast the hero rises after each attempt, and the air jumps that he has left.</summary>
    [Fact]
    public void JumpsFromTheGroundAreFree()
    {
        using Arena arena = new();
        Pacifist hero = arena.Add<Pacifist>(x: 0f);
        hero.SetHeroData(new Worth());
        arena.Play(0.1);
        foreach (float wait in new[] { 0.1f, 0.3f, 0.3f, 2f })
        {
            bool isJumping = hero.JumpSpell!.Activate(Vector2.Zero);
            arena.Tell($"{isJumping} {hero.GPhysics!.inertia.Y:0.#} {hero.JumpSpell.ChargesLeft()}");
            arena.Play(wait);
        }
        Assert.Equal("True 15.5 1, False 14 1, True 15.5 0, False 6.4 0", arena.TakeLog());
    }

    /// <summary>An attack needs enough mania to be an omega attack. An extra shot needs none, and leaves the hero in debt.</summary>
    [Fact]
    public void AnExtraShotIsTakenOnCredit()
    {
        using Arena arena = new();
        Fencer hero = arena.Add<Fencer>(x: 0f);
        hero.SetHeroData(new Worth(Speed: 0, Capacity: 100));
        hero.AddAbility(Abilities.Make(EXTRA_SHOT));
        arena.Add<Dummy>(2f);
        arena.Play(0.1);
        Spell extraShot = hero.GetAbilitySpells().Single();
        Assert.Equal((true, false), (extraShot.Activate(Vector2.Zero), extraShot.Activate(Vector2.Zero)));
        Assert.Equal(("Fencer attacks, Fencer attacks with all his mania", 0f), (arena.TakeLog(), hero.Mania));
        arena.Play(0.1);
        extraShot.Activate(Vector2.Zero);
        Assert.Equal(-90f, hero.Mania);
    }

    /// <summary>
    /// Whom the hero aims at after each word, by the place where he stands. A number is a target that appears there. The one that he
    /// aims at "falls" and lies there, or is "gone".
    /// </summary>
    [Theory]
    [InlineData("The nearest", "2.5 1.5 gone gone", "2.5 1.5 2.5 none")]
    [InlineData("Nobody who has fallen", "2.5 1.5 falls falls", "2.5 1.5 2.5 none")]
    [InlineData("Hardly nearer is not enough", "2 -1.9", "2 2")]
    [InlineData("Much nearer is", "2 -1.5", "2 -1.5")]
    [InlineData("Nobody so far away", "5", "none")]
    public void TheRadarChooses(string what, string script, string expected)
    {
        using Arena arena = new();
        Fencer hero = arena.Add<Fencer>(x: 0f);
        hero.SetHeroData(new Worth());
        IEnumerable<string> told = script.Split(' ').Select(word =>
        {
            switch (word)
            {
                case "gone":
                    hero.attackAim!.Value.Target.GameObject.Destroy();
                    break;
                case "falls":
                    hero.attackAim!.Value.Target.Get<Unit>()!.TakeCriticalDmg();
                    break;
                default:
                    arena.Add<Dummy>(float.Parse(word)).SetMaxHp(100, isSetCurrentHp: true);
                    break;
            }
            arena.Play(0.1);
            return hero.attackAim is { } aim ? $"{aim.Target.Position.X}" : "none";
        });
        Assert.Equal($"{what}: {expected}", $"{what}: {string.Join(' ', told)}");
    }
}
