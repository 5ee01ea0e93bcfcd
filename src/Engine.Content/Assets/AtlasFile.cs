using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;

namespace Engine.Assets;

/// <summary>The sprites generated for one part of a rig. All have their origin at the drawing's upper left corner.</summary>
/// <param name="Contour">The part's silhouette, dilated by the rig's contour.</param>
/// <param name="Edge">The silhouette, dilated slightly to set the part off from those behind it.</param>
/// <param name="Glow">A blurred copy of the part's luminous areas.</param>
public sealed record PagePart(PagePicture Paint, PagePicture? Contour, PagePicture? Edge, PagePicture? Glow);

/// <summary>A stored atlas: a group of pages that are loaded together, and the table of the sprites on them.</summary>
public sealed class AtlasFile : IDisposable
{
    public const int PageWidth = 1024;
    public const int MaxPageHeight = 2048;

    /// <summary>Pages are stored in strips of this many rows, so that they can be decompressed in parallel.</summary>
    public const int StripHeight = 64;

    const int BytesOfStrip = PageWidth * StripHeight * Pixels.BytesPerPixel;

    [ThreadStatic]
    static byte[][]? _buffer;

    readonly Pack _pack;
    readonly Dictionary<string, PagePicture> _pictures = [];
    readonly ConcurrentQueue<Exception> _errors = [];
    Task<byte[][][]>? _reading;

    public AtlasFile(string path) : this(new Pack(path)) { }

    /// <summary>Reads the sprite table. A damaged pack gives an empty atlas.</summary>
    public AtlasFile(Pack pack)
    {
        _pack = pack;
        if (pack.Error != null)
        {
            _errors.Enqueue(pack.Error);
            return;
        }
        using BinaryReader reader = new(new MemoryStream(_pack.Read("pictures")), Encoding.UTF8);
        PageCount = reader.ReadInt32();
        PageHeight = reader.ReadInt32();
        int count = reader.ReadInt32();
        for (int i = 0; i < count; i++)
        {
            _pictures.Add(reader.ReadString(), PagePicture.Read(reader));
        }
    }

    public int PageCount { get; }

    /// <summary>The height of all its pages, a multiple of <see cref="StripHeight"/>. Each atlas has the height that wastes least.</summary>
    public int PageHeight { get; } = StripHeight;

    /// <summary>The read errors so far.</summary>
    public IReadOnlyCollection<Exception> Errors => _errors;

    /// <summary>The sprites, keyed by drawing path and part, such as "ui/icons/signs.svg#Lock".</summary>
    public IReadOnlyDictionary<string, PagePicture> Pictures => _pictures;

    /// <summary>
    /// Returns the sprites of a rig's slot, or null if it is empty. Slots that a skin does not change fall back to the default skin.
    /// </summary>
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

    /// <summary>Starts reading the pages in the background.</summary>
    public void Prepare()
    {
        _reading ??= Task.Run(ReadNow);
    }

    /// <summary>Returns the pixels by page and mip level: premultiplied RGBA, top row first. Damaged strips are replaced by a checkerboard.</summary>
    public byte[][][] ReadPages()
    {
        byte[][][] pages = _reading?.GetAwaiter().GetResult() ?? ReadNow();
        _reading = null;
        return pages;
    }

    /// <summary>
    /// Decodes the pages one by one into a shared buffer. It may be longer than a page, and is valid only during each call of the receiver.
    /// </summary>
    public void ReadPages(Action<int, byte[][]> receive)
    {
        byte[][][]? prepared = _reading == null ? null : ReadPages();
        for (int page = 0; page < PageCount; page++)
        {
            receive(page, prepared?[page] ?? ReadPage(page, _buffer ??= AllocatePage(MaxPageHeight)));
        }
    }

    public override string ToString()
    {
        return _pack.ToString();
    }

    public void Dispose()
    {
        _pack.Dispose();
    }

    /// <summary>Serializes an atlas into entries for <see cref="Pack.Write"/>.</summary>
    public static KeyValuePair<string, byte[]>[] Store(IReadOnlyList<byte[]> pages, IReadOnlyCollection<KeyValuePair<string, PagePicture>> pictures)
    {
        int stripsOfPage = pages.Count == 0 ? 1 : pages[0].Length / BytesOfStrip;
        KeyValuePair<string, byte[]>[] files = new KeyValuePair<string, byte[]>[1 + pages.Count * stripsOfPage];
        files[0] = new("pictures", StorePictures(pages.Count, stripsOfPage * StripHeight, pictures));
        Parallel.For(0, files.Length - 1, i =>
        {
            (int page, int strip) = Math.DivRem(i, stripsOfPage);
            ReadOnlySpan<byte> pixels = pages[page].AsSpan(strip * BytesOfStrip, BytesOfStrip);
            files[i + 1] = new(StripName(page, strip), Pixels.Compress(pixels, PageWidth, CompressionLevel.Fastest));
        });
        return files;
    }

    static byte[][] AllocatePage(int height)
    {
        return [.. Enumerable.Range(0, Mipmaps.Times + 1).Select(halvings => GC.AllocateUninitializedArray<byte>(height / StripHeight * BytesOf(halvings)))];
    }

    byte[][][] ReadNow() => [.. Enumerable.Range(0, PageCount).Select(page => ReadPage(page, AllocatePage(PageHeight)))];

    byte[][] ReadPage(int page, byte[][] sizes)
    {
        Parallel.For(0, PageHeight / StripHeight, strip =>
        {
            ReadStrip(StripName(page, strip), Strip(0));
            for (int halvings = 1; halvings <= Mipmaps.Times; halvings++)
            {
                Mipmaps.Halve(Strip(halvings - 1), PageWidth >> halvings - 1, Strip(halvings));
            }

            Span<byte> Strip(int halvings)
            {
                return sizes[halvings].AsSpan(strip * BytesOf(halvings), BytesOf(halvings));
            }
        });
        return sizes;
    }

    /// <summary>Returns the size of a strip at a mip level.</summary>
    static int BytesOf(int mipLevel)
    {
        return BytesOfStrip >> 2 * mipLevel;
    }

    void ReadStrip(string name, Span<byte> pixels)
    {
        try
        {
            Pixels.Expand(_pack.Read(name), pixels, PageWidth);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or KeyNotFoundException)
        {
            _errors.Enqueue(error);
            Placeholder.Paint(pixels, PageWidth);
        }
    }

    static byte[] StorePictures(int pages, int pageHeight, IReadOnlyCollection<KeyValuePair<string, PagePicture>> pictures)
    {
        using MemoryStream stored = new();
        using BinaryWriter writer = new(stored, Encoding.UTF8);
        writer.Write(pages);
        writer.Write(pageHeight);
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
