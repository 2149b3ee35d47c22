using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What the list of songs remembers of each player on this device. Each value is read anew: another player may have
/// logged in.
/// </summary>
public static class SongMemory
{
    /// <summary>The song whose deck was set last; 0 for none.</summary>
    public static UserPrefsWrapInt LastPlayedSong => new("QUICKPLAY_LASTPLAYED_SONGINDEX");

    /// <summary>The place among the choices of the list.</summary>
    public static UserPrefsWrapInt SortChoice => new("QuickPlayScene$compareType");

    static UserPrefsWrapInt StoredDifficulty => new("QUICKPLAY_LASTSELECTED_DIFFICULTY");

    /// <summary>With which she played last. A new player is offered what she said about herself.</summary>
    public static StageDifficulty LastDifficulty
    {
        get
        {
            var usual = ServiceInfo.Instance.GetABTestUserDataValue("SURVEY_COMPETENCE") switch
            {
                "NORMAL" => StageDifficulty.SD_NORMAL,
                "HARD" => StageDifficulty.SD_HARD,
                _ => StageDifficulty.SD_EASY,
            };
            var stored = (StageDifficulty)StoredDifficulty.Get((int)usual);
            return stored is >= StageDifficulty.SD_EASY and <= StageDifficulty.SD_EXPERT or StageDifficulty.SD_SC
                ? stored
                : usual;
        }
        set => StoredDifficulty.Set((int)value);
    }
}
