using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about rank play.</summary>
public interface IUserRankPlayMapper
{
    /// <summary>
    /// The one that the server knows for this week; <see cref="StageDifficulty.SD_NONE"/> before the player has chosen.
    /// </summary>
    StageDifficulty GetDifficulty();

    /// <summary>The stages of the week in the order of their days.</summary>
    IReadOnlyList<int> GetSequenceList();

    /// <summary>0 for a player who is not ranked.</summary>
    int GetCurrentRank();

    int GetTotalCount();

    /// <summary>1 to 7. On the last one the week is settled.</summary>
    int GetCurrentDay();

    int GetRemainTimeOfCurrentDay();
    string GetTodayString();
    int GetTotalScore();

    /// <summary>Shows the songs at this difficulty.</summary>
    void SelectDifficulty(StageDifficulty difficulty);

    void UpdateRank(int newRank);
    IRankRewardData GetPreviousWeekRankRewardData();
    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);
    void EvaluateRankPlayTicker();

    /// <summary>The player has seen the songs of the day.</summary>
    void ApplyRankTickerHolder();
}
