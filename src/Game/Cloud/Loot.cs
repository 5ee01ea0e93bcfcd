/*
 * Builds the JSON counters for chests and gifts, from fixed currency amounts or from tokens named
 * in the player's collection. The token kinds are read once, at construction, so later changes to
 * the collection do not show in the same instance. Random draws and the gift of the day share that
 * list.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Cloud;

/// <summary>What chests and gifts hold.</summary>
sealed class Loot(PlayerView player)
{
    readonly List<(LibToken.LibType Lib, string Id)> _tokens =
    [
        .. GetIds(player, "heroes").Select(static id => (LibToken.LibType.HERO, id)),
        .. GetIds(player, "abilities").Select(static id => (LibToken.LibType.ABILITY, id)),
    ];

    public static JsonValue Make(int count, LibCurrency.Type type) => new LibCurrency.Counter(count, type).Raw();

    public JsonValue MakeChest()
    {
        LibCurrency.Type[] rare = [HUNTING_CARD_BOSS, HUNTING_CARD_OBELISK, MULT_KEY];
        return JsonValue.NewArray(
            Make(25, SOUL_COINS),
            Make(5, ALCHEMY_DIAMONDS),
            Make(3, rare.Pick()),
            MakeTokens(3));
    }

    /// <summary>Two tokens of a kind. All kinds have their turn, and no day is like the one before.</summary>
    public JsonValue MakeGiftOfDay(long day)
    {
        // Stepping by 5 reaches each kind before repeating only while the number of kinds is no
        // multiple of 5. With 12 kinds, days 0 to 3 give indexes 0, 5, 10 and 3. The list must not
        // be empty, because the remainder divides by its count.
        const int Step = 5;
        (LibToken.LibType lib, string id) = _tokens[(int)(day * Step % _tokens.Count)];
        return new LibCurrency.Counter(2, lib, id).Raw();
    }

    public JsonValue MakeTokens(int count) => MakeTokens(count, _tokens);

    public JsonValue MakeHeroTokens(int count)
    {
        return MakeTokens(count, [.. _tokens.Where(static token => token.Lib == LibToken.LibType.HERO)]);
    }

    /// <summary>A different kind each time.</summary>
    public List<JsonValue> MakeDifferentTokens(int kinds, int count)
    {
        // Returns fewer entries when the collection names fewer kinds.
        return [.. _tokens.Shuffled().Take(kinds).Select(token => new LibCurrency.Counter(count, token.Lib, token.Id).Raw())];
    }

    static JsonValue MakeTokens(int count, List<(LibToken.LibType Lib, string Id)> tokens)
    {
        (LibToken.LibType lib, string id) = tokens.Pick();
        return new LibCurrency.Counter(count, lib, id).Raw();
    }

    static IEnumerable<string> GetIds(PlayerView player, string catalogue)
    {
        // A missing catalogue yields no ids.
        return player.Get(K.Files.COLLECTION)[catalogue]?.Fields.Select(static token => token.Key) ?? [];
    }
}
