namespace Brimquaver.App.Tests;

/// <summary>An in-memory disk that can be full or refuse to open one file.</summary>
sealed class UnreliableDisk(Dictionary<string, byte[]> files) : IFiles
{
    public Dictionary<string, byte[]> Files { get; } = new(files);

    public bool IsFull { get; set; }

    public string? BlockedPath { get; set; }

    public bool Exists(string path) => Files.ContainsKey(path);

    public List<string> List(string folder) => [.. Files.Keys.Where(path => Path.GetDirectoryName(path) == folder)];

    public byte[]? Read(string path, int maxSize) => path == BlockedPath ? throw new IOException("In use.") : Files.GetValueOrDefault(path);

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        Files[path] = IsFull && content.Length > 0 ? throw new IOException("No space left.") : content.ToArray();
    }

    public void Replace(string path, string replaced)
    {
        Files[replaced] = Files[path];
        Files.Remove(path);
    }

    public void Delete(string path) => Files.Remove(path);
}
