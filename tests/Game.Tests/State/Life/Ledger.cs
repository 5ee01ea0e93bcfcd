/*
 * Counts what a player owns, so that a simulation can compare what it expects with what the game
 * has stored. Read takes the counts from the serialized libraries, the Add methods book expected
 * gains and payments, and Compare lists the differences. This works only if Read and Add use the
 * same names.
 */
namespace Brimquaver.State.Tests;

/// <summary>The player's balances, tokens and levels, by name.</summary>
sealed class Ledger
{
    readonly SortedDictionary<string, long> _counts = [];

    Ledger()
    {
    }

    public static Ledger Read()
    {
        Ledger ledger = new();
        foreach ((string name, JsonValue balance) in LibraryGame.Lib("currency")["data"]!.Fields)
        {
            ledger.Add(name, balance.AsInt());
        }
        JsonValue collection = LibraryGame.Lib("collection");
        // Tokens and levels of a hero or ability are kept under separate names, and a missing
        // field counts as 0.
        foreach ((string id, JsonValue token) in collection["heroes"]!.Fields.Concat(collection["abilities"]!.Fields))
        {
            ledger.Add(id, token.GetInt("tokens", 0));
            ledger.Add($"levels of {id}", token.GetInt("level", 0));
        }
        foreach ((string group, JsonValue levels) in LibraryGame.Lib("alchemy").Fields)
        {
            // A group is a single sum, so levels of 4 and 5 count as 9, whichever boosts hold
            // them.
            ledger.Add(group, levels.Items!.Sum(UJson.AsInt));
        }
        return ledger;
    }

    /// <summary>
    /// A new name starts at 0, and payments are booked as negative counts.
    /// </summary>
    public void Add(string name, long count) => _counts[name] = _counts.GetValueOrDefault(name) + count;

    public void Add(LibCurrency.Type type, long count) => Add(type.ToString(), count);

    public void Add(params IEnumerable<LibCurrency.Counter> rewards)
    {
        foreach (LibCurrency.Counter reward in rewards)
        {
            // A reward that isn't a currency is a token, whose id is the name that Read uses.
            Add(reward.GetCurrency()?.type.ToString() ?? reward.id.v!, reward.count);
        }
    }

    /// <summary>Describes the differences, or returns "" if there are none. Soul seekers may have regenerated up to their cap.</summary>
    public string Compare(Ledger expected)
    {
        // With a cap of 4, finding 4 seekers in place of 2 is accepted, but finding 1 is reported.
        IEnumerable<string> differences =
            from entry in _counts
            let known = expected._counts.GetValueOrDefault(entry.Key)
            let isRegenerated = entry.Key == "SOUL_SEEKERS" && entry.Value > known && entry.Value <= LibCurrency.kMaxSoulSeekersRefreshCount
            where entry.Value != known && !isRegenerated
            select $"{entry.Key} {entry.Value} in place of {known}";
        return string.Join(", ", differences);
    }
}
