using System.Globalization;
using System.Runtime.InteropServices;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Adds methods to collections, and reads typed values from strings and from dictionaries such as JSON objects. If a
/// value is missing or invalid, the Parse methods throw, and the SafeParse methods return a default value. There are
/// two exceptions: an invalid truth value counts as false, and SafeParseDateTime throws if the text is not valid.
/// </summary>
public static class CollectionExtensions
{
    const string DateFormat = "yyyyMMdd";
    const string DateTimeFormat = DateFormat + "HHmmss";

    static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public static int ParseInt(this string text) => int.Parse(text, culture);

    public static double ParseDouble(this string text) => double.Parse(text, culture);

    public static bool ParseYN(this string text) => text is "Y" or "y";

    public static bool ParseBoolean(this string text) => IsTrue(text) || text == "1";

    public static DateTime ParseDateTime(this string text) => DateTime.ParseExact(text, DateTimeFormat, culture);

    /// <summary>Reads a date and time written as yyyyMMddHHmmss. Returns null if the text is not valid.</summary>
    public static DateTime? TryParseDateTime(this string? text) =>
        DateTime.TryParseExact(text, DateTimeFormat, culture, DateTimeStyles.None, out var date) ? date : null;

    /// <summary>Reads a date written as yyyyMMdd. Returns null if the text is not valid.</summary>
    public static DateTime? TryParseDate(this string? text) =>
        DateTime.TryParseExact(text, DateFormat, culture, DateTimeStyles.None, out var day) ? day : null;

    public static string FormatDate(this DateTime date) => date.ToString(DateFormat, culture);

    /// <summary>Formats a date and time as yyyyMMddHHmmss, which <see cref="ParseDateTime(string)"/> reads.</summary>
    public static string FormatDateTime(this DateTime date) => date.ToString(DateTimeFormat, culture);

    public static int SafeParseInt(this string? text, int defaultValue) => Parse(text, defaultValue);

    public static double SafeParseDouble(this string? text, double defaultValue) => Parse(text, defaultValue);

    /// <summary>
    /// Reads a date and time. Returns 2015-01-01 01:01:01 if the text is missing, and throws if it is not valid.
    /// </summary>
    public static DateTime SafeParseDateTime(this string? text) =>
        string.IsNullOrEmpty(text) ? new(2015, 1, 1, 1, 1, 1) : text.ParseDateTime();

    public static int ParseInt(this IReadOnlyDictionary<string, object?> table, string key) =>
        int.Parse(table.ParseString(key), culture);

    public static long ParseLong(this IReadOnlyDictionary<string, object?> table, string key) =>
        long.Parse(table.ParseString(key), culture);

    public static float ParseFloat(this IReadOnlyDictionary<string, object?> table, string key) =>
        float.Parse(table.ParseString(key), culture);

    public static double ParseDouble(this IReadOnlyDictionary<string, object?> table, string key) =>
        double.Parse(table.ParseString(key), culture);

    public static bool ParseYN(this IReadOnlyDictionary<string, object?> table, string key) =>
        table.ParseString(key).ParseYN();

    /// <summary>
    /// Returns whether the entry is "true". Unlike <see cref="ParseBoolean(string)"/>, it doesn't accept "1".
    /// </summary>
    public static bool ParseBoolean(this IReadOnlyDictionary<string, object?> table, string key) =>
        IsTrue(table.ParseString(key));

    public static DateTime ParseDateTime(this IReadOnlyDictionary<string, object?> table, string key) =>
        table.ParseString(key).ParseDateTime();

    public static string ParseString(this IReadOnlyDictionary<string, object?> table, string key) =>
        FindText(table, key) ?? throw new KeyNotFoundException($"The table has no entry '{key}'.");

    public static int SafeParseInt(this IReadOnlyDictionary<string, object?> table, string key, int defaultValue) =>
        Parse(FindText(table, key), defaultValue);

    public static long SafeParseLong(this IReadOnlyDictionary<string, object?> table, string key, long defaultValue) =>
        Parse(FindText(table, key), defaultValue);

    public static float SafeParseFloat(
        this IReadOnlyDictionary<string, object?> table,
        string key,
        float defaultValue
    ) => Parse(FindText(table, key), defaultValue);

    public static double SafeParseDouble(
        this IReadOnlyDictionary<string, object?> table,
        string key,
        double defaultValue
    ) => Parse(FindText(table, key), defaultValue);

    public static bool SafeParseYN(this IReadOnlyDictionary<string, object?> table, string key) =>
        FindText(table, key) is { } text && text.ParseYN();

    public static bool SafeParseBoolean(this IReadOnlyDictionary<string, object?> table, string key) =>
        IsTrue(FindText(table, key));

    public static DateTime SafeParseDateTime(this IReadOnlyDictionary<string, object?> table, string key) =>
        FindText(table, key).SafeParseDateTime();

    public static string SafeParseString(
        this IReadOnlyDictionary<string, object?> table,
        string key,
        string defaultValue
    ) => FindText(table, key) ?? defaultValue;

    /// <summary>Returns the value of a key. If there is none yet, creates and adds it.</summary>
    public static TValue GetOrAdd<TKey, TValue>(
        this IDictionary<TKey, TValue> table,
        TKey key,
        Func<TKey, TValue> create
    )
    {
        if (!table.TryGetValue(key, out var value))
            table[key] = value = create(key);
        return value;
    }

    /// <summary>Puts the items of the list into a random order.</summary>
    public static void Shuffle<T>(this List<T> list) => GameRandom.Shuffle(CollectionsMarshal.AsSpan(list));

    static string? FindText(IReadOnlyDictionary<string, object?> table, string key) =>
        table.GetValueOrDefault(key) is { } value ? Convert.ToString(value, culture) : null;

    static T Parse<T>(string? text, T defaultValue)
        where T : IParsable<T> => T.TryParse(text, culture, out var value) ? value : defaultValue;

    static bool IsTrue(string? text) => string.Equals(text, "true", StringComparison.OrdinalIgnoreCase);
}
