using Orrik.Foundation;

namespace Velmora;

/// <summary>The player's records that this device keeps, such as the login.</summary>
public sealed partial class RawUserDataManager : Singleton<RawUserDataManager>
{
    /// <summary>Deletes what is stored of every record.</summary>
    public void ClearPrefs() { }

    /// <summary>Forgets the records; what is stored stays.</summary>
    public void Reset() { }
}
