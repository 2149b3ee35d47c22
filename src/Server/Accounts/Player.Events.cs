using System.Security.Cryptography;
using Velmora.Data;

namespace Velmora.Server;

// The events of the month: what they count, and what they bring. Gifts come by mail.
partial class Player
{
    const string EventMailTitle = "_event_reward";

    public IEnumerable<MonthlyEvent> GetCurrentEvents()
    {
        SettlePastMonths();
        return GameData.Events.GetEvents(Now);
    }

    public IEnumerable<MonthlyEvent> GetEvents(params PlayEventType[] types) =>
        GetCurrentEvents().Where(current => types.Contains(current.Type));

    /// <summary>The one with this number, if it runs now and is of one of these kinds.</summary>
    public MonthlyEvent GetEvent(int id, params PlayEventType[] types) =>
        GetCurrentEvents().FirstOrDefault(current => current.Id == id && types.Contains(current.Type))
        ?? throw Refusal.Impossible($"There is no such event {id}.");

    /// <summary>What the game is told that one of its gifts brings.</summary>
    public List<Reward> GetEventGifts(MonthlyEvent monthlyEvent, int number) =>
        [.. monthlyEvent.GetGifts(number).Select(gift => CreateReward(gift.Type, gift.Id, gift.Value))];

    public EventProgress GetEventProgress(MonthlyEvent monthlyEvent) =>
        Find<EventProgress>(monthlyEvent.Id) ?? new() { EventId = monthlyEvent.Id };

    public Board GetBoard(MonthlyEvent monthlyEvent) =>
        Find<Board>(monthlyEvent.Id) ?? new() { EventId = monthlyEvent.Id };

    public Payments GetPayments(MonthlyEvent monthlyEvent) =>
        Find<Payments>(monthlyEvent.Id)
        ?? new()
        {
            EventId = monthlyEvent.Id,
            Days =
            [
                .. monthlyEvent.Kind.Gifts.Select(static gifts => new PaymentDay
                {
                    Day = gifts.Key,
                    GoalCount = gifts.First().Price,
                }),
            ],
        };

    /// <summary>What a finished song brings for all of them.</summary>
    public List<Reward> CountSongForEvents(ClassType reached)
    {
        const int pointsPerClass = 10;
        Report(
            new(GoalType.GT_EVENT_POINT_TOTAL, pointsPerClass * ((int)reached + 1)),
            new(GoalType.GT_EVENT_COUNT_TOTAL)
        );
        if (GetCurrentEvents().FirstOrDefault(static running => running.Type == PlayEventType.MARBLE) is { } boardEvent)
        {
            var board = GetBoard(boardEvent);
            board.Dice++;
            Put(board);
        }
        return
        [
            .. from current in GetCurrentEvents()
            let row = current.Kind.Row
            where row.ItemsOfSong > 0
            select Earn(RewardType.RT_ITEM, row.ItemId, row.ItemsOfSong),
        ];
    }

    /// <summary>False when its gifts were taken before, or came by themselves.</summary>
    public bool ClaimEventMission(int eventId, int missionId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE);
        var mission =
            monthlyEvent.FindMission(missionId)
            ?? throw Refusal.Impossible($"The event {eventId} has no mission {missionId}.");
        var progress = GetEventProgress(monthlyEvent);
        if (progress.Counts.GetValueOrDefault(missionId) < mission.Row.Count)
            throw new Refusal(Refusal.NotAvailable, "The mission isn't done yet.");
        if (mission.Row.IsDirect || !progress.Taken.Add(missionId))
            return false;
        Put(progress);
        SendEventRewards(monthlyEvent, mission.Row.Number);
        return true;
    }

    public bool ClaimAttendance(int eventId, int day)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.ATTEND);
        if (!monthlyEvent.GetGifts(day).Any())
            throw Refusal.Impossible($"The event {eventId} has no day {day}.");
        var progress = GetEventProgress(monthlyEvent);
        if (progress.Visits < day)
            throw new Refusal(Refusal.NotAvailable, "The player hasn't come so often.");
        if (!progress.Taken.Add(day))
            return false;
        Put(progress);
        SendEventRewards(monthlyEvent, day);
        return true;
    }

    /// <param name="day">0 for the whole event.</param>
    public bool ClaimPayment(int eventId, int day)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.CHARGE);
        var payments = GetPayments(monthlyEvent);
        var paid =
            payments.Days.Find(entry => entry.Day == day)
            ?? throw Refusal.Impossible($"The event {eventId} has no day {day}.");
        if (paid.Status == PaymentDays.Open)
            throw new Refusal(Refusal.NotAvailable, "Too little was paid.");
        if (paid.Status == PaymentDays.Claimed)
            return false;
        paid.Status = PaymentDays.Claimed;
        Put(payments);
        SendEventRewards(monthlyEvent, day);
        return true;
    }

    public bool ClaimFirstPurchase()
    {
        if (Find<FirstPurchase>(0) is not { } purchase)
            throw new Refusal(Refusal.NotAvailable, "The player hasn't bought gems yet.");
        if (purchase.IsTaken)
            return false;
        purchase.IsTaken = true;
        Put(purchase);
        foreach (var gift in GameData.FirstPurchase)
            SendMail(gift, EventMailTitle, GiftMailDays);
        return true;
    }

    /// <summary>
    /// What has no limit is there at once. False when the player can't pay for it, has done it too often, or has no use
    /// for it.
    /// </summary>
    public bool Trade(int eventId, int tradeId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.TRADE, PlayEventType.PUZZLE);
        var trade =
            monthlyEvent.Kind.Trades.FirstOrDefault(trade => trade.Number == tradeId)
            ?? throw Refusal.Impossible($"The event {eventId} has no trade {tradeId}.");
        var progress = GetEventProgress(monthlyEvent);
        int previousTrades = progress.Trades.GetValueOrDefault(tradeId);
        if (
            trade.Limit > 0 && previousTrades >= trade.Limit
            || monthlyEvent.Type == PlayEventType.PUZZLE && !NeedsPuzzleItems(monthlyEvent)
        )
            return false;
        bool isPaid =
            trade.GivenType == RewardType.RT_ITEM
                ? TakeItem(trade.GivenId, trade.GivenValue)
                : Pay(RewardTypeConverter.ToAssetType(trade.GivenType), trade.GivenValue);
        if (!isPaid)
            return false;
        if (trade.Limit == 0)
        {
            Give(trade.Type, trade.Id, trade.Value);
            return true;
        }
        progress = GetEventProgress(monthlyEvent); // paying may have counted for its missions
        progress.Trades[tradeId] = previousTrades + 1;
        Put(progress);
        SendMail(trade, EventMailTitle, GiftMailDays);
        return true;
    }

    /// <summary>Whether those that she has leave any of the picture closed.</summary>
    bool NeedsPuzzleItems(MonthlyEvent puzzle) =>
        (Find<Item>(puzzle.Kind.Row.ItemId)?.Count ?? 0)
        < GetEventProgress(puzzle).Pieces.Count(static piece => piece != '1') * puzzle.Kind.Row.PiecePrice;

    /// <summary>Answers the puzzle with the new piece.</summary>
    /// <param name="piece">From 1.</param>
    public string OpenPuzzlePiece(int eventId, int piece)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.PUZZLE);
        var progress = GetEventProgress(monthlyEvent);
        if (piece < 1 || piece > progress.Pieces.Length)
            throw Refusal.Impossible($"The puzzle has no piece {piece}.");
        if (
            progress.Pieces[piece - 1] == '1'
            || !TakeItem(monthlyEvent.Kind.Row.ItemId, monthlyEvent.Kind.Row.PiecePrice)
        )
            throw new Refusal(Refusal.NotAvailable, "The piece can't be opened.");
        progress.Pieces = progress.Pieces.Remove(piece - 1, 1).Insert(piece - 1, "1");
        Put(progress);
        Report(QuestEvents.PuzzlePieceOpened);
        return progress.Pieces;
    }

    /// <summary>
    /// Throws a die. A lap ends on the first cell, however far the throw would lead. Null when she can't throw.
    /// </summary>
    public (int Number, int Position)? ThrowDie(int eventId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.MARBLE);
        var board = GetBoard(monthlyEvent);
        int throwsToday = board.GetThrows(Now);
        if (board.Dice < 1 || throwsToday >= Board.MaxThrowsPerDay)
            return null;
        int number = RandomNumberGenerator.GetInt32(1, 7);
        int position = board.Position + number;
        bool completesLap = position > GetCellCount(monthlyEvent);
        (board.Dice, board.Throws, board.LastThrow, board.Position) = (
            board.Dice - 1,
            throwsToday + 1,
            Now,
            completesLap ? 1 : position
        );
        if (completesLap)
            board.Laps++;
        Put(board);
        if (!completesLap)
            SendEventRewards(monthlyEvent, position);
        return (number, board.Position);
    }

    /// <summary>Gives what the oldest lap brings, and answers its number; null when there is none.</summary>
    public int? ClaimLapReward(int eventId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.MARBLE);
        var board = GetBoard(monthlyEvent);
        if (MarkLapAsClaimed(monthlyEvent, board) is not { } rewardNumber)
            return null;
        Put(board);
        SendEventRewards(monthlyEvent, FirstLap + rewardNumber);
        return rewardNumber;
    }

    /// <summary>After the last kind of gift comes the first again.</summary>
    static int? MarkLapAsClaimed(MonthlyEvent monthlyEvent, Board board) =>
        board.LapsTaken < board.Laps
            ? board.LapsTaken++ % monthlyEvent.Kind.Gifts.Count(static gifts => gifts.Key > FirstLap) + 1
            : null;

    /// <summary>Before it the table has the cells of the board.</summary>
    const int FirstLap = 100;

    internal static int GetCellCount(MonthlyEvent boardEvent) =>
        boardEvent.Kind.Gifts.Select(static gifts => gifts.Key).Where(static number => number < FirstLap).Max();

    void CountEventVisit()
    {
        if (
            GetCurrentEvents().FirstOrDefault(static running => running.Type == PlayEventType.ATTEND)
            is not { } attendance
        )
            return;
        var progress = GetEventProgress(attendance);
        progress.Visits++;
        Put(progress);
    }

    /// <summary>Gems were bought for money.</summary>
    void CountPurchase(int amount)
    {
        if (!Has<FirstPurchase>(0))
            Put(new FirstPurchase());
        if (
            GetCurrentEvents().FirstOrDefault(static running => running.Type == PlayEventType.CHARGE)
            is not { } purchaseEvent
        )
            return;
        var payments = GetPayments(purchaseEvent);
        payments.Days.AddDailyPayment(amount, Now);
        payments.Days.AddTotalPayment(amount);
        Put(payments);
    }

    /// <summary>Some missions count how many others of the same event were completed.</summary>
    void UpdateEventMissions(MonthlyEvent monthlyEvent, in QuestCondition done)
    {
        foreach (var mission in monthlyEvent.GetMissions(Now.Date))
        {
            if (!mission.Goal.MatchedQuest(done))
                continue;
            var progress = GetEventProgress(monthlyEvent);
            int previousCount = progress.Counts.GetValueOrDefault(mission.Id);
            int count = mission.Goal.GetUpdatedPlayEventCount(previousCount, done);
            progress.Counts[mission.Id] = count;
            Put(progress);
            if (previousCount >= mission.Row.Count || count < mission.Row.Count)
                continue;
            if (mission.Row.IsDirect)
                SendEventRewards(monthlyEvent, mission.Row.Number);
            if (done.GoalType != GoalType.GT_MG_ACHIEVE_COUNT)
                UpdateEventMissions(monthlyEvent, QuestEvents.EventMissionCompleted);
        }
    }

    void SendEventRewards(MonthlyEvent monthlyEvent, int number)
    {
        foreach (var gift in monthlyEvent.GetGifts(number))
            SendMail(gift, EventMailTitle, GiftMailDays);
    }
}
