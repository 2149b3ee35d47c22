using Orrik.Host;

namespace Velmora;

/// <summary>
/// Marks that are set several times and must be taken off as often. All players of this device share them.
/// </summary>
public sealed class NewMarkCounter<T>(string prefix)
    where T : notnull
{
    public bool IsNew(T key) => Platform.Preferences.GetInt(prefix + key) > 0;

    public void Set(T key, bool activate)
    {
        var count = Platform.Preferences.GetInt(prefix + key) + (activate ? 1 : -1);
        if (count > 0)
            Platform.Preferences.SetInt(prefix + key, count);
        else
            Platform.Preferences.Delete(prefix + key);
        Platform.Preferences.Flush();
    }
}
