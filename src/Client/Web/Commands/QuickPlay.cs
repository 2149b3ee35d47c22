using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Starts a quick play.</summary>
/// <param name="DungeonId">
/// ID of the event dungeon from which the song was selected, or 0 for the normal song list.
/// </param>
public sealed record QuickPreviewRequest(
    [SortOrder(1)] int SongId,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayDeck Deck,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] bool IsRetry,
    [SortOrder(6)] int DungeonId
) : PerUserRequest;

/// <summary>Reports the result of a quick play.</summary>
public sealed record QuickResultRequest(
    [SortOrder(1)] int SongId,
    [SortOrder(2)] string Difficulty,
    [SortOrder(3), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(4)] bool AutoPlay,
    [SortOrder(5)] List<int> FrameData,
    [SortOrder(6)] int DungeonId
) : PerUserRequest
{
    /// <summary>The recorded score. Always null, because nobody plays against a quick play.</summary>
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

/// <summary>Selects a chart, for commands that load the player's results on it.</summary>
public sealed record QuickChartRequest([SortOrder(1)] int SongId, [SortOrder(2)] string Difficulty) : PerUserRequest;

public sealed record GetPatternUrlRequest([SortOrder(0)] int SongId, [SortOrder(1)] string Difficulty) : Request;

// Commands for quick play, in which the player plays single songs.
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

    /// <summary>Loads how precisely the player has hit the notes of a chart, for auto-play.</summary>
    public WebRequest2 getQuickUserPattern(int songId, string difficulty) =>
        Add(WebProtocol.getQuickUserPattern, new QuickChartRequest(songId, difficulty));

    public WebRequest2 getQuickDungeonList() => Add(WebProtocol.getQuickDungeonList, new Request());

    public WebRequest2 getQuickPlaySongHistoryList(int songId, string difficulty) =>
        Add(WebProtocol.getQuickPlaySongHistoryList, new QuickChartRequest(songId, difficulty));

    public WebRequest2 getSuddenMission() => Add(WebProtocol.getSuddenMission);

    // The following commands are also used in other game modes.

    /// <summary>Loads a new URL for a chart, because each URL can only be used once.</summary>
    public WebRequest2 getPatternUrl(int songId, string difficulty) =>
        Add(WebProtocol.getPatternUrl, new GetPatternUrlRequest(songId, difficulty));

    /// <summary>Pays for continuing a play that the player has failed.</summary>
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
    /// Adds the gold and the rewards. The scene of the play applies the rest of the reply, such as the experience.
    /// </summary>
    static void quickResult(QuickResultResponse reply)
    {
        Player.User.AddGold(reply.Gold);
        ProcessRewardList(reply.RewardList);
        ProcessRewardList(reply.SuddenMissionRewards);
        Player.User.AddQuickPlayClearCount(1);
    }

    static void quickResultFail(StatusResponse reply) => Debug.Log($"quickResultFail response : {reply.Status}");

    static void getQuickRecordList(GetQuickRecordListResponse reply) =>
        Player.QuickPlayManager.UpdateStageRecordList(reply.QuickRecordList);

    static void getQuickSongList(GetQuickSongListResponse reply)
    {
        foreach (var song in reply.SongIds)
            Player.QuickPlayManager.UnlockSong(song.Id);
    }

    static void getQuickMissionRecordList(GetQuickMissionRecordListResponse reply) =>
        Player.QuickPlayManager.UpdateQuickPlayMissionRecords(reply.QuickMissionRecordList);

    static void getQuickSongMissionList(GetQuickSongMissionListResponse reply) =>
        Player.QuickPlayManager.UpdateQuickPlayMissionList(reply.QuickSongMissionList);

    /// <summary>
    /// Stores how the player has hit the notes of a chart, so that auto-play can do the same. Used in all game modes.
    /// </summary>
    static void getQuickUserPattern(UserPattern reply)
    {
        IngameBridgeData.m_Replay_AwesomePerfect = reply.AwesomePlus;
        IngameBridgeData.m_Replay_Awesome = reply.Awesome;
        IngameBridgeData.m_Replay_Good = reply.Good;
        IngameBridgeData.m_Replay_Break = reply.Break;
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

    /// <summary>Stores the URL of a chart. If the reply contains none, the previous one stays.</summary>
    static void getPatternUrl(GetPatternUrlResponse reply)
    {
        if (reply.PatternUrl is [var url, ..])
            IngameBridgeData.m_OnetimeURL = url;
    }

    static void continueIngame(StatusResponse reply) => Debug.Log($"continueIngame response : {reply.Status}");

    // The caller reads these results if it needs them.
    static void getQuickPlaySongHistoryList() { }

    static void tutorialResult() { }
}
