namespace Velmora.Data;

/// <summary>The files of one table group. Its packs are mounted until this is disposed.</summary>
public sealed class GroupFiles : IDisposable
{
    public const string Stored = ".bsv";
    public const string Text = ".csv";
    public const string Pack = ".fpk";

    readonly TableSource source;
    readonly Dictionary<string, int> packs = [];

    internal GroupFiles(TableSource source, string group)
    {
        this.source = source;
        if (source.Form != TableForm.Packs)
            return;
        try
        {
            foreach (var pack in new[] { group, $"{group}_{TableSource.Language}" })
                packs[pack] = Mount(pack + Pack);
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
        isStored = source.Form != TableForm.Texts;
        switch (source.Form)
        {
            case TableForm.Packs:
                var (pack, path) = TableSource.PlaceOf(table);
                return VirtualFileSystem.LoadFileBytesFromUri(
                    $"{FPKFile.Protocol}{packs.GetValueOrDefault(pack, -1)}:/{path}{Stored}"
                );
            case TableForm.Files:
                return ReadFile($"{source.Folder}/{table}{Stored}")
                    ?? ReadFile($"{TableSource.BuiltIn.Folder}/{table}{Stored}");
            default:
                var twin = $"{source.Folder}/{table}{Stored}";
                isStored = BCCFile.CheckValidFile(twin);
                return ReadFile(isStored ? twin : $"{source.Folder}/{table}{Text}");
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
