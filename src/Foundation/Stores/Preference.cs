using System.Text;
using System.Text.Json;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>A dictionary that is stored as one obfuscated string in the device's preferences.</summary>
public sealed class Preference
{
    const string KeySuffix = "_content_";

    /// <summary>Part of the format on players' devices. Another number would make all saved data unreadable.</summary>
    const int ScrambleOffset = 0x5A17C3;

    Dictionary<string, object?> datas = [];

    public void AddData(string key, object? value) => datas[key] = value;

    public void SetDataDictionary(Dictionary<string, object?> map) => datas = map;

    public Dictionary<string, object?> GetDataDictionary() => datas;

    public string Serialize() => Encrypt(Json.Write(datas));

    /// <summary>
    /// Reads a text that <see cref="Serialize"/> has returned. If it is missing or unreadable, the dictionary is empty;
    /// an unreadable text also causes a warning in the log.
    /// </summary>
    public static Dictionary<string, object?> Deserialize(string? text) => Read(text) ?? [];

    public void Save(string mainKey) => Platform.Preferences.SetString(mainKey + KeySuffix, Serialize());

    /// <summary>
    /// Loads the stored dictionary. If it is unreadable, a copy is stored under another key, because the next save
    /// overwrites it.
    /// </summary>
    public void Load(string mainKey)
    {
        string key = mainKey + KeySuffix;
        string text = Platform.Preferences.GetString(key);
        var map = Read(text);
        if (map == null)
            Platform.Preferences.SetString(key + "damaged", text);
        datas = map ?? [];
    }

    public static string Encrypt(string text) => Convert.ToBase64String(ObfuscateBytes(Encoding.UTF8.GetBytes(text)));

    public static string Decrypt(string text) =>
        Encoding.UTF8.GetString(ObfuscateBytes(Convert.FromBase64String(text)));

    /// <summary>
    /// Changes the first byte in place, so that the data is not recognized as JSON. A second call restores it.
    /// </summary>
    public static byte[] ObfuscateBytes(byte[] bytes)
    {
        if (bytes.Length > 0)
            bytes[0] ^= unchecked((byte)(bytes.Length + ScrambleOffset));
        return bytes;
    }

    static Dictionary<string, object?>? Read(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return [];
        try
        {
            return Json.Read<Dictionary<string, object?>>(Decrypt(text));
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            Debug.LogWarning(error.Message);
            return null;
        }
    }
}
