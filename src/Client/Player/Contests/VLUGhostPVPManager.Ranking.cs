/*
 * Keeps the player's own rank, the ranking rows and the tier of an uncollected reward, and builds
 * the requests that bring them up to date. Most list requests go through RequestWithRanking, which
 * adds the player's rank to the request and then raises OnChangeGhostPvpRankingInfoEvent. The
 * receiving methods and UpdateRanking only store values and do not raise the event.
 */
using Velmora.Data;

namespace Velmora;

// The ranking, and the requests for all lists.
partial class VLUGhostPVPManager
{
    const int RankingRows = 50;

    /// <summary>
    /// Null until the first ranking reply or the first duel result. It is replaced as a whole and
    /// never changed in place, so an instance held by a screen keeps its old values.
    /// </summary>
    PvpMyRankingInfo? myRankingInfo;

    /// <summary>Tier of the last week until its reward was collected, otherwise 0.</summary>
    int rewardRankingGrade;

    public event Action<IPvpMyRankingInfo?>? OnChangeGhostPvpRankingInfoEvent;

    sealed record PvpMyRankingInfo(int TotalParticipant, int Ranking, int Elo, int RankingGrade) : IPvpMyRankingInfo;

    public IPvpMyRankingInfo? GetMyRankingInfo() => myRankingInfo;

    /// <summary>
    /// This list and the near ranking from ReceiveMyPvpRanking share one property, so the later
    /// reply replaces the earlier one.
    /// </summary>
    public void ReceivePvpRankingList(GetPvpRankingListResponse reply) => SetRankingList(reply.PvpRankingList);

    public void ReceiveMyPvpRanking(GetMyPvpRankingResponse reply)
    {
        myRankingInfo = new(reply.TotalParticipant, reply.Ranking, reply.Elo, reply.RankingGrade);
        SetRankingList(reply.NearRankingList);
    }

    public void ReceiveGetPvpRankingReward(GetPvpRankingRewardResponse reply) =>
        rewardRankingGrade = reply.RankingGrade;

    public IRankTierRewardData? GetMyPvpRankingReward()
    {
        if (rewardRankingGrade == 0)
            return null;
        var reward = ghostPvpMapper.GetRewardByTier(rewardRankingGrade);
        // Cleared after the lookup, so that the next call returns null until the server reports a
        // tier again.
        rewardRankingGrade = 0;
        return reward;
    }

    public PVPRankUpResult UpdateRanking(
        int elo,
        int opponentElo,
        int prevElo,
        int prevOpponentElo,
        int ranking,
        int rankingGrade,
        int opponentRankingGrade
    )
    {
        // Reads the old tiers before myRankingInfo is replaced below; otherwise both tiers of the
        // player would be the new one. With a stored tier of 2 and a new tier of 3, the result
        // goes from 2 to 3. Without a stored rank, the new tier counts as the previous one too, so
        // nothing seems to have changed.
        var result = new PVPRankUpResult(
            elo,
            opponentElo,
            prevElo,
            prevOpponentElo,
            PrevRankGrade: myRankingInfo?.RankingGrade ?? rankingGrade,
            NewRankGrade: rankingGrade,
            PrevOpponentRankGrade: GetSelectedMatchItem()?.OpponentRankingGrade ?? opponentRankingGrade,
            NewOpponentRankGrade: opponentRankingGrade
        );
        // The duel result has no number of participants, so the known one is carried over, or 0 if
        // there is none.
        myRankingInfo = new(myRankingInfo?.TotalParticipant ?? 0, ranking, elo, rankingGrade);
        return result;
    }

    public void RequestAllLists(Action? callback = null, Action? failed = null) =>
        new WebRequest2()
            .getPvpMatchList()
            .getPvpDefenseList()
            .getPvpRankingList(0, RankingRows)
            .LoadingRequest(_ => callback?.Invoke(), failed);

    public void RequestGetPvpMatchList(Action? callback = null, Action? failed = null) =>
        RequestWithRanking(new WebRequest2().getPvpMatchList(), callback, failed);

    public void RequestGetPvpDefenseList(Action? callback = null, Action? failed = null) =>
        RequestWithRanking(new WebRequest2().getPvpDefenseList(), callback, failed);

    /// <summary>
    /// Starts with an empty request, because RequestWithRanking adds the player's rank itself.
    /// </summary>
    public void RequestGetMyPvpRankingList(Action? callback = null, Action? failed = null) =>
        RequestWithRanking(new(), callback, failed);

    public void RequestGetPvpRankingList(Action? callback = null, Action? failed = null) =>
        new WebRequest2().getPvpRankingList(0, RankingRows).LoadingRequest(_ => callback?.Invoke(), failed);

    public void RequestRefreshPvpMatchList(Action<bool>? callback = null) =>
        new WebRequest2()
            .refreshPvpMatchList()
            .getPvpMatchList()
            .getMyPvpRanking()
            .SendWithReply(isNew =>
            {
                // Listeners are told even if isNew is false, and before the callback runs.
                NotifyRankingChanged();
                callback?.Invoke(isNew);
            });

    void RequestWithRanking(WebRequest2 request, Action? callback, Action? failed) =>
        request
            .getMyPvpRanking()
            .LoadingRequest(
                _ =>
                {
                    // The callback runs before the listeners of the event. If the request fails,
                    // only the failure callback is passed on.
                    callback?.Invoke();
                    NotifyRankingChanged();
                },
                failed
            );

    void NotifyRankingChanged() => OnChangeGhostPvpRankingInfoEvent?.Invoke(myRankingInfo);

    void SetRankingList(List<PvpRankingInfo> rows) => Ranking = rows;
}
