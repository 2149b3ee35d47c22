namespace Orrik.Host;

/// <summary>Small values that outlive the process, by key. A value of another kind counts as missing.</summary>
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

    /// <summary>Writes what has changed now, not within the next second.</summary>
    void Flush();
}
