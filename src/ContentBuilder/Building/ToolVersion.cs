using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Concentus;
using SkiaSharp;
using Svg.Skia;

namespace ContentBuilder.Building;

/// <summary>The code that makes a kind of piece, as a part of its key: other code may make other bytes of the same source.</summary>
static class ToolVersion
{
    static readonly string _painters = $"{VersionOf(typeof(SKCanvas))} {VersionOf(typeof(SKSvg))}";

    public static string Sounds { get; } = $"{TextOf("sounds")} {VersionOf(typeof(OpusCodecFactory))}";

    public static string Packs { get; } = TextOf("packs");

    public static string Pictures { get; } = $"{TextOf("pictures")} {Packs} {_painters}";

    /// <summary>Composed pictures. They also pose figures.</summary>
    public static string Scenes { get; } = $"{TextOf("scenes")} {Pictures}";

    static string VersionOf(Type part)
    {
        return part.Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";
    }

    static string TextOf(string craft)
    {
        using IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string name in typeof(ToolVersion).Assembly.GetManifestResourceNames().Where(name => name.StartsWith($"craft/{craft}/")).Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Resource.Read(name)));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 8));
    }
}
