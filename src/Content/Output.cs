using System.Text;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>
/// Holds the files of one maker in memory until it has finished. If the maker fails, nothing is written.
/// </summary>
/// <param name="packagingFingerprint">Fingerprint of the maker's <see cref="IMaker.PackagingCode"/>.</param>
/// <param name="oldParts">The parts of the last build whose files still exist, by name.</param>
sealed class Output(
    string source,
    string packagingFingerprint = "",
    IReadOnlyDictionary<string, BuildRecord>? oldParts = null
) : IOutput
{
    readonly Lock resultLock = new();
    readonly Dictionary<string, BuildRecord> parts = [];
    readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, PatchFileEntry> entries = new(StringComparer.Ordinal);

    public string Source => source;

    /// <summary>
    /// The files to write, by their paths relative to the output folder. Doesn't contain those of reused parts.
    /// </summary>
    public IReadOnlyDictionary<string, byte[]> Files => files;

    /// <summary>Number of files that were made. A file that is written to several folders counts once.</summary>
    public int Count { get; private set; }

    /// <summary>Total size of the files in <see cref="Count"/>, in bytes and before compression.</summary>
    public long Size { get; private set; }

    public void AddPatchFile(string path, byte[] content, bool onDemand = false)
    {
        var entry = new PatchFileEntry(path, content.Length, Hash.Compute(content)) { AcquireOnDemand = onDemand };
        var chunks = ChunkStream.Encode(content);
        // Compression has to save at least a tenth to be worth the time that players need to decompress the file.
        if (chunks.Length * 10L <= content.Length * 9L)
        {
            entry = entry with
            {
                Compressed = true,
                CompressedFileSize = chunks.Length,
                CompressedChecksum = Hash.Compute(chunks),
            };
            Store(OutputFolder.DownloadFolder + path + ChunkStream.Extension, chunks);
        }
        else
        {
            Store(OutputFolder.DownloadFolder + path, content);
        }
        if (!onDemand)
            Store(OutputFolder.InstalledFolder + path, content);
        lock (resultLock)
            entries.Add(path, entry);
        CountFile(content);
    }

    public void AddBuiltIn(string path, byte[] content)
    {
        Store($"{ContentFolders.BuiltInName}/{path}", content);
        CountFile(content);
    }

    public void AddImage(string path, byte[] content) => AddServed(ContentFolders.ImagesName, path, content);

    public void AddChart(string path, byte[] content) => AddServed(ContentFolders.ChartsName, path, content);

    public void AddOverview(string path, byte[] content) => Store($"overview/{path}", content);

    public void AddPart(string name, string fingerprint, Action<IOutput> make)
    {
        var inputs = $"{packagingFingerprint} {fingerprint}";
        if (oldParts?.GetValueOrDefault(name) is not { } part || part.Inputs != inputs)
        {
            var output = new Output(source);
            make(output);
            part = output.ToRecord(inputs);
            foreach (var (path, content) in output.files)
                Store(path, content);
            lock (resultLock)
            {
                Count += output.Count;
                Size += output.Size;
            }
        }
        lock (resultLock)
            parts.Add(name, part);
    }

    /// <summary>Returns the record of all files, including those of reused parts.</summary>
    /// <param name="inputs">Fingerprint of everything that the files were made from.</param>
    public BuildRecord ToRecord(string inputs)
    {
        var allFiles = files.Keys.Union(parts.Values.SelectMany(static part => part.Files));
        var allEntries = entries.Values.Concat(parts.Values.SelectMany(static part => part.ReadPatchList()));
        var patchList = PatchList.Write(allEntries.OrderBy(static entry => entry.FilePath, StringComparer.Ordinal));
        return new(
            inputs,
            [.. allFiles.Order(StringComparer.Ordinal)],
            Encoding.UTF8.GetString(patchList),
            parts.Count > 0 ? parts : null
        );
    }

    void AddServed(string folder, string path, byte[] content)
    {
        Store($"{ContentFolders.ServedName}/{folder}/{path}", content);
        CountFile(content);
    }

    void CountFile(byte[] content)
    {
        lock (resultLock)
        {
            Count++;
            Size += content.Length;
        }
    }

    void Store(string path, byte[] content)
    {
        lock (resultLock)
            if (!files.TryAdd(path, content))
                throw new InvalidDataException($"The file '{path}' is made twice. Each must have its own path.");
    }
}
