using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The files of one table group. Its packs are mounted until this is disposed.</summary>
public sealed class GroupFiles : IDisposable
{
    const string Stored = ".bsv", Text = ".csv", Pack = ".fpk";

    readonly string suffix = "_" + TableSource.Language;

    readonly TableSource source;
    readonly int common = -1, localized = -1;

    internal GroupFiles(TableSource source, string group)
    {
        this.source = source;
        if (source.Form != TableForm.Packs) return;
        common = Mount(group + Pack);
        localized = Mount(group + suffix + Pack);
    }

    /// <summary>The bytes of a table such as "Shop/vl2_bt_shop", and whether they are a stored table or its text. Null when there is none.</summary>
    public byte[]? Read(string table, out bool isStored)
    {
        isStored = source.Form != TableForm.Texts;
        switch (source.Form)
        {
            case TableForm.Packs:
                var path = table[(table.IndexOf('/') + 1)..];
                int pack = table.Contains(suffix, StringComparison.Ordinal) ? localized : common;
                return pack < 0 ? null : VirtualFileSystem.LoadFileBytesFromUri($"{FPKFile.Protocol}{pack}:/{path}{Stored}");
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
        VirtualFileSystem.UnmountFpk(common);
        VirtualFileSystem.UnmountFpk(localized);
    }

    // What comes with the program stands in for what was never downloaded.
    static string BuiltInFolder => $"{ContentFolders.BuiltIn}{PathHelper.DocumentSubPath}/Table";

    int Mount(string pack)
    {
        int id = VirtualFileSystem.MountFpkFromUri($"{source.Folder}/{pack}");
        return id >= 0 ? id : VirtualFileSystem.MountFpkFromUri($"{BuiltInFolder}/{pack}");
    }

    static byte[]? ReadFile(string path) => VirtualFileSystem.LoadFileBytesFromUri(QFLU.FallbackLanguage(path));
}
