/*
 * Takes a snapshot of the saved libraries as a flat table from names to counts. Read builds it
 * from raw library data, the Add overloads apply expected changes to it, and Compare describes
 * where a newer snapshot departs from such an expectation. The names must be built alike in Read
 * and by callers of Add, or equal amounts will look different.
 */
namespace Brimquaver.State.Tests;

/// <summary>All that a player owns: balances, tokens and levels, each by a name of its own.</summary>
sealed class Wealth
{
    readonly SortedDictionary<string, long> _things = [];

    Wealth()
    {
    }

    public static Wealth Read()
    {
        Wealth wealth = new();
        foreach ((string name, JsonValue balance) in TestGame.Lib("currency")["data"]!.Fields)
        {
            wealth.Add(name, balance.AsInt());
        }
        JsonValue collection = TestGame.Lib("collection");
        foreach ((string id, JsonValue token) in collection["heroes"]!.Fields.Concat(collection["abilities"]!.Fields))
        {
            wealth.Add(id, token.GetInt("tokens", 0));
            // Levels get a prefix, since the bare id already counts the tokens.
            wealth.Add($"levels of {id}", token.GetInt("level", 0));
        }
        foreach ((string group, JsonValue levels) in TestGame.Lib("alchemy").Fields)
        {
            // Levels are summed over the group, so [2, 0, 1] gives 3 and raising any boost adds 1.
            wealth.Add(group, levels.Items!.Sum(UJson.AsInt));
        }
        return wealth;
    }

    /// <summary>
    /// Adds to what is there, starting from 0 for a new name; a negative count takes away.
    /// </summary>
    public void Add(string name, long count) => _things[name] = _things.GetValueOrDefault(name) + count;

    public void Add(LibCurrency.Type type, long count) => Add(type.ToString(), count);

    public void Add(params IEnumerable<LibCurrency.Counter> rewards)
    {
        foreach (LibCurrency.Counter reward in rewards)
        {
            // A counter without a currency is a token, which goes by its id.
            Add(reward.GetCurrency()?.type.ToString() ?? reward.id.v!, reward.count);
        }
    }

    /// <summary>Names what can't be explained. Soul seekers come back by themselves, but only a few.</summary>
    public string Compare(Wealth expected)
    {
        IEnumerable<string> differences =
            from thing in _things
            let known = expected._things.GetValueOrDefault(thing.Key)
            let comesBack = thing.Key == "SOUL_SEEKERS" && thing.Value > known && thing.Value <= LibCurrency.kMaxSoulSeekersRefreshCount
            where thing.Value != known && !comesBack
            select $"{thing.Key} {thing.Value} in place of {known}";
        return string.Join(", ", differences);
    }
}
