namespace Brimquaver.Enemies.Tests.Fighting;

/// <summary>Checks the log of a fight whose details depend on the random seed.</summary>
static class LogAssert
{
    /// <summary>Fails unless the log contains all these texts in this order. Anything may lie between them.</summary>
    public static void InOrder(string log, params string[] texts)
    {
        int position = 0;
        foreach (string text in texts)
        {
            position = log.IndexOf(text, position, StringComparison.Ordinal);
            Assert.True(position >= 0, $"\"{text}\" is missing or out of order in:\n{log}");
            position += text.Length;
        }
    }
}
