using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The events of the month: what runs, how far the player is, and the gifts that she takes.</summary>
static class EventCommands
{
    static readonly DateTime always = new(2099, 12, 31);

    /// <summary>Those with missions or trades. Tomorrow's missions are told as well: the game turns the page at midnight by itself.</summary>
    [Command("game.getPlayEventList")]
    static object GetPlayEventList(Call call)
    {
        var player = call.Player;
        return new
        {
            status = true,
            eventList = Running(player, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE, PlayEventType.TRADE).Select(running => new MissionEvent(player, running)
            {
                EventType = running.Type, UseItemId = running.Kind.Row.ItemId, UseItemCount = running.Kind.Row.PiecePrice, PuzzleValue = player.ProgressOf(running).Pieces,
                PlayEventList = [.. Listed(player, running).Select(mission => new MissionAnswer(player, running, mission))],
            }),
        };
    }

    /// <summary>Each listed mission has a record: the game counts no others.</summary>
    [Command("game.getPlayEventRecord")]
    static object GetPlayEventRecord(Player player, int eventId, string type) => new
    {
        status = true, event_type = type,
        playEventRecord = from running in Running(player, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE)
                          where eventId == 0 || eventId == running.Id
                          let counts = player.ProgressOf(running).Counts
                          // Steps of the same points share a record.
                          from mission in running.Type == PlayEventType.INGAME ? Listed(player, running).DistinctBy(static step => step.Row.Type) : Listed(player, running)
                          select new
                          {
                              event_id = running.Id, event_detail_id = mission.Id, goal_type = mission.Row.Type, goal_sequence = mission.Row.Number,
                              count = counts.GetValueOrDefault(mission.Id),
                          },
    };

    [Command("game.getPlayEventRewardRecord")]
    static object GetPlayEventRewardRecord(Player player, int eventId, string type) => new
    {
        status = true,
        playEventRewardRecord = from running in Running(player, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE)
                                where eventId == 0 || eventId == running.Id
                                from taken in player.ProgressOf(running).Taken
                                select new { event_id = running.Id, event_detail_id = taken, status = "Y" },
    };

    [Command("game.receivePlayEventReward")]
    static object ReceivePlayEventReward(Player player, int eventId, int missionId, string type) => new { status = player.ClaimMission(eventId, missionId) };

    [Command("game.getTradeEventList")]
    static object GetTradeEventList(Player player) => new
    {
        trade_list = Running(player, PlayEventType.TRADE, PlayEventType.PUZZLE).Select(running => new
        {
            event_id = running.Id,
            list = running.Kind.Trades.Select(trade => new
            {
                trade_id = trade.Number, from_item = new[] { player.Told(trade.GivenType, trade.GivenId, trade.GivenValue) }, to_item = new[] { player.Told(trade.Type, trade.Id, trade.Value) },
                trade_count = trade.Limit, user_count = player.ProgressOf(running).Trades.GetValueOrDefault(trade.Number),
            }),
        }),
    };

    [Command("game.setTradeEvent")]
    static object SetTradeEvent(Player player, int tradeId, int eventId) => new { status = player.Trade(eventId, tradeId) };

    [Command("event.getUserPuzzleEventValue")]
    static object GetUserPuzzleEventValue(Player player) => new
    {
        puzzle_event = Running(player, PlayEventType.PUZZLE).Select(running => new { event_id = running.Id, puzzle_value = player.ProgressOf(running).Pieces }),
    };

    [Command("event.openPuzzlePiece")]
    static object OpenPuzzlePiece(Player player, int eventId, int piece) => new { puzzle_value = player.OpenPiece(eventId, piece) };

    [Command("game.getDayPaymentEvent")]
    static object GetDayPaymentEvent(Player player) => new
    {
        day_payment_list = Running(player, PlayEventType.CHARGE).Select(running => new DayEvent(player, running)
        {
            DayList = player.PaymentsOf(running).Days.Select(day => (object)new
            {
                day = day.Day, user_day = day.UserDay, sum_price = day.CurrentCount, min_price = day.GoalCount,
                last_date = day.UserDay < 0 ? "" : day.CompleteDate.ToDayDigits(), status = day.Status, reward_list = Gifts(player, running, day.Day),
            }),
        }),
    };

    [Command("user.sendMailDayPaymentReward")]
    static object SendMailDayPaymentReward(Player player, int eventId, int day) => new { status = player.ClaimPayment(eventId, day) };

    [Command("game.getAttendanceEvent")]
    static object GetAttendanceEvent(Player player) => new
    {
        attendance_list = from running in Running(player, PlayEventType.ATTEND)
                          let progress = player.ProgressOf(running)
                          select new DayEvent(player, running)
                          {
                              DayList = running.Kind.Gifts.Select(gifts => (object)new
                              {
                                  day = gifts.Key, user_day = progress.Visits, cnt = progress.Visits,
                                  status = progress.Taken.Contains(gifts.Key) ? PaymentDays.Taken : progress.Visits >= gifts.Key ? PaymentDays.Earned : PaymentDays.Open,
                                  reward_list = Gifts(player, running, gifts.Key),
                              }),
                          },
    };

    [Command("user.sendMailAttendanceReward")]
    static object SendMailAttendanceReward(Player player, int eventId, int day) => new { status = player.ClaimVisit(eventId, day) };

    /// <summary>The offer stays when its gifts were taken: the game would go on showing one that is missing.</summary>
    [Command("game.getFirstPaymentRewardList")]
    static object GetFirstPaymentRewardList(Player player) => new
    {
        first_payment_list = new[]
        {
            new
            {
                fp_id = 1, back_img_url = EventAnswer.PictureOf(player, "first_purchase"),
                start_date = default(DateTime).ToDateDigits(), end_date = always.ToDateDigits(), ext_date = always.ToDateDigits(),
                rewardList = player.Server.World.FirstPurchase.Select(gift => player.Told(gift.Type, gift.Id, gift.Value)),
                flag = player.Find<FirstPurchase>(0) switch { null => PaymentDays.Open, { IsTaken: false } => PaymentDays.Earned, _ => PaymentDays.Taken },
            },
        },
    };

    [Command("user.sendMailFirstPaymentReward")]
    static object SendMailFirstPaymentReward(Player player) => new { status = player.ClaimFirstPurchase() };

    [Command("game.getMarbleEvent")]
    static object GetMarbleEvent(Player player) => new
    {
        marble_list = Running(player, PlayEventType.MARBLE).Select(running => new BoardEvent(player, running)
        {
            RewardList = running.Kind.Gifts.Select(gifts => (object)new { sequence = gifts.Key, req_count = 0, reward_list = Gifts(player, running, gifts.Key) }),
        }),
    };

    [Command("event.getMarbleInfo")]
    static object GetMarbleInfo(Player player, int eventId)
    {
        var running = player.Event(eventId, PlayEventType.MARBLE);
        var board = player.BoardOf(running);
        return new
        {
            status = true, stamina_total = 0, point_total = 0, point_use = 0, upd_day = 0, cell_count = Player.CellsOf(running),
            position = board.Position, complete_count = board.Laps - board.LapsTaken, point_curr = board.Dice, point_today = board.ThrowsOn(player.Now), point_today_max = Board.ThrowsOfDay,
        };
    }

    [Command("event.setMarbleRoll")]
    static object SetMarbleRoll(Player player, int eventId) =>
        player.Throw(eventId) is var (number, position) ? new { status = true, number, position } : new { status = false, number = 0, position = 0 };

    [Command("event.setMarbleComplete")]
    static object SetMarbleComplete(Player player, int eventId)
    {
        var lap = player.ClaimLap(eventId);
        return new { status = lap != null, reward_sequence = lap ?? 0 };
    }

    static IEnumerable<MonthlyEvent> Running(Player player, params PlayEventType[] types) => player.Events().Where(running => types.Contains(running.Type));
    static IEnumerable<EventMission> Listed(Player player, MonthlyEvent running) => running.Missions(player.Now.Date, player.Now.Date.AddDays(1));
    internal static List<Reward> Gifts(Player player, MonthlyEvent running, int number) => [.. running.GiftsOf(number).Select(gift => player.Told(gift.Type, gift.Id, gift.Value))];
}
