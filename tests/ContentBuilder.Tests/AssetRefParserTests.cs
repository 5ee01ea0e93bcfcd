/*
 * Checks how AssetRefParser reads a prose list with names in backticks, by flattening each result
 * to kind, name and skin.
 */
using ContentBuilder.Addresses;

namespace ContentBuilder.Tests;

public class AssetRefParserTests
{
    /// <summary>
    /// The pattern `big_…` is matched against these names: it yields big_one and big_two, but not
    /// small.
    /// </summary>
    static readonly string[] _drawn = ["a.svg#big_one", "a.svg#big_two", "a.svg#small", "b.svg"];

    [Theory]
    [InlineData("`b.svg`", "Picture b.svg ")]
    [InlineData("rig `heroes/daded`, skin `santa`", "Rig heroes/daded santa")]
    [InlineData("rig `fear`; its doubles: skin `illusion`", "Rig fear |Rig fear illusion")]
    [InlineData("effects `dash` `flash`; `b.svg`", "Effect dash |Effect flash |Picture b.svg ")]
    [InlineData("parts `big_…` of `a.svg`", "Picture a.svg#big_one |Picture a.svg#big_two ")]
    [InlineData("record `BRW` in `worlds/worlds.json`; sky and rows in `worlds/backgrounds.json`", "World BRW ")]
    [InlineData("animation `omega` of the rig; effect `ready`", "Effect ready ")]
    [InlineData("white, made by code", "")]
    public void ParsesAssetLists(string text, string expected)
    {
        // An asset without a skin leaves a trailing space, which the expected texts include.
        IEnumerable<string> asset = AssetRefParser.Read(text, _drawn).Select(one => $"{one.Kind} {one.Name} {one.Skin}");
        Assert.Equal(expected, string.Join('|', asset));
    }
}
