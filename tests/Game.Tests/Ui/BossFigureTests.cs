namespace Brimquaver.Ui.Tests;

public class BossFigureTests
{
    /// <summary>A figure that looks in the wrong atlas reports no error; it only lacks its parts.</summary>
    [Fact]
    public void EveryBossCardFindsItsSprites()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        BossFigure card = BossFigure.Build(CanvasMain.I!.GetCanvas().Rect);
        IEnumerable<LevelObjectType> bosses = Enum.GetValues<LevelObjectType>()
            .Where(static type => $"{type}".Contains("_BOSS_", StringComparison.Ordinal));
        Assert.All(bosses, boss =>
        {
            card.Show(boss, isGolden: false);
            game.PlayFrame();
            FigureArt art = card.GameObject.GetBelow<SkeletonAnimation>()!.Art!;
            Assert.Contains(art.Rig.Slots, slot => art.Find(slot) != null);
        });
    }
}
