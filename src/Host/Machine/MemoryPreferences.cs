namespace Orrik.Host;

/// <summary>Preferences that are lost when the process ends. Can be used by any thread.</summary>
public class MemoryPreferences : IPreferences
{
    private protected readonly Lock valuesLock = new();
    private protected readonly Dictionary<string, object> values = [];

    public bool Has(string key)
    {
        lock (valuesLock)
            return values.ContainsKey(key);
    }

    public int GetInt(string key, int fallback = 0) => Get(key, fallback);

    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);

    public string GetString(string key, string fallback = "") => Get(key, fallback);

    public void SetInt(string key, int value) => Set(key, value);

    public void SetFloat(string key, float value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public void Delete(string key)
    {
        lock (valuesLock)
            if (values.Remove(key))
                OnChanged();
    }

    public void DeleteAll()
    {
        lock (valuesLock)
        {
            if (values.Count == 0)
                return;
            values.Clear();
            OnChanged();
        }
    }

    public virtual void Flush() { }

    /// <summary>Called after every change, while the lock is held.</summary>
    private protected virtual void OnChanged() { }

    T Get<T>(string key, T fallback)
    {
        lock (valuesLock)
            return values.TryGetValue(key, out var value) && value is T typed ? typed : fallback;
    }

    void Set(string key, object value)
    {
        lock (valuesLock)
        {
            if (values.TryGetValue(key, out var oldValue) && oldValue.Equals(value))
                return;
            values[key] = value;
            OnChanged();
        }
    }
}
