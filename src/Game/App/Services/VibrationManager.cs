namespace Brimquaver.App;

/// <summary>Plays short vibrations while the player's setting allows them. A desktop computer ignores them.</summary>
public sealed class VibrationManager
{
    public enum VibrationType
    {
        SWIFT = 0,
        MEDIUM = 1,
    }

    [field: ThreadStatic]
    public static VibrationManager I => field ??= new VibrationManager();

    /// <summary>The platform's vibration call, or null where there is no motor.</summary>
    public Action<Vibration>? Motor { get; set; }

    public void Vibrate(VibrationType vibrationType)
    {
        if (Motor != null && Settings.I.isVibration.Get())
        {
            Motor(vibrationType switch
            {
                VibrationType.SWIFT => new Vibration(100, 80),
                VibrationType.MEDIUM => new Vibration(175, 175),
                _ => new Vibration(50, 128),
            });
        }
    }
}

/// <summary>One vibration pulse.</summary>
/// <param name="Strength">From 1 to 255.</param>
public readonly record struct Vibration(int Milliseconds, int Strength);
