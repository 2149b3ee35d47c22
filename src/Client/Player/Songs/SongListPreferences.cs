using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What the list of songs remembers of each player on this device. Each value is read anew: another player may have
/// logged in.
/// </summary>
public static class SongListPreferences
{
    /// <summary>The song whose deck was set last; 0 for none.</summary>
    public static UserPrefsWrapInt LastPlayedSongId => new("QUICKPLAY_LASTPLAYED_SONGINDEX");

    /// <summary>The place among the choices of the list.</summary>
    public static UserPrefsWrapInt SortOrder => new("QuickPlayScene$compareType");

    static UserPrefsWrapInt StoredDifficulty => new("QUICKPLAY_LASTSELECTED_DIFFICULTY");

    /// <summary>With which she played last. A new player is offered what she said about herself.</summary>
    public static StageDifficulty LastDifficulty
    {
        get
        {
            var defaultDifficulty = ServiceInfo.Instance.GetABTestUserDataValue("SURVEY_COMPETENCE") switch
            {
                "NORMAL" => StageDifficulty.SD_NORMAL,
                "HARD" => StageDifficulty.SD_HARD,
                _ => StageDifficulty.SD_EASY,
            };
            var difficulty = (StageDifficulty)StoredDifficulty.Get((int)defaultDifficulty);
            return difficulty is >= StageDifficulty.SD_EASY and <= StageDifficulty.SD_EXPERT or StageDifficulty.SD_SC
                ? difficulty
                : defaultDifficulty;
        }
        set => StoredDifficulty.Set((int)value);
    }
}
