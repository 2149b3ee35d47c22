using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The events of the month with missions and trades: what runs, how far the player is, and what she takes.
/// </summary>
static class PlayEventCommands
{
    /// <summary>
    /// Those with missions or trades. The missions of a week are told: the game turns the page at midnight by itself.
    /// </summary>
    [Command("game.getPlayEventList")]
    static object GetPlayEventList(Call call)
    {
        var player = call.Player;
        return new
        {
            status = true,
            eventList = player
                .EventsOf(PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE, PlayEventType.TRADE)
                .Select(running => new MissionEvent(player, running)
                {
                    EventType = running.Type,
                    UseItemId = running.Kind.Row.ItemId,
                    UseItemCount = running.Kind.Row.PiecePrice,
                    PuzzleValue = player.ProgressOf(running).Pieces,
                    PlayEventList =
                    [
                        .. Listed(player, running).Select(mission => new MissionAnswer(player, running, mission)),
                    ],
                }),
        };
    }

    /// <summary>Each listed mission has a record: the game counts no others.</summary>
    [Command("game.getPlayEventRecord")]
    static object GetPlayEventRecord(Player player, int eventId, string type) =>
        new
        {
            status = true,
            event_type = type,
            playEventRecord = from running in player.EventsOf(
                PlayEventType.INGAME,
                PlayEventType.MARIGO,
                PlayEventType.PUZZLE
            )
            where eventId == 0 || eventId == running.Id
            let counts = player.ProgressOf(running).Counts
            // Steps of the same points share a record.
            from mission in running.Type == PlayEventType.INGAME
                ? Listed(player, running).DistinctBy(static step => step.Row.Type)
                : Listed(player, running)
            select new
            {
                event_id = running.Id,
                event_detail_id = mission.Id,
                goal_type = mission.Row.Type,
                goal_sequence = mission.Row.Number,
                count = counts.GetValueOrDefault(mission.Id),
            },
        };

    [Command("game.getPlayEventRewardRecord")]
    static object GetPlayEventRewardRecord(Player player, int eventId, string type) =>
        new
        {
            status = true,
            playEventRewardRecord = from running in player.EventsOf(
                PlayEventType.INGAME,
                PlayEventType.MARIGO,
                PlayEventType.PUZZLE
            )
            where eventId == 0 || eventId == running.Id
            from taken in player.ProgressOf(running).Taken
            select new
            {
                event_id = running.Id,
                event_detail_id = taken,
                status = "Y",
            },
        };

    [Command("game.receivePlayEventReward")]
    static object ReceivePlayEventReward(Player player, int eventId, int missionId, string type) =>
        new { status = player.ClaimMission(eventId, missionId) };

    [Command("game.getTradeEventList")]
    static object GetTradeEventList(Player player) =>
        new
        {
            trade_list = player
                .EventsOf(PlayEventType.TRADE, PlayEventType.PUZZLE)
                .Select(running => new
                {
                    event_id = running.Id,
                    list = running.Kind.Trades.Select(trade => new
                    {
                        trade_id = trade.Number,
                        from_item = new[] { player.Told(trade.GivenType, trade.GivenId, trade.GivenValue) },
                        to_item = new[] { player.Told(trade.Type, trade.Id, trade.Value) },
                        trade_count = trade.Limit,
                        user_count = player.ProgressOf(running).Trades.GetValueOrDefault(trade.Number),
                    }),
                }),
        };

    [Command("game.setTradeEvent")]
    static object SetTradeEvent(Player player, int tradeId, int eventId) =>
        new { status = player.Trade(eventId, tradeId) };

    static IEnumerable<EventMission> Listed(Player player, MonthlyEvent running) =>
        running.Missions(Enumerable.Range(0, 7).Select(days => player.Now.Date.AddDays(days)));
}
