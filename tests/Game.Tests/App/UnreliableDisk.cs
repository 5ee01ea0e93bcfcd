namespace Brimquaver.App.Tests;

/// <summary>An in-memory disk that can be full, or refuse to open or replace one file.</summary>
sealed class UnreliableDisk(Dictionary<string, byte[]> files) : IFiles
{
    public Dictionary<string, byte[]> Files { get; } = new(files);

    public bool IsFull { get; set; }

    public string? BlockedPath { get; set; }

    /// <summary>The file that another program is reading. Like Windows, the disk refuses to replace it meanwhile.</summary>
    public string? PathInUse { get; set; }

    /// <summary>After how many refusals the other program closes the file.</summary>
    public int RefusalsLeft { get; set; } = int.MaxValue;

    public bool Exists(string path) => Files.ContainsKey(path);

    public List<string> List(string folder) => [.. Files.Keys.Where(path => Path.GetDirectoryName(path) == folder)];

    public byte[]? Read(string path, int maxSize) => path == BlockedPath ? throw new IOException("In use.") : Files.GetValueOrDefault(path);

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        Files[path] = IsFull && content.Length > 0 ? throw new IOException("No space left.") : content.ToArray();
    }

    public void Replace(string path, string replaced)
    {
        if (replaced == PathInUse && RefusalsLeft-- > 0)
        {
            throw new UnauthorizedAccessException("In use.");
        }
        Files[replaced] = Files[path];
        Files.Remove(path);
    }

    public void Delete(string path) => Files.Remove(path);
}
