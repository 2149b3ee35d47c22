using System.ComponentModel;
using System.Globalization;

namespace Orrik.Foundation;

/// <summary>Settings that are kept in memory until the game restarts. All values are stored as strings.</summary>
public static class LocalSettingHolder
{
    static readonly Dictionary<string, string> settings = [];

    public static string? FindValue(string key) => settings.GetValueOrDefault(key);

    public static string Get(string key, string defaultValue) => FindValue(key) ?? defaultValue;

    public static void Set(string key, string value) => settings[key] = value;

    public static bool GetBool(string key, bool defaultValue) =>
        FindValue(key) is { } text ? bool.Parse(text) : defaultValue;

    public static void SetBool(string key, bool value) => Set(key, value.ToString());

    public static int GetInt(string key, int defaultValue) =>
        FindValue(key) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : defaultValue;

    public static void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Returns an enumeration value. Enumerations without a <see cref="TypeConverterBase{T}"/> are not supported.
    /// </summary>
    public static T GetGenericEnum<T>(string key, T defaultValue)
        where T : struct, Enum =>
        FindConverter<T>() is { } converter && FindValue(key) is { } text
            ? converter.DoConvertFrom(text)
            : defaultValue;

    public static void SetGenericEnum<T>(string key, T value)
        where T : struct, Enum
    {
        if (FindConverter<T>() is { } converter)
            Set(key, converter.DoConvertTo(value));
    }

    public static void Reset() => settings.Clear();

    static TypeConverterBase<T>? FindConverter<T>() => TypeDescriptor.GetConverter(typeof(T)) as TypeConverterBase<T>;
}
