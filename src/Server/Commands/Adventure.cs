using Velmora.Data;

namespace Velmora.Server;

/// <summary>The adventures: ways, bosses, plays, and what is traded for action points.</summary>
static class AdventureCommands
{
    [Command("adventure.getAdventureSeason")]
    static object GetAdventureSeason(Call call) => new { seasonInfo = Seasons(call.Player) };

    [Command("adventure.getAdventureInfo")]
    static object GetAdventureInfo(Player player) =>
        new
        {
            seasonInfo = Seasons(player),
            adventureAsset = new
            {
                ap = player.Refilled().ActionPoint.Value,
                exchange_count = player.PointTrades,
                remain_time = player.SecondsToTomorrow,
            },
        };

    [Command("adventure.getAdventureRecordList")]
    static object GetAdventureRecordList(Player player, int seasonId) =>
        On(player, seasonId, static trail => trail.Told);

    [Command("adventure.setAdventureAssetMyStage")]
    static object SetAdventureAssetMyStage(Player player, int seasonId, int stageId, int points) =>
        Told(On(player, seasonId, trail => trail.WalkTo(stageId, points)));

    [Command("adventure.setAdventureRecordBossStageId")]
    static object SetAdventureRecordBossStageId(Player player, int seasonId, int bossStageId, int stageId) =>
        Told(On(player, seasonId, trail => trail.Flee(bossStageId, stageId)));

    [Command("adventure.setAdventureRecordInitializeCount")]
    static object SetAdventureRecordInitializeCount(Player player, int seasonId, int stageId) =>
        Told(On(player, seasonId, trail => trail.FillUp(stageId)));

    [Command("adventure.setAdventureExchange")]
    static object SetAdventureExchange(Player player, int[][] tickets) => Told(player.TradeForPoints(tickets));

    /// <summary>The player needn't have the song.</summary>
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
        player.Own(deck);
        var chart = player.Server.World.Chart(songId, difficulty);
        var address = QuickPlayCommands.AddressOf(player, chart);
        On(
            player,
            seasonId,
            trail =>
            {
                trail.Enter(stageId, songId, difficulty);
                return true;
            }
        );
        return new
        {
            pattern_url = new[] { address },
            game_token = player.OpenPlay(StageSubModeType.Adventure_Normal, Number(seasonId, stageId), chart).Token,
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
            play => IsMeant(play, seasonId, stageId),
            play =>
            {
                outcome.Check(player, player.Server.World.Chart(play.SongId, play.Difficulty));
                return On(
                    player,
                    seasonId,
                    trail => trail.Finish(stageId, outcome.Tally, outcome.IsClear, isAutoPlay, play.IsContinued)
                );
            }
        );

    /// <summary>It names no play, so the one that is open ends.</summary>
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
        bool status =
            player.All<Play>().Find(play => play.IsOpen && IsMeant(play, seasonId, stageId)) is { } open
            && player.LeavePlay(open.Token, static _ => true);
        if (status)
            On(player, seasonId, trail => trail.Lose(stageId));
        return Told(status);
    }

    [Command("adventure.setAdventureResultComplete")]
    static object SetAdventureResultComplete(
        Player player,
        int seasonId,
        int stageId,
        string stageType,
        int songId,
        StageDifficulty difficulty
    ) => On(player, seasonId, trail => trail.Skip(stageId));

    [Command("adventure.getAdventureUserPattern")]
    static object GetAdventureUserPattern(Player player, int seasonId, int stageId)
    {
        var best = new Trail(player, seasonId).RecordOf(stageId);
        return new
        {
            awesome_plus = best.AwesomePlus,
            awesome = best.Awesome,
            good = best.Good,
            @break = best.Break,
            season_id = seasonId,
            stage_id = stageId,
            score = best.Score,
            clear_type = best.ClearType,
        };
    }

    /// <summary>Does something on the trail, and keeps what it changed.</summary>
    static T On<T>(Player player, int seasonId, Func<Trail, T> act)
    {
        var trail = new Trail(player, seasonId);
        var answer = act(trail);
        trail.Keep();
        return answer;
    }

    static object Told(bool status) => new { status };

    static int Number(int seasonId, int stageId) => (int)AdventureRecord.IdOf(seasonId, stageId);

    static bool IsMeant(Play play, int seasonId, int stageId) =>
        (play.Kind, play.Sequence) == (StageSubModeType.Adventure_Normal, Number(seasonId, stageId));

    static IEnumerable<object> Seasons(Player player) =>
        player.Server.World.Adventures.Select(static season =>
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
