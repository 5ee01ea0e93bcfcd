namespace Look;

/// <summary>The balances that a script expects: those when the ledger was opened, plus every amount booked since.</summary>
sealed class Ledger
{
    /// <summary>The account that sums the tokens of all heroes and abilities, because rewards pick their kind at random.</summary>
    const string Tokens = "TOKENS";

    readonly Dictionary<string, int> _expected = ReadBalances();

    /// <summary>One entry for each balance that is not as expected.</summary>
    public IEnumerable<string> Differences => ReadBalances()
        .Where(balance => balance.Value != _expected[balance.Key])
        .Select(balance => $"{balance.Key} is {balance.Value}, not {_expected[balance.Key]}.");

    /// <param name="account">The name of a currency, or TOKENS.</param>
    public void Book(string account, int amount)
    {
        _expected[account] = amount + (_expected.TryGetValue(account, out int balance) ? balance : throw new ScriptException($"Unknown balance \"{account}\"."));
    }

    public void Book(LibCurrency.Counter counter) => Book(counter.GetCurrency()?.type.ToString() ?? Tokens, counter.count);

    static Dictionary<string, int> ReadBalances()
    {
        Dictionary<string, int> balances = Enum.GetValues<LibCurrency.Type>()
            .Select(LibCurrency.I.Get)
            .OfType<LibCurrency.Currency>()
            .ToDictionary(static currency => currency.type.ToString(), static currency => currency.Value);
        balances[Tokens] = new[] { LibToken.LibType.HERO, LibToken.LibType.ABILITY }
            .SelectMany(LibCollection.I.GetSortedDatas<LibToken.Data>)
            .Sum(static token => LibToken.Data.TotalTokensRequired(token.stars) + token.GetTokens());
        return balances;
    }
}
