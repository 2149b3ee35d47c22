using Velmora.Data;

namespace Velmora;

public sealed record GetAdventureRecordListRequest([SortOrder(1)] int SeasonId) : PerUserRequest;

public sealed record SetAdventureAssetMyStageRequest(
    [SortOrder(1)] int TargetSeasonID,
    [SortOrder(2)] int TargetStageID,
    [SortOrder(3)] int UseAP
) : PerUserRequest;

public sealed record SetAdventureRecordBossStageIdRequest(
    [SortOrder(1)] int SeasonID,
    [SortOrder(2)] int CurStageID,
    [SortOrder(3)] int TargetStageID
) : PerUserRequest;

/// <summary>Resets the number of attempts on a stage.</summary>
/// <param name="Cost">The price in the premium currency. It isn't sent, but subtracted after the reply.</param>
public sealed record SetAdventureRecordInitializeCountRequest(
    [SortOrder(1)] int SeasonId,
    [SortOrder(2)] int StageId,
    int Cost
) : PerUserRequest;

/// <summary>Exchanges items for action points.</summary>
/// <param name="ItemInfo">Pairs of the ID of an item and its number.</param>
public sealed record SetAdventureExchangeRequest([SortOrder(1)] IReadOnlyList<int[]> ItemInfo) : PerUserRequest;

public sealed record GetAdventureUserPatternRequest([SortOrder(1)] int SeasonId, [SortOrder(2)] int StageId)
    : PerUserRequest;

/// <summary>Starts a play on a stage.</summary>
public sealed record AdventurePreviewRequest(
    [SortOrder(1)] int SeasonId,
    [SortOrder(2)] int StageId,
    [SortOrder(3)] int SongId,
    [SortOrder(4)] string Difficulty,
    [SortOrder(5), FlattenCompound] PlayDeck Deck
) : PerUserRequest;

/// <summary>Reports the result of a play on a stage.</summary>
public sealed record AdventureResultRequest(
    [SortOrder(1)] int SeasonId,
    [SortOrder(2)] int StageId,
    [SortOrder(3)] string StageType,
    [SortOrder(4)] int SongId,
    [SortOrder(5)] string Difficulty,
    [SortOrder(6), FlattenCompound] PlayOutcome Outcome,
    [SortOrder(7)] bool AutoPlay
) : PerUserRequest;

/// <summary>Reports that the player has failed a stage, or clears a stage without a play.</summary>
/// <param name="Cost">
/// The action points to pay for clearing the stage without a play. They aren't sent, but subtracted after the reply.
/// </param>
public sealed record AdventureStageRequest(
    [SortOrder(1)] int SeasonId,
    [SortOrder(2)] int StageId,
    [SortOrder(3)] string StageType,
    [SortOrder(4)] int SongId,
    [SortOrder(5)] string Difficulty,
    int Cost = 0
) : PerUserRequest;

// Commands for adventures, in which the player moves from stage to stage on a map.
partial class WebRequest2
{
    public WebRequest2 getAdventureSeason() => Add(WebProtocol.getAdventureSeason, new Request());

    public WebRequest2 getAdventureInfo() => Add(WebProtocol.getAdventureInfo);

    public WebRequest2 getAdventureRecordList(int season) =>
        Add(WebProtocol.getAdventureRecordList, new GetAdventureRecordListRequest(season));

    /// <summary>Moves the player to another stage of the map.</summary>
    /// <param name="useAP">The action points to pay for the move.</param>
    public WebRequest2 setAdventureAssetMyStage(int targetSeasonID, int targetStageID, int useAP) =>
        Add(
            WebProtocol.setAdventureAssetMyStage,
            new SetAdventureAssetMyStageRequest(targetSeasonID, targetStageID, useAP)
        );

    /// <summary>Moves a rival to another stage of the map.</summary>
    public WebRequest2 setAdventureRecordBossStageId(int seasonID, int bossStageId, int targetStageID) =>
        Add(
            WebProtocol.setAdventureRecordBossStageId,
            new SetAdventureRecordBossStageIdRequest(seasonID, bossStageId, targetStageID)
        );

    /// <summary>Resets the number of attempts on a stage, for a price in the premium currency.</summary>
    public WebRequest2 setAdventureRecordInitializeCount(int seasonId, int stageId, int cost) =>
        Add(
            WebProtocol.setAdventureRecordInitializeCount,
            new SetAdventureRecordInitializeCountRequest(seasonId, stageId, cost)
        );

    /// <summary>Exchanges items for action points.</summary>
    /// <param name="itemInfo">Pairs of the ID of an item and its number.</param>
    public WebRequest2 setAdventureExchange(IReadOnlyList<int[]> itemInfo) =>
        Add(WebProtocol.setAdventureExchange, new SetAdventureExchangeRequest(itemInfo));

    public WebRequest2 adventurePreview(int seasonId, int stageId, int songId, string difficulty) =>
        Add(
            WebProtocol.adventurePreview,
            new AdventurePreviewRequest(seasonId, stageId, songId, difficulty, GetCurrentDeck())
        );

    public WebRequest2 adventureResult(
        IFinishedPlay play,
        int seasonId,
        int stageId,
        AdventureStageType stageType,
        int songId,
        string difficulty,
        bool clear,
        bool autoPlay
    ) =>
        Add(
            WebProtocol.adventureResult,
            new AdventureResultRequest(
                seasonId,
                stageId,
                GetStageTypeLetter(stageType),
                songId,
                difficulty,
                CreateOutcome(play, clear),
                autoPlay
            )
        );

    public WebRequest2 adventureResultFail(
        int seasonId,
        int stageId,
        AdventureStageType stageType,
        int songId,
        string difficulty
    ) =>
        Add(
            WebProtocol.adventureResultFail,
            new AdventureStageRequest(seasonId, stageId, GetStageTypeLetter(stageType), songId, difficulty)
        );

    /// <summary>Clears a stage without a play.</summary>
    /// <param name="cost">The action points to pay for it.</param>
    public WebRequest2 setAdventureResultComplete(
        int seasonId,
        int stageId,
        AdventureStageType stageType,
        int songId,
        string difficulty,
        int cost
    ) =>
        Add(
            WebProtocol.setAdventureResultComplete,
            new AdventureStageRequest(seasonId, stageId, GetStageTypeLetter(stageType), songId, difficulty, cost)
        );

    /// <summary>Loads how precisely the player has hit the notes of a stage, for auto-play.</summary>
    public WebRequest2 getAdventureUserPattern(int seasonId, int stageId) =>
        Add(WebProtocol.getAdventureUserPattern, new GetAdventureUserPatternRequest(seasonId, stageId));

    /// <summary>Returns the letter of a stage type. The server expects a capital, unlike the tables.</summary>
    static string GetStageTypeLetter(AdventureStageType type) =>
        TableTexts<AdventureStageType>.Format(type).ToUpperInvariant();
}

partial class WebResponseProcessor
{
    /// <summary>Stores the seasons, and requests the missions of those that are open.</summary>
    static void getAdventureSeason(GetAdventureSeasonResponse reply)
    {
        var openIds = new List<int>();
        foreach (var season in reply.SeasonInfos)
        {
            Player.AdventureManager.ApplyAdventureSeason(season);
            if (season.IsOpen)
                openIds.Add(season.SeasonID);
        }
        if (openIds.Count > 0)
            new WebRequest2().getAdventureMissionRecord(openIds).getAdventureMissionRewardRecord(openIds).Request();
    }

    static void getAdventureInfo(GetAdventureInfoResponse reply)
    {
        Player.AdventureManager.ApplyAdventureInfo(reply);
        Player.User.UpdateAdventureAsset(reply.AdventureAsset.APExchageCount);
    }

    static void getAdventureRecordList(GetAdventureRecordListResponse reply) =>
        Player.AdventureManager.ApplyAdventureRecordList(reply);

    static void getAdventureUserPattern(GetAdventureUserPatternResponse reply) => getQuickUserPattern(reply);

    /// <summary>Pays for a move. The screen of the map updates the position.</summary>
    static void setAdventureAssetMyStage(SetAdventureAssetMyStageRequest request, StatusResponse reply)
    {
        if (reply.Status)
            Player.User.UseActionPoint(request.UseAP);
    }

    static void setAdventureRecordBossStageId(SetAdventureRecordBossStageIdRequest request, StatusResponse reply)
    {
        if (reply.Status)
            Player.AdventureManager.SetAdventureRecordBossStageId(
                request.SeasonID,
                request.CurStageID,
                request.TargetStageID
            );
    }

    static void setAdventureRecordInitializeCount(
        SetAdventureRecordInitializeCountRequest request,
        StatusResponse reply
    )
    {
        if (!reply.Status)
            return;
        Player.AdventureManager.SetAdventureRecordInitializeCount(request.SeasonId, request.StageId);
        Player.User.ConsumeAsset(AssetType.Cash, request.Cost);
    }

    static void adventurePreview(PreviewResponse reply) => PreviewInternal(reply);

    /// <summary>Adds the rewards. The scene of the play updates the map.</summary>
    static void adventureResult(AdventureResultResponse reply) =>
        ProcessRewardList([.. reply.RewardList, .. reply.KillRewardList ?? []]);

    static void setAdventureResultComplete(AdventureStageRequest request, AdventureResultResponse reply)
    {
        adventureResult(reply);
        Player.User.UseActionPoint(request.Cost);
        Player.AdventureManager.setAdventureResultComplete(request.SeasonId, request.StageId);
    }

    // The caller reloads the changed data in the same request.
    static void setAdventureExchange() { }

    static void adventureResultFail() { }
}
