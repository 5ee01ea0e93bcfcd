#pragma warning disable RS0030 // What the game must not read is set here, to see that it doesn't.
namespace Brimquaver.Persistence.Tests;

/// <summary>A computer that writes -1.5 as ~1,5. Whatever is saved there has to be readable everywhere.</summary>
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
