using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens access to rank play.</summary>
public interface IUserRankPlayMapper
{
    /// <summary>
    /// Returns the player's difficulty for this week, or <see cref="StageDifficulty.SD_NONE"/> before their first play.
    /// </summary>
    StageDifficulty GetDifficulty();

    /// <summary>Returns the IDs of the week's stages, sorted by day.</summary>
    IReadOnlyList<int> GetSequenceList();

    /// <summary>Returns the player's rank, or 0 if they have none.</summary>
    int GetCurrentRank();

    /// <summary>Returns the number of participants at the player's difficulty.</summary>
    int GetTotalCount();

    /// <summary>
    /// Returns the day of the contest from 1 to 7. On day 7 there is no song, because the results are calculated.
    /// </summary>
    int GetCurrentDay();

    int GetRemainTimeOfCurrentDay();
    string GetTodayString();
    int GetTotalScore();

    /// <summary>Selects the difficulty at which the songs are displayed and played.</summary>
    void SelectDifficulty(StageDifficulty difficulty);

    void UpdateRank(int newRank);
    IRankRewardData GetPreviousWeekRankRewardData();
    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);
    void EvaluateRankPlayTicker();

    /// <summary>Marks the songs of the current day as seen.</summary>
    void ApplyRankTickerHolder();
}
