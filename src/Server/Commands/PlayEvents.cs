using Orrik.Foundation;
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
    static GetPlayEventListResponse GetPlayEventList(Call call)
    {
        var player = call.Player;
        return new()
        {
            Status = true,
            PlayEventList =
            [
                .. player
                    .GetEvents(PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE, PlayEventType.TRADE)
                    .Select(monthlyEvent => CreateEvent(player, monthlyEvent)),
            ],
        };
    }

    static EventList CreateEvent(Player player, MonthlyEvent monthlyEvent)
    {
        var reply = EventReplies.Create<EventList>(player, monthlyEvent);
        reply.EventType = monthlyEvent.Type;
        reply.PuzzleImageURL = EventReplies.GetImageUrl(player, "hidden");
        reply.PuzzleData = player.GetEventProgress(monthlyEvent).Pieces;
        reply.PuzzleUseItemId = monthlyEvent.Kind.Row.ItemId;
        reply.PuzzleUseItemCount = monthlyEvent.Kind.Row.PiecePrice;
        reply.Locale = "cn";
        reply.PlayEventList =
        [
            .. GetListedMissions(player, monthlyEvent).Select(mission => CreateMission(player, monthlyEvent, mission)),
        ];
        return reply;
    }

    /// <summary>Describes a mission. Its first reward is also listed separately.</summary>
    static PlayEventStruct CreateMission(Player player, MonthlyEvent monthlyEvent, EventMission mission)
    {
        var row = mission.Row;
        var rewards = player.GetEventGifts(monthlyEvent, row.Number);
        return new()
        {
            EventId = monthlyEvent.Id,
            EventDetailId = mission.Id,
            GoalSequence = row.Number,
            GoalType = row.Type,
            GoalSubType = row.SubType,
            GoalValue = row.Value,
            GoalCount = row.Count,
            RewardMethod = row.IsDirect ? RewardMethodType.DIRECT : RewardMethodType.INDIRECT,
            RewardType = rewards[0].Type,
            RewardId = rewards[0].Id,
            RewardValue = rewards[0].Value,
            DisplayType = monthlyEvent.Kind.Row.DisplayType,
            tmpDay = mission.Day?.FormatDate() ?? "",
            Rewards = rewards,
        };
    }

    /// <summary>
    /// Returns the progress of all listed missions, even if it is 0: the game only counts missions that are in the
    /// reply.
    /// </summary>
    [Command("game.getPlayEventRecord")]
    static GetPlayEventRecordResponse GetPlayEventRecord(Player player, int eventId, string type) =>
        new()
        {
            Status = true,
            EventType = TableTexts<PlayEventType>.Parse(type),
            PlayEventRecordList =
            [
                .. from monthlyEvent in GetEventsWithMissions(player, eventId)
                let counts = player.GetEventProgress(monthlyEvent).Counts
                // Missions that are steps of the same goal share a record.
                from mission in monthlyEvent.Type == PlayEventType.INGAME
                    ? GetListedMissions(player, monthlyEvent).DistinctBy(static step => step.Row.Type)
                    : GetListedMissions(player, monthlyEvent)
                select new PlayEventRecordStruct
                {
                    EventId = monthlyEvent.Id,
                    EventDetailId = mission.Id,
                    GoalType = mission.Row.Type,
                    GoalSequence = mission.Row.Number,
                    Count = counts.GetValueOrDefault(mission.Id),
                },
            ],
        };

    [Command("game.getPlayEventRewardRecord")]
    static GetPlayEventRewardRecordResponse GetPlayEventRewardRecord(Player player, int eventId, string type) =>
        new()
        {
            Status = true,
            PlayEventRewardRecordList =
            [
                .. from monthlyEvent in GetEventsWithMissions(player, eventId)
                from claimedMissionId in player.GetEventProgress(monthlyEvent).Taken
                select new PlayEventRewardRecordStruct
                {
                    EventId = monthlyEvent.Id,
                    EventDetailId = claimedMissionId,
                    Status = true,
                },
            ],
        };

    [Command("game.receivePlayEventReward")]
    static StatusResponse ReceivePlayEventReward(Player player, int eventId, int missionId, string type) =>
        new() { Status = player.ClaimEventMission(eventId, missionId) };

    [Command("game.getTradeEventList")]
    static GetTradeEventListResponse GetTradeEventList(Player player) =>
        new()
        {
            tradeList =
            [
                .. from monthlyEvent in player.GetEvents(PlayEventType.TRADE, PlayEventType.PUZZLE)
                let userCounts = player.GetEventProgress(monthlyEvent).Trades
                select new EventTrade
                {
                    EvnetId = monthlyEvent.Id,
                    tradeList =
                    [
                        .. monthlyEvent.Kind.Trades.Select(trade => new TradeList
                        {
                            TradeId = trade.Number,
                            fromItem = [player.CreateReward(trade.GivenType, trade.GivenId, trade.GivenValue)],
                            toItem = [player.CreateReward(trade.Type, trade.Id, trade.Value)],
                            limitCount = trade.Limit,
                            UserCount = userCounts.GetValueOrDefault(trade.Number),
                        }),
                    ],
                },
            ],
        };

    [Command("game.setTradeEvent")]
    static StatusResponse SetTradeEvent(Player player, int tradeId, int eventId) =>
        new() { Status = player.Trade(eventId, tradeId) };

    /// <summary>Returns the current events with missions, or the one with the given ID.</summary>
    /// <param name="eventId">0 for all events.</param>
    static IEnumerable<MonthlyEvent> GetEventsWithMissions(Player player, int eventId) =>
        player
            .GetEvents(PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE)
            .Where(monthlyEvent => eventId == 0 || eventId == monthlyEvent.Id);

    /// <summary>Returns the missions of the next seven days and those of the whole event.</summary>
    static IEnumerable<EventMission> GetListedMissions(Player player, MonthlyEvent monthlyEvent) =>
        monthlyEvent.GetMissions(Enumerable.Range(0, 7).Select(days => player.Now.Date.AddDays(days)));
}
