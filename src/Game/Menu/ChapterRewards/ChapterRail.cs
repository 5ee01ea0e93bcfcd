namespace Brimquaver.Menu;

/// <summary>The order of chapters, world milestones and placeholders on the rail. A scroll index counts all three.</summary>
static class ChapterRail
{
    public const int kChaptersCount = Adventure.kTempMaxCycleIndex + 1;

    /// <summary>The chapters, the two milestones and one placeholder.</summary>
    public const int kElementsCount = kChaptersCount + 3;

    /// <summary>Each milestone comes before the first chapter that leads to its world.</summary>
    static readonly (int Chapter, World.Type World)[] _kMilestones = [(1, World.Type.FROZEN_FRENZY), (3, World.Type.MIRROR_SANDS)];

    public static int GetScrollIndex(int chapter) => chapter + _kMilestones.Count(milestone => milestone.Chapter <= chapter);

    /// <summary>Returns the chapter at a rail position, or -1 if there is none.</summary>
    public static int GetChapter(int scrollIndex)
    {
        return Enumerable.Range(0, kChaptersCount).FirstOrDefault(chapter => GetScrollIndex(chapter) == scrollIndex, -1);
    }

    /// <summary>Returns the milestone at a rail position, or null if there is none.</summary>
    public static World.Type? GetWorld(int scrollIndex)
    {
        int found = Array.FindIndex(_kMilestones, milestone => GetScrollIndex(milestone.Chapter) - 1 == scrollIndex);
        return found < 0 ? null : _kMilestones[found].World;
    }
}
