using Orrik.Foundation;

namespace Velmora;

/// <summary>Holds the data about the player that is stored on this device, one object for each class.</summary>
public sealed class RawUserDataManager : Singleton<RawUserDataManager>
{
    readonly Dictionary<Type, IRawUserData> records = [];

    /// <summary>Loads the stored credentials and uses them for this session.</summary>
    public void InitializeLoginData()
    {
        var login = new AuthData();
        login.LoadFromPrefs();
        records[typeof(AuthData)] = login;
    }

    /// <summary>
    /// Returns the loaded object of a class. If there is none, returns a new one, which this manager does not save or
    /// clear.
    /// </summary>
    public T GetObject<T>()
        where T : IRawUserData, new() => records.TryGetValue(typeof(T), out var record) ? (T)record : new();

    public void SaveToPrefs()
    {
        foreach (var record in records.Values)
            record.SaveToPrefs();
    }

    /// <summary>Deletes the stored data of all objects. If none was loaded, deletes the stored credentials.</summary>
    public void ClearPrefs()
    {
        foreach (var record in records.Values.DefaultIfEmpty(new AuthData()))
            record.ClearPrefs();
    }

    /// <summary>Removes the objects from memory. Stored data remain.</summary>
    public void Reset() => records.Clear();
}
