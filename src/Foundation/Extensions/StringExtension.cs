using System.Collections.Concurrent;

namespace Orrik.Foundation;

/// <summary>Common functions on texts.</summary>
public static class StringExtension
{
    static readonly ConcurrentDictionary<string, bool> reportedFormats = new();

    /// <summary>
    /// Puts the arguments into a text of the tables ("{0}"). A text that is no valid format stays as it stands; that is
    /// logged once.
    /// </summary>
    public static string Fill(this string format, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(format, arguments);
        }
        catch (FormatException)
        {
            if (reportedFormats.TryAdd(format, true))
                Debug.LogWarning($"The text '{format}' can't take {arguments.Length} arguments.");
            return format;
        }
    }

    /// <summary>Breaks a text of the tables where they write "\n".</summary>
    public static string UnescapeNewLines(this string text) => text.Replace(@"\n", "\n");

    /// <summary>The UI string of a key, with its arguments; empty until the string tables are loaded.</summary>
    public static string UiLocalize(this string key, params ReadOnlySpan<object?> arguments) =>
        StringAccessor.IsOpened ? StringAccessor.UI.GetText(key, arguments) : "";

    /// <summary>A day such as 20260708 as "26. 07. 08".</summary>
    public static string ToDateString(this int yearMonthDay) =>
        $"{yearMonthDay / 10000 % 100:00}. {yearMonthDay / 100 % 100:00}. {yearMonthDay % 100:00}";

    /// <summary>An absolute path with forward slashes; that of a folder ends with one.</summary>
    public static string NormalizePath(this string path, bool isDir)
    {
        path = Path.Combine(Environment.CurrentDirectory, path).Replace('\\', '/');
        return isDir && !path.EndsWith('/') ? path + "/" : path;
    }
}
