/*
 * Pins the text that the float and int helpers produce and which strings the float parser accepts.
 * The theories compare whole strings, so a change in rounding, padding, grouping or sign breaks a
 * row. The tests run under a culture with a decimal comma and a typographic minus, while the
 * helpers are expected to write a point and a plain hyphen, so a helper that falls back on the
 * current culture fails here.
 */
using static Brimquaver.Core.UFloat;

namespace Brimquaver.Core.Tests;

/// <summary>Tests formatting and parsing of numbers.</summary>
[WithForeignCulture]
public sealed class NumberTextTests
{
    /// <summary>
    /// Guards the other tests: if the culture were not active, a helper that wrongly follows it
    /// would still pass them.
    /// </summary>
    [Fact]
    public void TheForeignCultureIsActive()
    {
        Assert.Equal("−1,5", (-1.5f).ToString());
    }

    /// <summary>
    /// 0.125 is an exact tie and goes up to 0.13, but 0.005f is stored slightly below 0.005 and
    /// gives 0.00. A negative value that rounds to zero loses its sign.
    /// </summary>
    [Theory]
    [InlineData(1234.5f, 2, "1234.50")]
    [InlineData(0.125f, 2, "0.13")]
    [InlineData(-0.125f, 2, "-0.13")]
    [InlineData(0.005f, 2, "0.00")]
    [InlineData(2.5f, 0, "3")]
    [InlineData(-3f, 1, "-3.0")]
    [InlineData(-0.001f, 2, "0.00")]
    [InlineData(16777216f, 1, "16777216.0")]
    [InlineData(1e30f, 0, "1000000015047466219876688855040")]
    public void FixedDecimalsRoundHalvesAwayFromZero(float value, int decimals, string text)
    {
        Assert.Equal(text, value.ToString(decimals));
    }

    /// <summary>
    /// INT rounds down, so -0.5 gives -1, and PERCENT turns 12.5 into 12, while ONE_DEC rounds 1.25
    /// up to 1.3. MIN_SEC lets minutes run past 59: 6000 seconds are 100:00.
    /// </summary>
    [Theory]
    [InlineData(12.7f, FormatValue.INT, "12")]
    [InlineData(-0.5f, FormatValue.INT, "-1")]
    [InlineData(1.25f, FormatValue.ONE_DEC, "1.3")]
    [InlineData(0.125f, FormatValue.PERCENT, "12%")]
    [InlineData(7.9f, FormatValue.SEC_2D, "07")]
    [InlineData(75f, FormatValue.MIN_SEC, "01:15")]
    [InlineData(6000f, FormatValue.MIN_SEC, "100:00")]
    [InlineData(3725f, FormatValue.HOUR_MIN_SEC, "01:02:05")]
    [InlineData(2f, FormatValue.OPT_DEC, "2")]
    [InlineData(0.0625f, FormatValue.OPT_DEC, "0.063")]
    [InlineData(123456.79f, FormatValue.OPT_DEC, "123456.789")]
    [InlineData(1234567f, FormatValue.THOUSANDS, "1 234 567")]
    [InlineData(-1.5f, FormatValue.NONE, "-1.5")]
    public void EachFormatGivesItsText(float value, FormatValue format, string text)
    {
        Assert.Equal(text, value.Format(format));
    }

    /// <summary>
    /// Small percentages keep more decimals: 0.00002 is still 0.002%, while 1.55% becomes 1.6%. The
    /// multiplier has at most two decimals, so 0.0002 ends as 0x.
    /// </summary>
    [Theory]
    [InlineData(0f, "0%", "0x")]
    [InlineData(0.00002f, "0.002%", "0x")]
    [InlineData(0.0002f, "0.02%", "0x")]
    [InlineData(0.0155f, "1.6%", "0.02x")]
    [InlineData(0.123f, "12.3%", "0.12x")]
    [InlineData(0.5f, "50%", "0.5x")]
    [InlineData(1.05f, "105%", "1.05x")]
    [InlineData(10f, "1000%", "10x")]
    public void PercentagesAndMultipliersDropTrailingZeros(float value, string percent, string factor)
    {
        Assert.Equal((percent, factor), (value.ToPrecisePercent(), value.ToMult()));
    }

    /// <summary>
    /// Shortening cuts to three digits instead of rounding, so 999999 stays 999K and does not
    /// become 1000K. Negative numbers are not shortened.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0")]
    [InlineData(999, "999", "999")]
    [InlineData(1050, "1 050", "1.05K")]
    [InlineData(12345, "12 345", "12.3K")]
    [InlineData(999999, "999 999", "999K")]
    [InlineData(1234567, "1 234 567", "1.23M")]
    [InlineData(-123456, "-123 456", "-123456")]
    public void LargeNumbersAreGroupedOrShortened(int number, string grouped, string shortened)
    {
        Assert.Equal((grouped, shortened), (number.ToThousands(' '), number.ToShortNumber("K", "M")));
    }

    [Theory]
    [InlineData(" -3 ", true, -3f)]
    [InlineData("4e2", true, 400f)]
    [InlineData(".5", true, 0.5f)]
    [InlineData("1,5", false, 0f)]
    [InlineData("1e99", false, 0f)]
    [InlineData("NaN", false, 0f)]
    [InlineData("", false, 0f)]
    [InlineData(null, false, 0f)]
    public void ParsingAcceptsOnlyFiniteInvariantNumbers(string? text, bool isNumber, float value)
    {
        // Tuple elements are evaluated left to right, so read is already set when it is compared.
        // A failed parse must leave 0 in it.
        Assert.Equal((isNumber, value), (text.TryParseFloat(out float read), read));
    }
}
