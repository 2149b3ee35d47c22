namespace Velmora.Data;

/// <summary>Converts local paths to "file://" URLs. Special characters are not encoded.</summary>
public static class MakeFileUrl
{
    const string FilePrefix = "file://";
    const string JarPrefix = "jar:";

    /// <summary>A colon after this index does not end a scheme or a drive letter, but belongs to the path.</summary>
    const int MaxSchemeLength = 9;

    public static bool IsFileUri(string text) => text.StartsWith(FilePrefix, StringComparison.OrdinalIgnoreCase);

    public static bool IsApkUri(string text) => text.StartsWith(JarPrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether the text starts with a scheme such as "file://" or "jar:".</summary>
    /// <param name="end">Index after the scheme, or 0 if there is none.</param>
    public static bool IsExistScheme(string text, out int end)
    {
        int separator = text.IndexOf("://", StringComparison.Ordinal);
        if (IsApkUri(text))
            end = JarPrefix.Length;
        else if (separator is >= 0 and <= MaxSchemeLength)
            end = separator + 3;
        else
            end = 0;
        return end > 0;
    }

    /// <summary>Returns a URL with three slashes, such as "file:///data/a" or "file:///C:/a".</summary>
    public static string Rebuild(string text)
    {
        var url = RebuildForWin32_fopen(text);
        if (!IsFileUri(url))
            return url;
        // Leave out a slash before a drive letter, because the last step inserts one.
        if (!IsFileUri(text) && ContainsWindowsDrive(text, out int drive))
            url = FilePrefix + text[drive..];
        return url.Length > FilePrefix.Length && url[FilePrefix.Length] == '/'
            ? url
            : url.Insert(FilePrefix.Length, "/");
    }

    /// <summary>
    /// Returns "file://" followed by the unchanged path. A text that already has a scheme is returned as it is.
    /// </summary>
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
