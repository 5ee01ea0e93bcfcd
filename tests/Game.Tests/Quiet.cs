namespace Brimquaver;

/// <summary>The rest of the game, for tests in which the player's state has nothing to say to it.</summary>
sealed class Quiet : IStateSurroundings
{
    public string GetText(string row, Lang.Case textCase) => row;

    public string? GetAssetText(string address) => null;

    public void OnAccountKnown(string id)
    {
    }

    public void OfferRestart()
    {
    }
}
