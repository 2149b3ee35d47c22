using Velmora.Data;

namespace Velmora;

public sealed record GetPvpRankingListRequest([SortOrder(1)] int Start, [SortOrder(2)] int Count) : Request;

// Commands for the duels that other players have started, for revenge duels and for the ranking.
partial class WebRequest2
{
    public WebRequest2 getPvpDefenseList() => Add(WebProtocol.getPvpDefenseList);

    public WebRequest2 pvpRevengePreview(int sequence) =>
        Add(WebProtocol.pvpRevengePreview, new PvpPreviewRequest(sequence, GetCurrentDeck()));

    public WebRequest2 pvpRevengeResult(IFinishedPlay play, int sequence, bool clear, List<int> frameData) =>
        Add(
            WebProtocol.pvpRevengeResult,
            new PvpResultRequest(sequence, CreateOutcome(play, clear), frameData, play.ScoreLog)
        );

    public WebRequest2 pvpRevengeResultFail(int sequence) =>
        Add(WebProtocol.pvpRevengeResultFail, new PvpResultFailRequest(sequence, IngameBridgeData.m_GameToken));

    public WebRequest2 getMyPvpRanking() => Add(WebProtocol.getMyPvpRanking);

    public WebRequest2 getPvpRankingList(int start, int count) =>
        Add(WebProtocol.getPvpRankingList, new GetPvpRankingListRequest(start, count));

    public WebRequest2 getPvpRankingReward() => Add(WebProtocol.getPvpRankingReward);

    public WebRequest2 getPvpTickerInfo() => Add(WebProtocol.getPvpTickerInfo);

    public WebRequest2 getPvpPlayList() => Add(WebProtocol.getPvpPlayList);
}

partial class WebResponseProcessor
{
    static void getPvpDefenseList(GetPvpDefenseListResponse reply) =>
        Player.GhostPVPManager.ReceivePvpDefenseList(reply);

    static void pvpRevengePreview(PvpPreviewResponse reply) => PreviewInternal(reply);

    static void pvpRevengeResult(PvpResultResponse reply) => ProcessRewardList(reply.RewardList);

    static void getMyPvpRanking(GetMyPvpRankingResponse reply) => Player.GhostPVPManager.ReceiveMyPvpRanking(reply);

    static void getPvpRankingList(GetPvpRankingListResponse reply) =>
        Player.GhostPVPManager.ReceivePvpRankingList(reply);

    static void getPvpRankingReward(GetPvpRankingRewardResponse reply)
    {
        if (reply.Status)
            Player.GhostPVPManager.ReceiveGetPvpRankingReward(reply);
    }

    static void getPvpTickerInfo(GetPvpTickerInfoResponse reply)
    {
        Player.RankPlayManager.ApplyRankYearWeekDay(reply.YearWeek, reply.DayOfWeek);
        Player.GhostPVPManager.ReceiveYearWeekLastDefSeq(reply.YearWeek, reply.LastDefenseSeqence);
    }

    // The caller reads these results.
    static void pvpRevengeResultFail() { }

    static void getPvpPlayList() { }
}
