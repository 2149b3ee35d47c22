using Velmora.Data;

namespace Velmora;

/// <summary>What screens ask about ghost PVP.</summary>
public interface IUserGhostPVPMapper
{
    /// <summary>Null before the server has told it.</summary>
    IPvpMyRankingInfo? GetMyRankingInfo();

    event Action<IPvpMyRankingInfo?>? OnChangeGhostPvpRankingInfoEvent;

    // The opponent of the next play.
    void SelectMatchItem(IPvpMatchListItem? matchItem);
    IPvpMatchListItem? GetSelectedMatchItem();
    UserDeckInfo? GetOpponentDeck();
    UserDeckInfo? GetMatchUserDeck(IPvpMatchListItem? matchItem);

    void SelectRehearsalStageDifficulty(int stageId, StageDifficulty difficulty);

    // Each asks the server, and calls back once the lists are new.
    void RequestGetPvpMatchList(Action? callback = null, Action? failed = null);
    void RequestGetPvpDefenseList(Action? callback = null, Action? failed = null);
    void RequestGetPvpRankingList(Action? callback = null, Action? failed = null);
    void RequestGetMyPvpRankingList(Action? callback = null, Action? failed = null);

    /// <param name="callback">Hears whether there are new opponents.</param>
    void RequestRefreshPvpMatchList(Action<bool>? callback = null);

    IReadOnlyList<GhostPvpMatchListData> GetPvpMatchList();
    IReadOnlyList<GhostPvpDefenseListData> GetPvpDefenseList();
    IReadOnlyList<GhostPvpRankingListData> GetPvpRankingList();
    IReadOnlyList<GhostPvpRehearsalSongData> GetPvpRehersalList();

    /// <summary>What last week earned. It is handed out once; null when there is nothing.</summary>
    IRankTierRewardData? GetMyPvpRankingReward();

    /// <summary>Takes over what a duel did to both ratings.</summary>
    PVPRankUpResult UpdateRanking(
        int elo,
        int opponentElo,
        int prevElo,
        int prevOpponentElo,
        int ranking,
        int rankingGrade,
        int opponentRankingGrade
    );

    /// <summary>What new opponents cost now; false when there are no more.</summary>
    bool GetRefreshCost(out AssetType costAssetType, out int costValue);

    int GetCloseRemainingSeconds();
    int GetEndCycleRemainingSeconds();

    /// <summary>The week is being settled.</summary>
    bool IsClosed();

    void SetRemainTimeOverListener(Action listener);
    void RemoveRemainTimeOverListener(Action listener);

    void EvaluateGhostPvpMatchTicker();
    void EvaluateGhostPvpDefenceTicker();

    // The player has seen the list: its badge goes with the next evaluation.
    void ApplyGhostPvpMatchTickerHolder();
    void ApplyGhostPvpDefenceTickerHolder();

    StageDifficulty GetPreferDifficulty();
}
