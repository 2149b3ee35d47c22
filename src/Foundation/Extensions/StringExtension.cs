using System.Collections.Concurrent;

namespace Orrik.Foundation;

/// <summary>Common functions on texts.</summary>
public static partial class StringExtension
{
    static readonly ConcurrentDictionary<string, bool> brokenFormats = new();

    /// <summary>Puts the arguments into a text of the tables ("{0}"). A text that is no valid format stays as it stands; that is logged once.</summary>
    public static string Fill(this string format, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(format, arguments);
        }
        catch (FormatException)
        {
            if (brokenFormats.TryAdd(format, true)) Debug.LogWarning($"The text '{format}' can't take {arguments.Length} arguments.");
            return format;
        }
    }
}
