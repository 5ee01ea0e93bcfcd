/*
 * Feeds damaged packs, atlases and rigs to their readers and checks which failures are logged and
 * which are thrown. xUnit creates an instance for each test case, so each has its own temporary
 * file and error text. The loop built in the constructor writes to that text, which the tests then
 * read back. Dispose stops the loop and deletes the file.
 */
namespace Engine.Assets.Tests;

/// <summary>Loading corrupt and missing content files.</summary>
public sealed class CorruptContentTests : IDisposable
{
    readonly string _file = Path.GetTempFileName();
    readonly StringWriter _errors = new();
    readonly GameLoop _loop;

    public CorruptContentTests()
    {
        _loop = new GameLoop(new ManualClock(), log: new ErrorLog(_errors).Write);
    }

    public void Dispose()
    {
        _loop.Dispose();
        File.Delete(_file);
    }

    [Fact]
    public void ACorruptAtlasPageIsLoggedAndTheOthersLoad()
    {
        // The sprite lies on page 1, the page that stays intact, so the atlas must still find it.
        PagePicture picture = new([new PagePiece(Page: 1, X: 4, Y: 4, Width: 8, Height: 8, Left: 0, Top: 0)], 8, 8, 1f, default);
        Dictionary<string, byte[]> files = new(AtlasFile.Store([MakePage(200), MakePage(100)], [new("hat.svg#hat", picture)]));
        // Only this strip is damaged. The first strip of page 0 must still hold 200, and page 1
        // must hold 100 throughout.
        files["page 0, strip 1"] = [1, 2, 3];
        Pack.Write(_file, "", files);

        using AtlasFile group = new(_file);
        byte[][][] pages = group.ReadPages();
        Assert.Single(group.Errors);
        Assert.All(pages[1], static size => Assert.All(size, static value => Assert.Equal(100, value)));
        Assert.Equal(200, pages[0][0][0]);

        using SpriteAtlas atlas = new(GraphicsDevice.WithoutWindow(), group);
        atlas.Pin();
        Assert.NotNull(atlas.Find("hat.svg#hat"));
        Assert.StartsWith($"error: {Path.GetFileName(_file)}: ", _errors.ToString());
    }

    /// <summary>Reading a mapped range beyond the end of its file would end the process.</summary>
    [Fact]
    public void ATruncatedEntryIsNotMapped()
    {
        Pack.Write(_file, "", [new("bell", new byte[10000])]);
        // Cutting 9000 bytes from an entry of 10000 still lets the pack open, so the exception has
        // to come from Map.
        File.WriteAllBytes(_file, File.ReadAllBytes(_file)[..^9000]);
        using Pack pack = new(_file);
        Assert.Throws<EndOfStreamException>(() => pack.Map("bell"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("no pack at all")]
    public void AnUnreadableAtlasIsLoggedAndEmpty(string what)
    {
        // In the "missing" case this file is written but not opened; the atlas gets a path without
        // a file instead.
        File.WriteAllText(_file, what);
        using SpriteAtlas atlas = new(GraphicsDevice.WithoutWindow(), new AtlasFile(Pack.OpenOptional(what == "missing" ? "nowhere.pages" : _file)));
        atlas.Pin();
        Assert.Null(atlas.Find("hat.svg#hat"));
        Assert.Single(_errors.ToString().TrimEnd().Split('\n'));
    }

    /// <summary>
    /// The texts are empty, have a number where the art's name belongs, or have two bones that
    /// refer to each other in a circle.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{ \"art\": 5 }")]
    [InlineData("{ \"art\": \"a.svg\", \"feet\": [0, 0], \"bones\": { \"a\": [\"b\", 0, 0], \"b\": [\"a\", 0, 0] }, \"slots\": [], \"animations\": {} }")]
    public void ABrokenRigThrowsWithItsName(string text)
    {
        InvalidDataException error = Assert.Throws<InvalidDataException>(() => RigReader.Read("heroes/ash", text));
        Assert.Contains("heroes/ash", error.Message);
    }

    /// <summary>A callback that fails in every frame must not flood the log.</summary>
    [Fact]
    public void ARepeatedErrorIsLoggedOnceOnOneLine()
    {
        for (int frame = 0; frame < 3; frame++)
        {
            // Each round creates a new exception, so a repeat can't be recognised by its
            // reference. The line break in the message must become a space.
            _loop.Report("sounds/hit", new InvalidDataException("It is damaged.\nBuild it anew."));
        }
        Assert.Equal($"error: sounds/hit: It is damaged. Build it anew.{Environment.NewLine}", _errors.ToString());
    }

    /// <summary>
    /// Gives each byte the same value, so a test can check any part of the page against one number.
    /// </summary>
    static byte[] MakePage(byte value)
    {
        byte[] page = new byte[AtlasFile.PageWidth * 256 * Pixels.BytesPerPixel];
        Array.Fill(page, value);
        return page;
    }
}
