using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A play is about to begin. A play outside of the lists that are open for some hours has the dungeon 0.
/// </summary>
public sealed record QuickPreviewRequest(
    [SortOrder(1)] int SongId,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayDeck Deck,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] bool IsRetry,
    [SortOrder(6)] int DungeonId
) : PerUserRequest;

/// <summary>It is over.</summary>
public sealed record QuickResultRequest(
    [SortOrder(1)] int SongId,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] List<int> FrameData,
    [SortOrder(6)] int DungeonId
) : PerUserRequest
{
    /// <summary>Nobody plays against a quick play.</summary>
    [SortOrder(7)]
    public string? PlayData => null;
}

public sealed record QuickResultFailRequest(
    [SortOrder(1)] int SongId,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3)] string? GameToken,
    [SortOrder(4)] bool AutoPlay
) : PerUserRequest;

public sealed record GetQuickSongMissionListRequest([SortOrder(1)] IReadOnlyList<int> SongIdArray) : PerUserRequest;

/// <summary>Asks for what the player did on one chart.</summary>
public sealed record QuickChartRequest([SortOrder(1)] int SongId, [SortOrder(2)] string Difficulty) : PerUserRequest;

public sealed record GetPatternUrlRequest([SortOrder(0)] int SongId, [SortOrder(1)] string Difficulty) : Request;

// Single songs.
partial class WebRequest2
{
    public WebRequest2 quickPreview(int songId, string difficulty, int dungeonId, bool auto, bool retry) =>
        Add(
            WebProtocol.quickPreview,
            new QuickPreviewRequest(songId, difficulty, GetCurrentDeck(), auto, retry, dungeonId)
        );

    public WebRequest2 quickResult(
        IFinishedPlay play,
        int songId,
        string difficulty,
        int dungeonId,
        bool clear,
        bool autoPlay,
        List<int> frameData
    ) =>
        Add(
            WebProtocol.quickResult,
            new QuickResultRequest(songId, difficulty, CreateOutcome(play, clear), autoPlay, frameData, dungeonId)
        );

    public WebRequest2 quickResultFail(int songId, string difficulty, bool autoPlay) =>
        Add(
            WebProtocol.quickResultFail,
            new QuickResultFailRequest(songId, difficulty, IngameBridgeData.m_GameToken, autoPlay)
        );

    public WebRequest2 getQuickRecordList() => Add(WebProtocol.getQuickRecordList);

    public WebRequest2 getQuickSongList() => Add(WebProtocol.getQuickSongList);

    public WebRequest2 getQuickMissionRecordList() => Add(WebProtocol.getQuickMissionRecordList);

    public WebRequest2 getQuickSongMissionList(int songId) =>
        Add(WebProtocol.getQuickSongMissionList, new GetQuickSongMissionListRequest([songId]));

    public WebRequest2 getQuickUserPattern(int songId, string difficulty) =>
        Add(WebProtocol.getQuickUserPattern, new QuickChartRequest(songId, difficulty));

    public WebRequest2 getQuickDungeonList() => Add(WebProtocol.getQuickDungeonList, new Request());

    public WebRequest2 getQuickPlaySongHistoryList(int songId, string difficulty) =>
        Add(WebProtocol.getQuickPlaySongHistoryList, new QuickChartRequest(songId, difficulty));

    public WebRequest2 getSuddenMission() => Add(WebProtocol.getSuddenMission);

    // These serve plays of other kinds, too.
    public WebRequest2 getPatternUrl(int songId, string difficulty) =>
        Add(WebProtocol.getPatternUrl, new GetPatternUrlRequest(songId, difficulty));

    public WebRequest2 continueIngame() => Add(WebProtocol.continueIngame);

    public WebRequest2 tutorialResult() => Add(WebProtocol.tutorialResult);
}

partial class WebResponseProcessor
{
    static void quickPreview(QuickPreviewRequest request, PreviewResponse reply)
    {
        PreviewInternal(reply);
        Player.QuestManager.CheckQuest(QuestEvents.SongStarted(request.AutoPlay));
    }

    /// <summary>
    /// The rest of the reply is applied by the play's own scene, in InGameSceneConfig.Rewards; the next one only shows
    /// it.
    /// </summary>
    static void quickResult(QuickResultResponse reply)
    {
        Player.User.AddGold(reply.Gold);
        ProcessRewardList(reply.RewardList);
        ProcessRewardList(reply.SuddenMissionRewards);
        Player.User.AddQuickPlayClearCount(1);
    }

    static void quickResultFail(StatusResponse reply) => Debug.Log($"quickResultFail response : {reply.Status}");

    static void getQuickRecordList(GetQuickRecordListResponse reply)
    {
        if (reply.QuickRecordList is { } records)
            Player.QuickPlayManager.UpdateStageRecordList(records);
    }

    static void getQuickSongList(GetQuickSongListResponse reply)
    {
        foreach (var song in reply.SongIds ?? [])
            Player.QuickPlayManager.UnlockSong(song.Id);
    }

    static void getQuickMissionRecordList(GetQuickMissionRecordListResponse reply) =>
        Player.QuickPlayManager.UpdateQuickPlayMissionRecords(reply.QuickMissionRecordList);

    static void getQuickSongMissionList(GetQuickSongMissionListResponse reply) =>
        Player.QuickPlayManager.UpdateQuickPlayMissionList(reply.QuickSongMissionList);

    /// <summary>Auto play judges as the player did. All kinds of play tell it this way.</summary>
    static void getQuickUserPattern(UserPattern reply)
    {
        (IngameBridgeData.m_Replay_AwesomePerfect, IngameBridgeData.m_Replay_Awesome) = (
            reply.AwesomePlus,
            reply.Awesome
        );
        (IngameBridgeData.m_Replay_Good, IngameBridgeData.m_Replay_Break) = (reply.Good, reply.Break);
        Debug.Log($"User pattern\n{reply.AwesomePlus}/{reply.Awesome}/{reply.Good}/{reply.Break}");
        if (reply is { AwesomePlus: 0, Awesome: 0, Good: 0, Break: 0 })
            Debug.Log("User pattern is all 0\n");
    }

    static void getQuickDungeonList(GetQuickDungeonListResponse reply)
    {
        if (reply.Status)
            Player.QuickPlayManager.UpdateQuickDungeonList(reply.DungeonList);
    }

    static void getSuddenMission(GetSuddenMissionResponse reply) =>
        Player.QuestManager.CurrentSuddenMissionInfo = reply;

    /// <summary>Without a new address the old one stays.</summary>
    static void getPatternUrl(GetPatternUrlResponse reply)
    {
        if (reply.PatternUrl is [var url, ..])
            IngameBridgeData.m_OnetimeURL = url;
    }

    static void continueIngame(StatusResponse reply) => Debug.Log($"continueIngame response : {reply.Status}");

    // Who asks these reads the answer, if there is anything to read.
    static void getQuickPlaySongHistoryList() { }

    static void tutorialResult() { }
}
