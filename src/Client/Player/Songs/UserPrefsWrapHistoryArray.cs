using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The songs that the player has played on this device, starting with the latest one.</summary>
public sealed class UserPrefsWrapHistoryArray() : UserPrefsWrap("QUICKPLAY_HISTORY")
{
    public int[] GetHistory() =>
        [
            .. Platform
                .Preferences.GetString(Key)
                .Split(',')
                .Select(static text => int.TryParse(text, CultureInfo.InvariantCulture, out int id) ? id : 0)
                .Where(static id => id != 0),
        ];

    public int GetHistoryCount() => GetHistory().Length;

    /// <summary>Moves a song to the front of the list, or adds it there.</summary>
    public void Insert(int songId)
    {
        Platform.Preferences.SetString(Key, string.Join(',', GetHistory().Where(id => id != songId).Prepend(songId)));
        Platform.Preferences.Flush();
    }
}
