namespace Brimquaver.Level.Tests;

/// <summary>The hero on steps and gaps of the sizes that the editor's grid of half a unit gives.</summary>
public class StepAndGapTests
{
    const string Portal = """{"id":1,"pos":"0,1.65","type":11}""";

    /// <summary>The step is a wall of two units that is sunk into the floor.</summary>
    [Theory]
    [InlineData("-0.58")]
    [InlineData("-0.5")]
    public void AStepThatIsTooHighStopsTheHeroOnTheGround(string center)
    {
        using HeadlessGame game = HeadlessGame.InLevel(
            $$"""{"level_objects":[{{Portal}},{"id":2,"type":45,"pos":"0,-0.5","scale":[40,1]},{"id":3,"type":45,"pos":"6,{{center}}","scale":[4,2]}]}""");
        int landings = 0;
        game.Hero.GPhysics!.delOnGroundedChanged += () => landings++;
        game.Hold(Key.D, 3);
        Assert.Equal(0, landings);
        Assert.Equal(3.5f, game.Hero.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void TheHeroFallsThroughAGapOfOneUnit()
    {
        using HeadlessGame game = HeadlessGame.InLevel(
            $$"""{"level_objects":[{{Portal}},{"id":2,"type":45,"pos":"0,-1","scale":[9,2]},{"id":3,"type":45,"pos":"10,-1","scale":[9,2]},{"id":4,"type":45,"pos":"0,-6","scale":[40,1]}]}""");
        game.Hero.GPhysics!.SetPos(new Vector2(5f, 2f));
        game.Play(2);
        Assert.Equal(-5.5f, game.Feet, 0.1f);
    }
}
