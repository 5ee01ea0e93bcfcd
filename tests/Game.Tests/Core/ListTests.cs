/*
 * Runs the list extensions on short lists and compares the result as a string, which shows the
 * order of the items at a glance. Where an extension picks at random, TestLoop supplies the draws
 * in advance, and DrawsLeft tells how many were used. Several methods come in a quick form that
 * moves the last item into the gap and an ordinary form that keeps the order, so the expected
 * strings differ between them.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the list extensions. Lists are written as strings, with one letter for each item.</summary>
[WithForeignCulture]
public sealed class ListTests
{
    /// <summary>
    /// Each index in turn swaps with the drawn one. With the draws 2, 0 and 1, "abc" becomes "cba",
    /// then "bca", then "bac".
    /// </summary>
    [Theory]
    [InlineData("abc", 2, 0, 1, "bac")]
    [InlineData("abc", 0, 1, 2, "abc")]
    [InlineData("abc", 1, 2, 0, "acb")]
    public void ShuffleDrawsFromTheWholeListForEachIndex(string letters, int first, int second, int third, string shuffled)
    {
        using TestLoop loop = new(first, second, third, first, second, third);
        List<char> list = [.. letters];
        Assert.Equal(shuffled, string.Concat(list.Shuffled()));
        // Shuffled works on a copy, while Shuffle below changes the list itself. Each uses three
        // draws, so the draws are given twice.
        Assert.Equal(letters, string.Concat(list));
        list.Shuffle();
        Assert.Equal(shuffled, string.Concat(list));
    }

    [Fact]
    public void PickingTakesOneDrawAndNoneFromAnEmptyList()
    {
        using TestLoop loop = new(1, 1, 2, 0);
        List<char> list = [.. "abcd"];
        // Draw 1 takes 'b', and the last item 'd' fills its place. PickPop then takes 'd' at index
        // 1 and keeps the order of the rest.
        Assert.Equal('b', list.PickPopQuick());
        Assert.Equal("adc", string.Concat(list));
        Assert.Equal('d', list.PickPop());
        Assert.Equal("ac", string.Concat(list));
        Assert.Equal(2, loop.DrawsLeft);

        List<string> empty = [];
        Assert.Equal((null, null, null, -1), (empty.Pick(), empty.PickPop(), empty.PickPopQuick(), empty.PickIndex()));
        // Picking from an empty list must not use up a draw, or later random results would shift.
        Assert.Equal(2, loop.DrawsLeft);
    }

    /// <summary>
    /// In "abacb" the last 'a', 'c' and 'b' are at indexes 2, 3 and 4, which gives "acb".
    /// </summary>
    [Theory]
    [InlineData("abacb", "acb")]
    [InlineData("aaaa", "a")]
    [InlineData("abc", "abc")]
    public void RemoveDuplicatesKeepsTheLastOccurrence(string letters, string left)
    {
        List<char> list = [.. letters];
        Assert.Same(list, list.RemoveDuplicates());
        Assert.Equal(left, string.Concat(list));
    }

    /// <summary>
    /// Indexes refer to positions before the removal, so 1 and 3 remove 'b' and 'd'. In { 3, 1 }
    /// the 1 comes too late and is ignored, so only 'd' goes. Index 9 is past the end and has no
    /// effect.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 3 }, "ace")]
    [InlineData(new[] { 3, 1 }, "abce")]
    [InlineData(new[] { 0, 4, 9 }, "bcd")]
    [InlineData(new int[0], "abcde")]
    public void RemoveIndexesExpectsAscendingOrder(int[] indexes, string left)
    {
        List<char> list = [.. "abcde"];
        list.RemoveIndexes(indexes);
        Assert.Equal(left, string.Concat(list));
    }

    [Fact]
    public void QuickRemovalFillsTheGapWithTheLastItem()
    {
        List<char> list = [.. "abcde"];
        // A negative index and a missing item are ignored, so only 'b' is removed here and 'e'
        // takes its place.
        list.RemoveAtQuick(-1);
        list.RemoveQuick('x');
        list.RemoveQuick('b');
        Assert.Equal("aecd", string.Concat(list));
        // Both 'e' and 'd' match, but only the first match is removed.
        list.RemoveQuick(letter => letter > 'c');
        Assert.Equal("adc", string.Concat(list));
        list.RemoveAtQuick(2);
        Assert.Equal("ad", string.Concat(list));
        // Index 2 equals the count. Unlike -1, it throws, and the list must stay as it was.
        Assert.ThrowsAny<ArgumentException>(() => list.RemoveAtQuick(2));
        Assert.Equal("ad", string.Concat(list));
    }

    [Fact]
    public void MergeCombinesEqualKeysIntoTheFirstItem()
    {
        List<PairI> rewards = [new(1, 5), new(2, 2), new(1, 3), new(3, 1), new(2, 4), new(1, 1)];
        PairI first = rewards[0];
        // Key 1 collects 5 + 3 + 1 = 9 in its first pair. That object is changed in place, so
        // other references to it see the sum.
        rewards.Merge(reward => reward.first, (kept, other) => kept.second += other.second);
        Assert.Equal([(1, 9), (2, 6), (3, 1)], rewards.Select(reward => (reward.first, reward.second)));
        Assert.Same(first, rewards[0]);
    }

    [Fact]
    public void ListsCanBeTrimmedAndPadded()
    {
        List<char> list = [.. "abcde"];
        list.Clamp(3);
        Assert.Equal("abc", string.Concat(list));
        list.Clamp(5, () => 'x');
        Assert.Equal("abcxx", string.Concat(list));
        list.AddOrSet(1, 'y');
        // An index past the end appends, so 'z' lands at index 5 and no gap is filled up to 9.
        list.AddOrSet(9, 'z');
        Assert.Equal("aycxxz", string.Concat(list));
        Assert.ThrowsAny<ArgumentException>(() => list.TrimFrom(-1));
        // The last item is written as a sum so that it has the same float rounding as the repeated
        // step.
        Assert.Equal([1f, 1.1f, 1.1f + 0.1f], new List<float> { 1f }.AddElements(1.1f, 0.1f, 2));
    }

    [Fact]
    public void SumAndForEachRespectTheirBounds()
    {
        int[] numbers = [1, 2, 3, 4, 5];
        // A single number is the start index: 4 + 5 = 9. The second number is an exclusive end:
        // indexes 1 and 2 give 2 + 3 = 5.
        Assert.Equal((15, 9, 5, 0), (numbers.Sum(), numbers.Sum(3), numbers.Sum(1, 3), numbers.Sum(7)));
        Assert.Equal(int.MinValue, new[] { int.MaxValue, 1 }.Sum());
        List<int> seen = [];
        // Here the number limits the end, so two items are visited, and 99 is cut to the length.
        // In ForEach below, 3 is the start, which leaves 4 and 5.
        numbers.ForIntEach((index, number) => seen.Add(index * number), 2);
        numbers.ForIntEach((index, number) => seen.Add(index * number), 99);
        numbers.ForEach(seen.Add, 3);
        Assert.Equal([0, 2, 0, 2, 6, 12, 20, 4, 5], seen);
        Assert.ThrowsAny<ArgumentException>(() => numbers.ForEach(seen.Add, 4, 6));
        // Null items are skipped, and the separator also follows the last item.
        Assert.Equal("1.5;-2;", new object?[] { 1.5f, -2, null }.Join(";"));
    }

    [Fact]
    public void ReverseEnumerationAllowsAddingAndRemoving()
    {
        List<char> list = [.. "abcd"];
        string seen = "";
        foreach (char letter in list.AsReverseEnumerator())
        {
            seen += letter;
            list.Remove(letter);
        }
        Assert.Equal(("dcba", 0), (seen, list.Count));

        list = [.. "abcd"];
        // This form also allows adding. The new items go behind the current position, so only the
        // four original letters are visited.
        foreach (char letter in list.AsReverseEnumeratorRW())
        {
            seen += letter;
            list.Add('x');
        }
        Assert.Equal(("dcbadcba", 8), (seen, list.Count));

        SortedList<int, string> sorted = new() { [1] = "a", [5] = "b", [3] = "c" };
        foreach (string value in sorted.AsReverseEnumerator())
        {
            seen += value;
            // Enumeration runs from the highest key down, so the last entry is the one being
            // visited.
            sorted.RemoveAt(sorted.Count - 1);
        }
        Assert.Equal("dcbadcbabca", seen);
    }

    [Fact]
    public void NullItemsAreFilteredOut()
    {
        int[] numbers = [1, 2, 3];
        string? Name(int number) => number == 2 ? null : $"n{number}";
        // Filter drops nulls unless told otherwise, while MakeList keeps them by default. Passing
        // false reverses either one.
        Assert.Equal(["n1", "n3"], numbers.Filter(Name));
        Assert.Equal(["n1", null, "n3"], numbers.Filter(Name, false));
        Assert.Equal(["n1", null, "n3"], numbers.MakeList(Name));
        Assert.Equal(["n1", "n3"], numbers.MakeList(Name, false));
        List<string?> list = [null, "a"];
        list.TryAdd(null);
        // The tuple runs from left to right, so the null is found before RemoveEmpty deletes it.
        // The count of 1 also proves that TryAdd added nothing.
        Assert.Equal((0, 1, false), (list.FindIndex((string?)null), list.RemoveEmpty(), list.AddUnique("a")));
        Assert.Equal(["a"], list);
    }

    [Fact]
    public void QueueIndexesCountFromTheHead()
    {
        Queue<char> queue = new("xab");
        // Removing 'x' moves the head, so indexes must count from the current head, not from the
        // start of the storage.
        queue.Dequeue();
        Assert.Equal((0, 1, -1), (queue.IndexOf('a'), queue.IndexOf('b'), queue.IndexOf('x')));
        Assert.Throws<InvalidOperationException>(() => new Queue<char>().IndexOf('a'));
    }
}
