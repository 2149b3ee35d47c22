using Velmora.Data;

namespace Velmora;

/// <summary>Starts a song of the rehearsals.</summary>
public sealed record RehearsalPreviewRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayDeck Deck
) : PerUserRequest;

/// <summary>Reports the result of a song of the rehearsals.</summary>
/// <param name="PlayData">The recorded score, against which other players can play.</param>
public sealed record RehearsalResultRequest(
    [SortOrder(1)] int Sequence,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(4)] List<int> FrameData,
    [SortOrder(5)] string PlayData
) : PerUserRequest;

// Commands for rehearsals: songs that the player plays at the start of each week of ghost PVP.
partial class WebRequest2
{
    public WebRequest2 getRehearsalInfo() => Add(WebProtocol.getRehearsalInfo);

    public WebRequest2 rehearsalPreview(int sequence, string difficulty) =>
        Add(WebProtocol.rehearsalPreview, new RehearsalPreviewRequest(sequence, difficulty, GetCurrentDeck()));

    public WebRequest2 rehearsalResult(
        IFinishedPlay play,
        int sequence,
        string difficulty,
        bool clear,
        List<int> frameInfo
    ) =>
        Add(
            WebProtocol.rehearsalResult,
            new RehearsalResultRequest(sequence, difficulty, CreateOutcome(play, clear), frameInfo, play.ScoreLog)
        );

    public WebRequest2 rehearsalResultFail(int sequence) =>
        Add(WebProtocol.rehearsalResultFail, new PvpResultFailRequest(sequence, IngameBridgeData.m_GameToken));
}

partial class WebResponseProcessor
{
    static void getRehearsalInfo(GetRehearsalInfoResponse reply) =>
        Player.GhostPVPManager.ReceiveRehearsalInfo(reply.RehearsalInfo);

    static void rehearsalPreview(PreviewResponse reply) => PreviewInternal(reply);

    static void rehearsalResult(RehearsalResultResponse reply)
    {
        if (reply is { Status: true, RewardYN: true, PeakPoint: > 0 })
            Player.User.AddPeakPoint(reply.PeakPoint);
    }

    // A failed rehearsal changes nothing.
    static void rehearsalResultFail() { }
}
