/*
 * Checks that each setter of EffectPlayer alters the particles of its own player and leaves the
 * shared definition alone. The constructor sets up a loop, a view and a library that answers every
 * effect name with Spark, all of which must exist before a player is added. A test then adds a
 * player, calls setters and passes it to PlayHalfASecond, which runs the customized effect by hand
 * and returns the recorded positions.
 */
namespace Engine.Effects.Tests;

public sealed class UParticlesTests : IDisposable
{
    /// <summary>Without a change, one resting particle appears at (1, 0) and lives for two seconds.</summary>
    const string Spark = """{ "length": 1, "layers": [{ "particles": "s.svg#a", "burst": 1, "ring": 1, "arc": 0, "life": 2 }] }""";

    /// <summary>
    /// Each case holds a change, then the number of particles and their common position after half
    /// a second. A speed of 2 moves the particle from 1 to 2, and a lifetime of 0.2 leaves none. A
    /// rate of 41 adds 20 whole particles to the one from the burst. No layer is called "smoke", so
    /// that case changes nothing.
    /// </summary>
    static readonly Dictionary<string, (Action<EffectPlayer> Change, int Count, Vector2 Position)> _cases = new()
    {
        ["speed"] = (static effect => effect.SetStartSpeed(2f), 1, new(2f, 0f)),
        ["velocity"] = (static effect => effect.SetVelocityLinearSpeedMultiplier(new(2f, 4f)), 1, new(2f, 2f)),
        ["velocity x"] = (static effect => effect.SetVelocityLinearSpeedX(-4f), 1, new(-1f, 0f)),
        ["scale"] = (static effect => effect.SetShapeScale(new(3f, 1f)), 1, new(3f, 0f)),
        ["scale x"] = (static effect => effect.SetShapeScaleX(5f), 1, new(5f, 0f)),
        ["position"] = (static effect => effect.SetShapePosition(new(1f, 2f)), 1, new(2f, 2f)),
        ["position x"] = (static effect => effect.SetShapePositionX(-1f), 1, new(0f, 0f)),
        ["rotation"] = (static effect => effect.SetShapeRotation(90f), 1, new(0f, 1f)),
        ["lifetime"] = (static effect => effect.SetStartLifeTime(0.2f), 0, default),
        ["burst"] = (static effect => effect.SetEmissionBurstCount(40), 40, new(1f, 0f)),
        ["cycles"] = (static effect => effect.SetEmissionCycles(4), 4, new(1f, 0f)),
        ["rate"] = (static effect => effect.SetEmissionCount(41f), 21, new(1f, 0f)),
        ["another layer"] = (static effect => effect.SetEmissionBurstCount(40, "smoke"), 1, new(1f, 0f)),
        ["short loop"] = (LoopQuickly, 3, new(1f, 0f)),
    };

    readonly GraphicsDevice _device = GraphicsDevice.WithoutWindow();
    /// <summary>
    /// The log callback throws, so a failure that the loop would only report fails the test.
    /// </summary>
    readonly GameLoop _loop = new(new ManualClock(), new Random(1), static (_, problem) => throw problem);

    public UParticlesTests()
    {
        _ = new WorldView(_loop, _device);
        Picture picture = new(_device.CreateTexture(32, 32)) { PixelsPerUnit = 32f };
        // Every picture name yields the same picture, except those ending in "/1", which yield
        // none.
        _ = new EffectLibrary(static _ => Spark, name => name.EndsWith("/1") ? null : picture);
    }

    public static TheoryData<string> Names => [.. _cases.Keys];

    public void Dispose()
    {
        _loop.Dispose();
        _device.Dispose();
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void ASetterChangesTheParticlesOfOnePlayerOnly(string name)
    {
        (Action<EffectPlayer> change, int count, Vector2 position) = _cases[name];
        EffectPlayer changed = AddPlayer();
        change(changed);
        List<Vector2> particles = PlayHalfASecond(changed);
        Assert.Equal(count, particles.Count);
        Assert.All(particles, particle => Assert.InRange(Vector2.Distance(particle, position), 0f, 0.01f));
        // A player added after the change still shows the single unchanged particle.
        Assert.Equal([Vector2.UnitX], PlayHalfASecond(AddPlayer()));
    }

    [Fact]
    public void SizeAngleAndThicknessReachNewParticles()
    {
        EffectPlayer effect = AddPlayer();
        effect.SetStart3DSize(new Vector2(2f, 6f));
        effect.SetStartRotation(90f);
        effect.SetShapeRadiusThikness(0.5f);
        effect.SetEmissionBurstCount(100);
        ParticleSample sample = effect.SampleParticle()!;
        // Only the ratio 6 / 2 = 3 is compared, so the check doesn't depend on the picture's own
        // scale.
        Assert.Equal((3f, 90f), (sample.Size.Y / sample.Size.X, sample.Angle));
        // A thickness of 0.5 spreads the particles over radii from 0.5 to 1, and the arc of 0
        // keeps them on the x axis. Among 100 of them the smallest x comes close to 0.5, and the
        // fixed seed makes the result repeatable.
        Assert.InRange(PlayHalfASecond(effect).Min(static particle => particle.X), 0.5f, 0.6f);
        Assert.Equal(((0f, 0f), (2f, 2f), (0f, 0f)), (effect.GetDelay(), effect.GetLifetime(), effect.GetEmissionRate()));
    }

    /// <summary>
    /// Loops begin at 0, 0.2 and 0.4 s, so three bursts have fired by half a second, and a life of
    /// 2 s keeps all three particles alive.
    /// </summary>
    static void LoopQuickly(EffectPlayer effect)
    {
        effect.SetDuration(0.2f);
        effect.SetLoop(true);
    }

    static EffectPlayer AddPlayer() => new GameObject("Spark").Add<EffectPlayer>(static player => player.Effect = "spark");

    /// <summary>
    /// Steps the player's effect directly with seed 1 and without running the game loop, so the
    /// clock has no influence. One step covers the whole time.
    /// </summary>
    static List<Vector2> PlayHalfASecond(EffectPlayer player)
    {
        RunningEffect effect = player.Customize();
        effect.Start(1, Matrix3x2.Identity);
        effect.Step(0.5f, Matrix3x2.Identity);
        Recorder recorder = new();
        effect.Draw(recorder, behind: false);
        return recorder.Positions;
    }

    /// <summary>
    /// Keeps the positions of drawn pictures and ignores bands, which Spark doesn't have.
    /// </summary>
    sealed class Recorder : IEffectCanvas
    {
        public List<Vector2> Positions { get; } = [];

        public float PixelSize => 0.01f;

        public void DrawPicture(int picture, in Matrix3x2 place, Color color) => Positions.Add(place.Translation);

        public void DrawBand(int? picture, bool isSoft, in BandLine from, in BandLine to)
        {
        }
    }
}
