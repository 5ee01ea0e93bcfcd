namespace Brimquaver.App;

/// <summary>Stands in for the services of an app store, which a desktop does not have.</summary>
public static class StorePlayService
{
    /// <summary>The boot waits for the task before it chooses the next scene. It is already complete.</summary>
    public static Task Init() => Task.CompletedTask;

    public static void Log(string msg) => D.LogDev($"[StorePlayService]: {msg}");
}
