namespace Brimquaver.Hud;

/// <summary>
/// Lays out a run's map as a staircase. Each world is a row of fights, and the next row starts above the last fight that was required
/// or won. Columns count to the right and rows upward.
/// </summary>
public sealed class RunMap
{
    public RunMap(params IReadOnlyList<Stage> stages)
    {
        int column = 0;
        int number = 0;
        foreach (Stage stage in stages)
        {
            int cards = stage.Leaders * (World.IsGuardian(stage.World) ? 1 : 2);
            Row row = new(stage.World, column, column + stage.Leaders.Max(stage.Defeated) - 1, HasNext: Rows.Count < stages.Count - 1, []);
            for (int i = 0; i < cards; i++)
            {
                row.Fights.Add(new Fight(stage.World, i % stage.Leaders, IsChampion: i >= stage.Leaders, number + i, column + i, Rows.Count));
            }
            Rows.Add(row);
            number += row.Exit - row.Start + 1;
            column = row.Exit;
        }
    }

    public List<Row> Rows { get; } = [];

    /// <summary>Returns the difficulty of a fight, which is that of the run once all fights before it are won.</summary>
    public static int GetDifficulty(int number) => Adventure.I.GetBaseDifficulty() + Adventure.I.GetDifficultyStep() * number;

    /// <param name="Defeated">Bosses defeated so far. Any beyond <paramref name="Leaders"/> are champions.</param>
    public readonly record struct Stage(World.Type World, int Leaders, int Defeated);

    /// <param name="Start">The column of the first fight.</param>
    /// <param name="Exit">The column that connects to the next row.</param>
    /// <param name="HasNext">True if another world follows.</param>
    public sealed record Row(World.Type World, int Start, int Exit, bool HasNext, List<Fight> Fights);

    /// <param name="Boss">Zero-based index among the world's bosses or champions.</param>
    /// <param name="Number">Zero-based index in the whole run, which determines the difficulty.</param>
    public sealed record Fight(World.Type World, int Boss, bool IsChampion, int Number, int Column, int Row)
    {
        public string Title => State.World.IsGuardian(World) ? G.lang.guardian : $"{(IsChampion ? G.lang.champion : G.lang.leader)} {Boss + 1}";

        /// <summary>The type of the boss. Champions appear in reverse order.</summary>
        public LevelObjectType Leader
        {
            get
            {
                List<LevelObjectType> bosses = State.World.Bosses(World) ?? [];
                return IsChampion ? bosses.Get(bosses.Count - 1 - Boss, bosses[0]) : bosses.Get(Boss, bosses[^1]);
            }
        }
    }
}
