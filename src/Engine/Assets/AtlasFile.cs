using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;

namespace Engine.Assets;

/// <summary>What is made of a drawn part of a figure. All have the same origin: the upper left corner of the drawing.</summary>
/// <param name="Contour">Its shape, grown by the contour of the figure.</param>
/// <param name="Edge">Its shape, grown a little, to lift it off what lies below.</param>
/// <param name="Glow">A blurred copy of what is luminous in it.</param>
public sealed record PagePart(PagePicture Paint, PagePicture? Contour, PagePicture? Edge, PagePicture? Glow);

/// <summary>Pages of pixels that are loaded together, and the pictures on them.</summary>
public sealed class AtlasFile : IDisposable
{
    public const int PageSize = 1024;

    /// <summary>Pages are stored in strips, so that all cores can work at once.</summary>
    const int StripHeight = 256;

    const int StripsOfPage = PageSize / StripHeight;
    const int BytesOfStrip = PageSize * StripHeight * Pixels.BytesPerPixel;

    readonly Pack _pack;
    readonly Dictionary<string, PagePicture> _pictures = [];
    readonly ConcurrentQueue<Exception> _damages = [];
    Task<byte[][][]>? _reading;

    public AtlasFile(string path) : this(new Pack(path)) { }

    /// <summary>A damaged pack has no pictures.</summary>
    public AtlasFile(Pack pack)
    {
        _pack = pack;
        if (pack.Damage != null)
        {
            _damages.Enqueue(pack.Damage);
            return;
        }
        using BinaryReader reader = new(new MemoryStream(_pack.Read("pictures")), Encoding.UTF8);
        PageCount = reader.ReadInt32();
        int count = reader.ReadInt32();
        for (int i = 0; i < count; i++)
        {
            _pictures.Add(reader.ReadString(), PagePicture.Read(reader));
        }
    }

    public int PageCount { get; }

    /// <summary>What could not be read of the pages so far.</summary>
    public IReadOnlyCollection<Exception> Damages => _damages;

    /// <summary>By the path and the part of their drawing: "ui/icons/signs.svg#Lock".</summary>
    public IReadOnlyDictionary<string, PagePicture> Pictures => _pictures;

    /// <summary>The pictures of a slot of a rig, or none for a bare one. A skin brings its own only where it differs from the plain figure.</summary>
    public PagePart? FindPart(string rig, string skin, string slot)
    {
        string name = PartName(rig, skin, slot);
        if (!_pictures.TryGetValue(name, out PagePicture? paint))
        {
            return skin.Length > 0 ? FindPart(rig, "", slot) : null;
        }
        return paint.Pieces.Length == 0 ? null : new PagePart(paint, Find("contour"), Find("edge"), Find("glow"));

        PagePicture? Find(string kind)
        {
            return _pictures.GetValueOrDefault($"{name}:{kind}");
        }
    }

    public static string PartName(string rig, string skin, string slot)
    {
        return $"{rig}@{skin}#{slot}";
    }

    /// <summary>Lets other threads read the pages while the caller does something else.</summary>
    public void Prepare()
    {
        _reading ??= Task.Run(ReadNow);
    }

    /// <summary>
    /// All pages, each in its full size and then halved again and again. Premultiplied pixels, row by row from the top: red, green, blue,
    /// alpha. Checks stand in for what is damaged.
    /// </summary>
    public byte[][][] ReadPages()
    {
        byte[][][] pages = _reading?.GetAwaiter().GetResult() ?? ReadNow();
        _reading = null;
        return pages;
    }

    public override string ToString()
    {
        return _pack.ToString();
    }

    public void Dispose()
    {
        _pack.Dispose();
    }

    /// <summary>The files of a group for <see cref="Pack.Write"/>.</summary>
    public static KeyValuePair<string, byte[]>[] Store(IReadOnlyList<byte[]> pages, IReadOnlyCollection<KeyValuePair<string, PagePicture>> pictures)
    {
        KeyValuePair<string, byte[]>[] files = new KeyValuePair<string, byte[]>[1 + pages.Count * StripsOfPage];
        files[0] = new("pictures", StorePictures(pages.Count, pictures));
        Parallel.For(0, files.Length - 1, i =>
        {
            (int page, int strip) = Math.DivRem(i, StripsOfPage);
            ReadOnlySpan<byte> pixels = pages[page].AsSpan(strip * BytesOfStrip, BytesOfStrip);
            files[i + 1] = new(StripName(page, strip), Pixels.Compress(pixels, PageSize, CompressionLevel.Fastest));
        });
        return files;
    }

    byte[][][] ReadNow()
    {
        byte[][][] pages = new byte[PageCount][][];
        for (int i = 0; i < PageCount; i++)
        {
            pages[i] = [.. Enumerable.Range(0, Mipmaps.Times + 1).Select(static halvings => GC.AllocateUninitializedArray<byte>(StripsOfPage * BytesOf(halvings)))];
        }
        Parallel.For(0, PageCount * StripsOfPage, i =>
        {
            (int page, int strip) = Math.DivRem(i, StripsOfPage);
            ReadStrip(StripName(page, strip), Strip(0));
            for (int halvings = 1; halvings <= Mipmaps.Times; halvings++)
            {
                Mipmaps.Halve(Strip(halvings - 1), PageSize >> halvings - 1, Strip(halvings));
            }

            Span<byte> Strip(int halvings)
            {
                return pages[page][halvings].AsSpan(strip * BytesOf(halvings), BytesOf(halvings));
            }
        });
        return pages;
    }

    /// <summary>Of a strip that was halved so often.</summary>
    static int BytesOf(int halvings)
    {
        return BytesOfStrip >> 2 * halvings;
    }

    void ReadStrip(string name, Span<byte> pixels)
    {
        try
        {
            Pixels.Expand(_pack.Read(name), pixels, PageSize);
        }
        catch (Exception damage) when (damage is IOException or InvalidDataException or KeyNotFoundException)
        {
            _damages.Enqueue(damage);
            Placeholder.Paint(pixels, PageSize);
        }
    }

    static byte[] StorePictures(int pages, IReadOnlyCollection<KeyValuePair<string, PagePicture>> pictures)
    {
        using MemoryStream stored = new();
        using BinaryWriter writer = new(stored, Encoding.UTF8);
        writer.Write(pages);
        writer.Write(pictures.Count);
        foreach ((string name, PagePicture picture) in pictures)
        {
            writer.Write(name);
            picture.Write(writer);
        }
        return stored.ToArray();
    }

    static string StripName(int page, int strip)
    {
        return $"page {page}, strip {strip}";
    }
}
