/*
 * Swaps the current culture around a test: Before saves the old culture and installs an altered
 * copy of the invariant one, and After puts the saved one back. Code that formats numbers without
 * naming a culture then produces different text, and the test's comparisons fail.
 */
using System.Reflection;
using Xunit.Sdk;

#pragma warning disable RS0030 // CurrentCulture is banned in the game; it is set here to prove that the game ignores it.

namespace Brimquaver.Tests;

/// <summary>Runs a test in a culture that writes 1.234,5 and an unusual minus sign, to catch culture-dependent formatting.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
sealed class WithForeignCultureAttribute : BeforeAfterTestAttribute
{
    CultureInfo _previous = CultureInfo.InvariantCulture;

    public override void Before(MethodInfo methodUnderTest)
    {
        _previous = CultureInfo.CurrentCulture;
        // The invariant culture is read-only, so its number format can be changed only on a clone.
        CultureInfo culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.NumberDecimalSeparator = ",";
        culture.NumberFormat.NumberGroupSeparator = ".";
        culture.NumberFormat.NegativeSign = "−";
        CultureInfo.CurrentCulture = culture;
    }

    public override void After(MethodInfo methodUnderTest)
    {
        // Restores the culture so that it does not leak into later tests.
        CultureInfo.CurrentCulture = _previous;
    }
}
