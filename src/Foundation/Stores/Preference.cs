using System.Text;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>A map of values that is kept as one text among the device's preferences.</summary>
public sealed class Preference
{
    const string KeySuffix = "_content_";

    // Part of what is stored on players' machines: another number makes every saved text unreadable.
    const int ScrambleOffset = 0x5A17C3;

    Dictionary<string, object?> datas = [];

    public void AddData(string key, object? value) => datas[key] = value;

    public void SetDataDictionary(Dictionary<string, object?> map) => datas = map;

    public Dictionary<string, object?> GetDataDictionary() => datas;

    public string Serialize() => Encrypt(Json.Write(datas));

    /// <summary>An empty map where there is no text, and, with a warning, where it can't be read.</summary>
    public static Dictionary<string, object?> Deserialize(string? text) => Read(text) ?? [];

    public void Save(string mainKey) => Platform.Preferences.SetString(mainKey + KeySuffix, Serialize());

    /// <summary>
    /// Takes what is stored. A text that can't be read is kept aside, since the next save replaces it.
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
    /// Changes the first byte, so that the text doesn't look like what it is; done twice, it is the old one again.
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
        catch (Exception error) when (error is FormatException or System.Text.Json.JsonException)
        {
            Debug.LogWarning(error.Message);
            return null;
        }
    }
}
