namespace Brimquaver.Tests;

/// <summary>Theory data with the device code of every supported language.</summary>
sealed class AllLanguages() : TheoryData<string>(
    Lang.supportedLanguages.DistinctBy(static language => language.Code).Select(static language => language.DeviceCode));
