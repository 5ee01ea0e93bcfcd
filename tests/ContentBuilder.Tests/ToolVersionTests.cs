/*
 * Checks that comments, blank lines, indentation and line endings leave the result of CodeLines
 * unchanged, while a different number in the code changes it.
 */
using ContentBuilder.Building;

namespace ContentBuilder.Tests;

public class ToolVersionTests
{
    [Fact]
    public void OnlyCodeChangesAffectTheVersion()
    {
        string[] original = [.. ToolVersion.CodeLines("// Old.\nint gap = 4;\n")];

        Assert.Equal(original, ToolVersion.CodeLines("/// <summary>New.</summary>\r\n\r\n    int gap = 4;\r\n"));
        Assert.NotEqual(original, ToolVersion.CodeLines("// Old.\nint gap = 5;\n"));
    }
}
