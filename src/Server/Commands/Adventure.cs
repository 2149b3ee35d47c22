using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for adventures: seasons, paths across the map, bosses, plays, and the exchange of tickets for action
/// points.
/// </summary>
static class AdventureCommands
{
    [Command("adventure.getAdventureSeason")]
    static GetAdventureSeasonResponse GetAdventureSeason(Call call) => new() { SeasonInfos = GetSeasons(call.Player) };

    [Command("adventure.getAdventureInfo")]
    static GetAdventureInfoResponse GetAdventureInfo(Player player) =>
        new()
        {
            SeasonInfos = GetSeasons(player),
            AdventureAsset = new()
            {
                AP = player.GetRechargedAccount().ActionPoint.Value,
                APExchageCount = player.PointTradesToday,
                RemainTime = player.SecondsToMidnight,
            },
        };

    /// <summary>
    /// Returns the player's state in a season. It is also saved, because loading it may move bosses and reset the
    /// attempts of the day.
    /// </summary>
    [Command("adventure.getAdventureRecordList")]
    static GetAdventureRecordListResponse GetAdventureRecordList(Player player, int seasonId) =>
        UpdateSeason(player, seasonId, static season => season.Reply);

    [Command("adventure.setAdventureAssetMyStage")]
    static StatusResponse SetAdventureAssetMyStage(Player player, int seasonId, int stageId, int points) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.WalkTo(stageId, points)));

    [Command("adventure.setAdventureRecordBossStageId")]
    static StatusResponse SetAdventureRecordBossStageId(Player player, int seasonId, int bossStageId, int stageId) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.MoveRival(bossStageId, stageId)));

    [Command("adventure.setAdventureRecordInitializeCount")]
    static StatusResponse SetAdventureRecordInitializeCount(Player player, int seasonId, int stageId) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.BuyAttempts(stageId)));

    [Command("adventure.setAdventureExchange")]
    static StatusResponse SetAdventureExchange(Player player, int[][] tickets) =>
        CreateReply(player.TradeForPoints(tickets));

    /// <summary>Starts a play on a stage. The player doesn't need to own its song.</summary>
    [Command("adventure.adventurePreview")]
    static PreviewResponse AdventurePreview(
        Player player,
        int seasonId,
        int stageId,
        int songId,
        StageDifficulty difficulty,
        int[][] deck,
        int leader
    )
    {
        player.CheckDeck(deck);
        var chart = player.Server.GameData.GetChart(songId, difficulty);
        var chartUrl = QuickPlayCommands.CreateChartUrl(player, chart);
        UpdateSeason(player, seasonId, season => season.StartPlay(stageId, songId, difficulty));
        var play = player.OpenPlay(StageSubModeType.Adventure_Normal, GetPlaySequence(seasonId, stageId), chart);
        return new() { PatternUrl = [chartUrl], GameToken = play.Token };
    }

    [Command("adventure.adventureResult")]
    static AdventureResultResponse AdventureResult(
        Player player,
        int seasonId,
        int stageId,
        string stageType,
        int songId,
        StageDifficulty difficulty,
        Outcome outcome,
        bool isAutoPlay
    ) =>
        player.ClosePlay(
            outcome.Token,
            play => IsOnStage(play, seasonId, stageId),
            play =>
            {
                outcome.Check(player, player.Server.GameData.GetChart(play.SongId, play.Difficulty));
                return UpdateSeason(
                    player,
                    seasonId,
                    season => season.FinishPlay(stageId, outcome.Tally, outcome.IsClear, isAutoPlay, play.IsContinued)
                );
            }
        );

    /// <summary>
    /// Ends a play as lost. The command contains no token, so this is the play that is open on the stage.
    /// </summary>
    [Command("adventure.adventureResultFail")]
    static StatusResponse AdventureResultFail(
        Player player,
        int seasonId,
        int stageId,
        string stageType,
        int songId,
        StageDifficulty difficulty
    )
    {
        var openPlay = player.GetAll<Play>().Find(play => play.IsOpen && IsOnStage(play, seasonId, stageId));
        bool status = openPlay != null && player.AbandonPlay(openPlay.Token, static _ => true);
        if (status)
            UpdateSeason(player, seasonId, season => season.Lose(stageId));
        return CreateReply(status);
    }

    [Command("adventure.setAdventureResultComplete")]
    static AdventureResultResponse SetAdventureResultComplete(
        Player player,
        int seasonId,
        int stageId,
        string stageType,
        int songId,
        StageDifficulty difficulty
    ) => UpdateSeason(player, seasonId, season => season.ClearWithoutPlay(stageId));

    [Command("adventure.getAdventureUserPattern")]
    static GetAdventureUserPatternResponse GetAdventureUserPattern(Player player, int seasonId, int stageId)
    {
        var record = new SeasonState(player, seasonId).GetRecord(stageId);
        return new GetAdventureUserPatternResponse
        {
            SeasonId = seasonId,
            StageId = stageId,
            Score = record.Score,
            ClearType = record.ClearType,
        }.WithJudgementsOf(record);
    }

    /// <summary>Executes an action on the player's progress in a season, and saves the changes.</summary>
    static T UpdateSeason<T>(Player player, int seasonId, Func<SeasonState, T> action)
    {
        var season = new SeasonState(player, seasonId);
        var result = action(season);
        season.Save();
        return result;
    }

    static void UpdateSeason(Player player, int seasonId, Action<SeasonState> action)
    {
        var season = new SeasonState(player, seasonId);
        action(season);
        season.Save();
    }

    static StatusResponse CreateReply(bool status) => new() { Status = status };

    /// <summary>Returns the number by which a play refers to the stage.</summary>
    static int GetPlaySequence(int seasonId, int stageId) => (int)AdventureRecord.GetId(seasonId, stageId);

    /// <summary>Returns whether the play takes place on the stage.</summary>
    static bool IsOnStage(Play play, int seasonId, int stageId) =>
        (play.Kind, play.Sequence) == (StageSubModeType.Adventure_Normal, GetPlaySequence(seasonId, stageId));

    static List<SeasonInfo> GetSeasons(Player player) =>
        [
            .. player.Server.GameData.Adventures.Select(static season => new SeasonInfo
            {
                SeasonID = season.Id,
                StartDate = season.Start.ParseDateTime(),
                EndDate = season.End.TryParseDateTime() ?? default,
            }),
        ];
}
