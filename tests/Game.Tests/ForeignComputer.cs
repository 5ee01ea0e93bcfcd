using System.Reflection;
using Xunit.Sdk;

#pragma warning disable RS0030 // What the game must not read is set here, to see that it doesn't.

namespace Brimquaver.Tests;

/// <summary>Runs a test on a computer that writes 1.234,5 and an unusual minus: no text of the game may show it.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
sealed class ForeignComputerAttribute : BeforeAfterTestAttribute
{
    CultureInfo _usual = CultureInfo.InvariantCulture;

    public override void Before(MethodInfo methodUnderTest)
    {
        _usual = CultureInfo.CurrentCulture;
        CultureInfo culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.NumberDecimalSeparator = ",";
        culture.NumberFormat.NumberGroupSeparator = ".";
        culture.NumberFormat.NegativeSign = "−";
        CultureInfo.CurrentCulture = culture;
    }

    public override void After(MethodInfo methodUnderTest)
    {
        CultureInfo.CurrentCulture = _usual;
    }
}
