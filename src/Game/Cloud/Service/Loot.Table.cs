using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Cloud;

sealed partial class Loot
{
    /// <summary>A rare chest holds all of these, tokens of the main hero, and tokens of one random kind.</summary>
    static readonly Amount[] _kChest = [new(5, SOUL_COINS), new(1, ALCHEMY_DIAMONDS)];
    const int _kTokensInChest = 2;

    /// <summary>Stars cap a hero's level, and nearly all other tokens are of a random kind. With fewer, the hero waits at the cap for hours.</summary>
    const int _kMainHeroTokensInChest = 2;

    /// <summary>The number of tokens in the shop's daily gift.</summary>
    const int _kTokensOfDay = 2;

    /// <summary>The oracle's ordinary daily gift is one of these. Runs already pay more shards than the diamonds can use up.</summary>
    static readonly Amount[] _kCommonGifts =
    [
        new(2000, SOULS),
        new(10, SOUL_COINS),
        new(1, ALCHEMY_DIAMONDS),
        new(2, ALCHEMY_DIAMONDS),
        new(3, ALCHEMY_DIAMONDS),
        new(1, SOUL_SEEKERS),
    ];

    /// <summary>The gift of every fifth day is one of these, or <see cref="_kTokensInEnhancedGift"/> tokens.</summary>
    static readonly Amount[] _kEnhancedGifts = [new(50, SOUL_COINS), new(10, ALCHEMY_DIAMONDS)];
    const int _kTokensInEnhancedGift = 10;

    /// <summary>The number of hero tokens in the last day's gift.</summary>
    const int _kTokensInEpicGift = 25;

    /// <summary>
    /// Chances of 0, 1 and 2 upgrades for a common and an enhanced gift. The number of upgrades is the quality that the
    /// ceremony ends on, so a single one would change nothing on an enhanced gift.
    /// </summary>
    static readonly float[][] _kGiftUpgradeChances = [[0.7f, 0.26f, 0.04f], [0.8f, 0f, 0.2f]];

    /// <summary>The initial stock of the oracle's paw shop. Each slot needs more reputation than the one before and is worth more.</summary>
    static readonly Amount[] _kPawShop =
    [
        new(2000, SOULS),
        new(10, SOUL_COINS),
        new(3, ALCHEMY_DIAMONDS),
        new(4, ALCHEMY_DIAMONDS),
        new(5, ALCHEMY_DIAMONDS),
        new(2, SOUL_SEEKERS),
    ];
    const int _kEyeShopSlots = 3;
    const int _kTokensInEyeShop = 3;

    readonly record struct Amount(int Count, LibCurrency.Type Type)
    {
        public LibCurrency.Counter ToCounter() => new(Count, Type);
    }
}
