/*
 * Checks composed values, which combine a base value with modifier cells, and countdowns, which
 * report when their period runs out. A modifier is kept as a cell, so its number can change later,
 * but the composed value follows only after an update. Add, Remove and Clear take a flag that
 * requests this update at once; otherwise the caller must call Update.
 */
using static Brimquaver.Core.ValueComp.OpType;

namespace Brimquaver.Core.Tests;

/// <summary>Tests values with modifiers, and countdowns.</summary>
[WithForeignCulture]
public sealed class ModifierTests
{
    [Fact]
    public void ModifiersAddThenMultiplyThenSet()
    {
        FloatComp speed = new(10f);
        Float two = speed.Add(new Float(2f), ADD, false);
        // Adding the same cell twice for one operation counts once. The result is (10 + 2 + 3) * 2
        // = 30, so the 3 is added before multiplying although it came last.
        speed.Add(two, ADD, false);
        speed.Add(two, MULT, false);
        speed.Add(new Float(3f), ADD, false);
        Assert.Equal(10f, speed.Value);
        Assert.Equal(30f, speed.Update());

        Float seven = speed.Add(new Float(7f), SET, true);
        Assert.Equal(7f, speed.Value);
        speed.Remove(seven, true);
        // Changing the cell alone does not touch Value. The next Update gives (10 + 1 + 3) * 1 =
        // 14.
        two.v = 1f;
        Assert.Equal((30f, 14f), (speed.Value, speed.Update()));

        Vector2Comp place = new(new Vector2(1f, 2f));
        place.Add(Vector2.One.Ref(), ADD, true);
        place.Add(new Vector2(2f, 3f).Ref(), MULT, true);
        Assert.Equal(new Vector2(4f, 9f), place.Value);
    }

    /// <summary>Each letter is a SET modifier whose value is its position in the alphabet. Lower case adds it and upper case removes it.</summary>
    [Theory]
    [InlineData("ab", 2)]
    [InlineData("abAc", 2)]
    [InlineData("abAcB", 3)]
    [InlineData("abcABde", 3)]
    [InlineData("abcBAde", 3)]
    [InlineData("abcBCdef", 6)]
    [InlineData("abABcd", 4)]
    [InlineData("abBAcd", 4)]
    public void TheLastSlotWinsAndFreeSlotsAreReused(string steps, int value)
    {
        // The modifier in the highest used slot wins, not the newest. In "abAc", c takes the slot
        // freed by a, so b still wins with 2. In "abcBCdef", d and e fill the two free slots and f
        // gets a new one, which gives 6.
        FloatComp speed = new(0f);
        Dictionary<char, Float> cells = [];
        foreach (char letter in steps)
        {
            char name = letter.ToLower();
            if (letter == name)
            {
                cells[name] = speed.Add(new Float(name - 'a' + 1), SET, true);
            }
            else
            {
                speed.Remove(cells[name], SET, true);
            }
        }
        Assert.Equal(value, speed.Value);
    }

    [Fact]
    public void OnUpdatedIsRaisedOnlyForRequestedUpdates()
    {
        int updates = 0;
        Float cell = new(1f);
        FloatComp speed = new(1f) { onUpdated = _ => updates++ };
        // Removing an unknown cell without naming an operation, or clearing when there is nothing
        // to clear, raises no event even with the flag set.
        speed.Remove(cell, true);
        speed.Clear(true);
        speed.Add(cell, ADD, false);
        speed.Clear(false);
        Assert.Equal(0, updates);

        // With a named operation the event is raised even if the cell is absent. An unchanged base
        // value and an unknown operation raise it too, so the five calls count 5.
        speed.Remove(cell, ADD, true);
        speed.SetBaseValue(1f);
        speed.Add(cell, (ValueComp.OpType)9, true);
        speed.Add(cell, MULT, true);
        speed.Clear(true);
        Assert.Equal(5, updates);
    }

    [Fact]
    public void CountdownsFireWhenTheyExpire()
    {
        using TestLoop loop = new(1.0, 1.0, 1.0, 0.5, 0.5);
        UpdateBool again = new(1f);
        // The time left reaches exactly 0 in the second call, which does not fire yet. The third
        // call goes below 0, fires and restarts the full period without carrying over the excess.
        Assert.Equal((false, false, true), (again.Update(0.5f, true), again.Update(0.5f, true), again.Update(0.5f, true)));
        Assert.Equal((1f, 0f, false), (again.periodLeft, again.Progress, again.IsDone));

        UpdateBool once = new(1f);
        // Without the restart, the countdown stays done and keeps returning true.
        Assert.Equal((true, true, true), (once.Update(3f, false), once.Update(0.1f, false), once.IsDone));
        // A negative period keeps the old one and only restarts the countdown.
        once.Reset(-1f);
        Assert.Equal((1f, 1f), (once.period, once.periodLeft));
        once.Reset(2f);
        Assert.Equal((2f, 2f), (once.period, once.periodLeft));

        again.chance = 0.5f;
        // A draw of 0.5 fails against the chance 0.5 and passes against 0.6. The failed roll still
        // restarts the period.
        Assert.Equal((false, 1f), (again.Update(2f, true), again.periodLeft));
        again.chance = 0.6f;
        Assert.True(again.Update(2f, true));
    }
}
