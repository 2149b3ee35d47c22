using System.Text;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>Writes the files of one maker to their places, and remembers them.</summary>
sealed class Output(string source, string target) : IOutput
{
    readonly Lock guard = new();
    readonly SortedSet<string> files = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, PatchFileEntry> entries = new(StringComparer.Ordinal);
    readonly SortedSet<string> missing = new(StringComparer.Ordinal);

    public string Source => source;

    /// <summary>How many files were made, and their bytes: each once, in how many places it may lie.</summary>
    public int Count { get; private set; }
    public long Size { get; private set; }

    public void AddPatchFile(string path, byte[] content, bool onDemand = false)
    {
        var entry = new PatchFileEntry(path, content.Length, Hash.Of(content)) { AcquireOnDemand = onDemand };
        var chunks = ChunkStream.Encode(content);
        if (chunks.Length * 10L <= content.Length * 9L) // less than that isn't worth the unpacking
        {
            entry = entry with { Compressed = true, CompressedFileSize = chunks.Length, CompressedChecksum = Hash.Of(chunks) };
            Write(PatchFolder.Served + path + ChunkStream.Extension, chunks);
        }
        else
        {
            Write(PatchFolder.Served + path, content);
        }
        if (!onDemand) Write(PatchFolder.Installed + path, content);
        lock (guard) entries.Add(path, entry);
        Add(content);
    }

    public void AddBuiltIn(string path, byte[] content)
    {
        Write($"{ContentFolders.BuiltInName}/{path}", content);
        Add(content);
    }

    public void AddImage(string path, byte[] content)
    {
        Write($"{ContentFolders.ServedName}/{ContentFolders.ImagesName}/{path}", content);
        Add(content);
    }

    public void AddPage(string path, byte[] content) => Write($"overview/{path}", content);

    public void Miss(string what)
    {
        lock (guard) missing.Add(what);
    }

    public Work ToWork(string inputs) => new(inputs, [.. files], Encoding.UTF8.GetString(PatchList.Write(entries.Values)), [.. missing]);

    void Add(byte[] content)
    {
        lock (guard) (Count, Size) = (Count + 1, Size + content.Length);
    }

    void Write(string path, byte[] content)
    {
        lock (guard)
            if (!files.Add(path)) throw new InvalidDataException($"'{path}' is made twice.");
        var file = Path.Combine(target, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }
}
