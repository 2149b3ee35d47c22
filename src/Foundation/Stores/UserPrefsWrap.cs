using System.Buffers.Binary;
using System.Security.Cryptography;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// A value in the device's preferences that is stored separately for each player. It belongs to the player who was
/// logged in when this object was created.
/// </summary>
public abstract class UserPrefsWrap(string name)
{
    /// <summary>Part of the keys that are stored on players' devices. Other bytes would reset all settings.</summary>
    static ReadOnlySpan<byte> KeySalt => "Vp#7"u8;

    static string convertedUuidString = "";

    protected string Key { get; } = convertedUuidString + name;

    /// <summary>
    /// Sets the player to whom new objects of this class belong. Called when the saved login is loaded and after each
    /// login. Before the first call, all players share the same values.
    /// </summary>
    /// <param name="guid">Account ID of the player.</param>
    public static void InitUserPrefsWrap(int guid)
    {
        Span<byte> source = stackalloc byte[sizeof(int) + KeySalt.Length];
        BinaryPrimitives.WriteInt32LittleEndian(source, guid);
        KeySalt.CopyTo(source[sizeof(int)..]);
        convertedUuidString = Convert.ToBase64String(SHA1.HashData(source));
    }

    /// <summary>Deletes the stored value.</summary>
    public virtual void Reset()
    {
        Platform.Preferences.Delete(Key);
        Platform.Preferences.Flush();
    }
}

/// <summary>A flag that is stored separately for each player.</summary>
public sealed class UserPrefsWrapBool(string name) : UserPrefsWrap(name)
{
    public bool Get(bool defaultValue) => Platform.Preferences.GetInt(Key, defaultValue ? 1 : 0) == 1;

    public void Set(bool value)
    {
        Platform.Preferences.SetInt(Key, value ? 1 : 0);
        Platform.Preferences.Flush();
    }
}

/// <summary>A number that is stored separately for each player.</summary>
public sealed class UserPrefsWrapInt(string name) : UserPrefsWrap(name)
{
    public int Get(int defaultValue) => Platform.Preferences.GetInt(Key, defaultValue);

    public void Set(int value)
    {
        Platform.Preferences.SetInt(Key, value);
        Platform.Preferences.Flush();
    }
}

/// <summary>
/// A list of strings that is stored separately for each player, as one string with separators. The values keep the
/// order in which they were added.
/// </summary>
public class UserPrefsWrapStringArray(string name, string separator, bool allowSameValue) : UserPrefsWrap(name)
{
    /// <summary>Copy of the stored values, or null before the first call of <see cref="Add"/>.</summary>
    List<string>? cash;

    /// <summary>Returns the stored values.</summary>
    public string[] Get() => Platform.Preferences.GetString(Key) is { Length: > 0 } text ? text.Split(separator) : [];

    /// <summary>
    /// Adds a value and saves the list. Does nothing if the list contains the value and duplicates are not allowed.
    /// </summary>
    public void Add(string value)
    {
        cash ??= [.. Get()];
        if (!allowSameValue && cash.Contains(value))
            return;
        cash.Add(value);
        Platform.Preferences.SetString(Key, string.Join(separator, cash));
        Platform.Preferences.Flush();
    }

    public override void Reset()
    {
        cash = null;
        base.Reset();
    }
}
