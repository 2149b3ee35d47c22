using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Settings of the song list, which are stored on this device for each player. Nothing is cached, because another
/// player may have logged in.
/// </summary>
public static class SongListPreferences
{
    /// <summary>The last song for which the player has set up a deck, or 0 if there is none.</summary>
    public static UserPrefsWrapInt LastPlayedSongId => new("QUICKPLAY_LASTPLAYED_SONGINDEX");

    /// <summary>Index of the selected sort order.</summary>
    public static UserPrefsWrapInt SortOrder => new("QuickPlayScene$compareType");

    static UserPrefsWrapInt StoredDifficulty => new("QUICKPLAY_LASTSELECTED_DIFFICULTY");

    /// <summary>
    /// The difficulty of the last play. The default depends on the experience that the player has stated in the survey
    /// for new players.
    /// </summary>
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
            bool isValid =
                difficulty is (>= StageDifficulty.SD_EASY and <= StageDifficulty.SD_EXPERT) or StageDifficulty.SD_SC;
            return isValid ? difficulty : defaultDifficulty;
        }
        set => StoredDifficulty.Set((int)value);
    }

    /// <summary>
    /// Forgets the difficulty of the last play, so that the player's answer in the survey decides again.
    /// </summary>
    public static void ResetDifficulty() => StoredDifficulty.Reset();
}
