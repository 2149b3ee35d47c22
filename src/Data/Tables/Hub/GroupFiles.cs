namespace Velmora.Data;

/// <summary>The files of one table group. Its packs are mounted until this is disposed.</summary>
public sealed class GroupFiles : IDisposable
{
    public const string StoredExtension = ".bsv";
    public const string CsvExtension = ".csv";
    public const string PackExtension = ".fpk";

    readonly TableSource source;
    readonly Dictionary<string, int> packs = [];

    internal GroupFiles(TableSource source, string group)
    {
        this.source = source;
        if (source.Format != TableFormat.Packs)
            return;
        try
        {
            foreach (var pack in new[] { group, $"{group}_{TableSource.Language}" })
                packs[pack] = Mount(pack + PackExtension);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>
    /// The bytes of a table such as "Shop/vl2_bt_shop", and whether they are a stored table or its text. Null when
    /// there is none.
    /// </summary>
    public byte[]? Read(string table, out bool isStored)
    {
        isStored = source.Format != TableFormat.Csv;
        switch (source.Format)
        {
            case TableFormat.Packs:
                var (pack, path) = TableSource.GetLocation(table);
                return VirtualFileSystem.LoadFileBytesFromUri(
                    $"{FPKFile.Protocol}{packs.GetValueOrDefault(pack, -1)}:/{path}{StoredExtension}"
                );
            case TableFormat.Files:
                return ReadFile($"{source.Folder}/{table}{StoredExtension}")
                    ?? ReadFile($"{TableSource.BuiltIn.Folder}/{table}{StoredExtension}");
            default:
                var twin = $"{source.Folder}/{table}{StoredExtension}";
                isStored = BCCFile.CheckValidFile(twin);
                return ReadFile(isStored ? twin : $"{source.Folder}/{table}{CsvExtension}");
        }
    }

    public void Dispose()
    {
        foreach (int pack in packs.Values)
            VirtualFileSystem.UnmountFpk(pack);
    }

    /// <summary>
    /// The built-in pack is for want of another, and not in place of a damaged one, which would then never be mended.
    /// </summary>
    int Mount(string pack)
    {
        var path = $"{source.Folder}/{pack}";
        if (!File.Exists(path))
            path = $"{TableSource.BuiltIn.Folder}/{pack}";
        int id = VirtualFileSystem.MountFpkFromUri(path);
        return id >= 0 || !File.Exists(path) ? id : throw new TableException(pack, $"the file '{path}' is damaged.");
    }

    static byte[]? ReadFile(string path) => VirtualFileSystem.LoadFileBytesFromUri(QFLU.FallbackLanguage(path));
}
