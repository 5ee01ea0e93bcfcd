/*
 * Drives a SpineAnimPlayer on a clock turned by hand and compares the animation events it raises
 * with expected logs. The constructor builds the rig, subscribes Record to its events and takes
 * the start time last, so all logged times count from the end of the setup. In the theory each row
 * is a small script: Do turns a step into a call on the player or into playing time, and Record
 * collects the events in order. The facts skip the script and query the player or the pose
 * directly.
 */
using static Brimquaver.Framework.TimeX;

namespace Brimquaver.Framework.Tests;

/// <summary>
/// Tests skeletal animation on Ash's rig. Her attack lasts 0.5 s and raises "swing" at 0.14 s and "strike" at 0.2 s. Her run raises
/// "step" at 0.02 s and 0.27 s.
/// </summary>
public sealed class SkeletonTests : IDisposable
{
    enum AnimType
    {
        IDLE,
        RUNNING,
        ATTACK,
        HOP,
    }

    readonly FrameworkGame _game = new();
    readonly List<string> _events = [];
    readonly SpineAnimPlayer<AnimType> _player = new() { _prefTimeLayer = TimeLayer.HERO };
    double _start;

    public SkeletonTests()
    {
        _game.OpenScene<GameController>();
        _player.prefSpine = new GameObject("Ash").Add<SkeletonAnimation>(static ash => ash.prefRig = "heroes/ash");
        // The entry maps HOP to "jump_up" at half speed, so 0.2 s of motion ends at 0.40 in the
        // logs. The other types have no entry and play under names such as "attack" and "running".
        _player._prefAnims.keyValues = [new() { key = AnimType.HOP, value = new() { anim = "jump_up", speed = 0.5f } }];
        _player.Init();
        _player.prefSpine.EventRaised += Record;
        // Completed also comes at the end of each cycle of a loop, hence "0.50 running ends" in
        // the middle of a looping run.
        _player.prefSpine.Completed += entry => Record($"{entry.Motion!.Name} ends");
        _start = _game.Loop.Time.Now;
    }

    public void Dispose()
    {
        _player.Clear();
        _game.Dispose();
    }

    /// <summary>
    /// Expected times are event times divided by the pace, plus any wait. In the pause row 0.16 s
    /// have played before the pace drops to 0 for 5 s, and "strike" needs 0.04 s more, so it comes
    /// at 5.16 + 0.04 = 5.20. An appended animation waits for the end of the current cycle: ATTACK
    /// after RUNNING starts at 0.50 and swings at 0.64.
    /// </summary>
    [Theory]
    [InlineData("play ATTACK, wait 1", "0.14 swing, 0.20 strike, 0.50 attack ends")]
    [InlineData("play HOP, wait 1", "0.40 jump_up ends")]
    [InlineData("speed ATTACK 2, play ATTACK, wait 1", "0.07 swing, 0.10 strike, 0.25 attack ends")]
    [InlineData("play ATTACK, speed ATTACK 2, wait 0.2", "0.07 swing, 0.10 strike")]
    [InlineData("pace 0.5, play ATTACK, wait 1.1", "0.28 swing, 0.40 strike, 1.00 attack ends")]
    [InlineData("play ATTACK, wait 0.16, pace 0, wait 5, pace 1, wait 0.1", "0.14 swing, 5.20 strike")]
    [InlineData("loop RUNNING, wait 0.8", "0.02 step, 0.27 step, 0.50 running ends, 0.52 step, 0.77 step")]
    [InlineData("play ATTACK, then RUNNING, wait 0.6", "0.14 swing, 0.20 strike, 0.50 attack ends, 0.52 step")]
    [InlineData("loop RUNNING, wait 0.1, then ATTACK, wait 0.65", "0.02 step, 0.27 step, 0.50 running ends, 0.64 swing, 0.70 strike")]
    [InlineData("play HOP, wait 1, then ATTACK, wait 0.6", "0.40 jump_up ends, 1.14 swing, 1.20 strike, 1.50 attack ends")]
    [InlineData("play ATTACK, play HOP, wait 0.5", "0.40 jump_up ends")]
    [InlineData("play ATTACK, wait 0.1, leave, wait 1", "")]
    public void AnimationEventsFollowTheTimeLayer(string steps, string expected)
    {
        foreach (string step in steps.Split(", "))
        {
            Do(step.Split(' '));
        }
        Assert.Equal(expected, string.Join(", ", _events));
    }

    [Fact]
    public void ALoopKeepsItsPaceForDays()
    {
        _player.Play(AnimType.RUNNING, track: 0, loop: true);
        TrackEntry running = _player.GetTrackState(0)!;
        // A million cycles of 0.5 s are 500,000 s, where neighboring floats are 0.03125 s apart.
        // Adding a frame of 1/60 s to such a number would distort the pace.
        running.Time = running.Length * 1_000_000f;
        _game.Play(0.4);
        Assert.Equal(0.4f, running.AnimationTime, precision: 3);
    }

    [Fact]
    public void AnUpperTrackIsClearedWhenItCompletes()
    {
        _player.SetTrackClearOnComplete(1, mix: 0.2f);
        // A second call for the same track has to be accepted and must still leave the track
        // clearing itself.
        _player.SetTrackClearOnComplete(1, mix: 0.1f);
        _player.Play(AnimType.HOP, track: 0, loop: true);
        Assert.Equal(0.5f, _player.Play(AnimType.ATTACK, track: 1, loop: false));
        // TryPlay reports -1 because ATTACK already plays on the track, whereas Play above
        // returned the length in seconds.
        Assert.Equal(-1f, _player.TryPlay(AnimType.ATTACK, track: 1, loop: false));
        _game.Play(0.5);
        Assert.True(_player.IsPlaying(1, AnimType.IDLE, AnimType.ATTACK));
        _game.Play(1);
        Assert.False(_player.IsPlaying(AnimType.ATTACK, track: 1));
        Assert.True(_player.IsPlaying(AnimType.HOP, track: 0));
    }

    /// <summary>Switches animations at random and checks that no joint jumps within a millisecond.</summary>
    [Fact]
    public void AnimationsBlendWithoutJumps()
    {
        Random random = new(1);
        Vector2[] before = [];
        for (int frame = 0; frame < 10_000; frame++)
        {
            // A switch every 0.13 s cuts into motions such as the 0.5 s attack, so blends start
            // from the middle of a pose.
            if (frame % 130 == 0)
            {
                AnimType next = (AnimType)random.Next(4);
                _player.TryPlay(next, track: 0, loop: next is AnimType.IDLE or AnimType.RUNNING);
            }
            _game.Play(0.001, framesPerSecond: 1000);
            Vector2[] now = [.. _player.prefSpine.Rig.Bones.Select((_, bone) => _player.prefSpine.Pose.Joint(bone))];
            // In the first frame the earlier pose is empty, so there are no pairs and nothing is
            // checked.
            Assert.All(before.Zip(now, Vector2.Distance), static distance => Assert.InRange(distance, 0f, 8f));
            before = now;
        }
    }

    [Fact]
    public void SkeletonsAndSoundsDoNotAllocate()
    {
        SkeletonAnimation twin = _player.prefSpine.GameObject.Copy().Get<SkeletonAnimation>()!;
        twin.Play(track: 0, _player.GetAnim(AnimType.RUNNING), isLooping: true);
        twin.Play(track: 1, _player.GetAnim(AnimType.ATTACK), isLooping: true);
        SFX.I.Init();
        new SFX.Audio(Clips.Make(0.1f)).Play(twin.Transform, isLoop: true);
        // The first second takes the one-time allocations, so the second one measures only the
        // steady state, and only on this thread.
        _game.Play(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _game.Play(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    void Do(string[] words)
    {
        // A word without a case does nothing, so a new command needs its case here.
        switch (words[0])
        {
            case "play" or "loop":
                _player.Play(Enum.Parse<AnimType>(words[1]), track: 0, loop: words[0] == "loop");
                break;
            case "then":
                _player.PlayAppend(Enum.Parse<AnimType>(words[1]), delay: 0f, loop: true, track: 0);
                break;
            case "speed":
                _player.SetBaseAnimSpeed(Enum.Parse<AnimType>(words[1]), ToNumber(words[2]));
                break;
            case "pace":
                // The test itself is the source of the factor, so a later pace replaces the
                // earlier one, and "pace 1" ends a "pace 0".
                SetTimeScale(this, ToNumber(words[1]), TimeLayer.HERO);
                break;
            case "leave":
                // The attack's swing at 0.14 s falls into this fade when a row leaves at 0.1 s,
                // and its empty log demands that a fading animation stays silent.
                _player.ClearAnimation(0, mix: 0.1f);
                break;
            case "wait":
                // Frames of 1 ms keep the event times exact enough for the two decimals of the
                // log.
                _game.Play(ToNumber(words[1]), framesPerSecond: 1000);
                break;
        }
    }

    void Record(string what)
    {
        _events.Add(string.Create(CultureInfo.InvariantCulture, $"{_game.Loop.Time.Now - _start:0.00} {what}"));
    }

    static float ToNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
