using System.Collections.Concurrent;

namespace Orrik.Foundation;

/// <summary>Extension methods for strings.</summary>
public static class StringExtension
{
    static readonly ConcurrentDictionary<string, bool> reportedFormats = new();

    /// <summary>
    /// Inserts the arguments into a text with placeholders such as "{0}". If the text is not a valid format for them,
    /// it is returned unchanged, and a warning is logged the first time.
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
                Debug.LogWarning($"The text '{format}' is not a valid format for {arguments.Length} arguments.");
            return format;
        }
    }

    /// <summary>Replaces each "\n" that a table contains as two characters with a line break.</summary>
    public static string UnescapeNewLines(this string text) => text.Replace(@"\n", "\n");

    /// <summary>
    /// Returns the UI string with this key and inserts the arguments. Returns an empty string until the string tables
    /// are loaded.
    /// </summary>
    public static string UiLocalize(this string key, params ReadOnlySpan<object?> arguments) =>
        StringAccessor.IsOpened ? StringAccessor.UI.GetText(key, arguments) : "";

    /// <summary>Formats a date such as 20260708 as "26. 07. 08".</summary>
    public static string ToDateString(this int yearMonthDay) =>
        $"{yearMonthDay / 10000 % 100:00}. {yearMonthDay / 100 % 100:00}. {yearMonthDay % 100:00}";

    /// <summary>Returns the absolute path with forward slashes. The path of a folder ends with a slash.</summary>
    public static string NormalizePath(this string path, bool isDir)
    {
        path = Path.Combine(Environment.CurrentDirectory, path).Replace('\\', '/');
        return isDir && !path.EndsWith('/') ? path + "/" : path;
    }
}
