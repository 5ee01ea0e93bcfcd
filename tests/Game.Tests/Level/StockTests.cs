/*
 * Plays the first level for a second with and without extra templates built ahead, and expects the
 * same number of root objects and the same next random number.
 */
namespace Brimquaver.Level.Tests;

public sealed class StockTests
{
    /// <summary>Otherwise a fight would depend on what earlier levels have added to the stock.</summary>
    [Fact]
    public void BuildingAnEnemyOrAMagicAheadLeavesTheLevelUnchanged()
    {
        Assert.Equal(Play(stocksEverything: false), Play(stocksEverything: true));
    }

    static (int Roots, int NextRandom) Play(bool stocksEverything)
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        TemplateStock stock = new();
        // The next random number would differ if building a template drew from the game's
        // generator.
        foreach (Template template in stocksEverything ? Template.All.Where(IsUsedInFights) : [])
        {
            stock.Fill(template, 1);
        }
        game.Play(1);
        return (game.Host.Loop.Scenes.Current.Roots.Count, game.Host.Loop.Random.Next());
    }

    static bool IsUsedInFights(Template template)
    {
        return template.Address.StartsWith("Assets/Prefabs/Level/") && !template.Address.Contains("MapMaker");
    }
}
