using Velmora.Data;

namespace Velmora;

/// <summary>The song of this day of the week.</summary>
public sealed record GetRankUserPatternRequest([SortOrder(1)] int Sequence) : PerUserRequest;

/// <summary>A rank play is about to begin.</summary>
public sealed record RankPreviewRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayDeck Deck,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] bool IsRetry
) : PerUserRequest;

/// <summary>It is over.</summary>
public sealed record RankResultRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] List<int> FrameData
) : PerUserRequest;

public sealed record RankResultFailRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3)] string? GameToken,
    [SortOrder(4)] bool AutoPlay
) : PerUserRequest;

// Whoever looks at others doesn't say who she is.
public sealed record GetRankUserDeckInfoListRequest([SortOrder(0)] int Guid) : Request;

public sealed record GetTopRankListRequest([SortOrder(0)] string Difficulty) : Request;

// The week of rank play.
partial class WebRequest2
{
    /// <summary>It goes before <see cref="getMyRank"/>, which counts only for the week that is known.</summary>
    public WebRequest2 getRankStatus() => Add(WebProtocol.getRankStatus);

    public WebRequest2 getRankUserPattern(int sequence) =>
        Add(WebProtocol.getRankUserPattern, new GetRankUserPatternRequest(sequence));

    public WebRequest2 rankPreview(int sequence, string difficulty, bool auto, bool retry) =>
        Add(WebProtocol.rankPreview, new RankPreviewRequest(sequence, difficulty, GetCurrentDeck(), auto, retry));

    public WebRequest2 rankResult(
        IFinishedPlay play,
        int sequence,
        string difficulty,
        bool clear,
        bool autoPlay,
        List<int> frameData
    ) =>
        Add(
            WebProtocol.rankResult,
            new RankResultRequest(sequence, difficulty, CreateOutcome(play, clear), autoPlay, frameData)
        );

    public WebRequest2 rankResultFail(int sequence, string difficulty, bool autoPlay) =>
        Add(
            WebProtocol.rankResultFail,
            new RankResultFailRequest(sequence, difficulty, IngameBridgeData.m_GameToken, autoPlay)
        );

    public WebRequest2 getMyRank() => Add(WebProtocol.getMyRank);

    public WebRequest2 getRankReward() => Add(WebProtocol.getRankReward);

    public WebRequest2 getRankUserDeckInfoList(int guid) =>
        Add(WebProtocol.getRankUserDeckInfoList, new GetRankUserDeckInfoListRequest(guid));

    public WebRequest2 getMyRankList() => Add(WebProtocol.getMyRankList);

    public WebRequest2 getTopRankList(StageDifficulty difficulty) =>
        Add(
            WebProtocol.getTopRankList,
            new GetTopRankListRequest(StageDifficultyConverter.ToDescriptionString(difficulty))
        );
}

partial class WebResponseProcessor
{
    static void getRankStatus(GetRankStatusResponse reply) => Player.RankPlayManager.ApplyRankStatus(reply);

    static void getRankUserPattern(GetRankUserPattern reply) => getQuickUserPattern(reply);

    static void rankPreview(PreviewResponse reply)
    {
        PreviewInternal(reply);
        Player.RankPlayManager.LockDifficulty();
    }

    static void getMyRank(GetMyRankResponse reply) => Player.RankPlayManager.ApplyMyRank(reply);

    /// <summary>
    /// The rest of the reply is applied by the play's own scene, in InGameSceneConfig.Rewards; the next one only shows
    /// it.
    /// </summary>
    static void rankResult(RankResultResponse reply)
    {
        Player.User.AddGold(reply.Gold);
        ProcessRewardList(reply.RewardList);
    }

    static void getRankReward(GetRankRewardResponse reply)
    {
        if (reply.Status)
        {
            ProcessRewardList(reply.RewardList);
            Player.QuestManager.CheckQuest(QuestEvents.WeeklyRankReached(reply.Ranking));
        }
        Player.RankPlayManager.ApplyRankReward(reply);
    }

    // Who asks these reads the answer.
    static void rankResultFail() { }

    static void getRankUserDeckInfoList() { }

    static void getMyRankList() { }

    static void getTopRankList() { }
}
