namespace Brimquaver.Testing;

// Progress with the oracle that takes a player days.
public partial class HeadlessGame
{
    /// <summary>Claims daily gifts in the library, a day apart, without granting them.</summary>
    /// <param name="waitsAfterwards">True to skip a day after the last one too, so that the next gift is due.</param>
    public void ClaimGifts(int count, bool waitsAfterwards)
    {
        for (int i = 1; i <= count; i++)
        {
            LibOracle.I.ClaimTodayGift();
            Play(0.1);
            if (i < count || waitsAfterwards)
            {
                SkipDays(1);
            }
        }
    }
}
