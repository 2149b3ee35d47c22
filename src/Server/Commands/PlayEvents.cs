using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the monthly events with missions and trades.</summary>
static class PlayEventCommands
{
    /// <summary>
    /// Returns the current events with missions or trades. The missions of the next seven days are included, because
    /// the game switches to the next day at midnight without a request.
    /// </summary>
    [Command("game.getPlayEventList")]
    static object GetPlayEventList(Call call)
    {
        var player = call.Player;
        return new
        {
            status = true,
            eventList = player
                .GetEvents(PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE, PlayEventType.TRADE)
                .Select(monthlyEvent => new MissionEventReply(player, monthlyEvent)
                {
                    EventType = monthlyEvent.Type,
                    UseItemId = monthlyEvent.Kind.Row.ItemId,
                    UseItemCount = monthlyEvent.Kind.Row.PiecePrice,
                    PuzzleValue = player.GetEventProgress(monthlyEvent).Pieces,
                    PlayEventList =
                    [
                        .. GetListedMissions(player, monthlyEvent)
                            .Select(mission => new EventMissionReply(player, monthlyEvent, mission)),
                    ],
                }),
        };
    }

    /// <summary>
    /// Returns the progress of all listed missions, even if it is 0: the game only counts missions that are in the
    /// reply.
    /// </summary>
    [Command("game.getPlayEventRecord")]
    static object GetPlayEventRecord(Player player, int eventId, string type) =>
        new
        {
            status = true,
            event_type = type,
            playEventRecord = from monthlyEvent in player.GetEvents(
                PlayEventType.INGAME,
                PlayEventType.MARIGO,
                PlayEventType.PUZZLE
            )
            where eventId == 0 || eventId == monthlyEvent.Id
            let counts = player.GetEventProgress(monthlyEvent).Counts
            // Missions that are steps of the same goal share a record.
            from mission in monthlyEvent.Type == PlayEventType.INGAME
                ? GetListedMissions(player, monthlyEvent).DistinctBy(static step => step.Row.Type)
                : GetListedMissions(player, monthlyEvent)
            select new
            {
                event_id = monthlyEvent.Id,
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
            playEventRewardRecord = from monthlyEvent in player.GetEvents(
                PlayEventType.INGAME,
                PlayEventType.MARIGO,
                PlayEventType.PUZZLE
            )
            where eventId == 0 || eventId == monthlyEvent.Id
            from claimedMissionId in player.GetEventProgress(monthlyEvent).Taken
            select new
            {
                event_id = monthlyEvent.Id,
                event_detail_id = claimedMissionId,
                status = RewardStatus.Claimed,
            },
        };

    [Command("game.receivePlayEventReward")]
    static object ReceivePlayEventReward(Player player, int eventId, int missionId, string type) =>
        new { status = player.ClaimEventMission(eventId, missionId) };

    [Command("game.getTradeEventList")]
    static object GetTradeEventList(Player player) =>
        new
        {
            trade_list = player
                .GetEvents(PlayEventType.TRADE, PlayEventType.PUZZLE)
                .Select(monthlyEvent => new
                {
                    event_id = monthlyEvent.Id,
                    list = monthlyEvent.Kind.Trades.Select(trade => new
                    {
                        trade_id = trade.Number,
                        from_item = new[] { player.CreateReward(trade.GivenType, trade.GivenId, trade.GivenValue) },
                        to_item = new[] { player.CreateReward(trade.Type, trade.Id, trade.Value) },
                        trade_count = trade.Limit,
                        user_count = player.GetEventProgress(monthlyEvent).Trades.GetValueOrDefault(trade.Number),
                    }),
                }),
        };

    [Command("game.setTradeEvent")]
    static object SetTradeEvent(Player player, int tradeId, int eventId) =>
        new { status = player.Trade(eventId, tradeId) };

    /// <summary>Returns the missions of the next seven days and those of the whole event.</summary>
    static IEnumerable<EventMission> GetListedMissions(Player player, MonthlyEvent monthlyEvent) =>
        monthlyEvent.GetMissions(Enumerable.Range(0, 7).Select(days => player.Now.Date.AddDays(days)));
}
