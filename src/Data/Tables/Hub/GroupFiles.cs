namespace Velmora.Data;

/// <summary>Reads the files of one table group. Its packs stay mounted until this object is disposed.</summary>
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

    /// <summary>Returns the file of a table such as "Shop/vl2_bt_shop", or null if it doesn't exist.</summary>
    /// <param name="table">Name of the table, which begins with that of its group.</param>
    /// <param name="isStored">Whether the file is a stored table. Otherwise, it is the CSV form.</param>
    public byte[]? Read(string table, out bool isStored)
    {
        var storedPath = $"{source.Folder}/{table}{StoredExtension}";
        switch (source.Format)
        {
            case TableFormat.Packs:
                isStored = true;
                return ReadFromPack(table);
            case TableFormat.Files:
                isStored = true;
                return ReadFile(storedPath) ?? ReadFile($"{TableSource.BuiltIn.Folder}/{table}{StoredExtension}");
            default:
                isStored = BCCFile.CheckValidFile(storedPath);
                return ReadFile(isStored ? storedPath : $"{source.Folder}/{table}{CsvExtension}");
        }
    }

    public void Dispose()
    {
        foreach (int pack in packs.Values)
            VirtualFileSystem.UnmountFpk(pack);
    }

    /// <summary>
    /// Mounts a pack and returns its ID, which is negative if there is no such pack. The pack that comes with the
    /// program replaces a missing one, but not a damaged one: the damage would never be noticed and repaired.
    /// </summary>
    int Mount(string fileName)
    {
        var path = $"{source.Folder}/{fileName}";
        if (!File.Exists(path))
            path = $"{TableSource.BuiltIn.Folder}/{fileName}";
        int id = VirtualFileSystem.MountFpkFromUri(path);
        return id >= 0 || !File.Exists(path)
            ? id
            : throw new TableException(fileName, $"the file '{path}' is damaged.");
    }

    byte[]? ReadFromPack(string table)
    {
        var (pack, path) = TableSource.GetLocation(table);
        int packId = packs.GetValueOrDefault(pack, -1);
        return VirtualFileSystem.LoadFileBytesFromUri($"{FPKFile.Protocol}{packId}:/{path}{StoredExtension}");
    }

    static byte[]? ReadFile(string path) => VirtualFileSystem.LoadFileBytesFromUri(QFLU.FallbackLanguage(path));
}
