namespace Brimquaver.Tests;

/// <summary>The collection of tests that measure or change the whole process. They run after all others, one at a time.</summary>
[CollectionDefinition(nameof(RunsAlone), DisableParallelization = true)]
public sealed class RunsAlone;
