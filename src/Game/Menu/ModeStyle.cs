namespace Brimquaver.Menu;

/// <summary>How the menu presents an adventure mode.</summary>
/// <param name="StartColor">The colour of the mode's light, and of its sparks when they appear.</param>
/// <param name="EndColor">The colour of its sparks when they fade.</param>
public sealed record ModeStyle(Color StartColor, Color EndColor, ButtonKind ButtonKind)
{
    static readonly ModeStyle _kNormal = new(Color.Parse("#A13DFF"), Color.Parse("#8100FF"), ButtonKind.Epic);
    static readonly ModeStyle _kHard = new(Color.Parse("#FF3D53"), Color.Parse("#FF0200"), ButtonKind.Danger);
    static readonly ModeStyle _kTurbo = new(Color.Parse("#3DFF43"), Color.Parse("#00FF14"), ButtonKind.Plain);

    public static ModeStyle Current => Adventure.I.Mode switch
    {
        Adventure.ModeType.HARD => _kHard,
        Adventure.ModeType.TURBO => _kTurbo,
        _ => _kNormal,
    };

    public static string CurrentTitle => Adventure.I.Mode switch
    {
        Adventure.ModeType.HARD => G.lang.gameModeHardTitle,
        Adventure.ModeType.TURBO => G.lang.gameModeTurboTitle,
        _ => G.lang.gameModeNormalTitle,
    };
}
