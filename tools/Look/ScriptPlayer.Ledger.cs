/*
 * Lets a script open a Ledger, book expected changes and check the balances against them;
 * TryLedger returns false for words that it does not know, and a check without an open ledger
 * throws.
 */
namespace Look;

// Commands for scripts that account for every balance.
sealed partial class ScriptPlayer
{
    Ledger? _ledger;

    Ledger OpenLedger => _ledger ?? throw new ScriptException("There is no ledger yet. Use \"ledger open\".");

    bool TryLedger(string[] words)
    {
        switch (words)
        {
            case ["ledger", "open"]:
                _ledger = new Ledger();
                return true;
            case ["ledger", "check"]:
                Check(!OpenLedger.Differences.Any(), string.Join(' ', OpenLedger.Differences));
                return true;
            case ["book", "gift"]:
                OpenLedger.Book(LibOracle.I.GetTodayGift()?.counter ?? throw new ScriptException("The oracle has no gift."));
                return true;
            // Takes pairs of account and amount: "book SOULS 100 TOKENS 5" makes two bookings. An
            // odd count falls through to the default.
            case ["book", .. string[] entries] when entries.Length % 2 == 0:
                entries.Chunk(2).ForEach(entry => OpenLedger.Book(entry[0], (int)Number(entry[1])));
                return true;
            default:
                return false;
        }
    }
}
