/*
 * Covers splitting, counting and renaming strings, converting hex colors, Roman numerals and
 * reading text files. Helpers that meet malformed text or an unusable path are expected to report
 * the exception to the running loop and return a harmless result, so those tests create a TestLoop
 * and compare its log. The file test works in a real temporary folder.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the helpers for strings, hex colors and text files.</summary>
[WithForeignCulture]
public sealed class TextTests
{
    /// <summary>
    /// fromRight splits at the last separator instead of the first. If the separator is missing or
    /// empty, both sides return the whole text.
    /// </summary>
    [Theory]
    [InlineData("level_meta.json", "_meta", false, "level", ".json")]
    [InlineData("a/b/c.json", "/", false, "a", "b/c.json")]
    [InlineData("a/b/c.json", "/", true, "a/b", "c.json")]
    [InlineData("plain", "/", false, "plain", "plain")]
    [InlineData("plain", "", true, "plain", "plain")]
    public void LeftAndRightSplitAtASeparator(string text, string separator, bool fromRight, string left, string right)
    {
        Assert.Equal(left, text.Left(separator, false, fromRight));
        Assert.Equal(right, text.Right(separator, false, fromRight));
        // Without a split both sides equal the text, and joining them would double it. Otherwise,
        // a separator kept on one side must restore the text exactly.
        if (left != text)
        {
            Assert.Equal(text, text.Left(separator, true, fromRight) + right);
            Assert.Equal(text, left + text.Right(separator, true, fromRight));
        }
    }

    [Fact]
    public void StringHelpersHandleEdgeCases()
    {
        Assert.Equal(("ab", "", "bc", "abc"), ("abc".Left(2), "abc".Left(0), "abc".Right(2), "abc".Right(9)));
        // Index 3 is just past the end of "abc" and changes nothing.
        Assert.Equal(("aXc", "abc"), ("abc".SetChar(1, 'X'), "abc".SetChar(3, 'X')));
        // Matches may overlap: "aa" occurs in "aaa" at 0 and at 1.
        Assert.Equal((2, 0, 3), ("aaa".CountSubstr("aa"), "a".CountSubstr("aa"), "abcabca".CountSubstr("a")));
        // An empty text consists of zero repetitions and counts as made of the piece, but an empty
        // piece makes up nothing.
        Assert.Equal((true, true), ("abab".IsMadeOf("ab"), "".IsMadeOf("ab")));
        Assert.Equal((false, false), ("aba".IsMadeOf("ab"), "a".IsMadeOf("")));
        // A text that consists only of separators comes back unchanged.
        Assert.Equal(("heroMaxHp", "--"), ("hero_max-hp".ToCamelCase(), "--".ToCamelCase()));
        Assert.Equal("HeroMaxHp", "HERO max.HP".ToCamelCase(true, true));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", "abc".ToMD5());
        Assert.Equal((42, -1, -1), ("42".ToInt(), "4.2".ToInt(), "".ToInt()));
    }

    [Theory]
    [InlineData("#FF8000", "#FF8000FF")]
    [InlineData("80808080", "#80808080")]
    [InlineData("#fff", "#FFFFFFFF")]
    [InlineData(null, "#FFFFFFFF")]
    public void HexColorsRoundTrip(string? text, string same)
    {
        // Parses and writes back. Six digits gain an opaque alpha, and null becomes opaque white.
        Assert.Equal(same, text.Hex().Hex());
    }

    [Fact]
    public void HexConversionsTruncateAndRejectBadDigits()
    {
        Assert.Equal(new ColorF(1f, 1f, 1f), "#FFFFFF".Hex());
        // The two parsers scale differently: Hex maps FF to 1, while ToHexColor divides by 256, so
        // FF gives 255 / 256 = 0.99609375 and 80 gives exactly 0.5.
        Assert.Equal(new ColorF(0.99609375f, 0.5f, 0f, 0.99609375f), "#FF8000".ToHexColor());
        // 0.5 * 255 is 127.5, which is cut to 127, or 7F.
        Assert.Equal("#FF7F00FF", new ColorF(1f, 0.5f, 0f).Hex());
        Assert.Throws<FormatException>(() => "#GG0000".Hex());
    }

    [Fact]
    public void MalformedTextsAreLoggedAndReturnedUnchanged()
    {
        using TestLoop loop = new();
        Assert.Equal("3 of -1.5", "{0} of {1}".Format(3, -1.5f));
        Assert.Equal("a\nb", Utils.UnescapeText(@"a\nb"));
        Assert.Null(Utils.UnescapeText(null));
        // Checked before the malformed calls, to show that valid text and null report nothing.
        Assert.Empty(loop.Log);

        Assert.Equal("{0} of {1}", "{0} of {1}".Format(3));
        Assert.Equal(@"a\qb", Utils.UnescapeText(@"a\qb"));
        // The offending text serves as the source of the log entry, which makes it possible to
        // find the broken string.
        Assert.Equal(["{0} of {1}: FormatException", @"a\qb: RegexParseException"], loop.Log);
    }

    /// <summary>
    /// Numbers outside 1 to 3999 give an empty text instead of an exception.
    /// </summary>
    [Theory]
    [InlineData(4, "IV")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    [InlineData(4000, "")]
    [InlineData(0, "")]
    public void RomanNumeralsCoverOneTo3999(int number, string roman)
    {
        Assert.Equal(roman, Utils.IntToRoman(number));
    }

    [Fact]
    public void ListingAFolderReturnsSortedFilesAndNeverThrows()
    {
        using TestLoop loop = new();
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        try
        {
            string second = Path.Combine(folder.FullName, "b.json");
            string first = Path.Combine(folder.FullName, "a.json");
            // The later name is written first, so creation order cannot pass for sorting. The
            // Cyrillic letter checks that the file is read as UTF-8.
            File.WriteAllText(second, "б");
            File.WriteAllText(first, "");
            folder.CreateSubdirectory("c");

            Assert.Equal([first, second], Utils.GetFilesPaths(folder.FullName));
            Assert.Equal("б", Utils.ReadTextFile(second));
            // A missing folder is a normal case and is not logged, whereas the invalid path below
            // raises an exception that is caught and logged.
            Assert.Empty(Utils.GetFilesPaths(Path.Combine(folder.FullName, "none")));
            Assert.Empty(loop.Log);
            Assert.Empty(Utils.GetFilesPaths("\0"));
            Assert.Single(loop.Log);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
