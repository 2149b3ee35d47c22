using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Stores small values in the preferences of the device, for a screen or a part of a screen. Each class has its own
/// keys.
/// </summary>
/// <example><code>this.SaveToPrefs("REVIEWPOPUP", 1);</code></example>
public static class ScreenPrefs
{
    /// <summary>Stores a text. An empty one is ignored, so the stored text stays.</summary>
    public static void SaveToPrefs(this Component screen, string? key, string? value)
    {
        if (!string.IsNullOrEmpty(key) && !string.IsNullOrEmpty(value))
            Platform.Preferences.SetString(GetKey(screen, key), value);
    }

    public static void SaveToPrefs(this Component screen, string? key, int value)
    {
        if (!string.IsNullOrEmpty(key))
            Platform.Preferences.SetInt(GetKey(screen, key), value);
    }

    /// <summary>Stores an object as JSON. Null is ignored.</summary>
    public static void SaveToPrefs<T>(this Component screen, string? key, T value)
        where T : class => screen.SaveToPrefs(key, value == null ? null : Json.Write(value));

    public static void LoadFromPrefs(this Component screen, string key, out string value) =>
        value = Platform.Preferences.GetString(GetKey(screen, key));

    public static void LoadFromPrefs(this Component screen, string key, out int value) =>
        value = Platform.Preferences.GetInt(GetKey(screen, key));

    /// <summary>Loads an object that was stored as JSON, or returns a new one if nothing is stored.</summary>
    public static T LoadFromPrefs<T>(this Component screen, string key)
        where T : class, new()
    {
        screen.LoadFromPrefs(key, out string json);
        return json == "" ? new() : Json.Read<T>(json) ?? new();
    }

    static string GetKey(Component screen, string key) => $"{screen.GetType().FullName}_{key}";
}
