using Velmora.Data;

namespace Velmora;

/// <summary>Requests how the player has hit the notes of a song of rank play.</summary>
/// <param name="Sequence">The day of the week to which the song belongs.</param>
public sealed record GetRankUserPatternRequest([SortOrder(1)] int Sequence) : PerUserRequest;

/// <summary>Starts a rank play.</summary>
/// <param name="Sequence">The day of the week to which the song belongs.</param>
public sealed record RankPreviewRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayDeck Deck,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] bool IsRetry
) : PerUserRequest;

/// <summary>Reports the result of a rank play.</summary>
/// <param name="Sequence">The day of the week to which the song belongs.</param>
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

/// <summary>Requests the decks of another player.</summary>
/// <param name="Guid">The account ID of the other player.</param>
public sealed record GetRankUserDeckInfoListRequest([SortOrder(0)] int Guid) : Request;

public sealed record GetTopRankListRequest([SortOrder(0)] string Difficulty) : Request;

// Commands for rank play, in which all players compete on the same songs for a week.
partial class WebRequest2
{
    /// <summary>
    /// Loads the current week. Add this command before <see cref="getMyRank"/>, whose reply is ignored if it belongs to
    /// a week that is not loaded.
    /// </summary>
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
    /// Adds the gold and the rewards. The scene of the play applies the rest of the reply, such as the experience.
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

    // The caller reads these results.
    static void rankResultFail() { }

    static void getRankUserDeckInfoList() { }

    static void getMyRankList() { }

    static void getTopRankList() { }
}
