namespace Brimquaver.State.Tests;

/// <summary>Registers stub survival, boss and hunt levels for every world, without level files. Their names are like "EDGE BOSS".</summary>
static class TestLevels
{
    public static void Fill()
    {
        foreach (World.Type world in World.Type.COUNT.ToList())
        {
            G.Levels levels = new();
            foreach (LevelMeta.ModeType mode in new[] { LevelMeta.ModeType.SURVIVAL, LevelMeta.ModeType.BOSS })
            {
                if (mode == LevelMeta.ModeType.BOSS || !World.IsGuardian(world))
                {
                    levels.procedural.Add(mode, new LevelMeta { baseFileName = $"{world} {mode}", Visual = world, Mode = mode });
                }
            }
            levels.huntings.AddRange([Make("first"), Make("second")]);
            G.levels[world] = levels;

            LevelMeta Make(string name) => new() { Visual = world, Mode = LevelMeta.ModeType.HUNTING, baseFileName = name };
        }
    }
}
