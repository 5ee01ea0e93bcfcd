/*
 * Casts the arrow curse at a hero who stands still and checks its damage, its effect on the air
 * jump, its aim and its marks. Three tests create the curse directly in a bare battlefield and let
 * time pass in steps around the moment of the hit. The last one needs the real pause screen, so it
 * starts a whole game and adds the buff by hand.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>The Fear guardian's arrow curse, which is also cast in other worlds.</summary>
public sealed class FearCurseTests
{
    /// <summary>
    /// A damage of 0 does not make the arrow harmless: the hero still loses 150 of 1000. Any other
    /// number here is taken as given, so 90 leaves 910.
    /// </summary>
    [Theory]
    [InlineData(0, 850)]
    [InlineData(90, 910)]
    public void TheArrowHitsAStationaryHeroOnce(int dmg, int health)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(Vector2.Zero, isArmed: false);
        for (int curse = 0; curse < 6; curse++)
        {
            hero.SetCurrentHP(1000);
            MagicGuardianFearArrowCurse.Create(hero.Center(), field.Arena.Level.GameObject, dmg);
            field.Arena.Play(0.85);
            // The warning phase lasts beyond 0.85 seconds, so no health may be lost yet.
            Assert.Equal(1000, hero.CurrentHealth);
            field.Arena.Play(3);
            Assert.Equal(health, hero.CurrentHealth);
        }
        // Finished magic may still exist, so the test looks for magic that is awake.
        Assert.DoesNotContain(field.FindAll<Magic>(), static magic => !magic.IsAsleep);
    }

    [Fact]
    public void AHitSlowsTheAirJumpsRechargeForAWhileAndASecondOneOnlyProlongsIt()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(Vector2.Zero, isArmed: false);
        for (int hit = 0; hit < 2; hit++)
        {
            MagicGuardianFearArrowCurse.Create(hero.Center(), field.Arena.Level.GameObject, dmg: 1);
            field.Arena.Play(2);
            // Stays at 0.25 after the second hit too. If the slowdowns multiplied, it would be
            // 0.0625.
            Assert.Equal(0.25f, hero.JumpSpell!.cdMult.Value);
        }
        field.Arena.Play(3);
        Assert.Equal(1f, hero.JumpSpell!.cdMult.Value);
    }

    /// <summary>
    /// The camera jumps up by 7 after the cast. The eye has to stay at a side edge of the view,
    /// half its width from the center, while the arrow no longer meets the hero.
    /// </summary>
    [Fact]
    public void TheCurseFollowsTheEdgeOfTheViewAndKeepsItsAim()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(Vector2.Zero, isArmed: false);
        MagicGuardianFearArrowCurse.Create(hero.Center(), field.Arena.Level.GameObject, dmg: 0);
        Transform eye = field.FindAll<MagicGuardianFearArrowCurse>().Single().Transform;
        LevelCamera camera = LevelCamera.I!;
        camera.JumpTo(camera.box.Center() + new Vector2(0f, 7f));
        field.Arena.Play(0.5);
        Assert.Equal(camera.box.Extents().X, MathF.Abs(eye.Position.X - camera.box.Center().X), 0.01f);
        field.Arena.Play(3);
        // Even with a damage of 0 a hit would cost health, so full health proves a miss.
        Assert.Equal(1000, hero.CurrentHealth);
    }

    [Fact]
    public void ItsMarksStandStillInAPause()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Buff.FieldOp slowRecharge = new(0.25f, ValueComp.OpType.MULT);
        game.Hero.AddBuff(new Buff(3f, slowRecharge, Buff.UnitFieldType.JUMP_CD_MULT) { tag = Buff.UniqueTag.GUARDIAN_FEAR });
        game.Play(0.5);
        // The marks are collected before the pause, so both checks look at the same two renderers.
        List<EffectRenderer> marks = HeadlessGame.FindAll<EffectRenderer>().FindAll(static effect => effect.Effect == "fear_mark");
        Assert.Equal([1f, 1f], marks.Select(static mark => mark.Speed));
        OverlayPause.I!.SetVisible(true);
        game.Play(0.5);
        Assert.Equal([0f, 0f], marks.Select(static mark => mark.Speed));
    }
}
