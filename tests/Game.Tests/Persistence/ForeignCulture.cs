#pragma warning disable RS0030 // CurrentCulture is banned in the game; it is set here to prove that the game ignores it.
namespace Brimquaver.Persistence.Tests;

/// <summary>Switches to a culture that writes -1.5 as ~1,5 until disposed, to check that saves do not depend on the culture.</summary>
sealed class ForeignCulture : IDisposable
{
    readonly CultureInfo _previous = CultureInfo.CurrentCulture;

    public ForeignCulture()
    {
        CultureInfo culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.NegativeSign = "~";
        culture.NumberFormat.NumberDecimalSeparator = ",";
        CultureInfo.CurrentCulture = culture;
    }

    public void Dispose()
    {
        CultureInfo.CurrentCulture = _previous;
    }
}
