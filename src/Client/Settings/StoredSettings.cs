using System.Reflection;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Names the key under which a setting is stored in the preferences of the device.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SettingKeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>
/// Settings that are stored in the preferences of the device. Each property with a <see cref="SettingKeyAttribute"/>
/// has its own key. A new object contains the default values.
/// </summary>
public abstract class StoredSettings<T>
    where T : StoredSettings<T>, new()
{
    static readonly (PropertyInfo Property, string Key, object Default)[] settings = FindSettings();

    public void LoadFromPrefs()
    {
        foreach (var (property, key, fallback) in settings)
            property.SetValue(this, Load(key, fallback));
    }

    /// <summary>Writes the settings to the preferences, which save themselves to disk later.</summary>
    public void SaveToPrefs()
    {
        foreach (var (property, key, _) in settings)
            Save(key, property.GetValue(this));
    }

    public void CopyFrom(T other)
    {
        foreach (var (property, _, _) in settings)
            property.SetValue(this, property.GetValue(other));
    }

    static (PropertyInfo, string, object)[] FindSettings()
    {
        var defaults = new T();
        return
        [
            .. from property in typeof(T).GetProperties()
            let attribute = property.GetCustomAttribute<SettingKeyAttribute>()
            where attribute != null
            select (property, attribute.Key, property.GetValue(defaults)!),
        ];
    }

    static object Load(string key, object fallback) =>
        fallback switch
        {
            bool isOn => Platform.Preferences.GetInt(key, isOn ? 1 : 0) == 1,
            int number => Platform.Preferences.GetInt(key, number),
            float volume => LoadVolume(key, volume),
            _ => LanguageDefine.LanguageFromString(Platform.Preferences.GetString(key)),
        };

    /// <summary>Loads a volume and limits it to the range from 0 to 1. An invalid number counts as 0.</summary>
    static float LoadVolume(string key, float fallback)
    {
        float volume = Platform.Preferences.GetFloat(key, fallback);
        return volume > 0 ? Math.Min(volume, 1) : 0;
    }

    static void Save(string key, object? value)
    {
        switch (value)
        {
            case bool isOn:
                Platform.Preferences.SetInt(key, isOn ? 1 : 0);
                break;
            case int number:
                Platform.Preferences.SetInt(key, number);
                break;
            case float volume:
                Platform.Preferences.SetFloat(key, volume);
                break;
            case LanguageDefine.Languages language:
                Platform.Preferences.SetString(key, language.ToString());
                break;
        }
    }
}
