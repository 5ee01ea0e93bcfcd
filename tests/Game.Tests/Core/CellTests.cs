/*
 * Pins down how the mutable wrappers behave as reference types that hold a value in v. Operators
 * such as + and / create a new cell, while ++ and -- change the existing one, and equality and
 * hashing follow the object instead of its value. A maintainer has to keep these apart, because
 * code that shares a cell relies on seeing its changes.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the mutable value wrappers, such as <see cref="Int"/> and <see cref="Float"/>.</summary>
[WithForeignCulture]
public sealed class CellTests
{
    #pragma warning disable RS0030 // The conversions are banned, because they only test for null.
    [Fact]
    public void ACellConvertsToTrueUnlessNull()
    {
        Float? missing = null;
        Bool isOff = new(false);
        // The conversion tests the reference, so a cell holding 0 or false still counts as true.
        Assert.True(new Float(0f) ? true : false);
        Assert.False(missing ? true : false);
        Assert.True(isOff);
        Assert.False((Bool?)null);
        Assert.False(isOff.v);
    }
    #pragma warning restore RS0030

    [Fact]
    public void ArithmeticNeverThrowsAndReturnsNewCells()
    {
        Int seven = new(7);
        // Division by zero gives 0, and -7 / 2 is cut toward zero to -3.
        Assert.Equal((0, 3, -3), ((seven / 0).v, (seven / new Int(2)).v, (new Int(-7) / 2).v));
        // Overflow wraps around. Dividing int.MinValue by -1 would throw for plain integers, but
        // gives int.MinValue here.
        Assert.Equal((int.MinValue, int.MinValue), ((new Int(int.MaxValue) + 1).v, (new Int(int.MinValue) / -1).v));
        Assert.Equal(long.MinValue, (new Long(long.MaxValue) + 1).v);
        Assert.Equal(7, seven.v);

        // Both variables keep naming one cell, so shared sees 7 + 1 + 1 - 1 = 8.
        Int shared = seven;
        seven++;
        ++seven;
        seven--;
        Assert.Equal((8, true), (shared.v, ReferenceEquals(shared, seven)));
    }

    [Fact]
    public void CellsAreKeysByIdentity()
    {
        Int one = new(5);
        Int other = new(5);
        HashSet<Int> set = [one, other];
        // Changing the value after insertion must not change the hash code, or the set would lose
        // the cell.
        one.v = 6;
        Assert.Equal((2, true, false), (set.Count, set.Contains(one), other == new Int(5)));
    }

    [Fact]
    public void TryChangeReturnsWhetherTheValueChanged()
    {
        Ref<string> text = new("ab");
        Float number = new(float.NaN);
        // Concat builds a new string object at run time, so the first result shows that contents
        // are compared, not references.
        Assert.Equal((false, true, "cd"), (text.TryChange(string.Concat("a", "b")), text.TryChange("cd"), text.v));
        // NaN counts as equal to NaN here, unlike with the == operator on floats.
        Assert.Equal((false, true, false), (number.TryChange(float.NaN), number.TryChange(1f), number.TryChange(1f)));
    }

    [Fact]
    public void ComparingEqualCellsReturnsMinusOne()
    {
        Float one = new(1f);
        Assert.Equal((-1, -1), (one.CompareTo(new Float(1f)), new Float(1f).CompareTo(one)));
        // Only the comparison with a raw float returns 0 for equal values; a cell holding the same
        // value gives -1 from either side.
        Assert.Equal((-1, 1, 0), (one.CompareTo(new Float(2f)), one.CompareTo(new Float(0f)), one.CompareTo(1f)));
        Assert.False(new Float(float.NaN) <= one);
    }

    [Fact]
    public void CellsFormatWithTheInvariantCulture()
    {
        string count = new Int(-5);
        Assert.Equal(("-5", "-1.5", "True"), (count, new Float(-1.5f).ToString(), new Bool(true).ToString()));
        Assert.Equal("(1.00, -0.13)", new Vector2(1f, -0.125f).Ref().ToString());
        Assert.Equal("Monday", new Ref<DayOfWeek>(DayOfWeek.Monday).ToString());
    }

    [Fact]
    public void BigBoolStaysTrueWhileAnyFlagIsSet()
    {
        BigBool isBlocked = new(1, 4);
        Assert.Equal((true, false), (isBlocked.SetFlag(1, false), isBlocked.SetFlag(4, false)));
        // This flag is the sign bit, so the stored number is negative and still has to count as
        // set.
        Assert.True(isBlocked.SetFlag(int.MinValue, true));
    }
}
