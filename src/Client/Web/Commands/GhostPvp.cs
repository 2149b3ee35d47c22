using Velmora.Data;

namespace Velmora;

/// <summary>A match is about to begin: one of the week's, or a revenge.</summary>
public sealed record PvpPreviewRequest([SortOrder(1)] int Sequence, [SortOrder(2), FlattenCompound] PlayDeck Deck)
    : PerUserRequest;

/// <summary>It is over. Others may play against its log.</summary>
public sealed record PvpResultRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(3)] List<int> FrameData,
    [SortOrder(4)] string PlayData
) : PerUserRequest;

/// <summary>It was lost or given up. Rehearsals tell it the same way.</summary>
public sealed record PvpResultFailRequest([SortOrder(1)] int Sequence, [SortOrder(2)] string? GameToken)
    : PerUserRequest;

public sealed record SetPreferDifficultyRequest([SortOrder(1)] string Difficulty) : PerUserRequest;

// Matches against recorded plays.
partial class WebRequest2
{
    public WebRequest2 getPvpInfo() => Add(WebProtocol.getPvpInfo);

    public WebRequest2 checkPvpResult() => Add(WebProtocol.checkPvpResult);

    /// <summary>
    /// It is paid by the refreshes so far, which <see cref="getPvpMatchList"/> tells anew: that goes behind.
    /// </summary>
    public WebRequest2 refreshPvpMatchList() => Add(WebProtocol.refreshPvpMatchList);

    public WebRequest2 getPvpMatchList() => Add(WebProtocol.getPvpMatchList);

    public WebRequest2 pvpPreview(int sequence) =>
        Add(WebProtocol.pvpPreview, new PvpPreviewRequest(sequence, GetCurrentDeck()));

    public WebRequest2 pvpResult(IFinishedPlay play, int sequence, bool clear, List<int> frameData) =>
        Add(
            WebProtocol.pvpResult,
            new PvpResultRequest(sequence, CreateOutcome(play, clear), frameData, play.ScoreLog)
        );

    public WebRequest2 pvpResultFail(int sequence) =>
        Add(WebProtocol.pvpResultFail, new PvpResultFailRequest(sequence, IngameBridgeData.m_GameToken));

    public WebRequest2 setPreferDifficulty(StageDifficulty difficulty) =>
        Add(
            WebProtocol.setPreferDifficulty,
            new SetPreferDifficultyRequest(StageDifficultyConverter.ToDescriptionString(difficulty))
        );
}

partial class WebResponseProcessor
{
    static void getPvpInfo(GetPvpInfoResponse reply) => Player.GhostPVPManager.ReceivePvpInfo(reply);

    static void getPvpMatchList(GetPvpMatchListResponse reply) => Player.GhostPVPManager.ReceivePvpMatchList(reply);

    static void setPreferDifficulty(SetPreferDifficultyResponse reply) =>
        Player.GhostPVPManager.SetPreferDifficulty(reply.Difficulty);

    static void refreshPvpMatchList(StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.GhostPVPManager.GetRefreshCost(out var currency, out var price);
        if (currency == AssetType.Gold)
            Player.User.UseGold(price);
        else if (currency == AssetType.Cash)
            Player.User.UsePrismPoint(price);
    }

    static void pvpPreview(PvpPreviewResponse reply) => PreviewInternal(reply);

    /// <summary>The scene of the play shows the ratings and applies what the player learned.</summary>
    static void pvpResult(PvpResultResponse reply) => ProcessRewardList(reply.RewardList);

    // Who asks these reads the answer.
    static void checkPvpResult() { }

    static void pvpResultFail() { }
}
