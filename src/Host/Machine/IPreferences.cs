namespace Orrik.Host;

/// <summary>
/// A persistent store for small values. A value of another type than the requested one counts as missing.
/// </summary>
public interface IPreferences
{
    bool Has(string key);

    int GetInt(string key, int fallback = 0);
    float GetFloat(string key, float fallback = 0);
    string GetString(string key, string fallback = "");

    void SetInt(string key, int value);
    void SetFloat(string key, float value);
    void SetString(string key, string value);

    void Delete(string key);
    void DeleteAll();

    /// <summary>Writes all changes to the disk immediately. Otherwise this happens within about a second.</summary>
    void Flush();
}
