using System.Collections.Concurrent;

namespace ContentBuilder.Building;

/// <summary>Runs the recipes that are not cached, in parallel.</summary>
sealed class BuildScheduler(BuildCache cache, Progress progress, BuildErrors errors)
{
    public void Make(IEnumerable<Recipe> recipes)
    {
        Recipe[] pending = [.. recipes.DistinctBy(recipe => recipe.Key).Where(recipe => !cache.Has(recipe.Key))];
        progress.Expect(pending.Length);

        // No chunking: a music track takes a hundred times as long as an icon.
        Partitioner<Recipe> oneByOne = Partitioner.Create(pending, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, recipe =>
        {
            errors.Guard(recipe.Source, () => cache.Store(recipe.Key, recipe.Make()));
            progress.Step(recipe.Name);
        });
    }

    /// <summary>True if the recipe's result is available.</summary>
    public bool Has(Recipe recipe)
    {
        return cache.Has(recipe.Key);
    }

    public byte[] Read(Recipe recipe)
    {
        return cache.Read(recipe.Key);
    }
}
