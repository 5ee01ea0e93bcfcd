using Brimquaver.Combat.Tests;
using Brimquaver.Combat.Tests.Fighting;
using static Brimquaver.State.LibAbility.Type;

namespace Brimquaver.Heroes.Tests;

public sealed class SpellTests
{
    /// <summary>
    /// Checks the charges left after each script word, or "no" for a refused cast. A number waits that many seconds. The spell has two
    /// charges with a cooldown of half a second each.
    /// </summary>
    [Theory]
    [InlineData(SLOW_TIME, "cast cast cast 0.5 cast 1", "1 0 no 1 0 2")]
    [InlineData(DASH, "cast 0.1 cast 0.025 cast", "1 1 no 1 0")]
    [InlineData(SUN_RAYS, "cast", "no")]
    [InlineData(EXTRA_SHOT, "cast", "no")]
    public void AbilitiesHaveCharges(LibAbility.Type type, string script, string expected)
    {
        using Arena arena = new();
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        hero.SetHeroData(new TestHeroStats(Speed: 0));
        hero.AddMania(-300f, applyBoosts: false);
        Spell spell = new(Abilities.Make(type), hero) { MagicPath = "" };
        hero.AddAbility(Abilities.Make(type));
        int casts = 0;
        IEnumerable<string> results = script.Split(' ').Select(word =>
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
        Assert.Equal(expected, string.Join(' ', results));
        Assert.Equal(10f * casts, hero.Mania);
    }

    /// <summary>Checks the upward speed and the remaining air jumps after each attempt.</summary>
    [Fact]
    public void GroundJumpsCostNoCharge()
    {
        using Arena arena = new();
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        hero.SetHeroData(new TestHeroStats());
        arena.Play(0.1);
        foreach (float wait in new[] { 0.1f, 0.3f, 0.3f, 2f })
        {
            bool isJumping = hero.JumpSpell!.Activate(Vector2.Zero);
            arena.Log($"{isJumping} {hero.GPhysics!.inertia.Y:0.#} {hero.JumpSpell.ChargesLeft()}");
            arena.Play(wait);
        }
        Assert.Equal("True 15.5 1, False 14 1, True 15.5 0, False 6.4 0", arena.TakeLog());
    }

    /// <summary>A normal attack needs enough mania to become an omega attack. An extra shot does not, and can leave the mania negative.</summary>
    [Fact]
    public void AnExtraShotCanMakeManiaNegative()
    {
        using Arena arena = new();
        Fencer hero = arena.Add<Fencer>(x: 0f);
        hero.SetHeroData(new TestHeroStats(Speed: 0, Capacity: 100));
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
    /// Checks the x position of the hero's target after each script word. A number adds a target there, "falls" kills the current
    /// target, and "gone" destroys it.
    /// </summary>
    [Theory]
    [InlineData("The nearest", "2.5 1.5 gone gone", "2.5 1.5 2.5 none")]
    [InlineData("Dead units are skipped", "2.5 1.5 falls falls", "2.5 1.5 2.5 none")]
    [InlineData("A slightly nearer unit does not take over", "2 -1.9", "2 2")]
    [InlineData("A much nearer unit takes over", "2 -1.5", "2 -1.5")]
    [InlineData("Units out of range are ignored", "5", "none")]
    public void TheRadarTargetsTheNearestLivingUnit(string what, string script, string expected)
    {
        using Arena arena = new();
        Fencer hero = arena.Add<Fencer>(x: 0f);
        hero.SetHeroData(new TestHeroStats());
        IEnumerable<string> results = script.Split(' ').Select(word =>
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
        Assert.Equal($"{what}: {expected}", $"{what}: {string.Join(' ', results)}");
    }
}
