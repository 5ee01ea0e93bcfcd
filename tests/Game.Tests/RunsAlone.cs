namespace Brimquaver.Tests;

/// <summary>The collection for tests that measure or change process-wide state. They run one at a time, after all other tests.</summary>
[CollectionDefinition(nameof(RunsAlone), DisableParallelization = true)]
public sealed class RunsAlone;
