/*
 * Writes the content packs that tests load in place of the game's own, and opens them. The static
 * constructor runs once, before the first call of Open, and builds the index, data, sounds, music
 * and sprite pages in one folder. Each call of Open then returns a new GameContent over that same
 * folder. The addresses in the constants must match the index entries, and those must match the
 * names inside the packs.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>
/// A small content pack with the game's texts, levels and a few rigs. A bell, a gong and a lamp stand in for sounds, music and sprites.
/// </summary>
static class TestContent
{
    public const string Bell = "Assets/Audio/SFX/Bell.wav";
    public const string Gong = "Assets/Audio/Music/Gong.wav";
    public const string Lamp = "Assets/Textures/Lamp.png";

    static readonly string[] LoadingScreenParts = ["left", "top", "right", "mend", "soul"];
    static readonly string[] FrameSounds =
    [
        "ui_tap", "cover_close", "cover_open", "logo_quaver", "logo_break", "logo_light",
        "logo_letter_1", "logo_letter_2", "logo_letter_3", "logo_letter_4", "logo_letter_5", "logo_mended",
    ];

    static readonly string Source = Path.Combine(AppContext.BaseDirectory, "authored");
    static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "packs")).FullName;

    static TestContent()
    {
        AddressIndex index = new();
        index.Add(Bell, [new AssetRef(AssetKind.Sound, "bell", "", [])]);
        index.Add(Gong, [new AssetRef(AssetKind.Music, "gong", "", [])]);
        index.Add(Lamp, [new AssetRef(AssetKind.Picture, "things/lamp.svg", "", ["things"])]);
        Dictionary<string, byte[]> data = [];
        foreach (string file in Directory.EnumerateFiles(Source, "*.json", SearchOption.AllDirectories))
        {
            // Names use forward slashes on each platform, because the prefix test below and the
            // lookups depend on them.
            string name = Path.GetRelativePath(Source, file).Replace('\\', '/');
            if (name.StartsWith("Assets/"))
            {
                index.Add(name, [new AssetRef(AssetKind.Level, name, "", [])]);
            }
            // Levels keep their full address as the key, while other files lose the extension:
            // "heroes/ash.json" is stored as "heroes/ash", the form in which a test names a rig.
            data.Add(name.StartsWith("Assets/") ? name : Path.ChangeExtension(name, null), File.ReadAllBytes(file));
        }
        // The index is stored only now, after the loop has added the levels; an entry added later
        // would be missing from the pack.
        data.Add(GameContent.IndexName, index.Store());
        data.Add(GameContent.GroupsName, """{"title/cover.svg":"title"}"""u8.ToArray());
        Write(GameContent.DataFile, data);
        Dictionary<string, byte[]> sounds = FrameSounds.ToDictionary(static sound => sound, static _ => Clips.MakeFile(0.1f));
        // The index knows one sound "bell", and the pack holds two takes of it whose lengths tell
        // them apart.
        sounds["bell_1"] = Clips.MakeFile(0.1f);
        sounds["bell_2"] = Clips.MakeFile(0.2f);
        Write(GameContent.SoundFile, sounds);
        Write(GameContent.MusicFile, new() { ["gong"] = Clips.MakeFile(0.3f) });
        WritePages("things", "things/lamp.svg");
        // Each part of the cover is a picture of its own, named by a fragment such as
        // "title/cover.svg#left".
        WritePages("title", [.. LoadingScreenParts.Select(static part => $"title/cover.svg#{part}")]);
    }

    public static GameContent Open() => new(Folder);

    /// <summary>
    /// Writes an atlas in which each sprite is 512 x 256 pixels at 2 pixels per unit. Only its lower half is stored, in two pieces.
    /// </summary>
    static void WritePages(string group, params string[] pictures)
    {
        // The left piece fills columns 4 to 260 of the page and the right one starts at 264, so 4
        // pixels separate them. In the picture they meet at column 256, and Top 128 puts both into
        // the lower half.
        PagePiece left = new(Page: 0, X: 4, Y: 4, Width: 256, Height: 128, Left: 0, Top: 128);
        PagePiece right = left with { X = 264, Left = 256 };
        PagePicture picture = new([left, right], Width: 512, Height: 256, PixelsPerUnit: 2f, default);
        byte[] page = new byte[AtlasFile.PageWidth * 256 * Pixels.BytesPerPixel];
        // All names share one place on the page, since the tests need the layout and not distinct
        // images.
        KeyValuePair<string, PagePicture>[] places = [.. pictures.Select(name => KeyValuePair.Create(name, picture))];
        Write(group + GameContent.PageExtension, new(AtlasFile.Store([page], places)));
    }

    static void Write(string file, Dictionary<string, byte[]> content)
    {
        Pack.Write(Path.Combine(Folder, file), key: "", content);
    }
}
