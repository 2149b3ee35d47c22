using Orrik.Foundation;

namespace Velmora;

/// <summary>The player's records that this device keeps, such as the login; one of each class.</summary>
public sealed class RawUserDataManager : Singleton<RawUserDataManager>
{
    readonly Dictionary<Type, IRawUserData> records = [];

    /// <summary>Takes the stored login into this session.</summary>
    public void InitializeLoginData()
    {
        var login = new AuthData();
        login.LoadFromPrefs();
        records[typeof(AuthData)] = login;
    }

    /// <summary>A fresh one, known to nobody, when there is none of the class.</summary>
    public T GetObject<T>()
        where T : IRawUserData, new() => records.TryGetValue(typeof(T), out var record) ? (T)record : new();

    public void SaveToPrefs()
    {
        foreach (var record in records.Values)
            record.SaveToPrefs();
    }

    /// <summary>Deletes what is stored of every record, also before anybody has asked for the login.</summary>
    public void ClearPrefs()
    {
        foreach (var record in records.Values.DefaultIfEmpty(new AuthData()))
            record.ClearPrefs();
    }

    /// <summary>Forgets the records; what is stored stays.</summary>
    public void Reset() => records.Clear();
}
