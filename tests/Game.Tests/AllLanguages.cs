namespace Brimquaver.Tests;

/// <summary>The codes of all languages of the game, as the cases of a test.</summary>
sealed class AllLanguages() : TheoryData<string>(
    Lang.supportedLanguages.DistinctBy(static language => language.Code).Select(static language => language.DeviceCode));
