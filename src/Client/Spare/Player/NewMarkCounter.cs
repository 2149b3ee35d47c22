using Orrik.Host;

namespace Velmora;

/// <summary>
/// Marks items as new. An item stays marked until its mark was removed as often as it was set. All players on this
/// device share the marks.
/// </summary>
public sealed class NewMarkCounter<T>(string prefix)
    where T : notnull
{
    public bool IsNew(T key) => Platform.Preferences.GetInt(prefix + key) > 0;

    /// <summary>Sets a mark, or removes one.</summary>
    public void Set(T key, bool activate)
    {
        int count = Platform.Preferences.GetInt(prefix + key) + (activate ? 1 : -1);
        if (count > 0)
            Platform.Preferences.SetInt(prefix + key, count);
        else
            Platform.Preferences.Delete(prefix + key);
        Platform.Preferences.Flush();
    }
}
