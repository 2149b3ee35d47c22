using System.Buffers.Binary;
using System.Security.Cryptography;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// One value among the device's preferences, kept apart for each player who uses it. The player of the moment when it
/// is made counts.
/// </summary>
public abstract class UserPrefsWrap(string name)
{
    // Part of what is stored on players' machines: other bytes make every player start without the old settings.
    static ReadOnlySpan<byte> KeySalt => "Vp#7"u8;

    static string convertedUuidString = "";

    protected string Key { get; } = convertedUuidString + name;

    /// <summary>Names the player, after each login. Until then all share the same values.</summary>
    public static void InitUserPrefsWrap(int guid)
    {
        Span<byte> source = stackalloc byte[sizeof(int) + KeySalt.Length];
        BinaryPrimitives.WriteInt32LittleEndian(source, guid);
        KeySalt.CopyTo(source[sizeof(int)..]);
        convertedUuidString = Convert.ToBase64String(SHA1.HashData(source));
    }

    public virtual void Reset()
    {
        Platform.Preferences.Delete(Key);
        Platform.Preferences.Flush();
    }
}

/// <summary>A switch that each player sets alone.</summary>
public sealed class UserPrefsWrapBool(string name) : UserPrefsWrap(name)
{
    public bool Get(bool defaultValue) => Platform.Preferences.GetInt(Key, defaultValue ? 1 : 0) == 1;

    public void Set(bool value)
    {
        Platform.Preferences.SetInt(Key, value ? 1 : 0);
        Platform.Preferences.Flush();
    }
}

/// <summary>A number that each player sets alone.</summary>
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
/// A list of texts, in the order in which they were added, kept as one text with a separator between them.
/// </summary>
public class UserPrefsWrapStringArray(string name, string separator, bool allowSameValue) : UserPrefsWrap(name)
{
    List<string>? cash;

    /// <summary>What is stored now.</summary>
    public string[] Get() => Platform.Preferences.GetString(Key) is { Length: > 0 } text ? text.Split(separator) : [];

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
