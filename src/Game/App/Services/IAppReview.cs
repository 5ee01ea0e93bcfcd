namespace Brimquaver.App;

/// <summary>A store's review prompt. A build for a store sets one as <see cref="GameProcess.AppReview"/>.</summary>
public interface IAppReview
{
    /// <summary>Asks the store for a review flow. Returns false if it cannot offer one now.</summary>
    Task<bool> PrepareAsync();

    /// <summary>Shows the prepared flow, and completes when the player has left it.</summary>
    Task LaunchAsync();
}
