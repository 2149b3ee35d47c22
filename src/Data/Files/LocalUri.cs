/*
 * Keeps a local path as one URI string and gets the scheme, the path and relative remainders by
 * slicing it. The constructors all lead to the one that takes text, which adds a missing scheme
 * and records where it ends. Append changes the instance itself, so later reads see the longer
 * path.
 */
namespace Velmora.Data;

/// <summary>URI of a local file or folder, such as "file:///data/a". The path is neither encoded nor decoded.</summary>
public sealed class LocalUri
{
    const string FileProtocol = "file://";
    const string SchemeEnd = "://";

    /// <summary>
    /// Stays valid after Append, which only adds text at the end.
    /// </summary>
    readonly int schemeLen;
    string uriString;

    public LocalUri(string text)
    {
        uriString = MakeUriString(text);
        schemeLen = uriString.IndexOf(SchemeEnd, StringComparison.Ordinal);
    }

    public LocalUri(LocalUri root, string relative)
        : this(root.uriString) => Append(relative);

    public LocalUri(Uri uri)
        : this(uri.ToString()) { }

    public string Scheme => schemeLen < 0 ? "" : uriString[..schemeLen];

    /// <summary>The path without the scheme.</summary>
    public string LocalPath
    {
        get
        {
            if (schemeLen <= 0)
                throw new UriFormatException("Invalid Uri");
            var path = uriString[(schemeLen + SchemeEnd.Length)..];
            return path is [_, _, ':', '/', ..] ? path[1..] : path; // "file:///C:/a" names C:/a
        }
    }

    public static bool IsEnglishLetter(char letter) => char.IsAsciiLetter(letter);

    public static bool IsWindowsAbsolutePath(string path, int start) =>
        path.Length >= start + 3
        && IsEnglishLetter(path[start])
        && path[start + 1] == ':'
        && path[start + 2] is '\\' or '/';

    /// <summary>Appends a relative path, separated by a slash.</summary>
    public void Append(string relative)
    {
        // Backslashes are converted first, so "\b" counts as starting with a slash and gets no
        // second one.
        relative = relative.Replace('\\', '/');
        uriString += relative == "" || relative.StartsWith('/') ? relative : "/" + relative;
    }

    /// <summary>Returns the rest of this URI after <paramref name="root"/>.</summary>
    public string ToRelativeLocalPath(LocalUri root) =>
        uriString.StartsWith(root.uriString, StringComparison.Ordinal)
            ? uriString[root.uriString.Length..]
            : throw new UriFormatException("Invalid Uri");

    public override string ToString() => uriString;

    public Uri ToUri() => new(uriString);

    static string MakeUriString(string text)
    {
        if (text.Contains(SchemeEnd))
            return text;
        if (IsWindowsAbsolutePath(text, 0))
            return $"{FileProtocol}/{text.Replace('\\', '/')}";
        if (Path.IsPathRooted(text))
            return FileProtocol + text;
        // The combined path is rooted or has a scheme, so the second call ends in a branch above.
        return MakeUriString(Path.Combine(Environment.CurrentDirectory, text).Replace('\\', '/'));
    }
}
