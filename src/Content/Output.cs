using System.Text;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>Holds the files of one maker until all are made: one that fails half-way leaves no trace.</summary>
/// <param name="packing">Changes with the code that turns origins into files.</param>
/// <param name="before">The parts of the last time whose files are still there.</param>
sealed class Output(string source, string packing = "", IReadOnlyDictionary<string, Work>? before = null) : IOutput
{
    readonly Lock guard = new();
    readonly Dictionary<string, Work> parts = [];
    readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, PatchFileEntry> entries = new(StringComparer.Ordinal);

    public string Source => source;

    /// <summary>What was made this time, by the places below the made folder.</summary>
    public IReadOnlyDictionary<string, byte[]> Files => files;

    /// <summary>How many files were made, and their bytes: each once, in how many places it may lie.</summary>
    public int Count { get; private set; }
    public long Size { get; private set; }

    public void AddPatchFile(string path, byte[] content, bool onDemand = false)
    {
        var entry = new PatchFileEntry(path, content.Length, Hash.Of(content)) { AcquireOnDemand = onDemand };
        var chunks = ChunkStream.Encode(content);
        if (chunks.Length * 10L <= content.Length * 9L) // less than that isn't worth the unpacking
        {
            entry = entry with
            {
                Compressed = true,
                CompressedFileSize = chunks.Length,
                CompressedChecksum = Hash.Of(chunks),
            };
            Put(MadeFolder.Served + path + ChunkStream.Extension, chunks);
        }
        else
        {
            Put(MadeFolder.Served + path, content);
        }
        if (!onDemand)
            Put(MadeFolder.Installed + path, content);
        lock (guard)
            entries.Add(path, entry);
        Add(content);
    }

    public void AddBuiltIn(string path, byte[] content)
    {
        Put($"{ContentFolders.BuiltInName}/{path}", content);
        Add(content);
    }

    public void AddImage(string path, byte[] content) => AddServed(ContentFolders.ImagesName, path, content);

    public void AddChart(string path, byte[] content) => AddServed(ContentFolders.ChartsName, path, content);

    public void AddPage(string path, byte[] content) => Put($"overview/{path}", content);

    public void AddPart(string name, string origin, Action<IOutput> make)
    {
        var inputs = $"{packing} {origin}";
        if (before?.GetValueOrDefault(name) is not { } part || part.Inputs != inputs)
        {
            var output = new Output(source);
            make(output);
            part = output.ToWork(inputs);
            foreach (var (path, content) in output.files)
                Put(path, content);
            lock (guard)
                (Count, Size) = (Count + output.Count, Size + output.Size);
        }
        lock (guard)
            parts.Add(name, part);
    }

    public Work ToWork(string inputs)
    {
        var list = entries
            .Values.Concat(parts.Values.SelectMany(static part => part.ReadList()))
            .OrderBy(static entry => entry.FilePath, StringComparer.Ordinal);
        return new(
            inputs,
            [.. files.Keys.Union(parts.Values.SelectMany(static part => part.Files)).Order(StringComparer.Ordinal)],
            Encoding.UTF8.GetString(PatchList.Write(list)),
            parts.Count > 0 ? parts : null
        );
    }

    void AddServed(string folder, string path, byte[] content)
    {
        Put($"{ContentFolders.ServedName}/{folder}/{path}", content);
        Add(content);
    }

    void Add(byte[] content)
    {
        lock (guard)
            (Count, Size) = (Count + 1, Size + content.Length);
    }

    void Put(string path, byte[] content)
    {
        lock (guard)
            if (!files.TryAdd(path, content))
                throw new InvalidDataException($"'{path}' is made twice.");
    }
}
