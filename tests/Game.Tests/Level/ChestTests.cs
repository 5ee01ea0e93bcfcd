/*
 * Checks that rewards reach the hero, from a touched chest and from a soul flying in from afar.
 * Both tests play the real first level and compare the squad's experience.
 */
namespace Brimquaver.Level.Tests;

public class ChestTests
{
    [Fact]
    public void TouchingAChestSendsItsSoulsToTheHero()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        int opened = 0;
        ChestReward chest = Template.Find(AddressLib.Level.rareChest)!.Make(position: new Vector2(-3f, 4f)).Get<ChestReward>()!;
        List<LibCurrency.Counter> rewards = [new(100, LibCurrency.Type.SOULS), new(3, LibCurrency.Type.ORACLE_EYES)];
        chest.SetRewards(rewards, isEnlarged: false, _ => opened++);
        // The chest is made 4 units up and needs this second to fall to the ground. It must not
        // open before it is touched.
        game.Play(1);
        Assert.Equal(0f, chest.Transform.Position.Y, 0.05f);
        Assert.Equal(0, opened);
        // Read after the chest has landed, so that the difference holds what the touch brings.
        int before = LevelSquad.I.hunterExperience;

        game.Hold(Key.D, 0.5);
        game.Play(4);
        Assert.Equal(1, opened);
        Assert.False(chest.Exists());
        // Forty souls, some of which are shards and worth more.
        Assert.InRange(LevelSquad.I.hunterExperience - before, 40, 80);
    }

    /// <summary>The soul arrives at full speed, and the hero moves to the center of its turning circle.</summary>
    [Fact]
    public void ASoulDoesNotOrbitTheHeroForever()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        // Without its radar and physics the hero hangs still at height 30, and the soul's flight
        // alone decides the result.
        game.Hero.autoSpellRadar!.Enabled = false;
        game.Hero.Physics!.isSuspended = true;
        game.Hero.Physics.SetPos(new Vector2(0f, 30f));
        Vector2 start = new(150f, 30f);
        SoulSphere soul = LevelController.I!.MakeSoulSphere(SoulSphere.SphereType.SOULS, start);
        soul.SpawnExplosive(start, game.Hero);
        game.Play(3.5);
        game.Hero.Physics.SetPos(soul.Transform.Position + new Vector2(-0.3f, 1.5f));
        game.Play(2);
        Assert.Equal(1, LevelSquad.I.hunterExperience);
    }
}
