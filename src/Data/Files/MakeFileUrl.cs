namespace Velmora.Data;

/// <summary>Turns local paths into file addresses, letter for letter.</summary>
public static class MakeFileUrl
{
    const string FileStart = "file://";
    const string ArchiveStart = "jar:";
    const int LongestScheme = 9;

    public static bool IsFileUri(string text) => text.StartsWith(FileStart, StringComparison.OrdinalIgnoreCase);

    public static bool IsApkUri(string text) => text.StartsWith(ArchiveStart, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the text begins with a scheme, and where the rest begins.</summary>
    public static bool IsExistScheme(string text, out int end)
    {
        int mark = text.IndexOf("://", StringComparison.Ordinal);
        end =
            IsApkUri(text) ? ArchiveStart.Length
            : mark is >= 0 and <= LongestScheme ? mark + 3
            : 0;
        return end > 0;
    }

    /// <summary>An address with three slashes, such as "file:///data/a" or "file:///C:/a".</summary>
    public static string Rebuild(string text)
    {
        var url = RebuildForWin32_fopen(text);
        if (!IsFileUri(url))
            return url;
        if (!IsFileUri(text) && ContainsWindowsDrive(text, out int drive))
            url = FileStart + text[drive..];
        return url.Length > FileStart.Length && url[FileStart.Length] == '/' ? url : url.Insert(FileStart.Length, "/");
    }

    /// <summary>An address with the path behind two slashes, whatever it begins with.</summary>
    public static string RebuildForWin32_fopen(string text) => IsExistScheme(text, out _) ? text : FileStart + text;

    static bool ContainsWindowsDrive(string text, out int start)
    {
        int mark = text.IndexOf(":/", StringComparison.Ordinal);
        bool found = mark is > 0 and <= LongestScheme && text.Length > mark + 2 && text[mark + 2] != '/';
        start = found ? text.LastIndexOf('/', mark) + 1 : 0;
        return found;
    }
}
