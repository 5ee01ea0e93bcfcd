/*
 * Starts 200 effects, 25 of each name, and returns the median cost of 300 frames in which they are
 * played and drawn. A manual clock advances each frame by exactly 1/60 second, so the load does
 * not depend on the machine's speed.
 */
namespace Bench;

/// <summary>The effects of the busiest possible fight, all playing at once. Each restarts when it ends.</summary>
static class EffectCrowd
{
    const int Effects = 200;

    static readonly string[] _names = ["hit_orange", "ash_attack", "enemy_burst", "lost_health", "super_mania", "squid_sphere", "dash", "witch_orbs"];

    public static double Measure()
    {
        ManualClock clock = new();
        using GraphicsDevice device = GraphicsDevice.WithoutWindow(1920, 1080);
        using GameHost game = new(device, new GameOptions(Path.Combine(AppContext.BaseDirectory, "content")) { Clock = clock, Seed = 1 });
        for (int i = 0; i < Effects; i++)
        {
            EffectPlayer effect = new GameObject("Effect").Add<EffectPlayer>(effect => effect.Effect = _names[i % _names.Length]);
            // The second division is fractional, so effect 45 lies at (5, 2.25).
            effect.Transform.Position = new Vector2(i % 20, i / 20f);
            effect.Ended += effect.Play;
            effect.Play();
        }
        return Meter.Median(300, () =>
        {
            clock.Play(game.Loop, 1 / 60.0);
            game.Draw();
            device.EndFrame();
        });
    }
}
