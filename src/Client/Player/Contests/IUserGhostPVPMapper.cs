using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens access to ghost PVP.</summary>
public interface IUserGhostPVPMapper
{
    /// <summary>Returns the player's own rank, or null if the server has not sent it yet.</summary>
    IPvpMyRankingInfo? GetMyRankingInfo();

    event Action<IPvpMyRankingInfo?>? OnChangeGhostPvpRankingInfoEvent;

    // The selected opponent is the one against whom the player plays next.
    void SelectMatchItem(IPvpMatchListItem? matchItem);
    IPvpMatchListItem? GetSelectedMatchItem();
    UserDeckInfo? GetOpponentDeck();
    UserDeckInfo? GetMatchUserDeck(IPvpMatchListItem? matchItem);

    void SelectRehearsalStageDifficulty(int stageId, StageDifficulty difficulty);

    // These methods request data from the server and call back when the lists are up to date.
    void RequestGetPvpMatchList(Action? callback = null, Action? failed = null);
    void RequestGetPvpDefenseList(Action? callback = null, Action? failed = null);
    void RequestGetPvpRankingList(Action? callback = null, Action? failed = null);
    void RequestGetMyPvpRankingList(Action? callback = null, Action? failed = null);

    /// <summary>Requests new opponents.</summary>
    /// <param name="callback">Receives whether there are new opponents.</param>
    void RequestRefreshPvpMatchList(Action<bool>? callback = null);

    IReadOnlyList<GhostPvpMatchListData> GetPvpMatchList();
    IReadOnlyList<GhostPvpDefenseListData> GetPvpDefenseList();
    IReadOnlyList<GhostPvpRankingListData> GetPvpRankingList();
    IReadOnlyList<GhostPvpRehearsalSongData> GetPvpRehersalList();

    /// <summary>Returns the reward for the last week once. Afterwards, or if there is none, returns null.</summary>
    IRankTierRewardData? GetMyPvpRankingReward();

    /// <summary>
    /// Updates the player's rank after a duel and returns the ratings of both players before and after it.
    /// </summary>
    PVPRankUpResult UpdateRanking(
        int elo,
        int opponentElo,
        int prevElo,
        int prevOpponentElo,
        int ranking,
        int rankingGrade,
        int opponentRankingGrade
    );

    /// <summary>Returns the current price of new opponents. The result is false if no more are available.</summary>
    bool GetRefreshCost(out AssetType costAssetType, out int costValue);

    int GetCloseRemainingSeconds();
    int GetEndCycleRemainingSeconds();

    /// <summary>Returns whether ghost PVP is closed because the results of the week are being calculated.</summary>
    bool IsClosed();

    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);

    void EvaluateGhostPvpMatchTicker();
    void EvaluateGhostPvpDefenceTicker();

    // These methods mark a list as seen. Its badge disappears when it is evaluated the next time.
    void ApplyGhostPvpMatchTickerHolder();
    void ApplyGhostPvpDefenceTickerHolder();

    StageDifficulty GetPreferDifficulty();
}
