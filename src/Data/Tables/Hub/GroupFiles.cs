namespace Velmora.Data;

/// <summary>The files of one table group. Its packs are mounted until this is disposed.</summary>
public sealed class GroupFiles : IDisposable
{
    public const string Stored = ".bsv", Text = ".csv", Pack = ".fpk";

    readonly TableSource source;
    readonly Dictionary<string, int> packs = [];

    internal GroupFiles(TableSource source, string group)
    {
        this.source = source;
        if (source.Form != TableForm.Packs) return;
        foreach (var pack in new[] { group, $"{group}_{TableSource.Language}" }) packs[pack] = Mount(pack + Pack);
    }

    // What comes with the program stands in for what was never downloaded.
    static string BuiltInFolder => $"{ContentFolders.BuiltIn}{PathHelper.DocumentSubPath}/{TableSource.FolderName}";

    /// <summary>The bytes of a table such as "Shop/vl2_bt_shop", and whether they are a stored table or its text. Null when there is none.</summary>
    public byte[]? Read(string table, out bool isStored)
    {
        isStored = source.Form != TableForm.Texts;
        switch (source.Form)
        {
            case TableForm.Packs:
                var (pack, path) = TableSource.PlaceOf(table);
                return VirtualFileSystem.LoadFileBytesFromUri($"{FPKFile.Protocol}{packs.GetValueOrDefault(pack, -1)}:/{path}{Stored}");
            case TableForm.Files:
                return ReadFile($"{source.Folder}/{table}{Stored}") ?? ReadFile($"{BuiltInFolder}/{table}{Stored}");
            default:
                var twin = $"{source.Folder}/{table}{Stored}";
                isStored = BCCFile.CheckValidFile(twin);
                return ReadFile(isStored ? twin : $"{source.Folder}/{table}{Text}");
        }
    }

    public void Dispose()
    {
        foreach (int pack in packs.Values) VirtualFileSystem.UnmountFpk(pack);
    }

    int Mount(string pack)
    {
        int id = VirtualFileSystem.MountFpkFromUri($"{source.Folder}/{pack}");
        return id >= 0 ? id : VirtualFileSystem.MountFpkFromUri($"{BuiltInFolder}/{pack}");
    }

    static byte[]? ReadFile(string path) => VirtualFileSystem.LoadFileBytesFromUri(QFLU.FallbackLanguage(path));
}
