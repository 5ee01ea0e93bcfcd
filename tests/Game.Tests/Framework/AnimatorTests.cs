/*
 * Drives small animators by hand with Update and checks which state they are in, where it starts
 * and what its behaviours did to the parameters. Make builds an object with the given states, the
 * first of which is the starting state. Two tests call Update directly, while the completion test
 * runs a whole game, because it depends on time layers.
 */
using static Brimquaver.Framework.AnimatorStateParam;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests the animator's state machine and its state behaviours.</summary>
public sealed class AnimatorTests
{
    /// <summary>
    /// The start is 1 minus the part already played, but not below 0: 0.3 of Open leaves 0.7, and
    /// 2.5 leaves 0.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.7f)]
    [InlineData(2.5f, 0f)]
    [InlineData(0f, 1f)]
    public void AnInterruptedStateHandsItsRemainderToItsOpposite(float played, float expectedStart)
    {
        using HeadlessGame game = new();
        Animator animator = Make(
            new AnimatorState("Open", 1f)
            {
                Transitions = [new AnimatorTransition("Close", Trigger: "close")],
                Behaviours = [new ContinueAnimation { idToChangeOnExit = "rest" }],
            },
            new AnimatorState("Close", 1f) { Behaviours = [new ContinueAnimation { idToUseOnEnter = "rest", animationToReferOnEnter = "Close" }] });

        animator.Update(played);
        animator.SetTrigger("close");
        // An update of zero seconds takes the transition without moving time on, so NormalizedTime
        // is still the exact start of Close.
        animator.Update(0f);

        // The parameter is back at 0 after Close has read it, so the remainder is used once.
        Assert.Equal(("Close", 0f), (animator.Current!.Name, animator.GetFloat("rest")));
        Assert.Equal(expectedStart, animator.NormalizedTime, precision: 4);
    }

    [Fact]
    public void ParametersChangeInOrderAndDriveTransitions()
    {
        using HeadlessGame game = new();
        // On entering, 0 is set to 3 and raised to 5; the other order would end at 3. Leaving
        // doubles 5 to 10.
        AnimatorStateParam counter = new()
        {
            toModifyOnEnter = [Change(ParamToModify.ModifyIntType.SET, 3), Change(ParamToModify.ModifyIntType.ADD, 2)],
            toModifyOnExit = [Change(ParamToModify.ModifyIntType.MULT, 2)],
        };
        Animator animator = Make(
            new AnimatorState("First", 1f) { Behaviours = [counter], Transitions = [new AnimatorTransition("Second")] },
            new AnimatorState("Second", 1f) { Transitions = [new AnimatorTransition("First", When: static self => self.GetBool("again"))] });

        animator.Update(0.9f);
        Assert.Equal(("First", 5), (animator.Current!.Name, animator.GetInt("count")));
        // This passes the end of the one-second state. A transition with neither trigger nor
        // condition is taken then.
        animator.Update(0.2f);
        // Second has ended long ago, but its condition is false, so it stays, and the counter
        // remains 10.
        animator.Update(5f);
        Assert.Equal(("Second", 10), (animator.Current.Name, animator.GetInt("count")));
        animator.SetBool("again", true);
        animator.Update(0f);
        Assert.Equal("First", animator.Current.Name);

        static ParamToModify Change(ParamToModify.ModifyIntType how, int value) =>
            new() { type = ParamToModify.Type.INT, paramKey = "count", modifyIntType = how, adjValue = value };
    }

    [Fact]
    public void CompletionWaitsForASlowStateAndForAPausedLayer()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        bool isDone = false;
        // Half speed stretches one second to two. The 1.9 seconds before the pause and 0.2 after
        // it make 2.1, and the paused second doesn't count.
        Make(new AnimatorState("Slow", 1f) { Speed = 0.5f }).DoOnCompleted(() => isDone = true, forceUpdate: true, TimeX.TimeLayer.HERO);

        game.Play(1.9);
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        game.Play(1);
        Assert.False(isDone);
        TimeX.RemoveTimeScale(this);
        game.Play(0.2);
        Assert.True(isDone);
    }

    static Animator Make(params AnimatorState[] states) => new GameObject("Animated").Add<Animator>(animator => animator.States = [.. states]);
}
