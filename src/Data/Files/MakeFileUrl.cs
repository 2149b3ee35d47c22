namespace Velmora.Data;

/// <summary>Turns local paths into file addresses, letter for letter.</summary>
public static class MakeFileUrl
{
    const string FilePrefix = "file://";
    const string JarPrefix = "jar:";
    const int MaxSchemeLength = 9;

    public static bool IsFileUri(string text) => text.StartsWith(FilePrefix, StringComparison.OrdinalIgnoreCase);

    public static bool IsApkUri(string text) => text.StartsWith(JarPrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the text begins with a scheme, and where the rest begins.</summary>
    public static bool IsExistScheme(string text, out int end)
    {
        int separator = text.IndexOf("://", StringComparison.Ordinal);
        end =
            IsApkUri(text) ? JarPrefix.Length
            : separator is >= 0 and <= MaxSchemeLength ? separator + 3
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
            url = FilePrefix + text[drive..];
        return url.Length > FilePrefix.Length && url[FilePrefix.Length] == '/'
            ? url
            : url.Insert(FilePrefix.Length, "/");
    }

    /// <summary>An address with the path behind two slashes, whatever it begins with.</summary>
    public static string RebuildForWin32_fopen(string text) => IsExistScheme(text, out _) ? text : FilePrefix + text;

    static bool ContainsWindowsDrive(string text, out int start)
    {
        int separator = text.IndexOf(":/", StringComparison.Ordinal);
        bool isDrive =
            separator is > 0 and <= MaxSchemeLength && text.Length > separator + 2 && text[separator + 2] != '/';
        start = isDrive ? text.LastIndexOf('/', separator) + 1 : 0;
        return isDrive;
    }
}
