using System.Collections.Concurrent;

namespace ContentBuilder.Building;

/// <summary>Carries out recipes on all cores, but only those whose ingredients changed.</summary>
sealed class BuildScheduler(BuildCache cache, Progress progress, BuildErrors errors)
{
    public void Make(IEnumerable<Recipe> recipes)
    {
        Recipe[] open = [.. recipes.DistinctBy(recipe => recipe.Key).Where(recipe => !cache.Has(recipe.Key))];
        progress.Expect(open.Length);

        // Handed out one by one, for a piece of music takes a hundred times as long as an icon.
        Partitioner<Recipe> oneByOne = Partitioner.Create(open, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, recipe =>
        {
            errors.Guard(recipe.Source, () => cache.Store(recipe.Key, recipe.Make()));
            progress.Step(recipe.Name);
        });
    }

    /// <summary>Whether the recipe could be carried out.</summary>
    public bool Has(Recipe recipe)
    {
        return cache.Has(recipe.Key);
    }

    public byte[] Read(Recipe recipe)
    {
        return cache.Read(recipe.Key);
    }
}
