using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for adventures: seasons, paths across the map, bosses, plays, and the exchange of tickets for action
/// points.
/// </summary>
static class AdventureCommands
{
    [Command("adventure.getAdventureSeason")]
    static object GetAdventureSeason(Call call) => new { seasonInfo = GetSeasons(call.Player) };

    [Command("adventure.getAdventureInfo")]
    static object GetAdventureInfo(Player player) =>
        new
        {
            seasonInfo = GetSeasons(player),
            adventureAsset = new
            {
                ap = player.GetRechargedAccount().ActionPoint.Value,
                exchange_count = player.PointTradesToday,
                remain_time = player.SecondsToMidnight,
            },
        };

    /// <summary>
    /// Returns the player's state in a season. It is also saved, because loading it may move bosses and reset the
    /// attempts of the day.
    /// </summary>
    [Command("adventure.getAdventureRecordList")]
    static object GetAdventureRecordList(Player player, int seasonId) =>
        UpdateSeason(player, seasonId, static season => season.Reply);

    [Command("adventure.setAdventureAssetMyStage")]
    static object SetAdventureAssetMyStage(Player player, int seasonId, int stageId, int points) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.WalkTo(stageId, points)));

    [Command("adventure.setAdventureRecordBossStageId")]
    static object SetAdventureRecordBossStageId(Player player, int seasonId, int bossStageId, int stageId) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.MoveRival(bossStageId, stageId)));

    [Command("adventure.setAdventureRecordInitializeCount")]
    static object SetAdventureRecordInitializeCount(Player player, int seasonId, int stageId) =>
        CreateReply(UpdateSeason(player, seasonId, season => season.BuyAttempts(stageId)));

    [Command("adventure.setAdventureExchange")]
    static object SetAdventureExchange(Player player, int[][] tickets) => CreateReply(player.TradeForPoints(tickets));

    /// <summary>Starts a play on a stage. The player doesn't need to own its song.</summary>
    [Command("adventure.adventurePreview")]
    static object AdventurePreview(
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
        return new
        {
            pattern_url = new[] { chartUrl },
            game_token = player
                .OpenPlay(StageSubModeType.Adventure_Normal, GetPlaySequence(seasonId, stageId), chart)
                .Token,
        };
    }

    [Command("adventure.adventureResult")]
    static object AdventureResult(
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
    static object AdventureResultFail(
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
    static object SetAdventureResultComplete(
        Player player,
        int seasonId,
        int stageId,
        string stageType,
        int songId,
        StageDifficulty difficulty
    ) => UpdateSeason(player, seasonId, season => season.ClearWithoutPlay(stageId));

    [Command("adventure.getAdventureUserPattern")]
    static object GetAdventureUserPattern(Player player, int seasonId, int stageId)
    {
        var record = new SeasonState(player, seasonId).GetRecord(stageId);
        return new
        {
            awesome_plus = record.AwesomePlus,
            awesome = record.Awesome,
            good = record.Good,
            @break = record.Break,
            season_id = seasonId,
            stage_id = stageId,
            score = record.Score,
            clear_type = record.ClearType,
        };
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

    static object CreateReply(bool status) => new { status };

    /// <summary>Returns the number by which a play refers to the stage.</summary>
    static int GetPlaySequence(int seasonId, int stageId) => (int)AdventureRecord.GetId(seasonId, stageId);

    /// <summary>Returns whether the play takes place on the stage.</summary>
    static bool IsOnStage(Play play, int seasonId, int stageId) =>
        (play.Kind, play.Sequence) == (StageSubModeType.Adventure_Normal, GetPlaySequence(seasonId, stageId));

    static IEnumerable<object> GetSeasons(Player player) =>
        player.Server.GameData.Adventures.Select(static season =>
            season.End == ""
                ? (object)new { season_id = season.Id, start_date = season.Start }
                : new
                {
                    season_id = season.Id,
                    start_date = season.Start,
                    end_date = season.End,
                }
        );
}
