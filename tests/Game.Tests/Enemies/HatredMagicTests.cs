/*
 * Tests the fountain and the bomb on their own, without the guardian. A fountain comes from
 * RaiseFountain. A bomb comes either from Create, after which it chases the hero unaided, or from
 * Execute, after which the test decides when to call Activate. Damage is read from the hero's
 * health, which starts at 1000, and IsAsleep tells that the magic has ended.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class HatredMagicTests
{
    /// <summary>A fountain shows a warning and then burns for a second, also when it is reused from the pool.</summary>
    [Theory]
    [InlineData(0f, 6)]
    [InlineData(1.75f, 6)]
    [InlineData(2f, 0)]
    public void AFountainBurnsAHeroInsideIt(float distance, int hits)
    {
        using Battlefield field = new("fl_boss");
        Duelist hero = field.AddHero(new Vector2(-3f, 0f), isArmed: false);
        for (int use = 0; use < 2; use++)
        {
            hero.SetCurrentHP(1000);
            Magic fountain = RaiseFountain(field, -3f + distance);
            // The warning phase must pass without damage, even for a hero standing in the middle.
            field.Arena.Play(1.45);
            Assert.Equal(1000, hero.CurrentHealth);
            field.Arena.Play(4.5);
            // Six hits of 60 leave 640. The cases at 1.75 and 2 enclose the edge of the burning
            // area.
            Assert.Equal((1000 - 60 * hits, true), (hero.CurrentHealth, fountain.IsAsleep));
        }
    }

    [Fact]
    public void AFountainDealsNoDamageWhilePausedOrAfterTheHeroLeaves()
    {
        using Battlefield field = new("fl_boss");
        Duelist hero = field.AddHero(new Vector2(-3f, 0f), isArmed: false);
        RaiseFountain(field, -3f);
        field.Arena.Play(1.65);
        // The pause is registered under this test object, so the same key has to remove it.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        field.Arena.Play(2);
        TimeX.RemoveTimeScale(this);
        hero.GPhysics!.SetPos(hero.Center().GetAddX(-4f));
        field.Arena.Play(2);
        // Exactly one hit of 60 landed before the pause. Neither the 2 paused seconds nor the time
        // after the hero moved 4 away added another.
        Assert.Equal(940, hero.CurrentHealth);
    }

    /// <summary>The curse works in any world, even after its owner is destroyed.</summary>
    [Theory]
    [InlineData(0, 125)]
    [InlineData(90, 90)]
    public void ACurseBombChasesTheHeroAndHitsOnce(int dmg, int lost)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(Vector2.Zero, isArmed: false);
        for (int use = 1; use <= 2; use++)
        {
            GameObject owner = new("Owner");
            MagicGuardianHatredBomb.Create(hero.Center() + new Vector2(8f, 6f), owner, dmg);
            owner.Destroy();
            field.Arena.Play(1);
            // Single also holds on the second use, so the sleeping bomb was reused and no second
            // one was created.
            MagicGuardianHatredBomb bomb = field.FindAll<MagicGuardianHatredBomb>().Single();
            Assert.True(bomb.Transform.Position.IsNear(hero.Center() + new Vector2(8f, 6f), 0.01f));
            field.Arena.Play(10);
            // A damage of 0 falls back to 125, so two bombs leave 750. A damage of 90 is used as
            // given and leaves 820.
            Assert.Equal((1000 - use * lost, true), (hero.CurrentHealth, bomb.IsAsleep));
        }
    }

    /// <summary>A bomb that was never activated does not hurt even a hero who overlaps it.</summary>
    [Theory]
    [InlineData(false, 0f, 6)]
    [InlineData(true, 100f, 12)]
    public void ABombExpiresAfterItsLifetime(bool isActivated, float height, double seconds)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(Vector2.Zero, isArmed: false);
        // The activated bomb starts 100 above the hero, too far to reach him before it expires.
        Vector2 place = hero.Center().GetAddY(height);
        MagicGuardianHatredBomb bomb = (MagicGuardianHatredBomb)MagicControl.I!.Execute(AddressLib.World_FL.magicGuardianHatredBomb, 125, owner: null, place);
        if (isActivated)
        {
            bomb.Activate();
        }
        // For a lifetime of 6 seconds the checks fall at 5.9, still awake, and at 6.1, asleep.
        field.Arena.Play(seconds - 1);
        // Activating it this late does not extend its life.
        bomb.Activate();
        field.Arena.Play(0.9);
        Assert.False(bomb.IsAsleep);
        field.Arena.Play(0.2);
        Assert.Equal((1000, true), (hero.CurrentHealth, bomb.IsAsleep));
    }

    static Magic RaiseFountain(Battlefield field, float x)
    {
        return MagicControl.I!.Execute(AddressLib.World_FL.magicGuardianHatredFountain, 60, field.Arena.Level.GameObject, new Vector2(x, 0f));
    }
}
