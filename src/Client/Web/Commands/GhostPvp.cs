using Velmora.Data;

namespace Velmora;

/// <summary>Starts a duel with an opponent of the week, or a revenge duel.</summary>
public sealed record PvpPreviewRequest([SortOrder(1)] int Sequence, [SortOrder(2), FlattenCompound] PlayDeck Deck)
    : PerUserRequest;

/// <summary>Reports the result of a duel.</summary>
/// <param name="PlayData">The recorded score, against which other players can play.</param>
public sealed record PvpResultRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(3)] List<int> FrameData,
    [SortOrder(4)] string PlayData
) : PerUserRequest;

/// <summary>Reports that the player has failed or given up a duel or a rehearsal.</summary>
public sealed record PvpResultFailRequest([SortOrder(1)] int Sequence, [SortOrder(2)] string? GameToken)
    : PerUserRequest;

public sealed record SetPreferDifficultyRequest([SortOrder(1)] string Difficulty) : PerUserRequest;

// Commands for ghost PVP: duels against the recorded plays of other players.
partial class WebRequest2
{
    public WebRequest2 getPvpInfo() => Add(WebProtocol.getPvpInfo);

    /// <summary>Counts a duel that was never finished as lost, for example after the game was closed.</summary>
    public WebRequest2 checkPvpResult() => Add(WebProtocol.checkPvpResult);

    /// <summary>
    /// Replaces the opponents of the week. The price depends on the number of earlier replacements, so add
    /// <see cref="getPvpMatchList"/>, which updates that number, after this command.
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
        Player.GhostPVPManager.GetRefreshCost(out var currency, out int price);
        if (currency == AssetType.Gold)
            Player.User.UseGold(price);
        else if (currency == AssetType.Cash)
            Player.User.UsePrismPoint(price);
    }

    static void pvpPreview(PvpPreviewResponse reply) => PreviewInternal(reply);

    /// <summary>Adds the rewards. The scene of the play shows the ratings and applies the experience.</summary>
    static void pvpResult(PvpResultResponse reply) => ProcessRewardList(reply.RewardList);

    // The caller reads these results.
    static void checkPvpResult() { }

    static void pvpResultFail() { }
}
