using System.Reflection;
using Concentus;
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Building;

/// <summary>Hashes of the code and libraries that build each kind of asset. They are part of the cache keys.</summary>
static class ToolVersion
{
    static readonly string _graphicsLibraries = $"{VersionOf(typeof(SKCanvas))} {VersionOf(typeof(SKSvg))}";

    public static string Sounds { get; } = $"{HashSources("sounds")} {VersionOf(typeof(OpusCodecFactory))}";

    public static string Packs { get; } = HashSources("packs");

    public static string Pictures { get; } = $"{HashSources("pictures")} {Packs} {_graphicsLibraries}";

    /// <summary>The version for baked scenes, which also depend on the animation code.</summary>
    public static string Scenes { get; } = $"{HashSources("scenes")} {Pictures}";

    /// <summary>Returns the trimmed lines of C# source without blank lines and comment lines, which cannot affect the output.</summary>
    public static IEnumerable<string> CodeLines(string source)
    {
        return source.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Where(line => !line.StartsWith("//", StringComparison.Ordinal));
    }

    static string VersionOf(Type type)
    {
        return type.Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";
    }

    /// <summary>Hashes the source files that the project file embeds for a tool.</summary>
    static string HashSources(string tool)
    {
        IEnumerable<string> files = typeof(ToolVersion).Assembly.GetManifestResourceNames()
            .Where(name => name.StartsWith($"sources/{tool}/", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        return Recipe.KeyOf(tool, files.Select(Resource.Read).SelectMany(CodeLines));
    }
}
