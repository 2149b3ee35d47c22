/*
 * Loads, saves and copies settings by reflection, so a subclass only marks its properties with
 * StoredAs and gives them start values. FindAll lists the marked properties once for each T, with
 * key and default, and the three public methods walk that list. The type of a value decides how
 * Load and Save talk to the store.
 */
using System.Reflection;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The key under which a device keeps a setting.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class StoredAsAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>Settings that stay on this device, each under its own key. A new object holds the defaults.</summary>
public abstract class StoredSettings<T>
    where T : StoredSettings<T>, new()
{
    /// <summary>
    /// Filled when T's settings are first used. FindAll creates a T while this is still null, so
    /// the constructor of T must not load, save or copy.
    /// </summary>
    static readonly (PropertyInfo Property, string Key, object Default)[] all = FindAll();

    public void LoadFromPrefs()
    {
        foreach (var (property, key, fallback) in all)
            property.SetValue(this, Load(key, fallback));
    }

    /// <summary>The store writes them to the disk in its own time.</summary>
    public void SaveToPrefs()
    {
        foreach (var (property, key, _) in all)
            Save(key, property.GetValue(this));
    }

    /// <summary>
    /// Copies only the marked properties; others keep their values here.
    /// </summary>
    public void CopyFrom(T other)
    {
        foreach (var (property, _, _) in all)
            property.SetValue(this, property.GetValue(other));
    }

    /// <summary>
    /// GetProperties finds public properties only. A marked one needs a setter and a start value
    /// that isn't null, as Load chooses by the default's type.
    /// </summary>
    static (PropertyInfo, string, object)[] FindAll()
    {
        var defaults = new T();
        return
        [
            .. from property in typeof(T).GetProperties()
            let stored = property.GetCustomAttribute<StoredAsAttribute>()
            where stored != null
            select (property, stored.Key, property.GetValue(defaults)!),
        ];
    }

    /// <summary>
    /// The default's type picks the reader, and for bool and numbers it is also the value for a
    /// missing key. Volumes are forced into 0 to 1: 1.5 becomes 1, while -0.2 and NaN become 0. The
    /// last case serves languages, and there the default itself isn't used.
    /// </summary>
    static object Load(string key, object fallback) =>
        fallback switch
        {
            bool on => Machine.Preferences.GetInt(key, on ? 1 : 0) == 1,
            int number => Machine.Preferences.GetInt(key, number),
            float volume => Machine.Preferences.GetFloat(key, volume) is > 0 and var stored ? Math.Min(stored, 1) : 0f,
            _ => LanguageDefine.LanguageFromString(Machine.Preferences.GetString(key)),
        };

    static void Save(string key, object? value)
    {
        // These cases must mirror those in Load; a value of another type is skipped silently.
        // Volumes are written without a limit, so 1.5 is stored as it is and cut to 1 on loading.
        switch (value)
        {
            case bool on:
                Machine.Preferences.SetInt(key, on ? 1 : 0);
                break;
            case int number:
                Machine.Preferences.SetInt(key, number);
                break;
            case float volume:
                Machine.Preferences.SetFloat(key, volume);
                break;
            case LanguageDefine.Languages language:
                // Stored by name, so renaming a language member makes the text on existing devices
                // stop matching it.
                Machine.Preferences.SetString(key, language.ToString());
                break;
        }
    }
}
