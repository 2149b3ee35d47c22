using System.Security.Cryptography;
using Velmora.Data;

namespace Velmora.Server;

// The events of the month: what they count, and what they bring. Gifts come by mail.
partial class Player
{
    const string EventTitle = "_event_reward";

    public IEnumerable<MonthlyEvent> Events()
    {
        BeginMonth();
        return World.Events.At(Now);
    }

    public IEnumerable<MonthlyEvent> EventsOf(params PlayEventType[] types) =>
        Events().Where(running => types.Contains(running.Type));

    /// <summary>The one with this number, if it runs now and is of one of these kinds.</summary>
    public MonthlyEvent Event(int id, params PlayEventType[] types) =>
        Events().FirstOrDefault(running => running.Id == id && types.Contains(running.Type))
        ?? throw Refusal.Impossible($"There is no such event {id}.");

    /// <summary>What the game is told that one of its gifts brings.</summary>
    public List<Reward> GiftsOf(MonthlyEvent running, int number) =>
        [.. running.GiftsOf(number).Select(gift => Told(gift.Type, gift.Id, gift.Value))];

    public EventProgress ProgressOf(MonthlyEvent running) =>
        Find<EventProgress>(running.Id) ?? new() { EventId = running.Id };

    public Board BoardOf(MonthlyEvent running) => Find<Board>(running.Id) ?? new() { EventId = running.Id };

    public Payments PaymentsOf(MonthlyEvent running) =>
        Find<Payments>(running.Id)
        ?? new()
        {
            EventId = running.Id,
            Days =
            [
                .. running.Kind.Gifts.Select(static gifts => new PaymentDay
                {
                    Day = gifts.Key,
                    GoalCount = gifts.First().Price,
                }),
            ],
        };

    /// <summary>What a finished song brings for all of them.</summary>
    public List<Reward> PlayForEvents(ClassType reached)
    {
        const int pointsOfClass = 10;
        Report(
            new(GoalType.GT_EVENT_POINT_TOTAL, pointsOfClass * ((int)reached + 1)),
            new(GoalType.GT_EVENT_COUNT_TOTAL)
        );
        if (Events().FirstOrDefault(static running => running.Type == PlayEventType.MARBLE) is { } game)
        {
            var board = BoardOf(game);
            board.Dice++;
            Put(board);
        }
        return
        [
            .. from running in Events()
            let row = running.Kind.Row
            where row.ItemsOfSong > 0
            select Earn(RewardType.RT_ITEM, row.ItemId, row.ItemsOfSong),
        ];
    }

    /// <summary>False when its gifts were taken before, or came by themselves.</summary>
    public bool ClaimMission(int eventId, int missionId)
    {
        var running = Event(eventId, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE);
        var mission =
            running.FindMission(missionId)
            ?? throw Refusal.Impossible($"The event {eventId} has no mission {missionId}.");
        var progress = ProgressOf(running);
        if (progress.Counts.GetValueOrDefault(missionId) < mission.Row.Count)
            throw new Refusal(Refusal.NotYet, "The mission isn't done yet.");
        if (mission.Row.IsDirect || !progress.Taken.Add(missionId))
            return false;
        Put(progress);
        SendGifts(running, mission.Row.Number);
        return true;
    }

    public bool ClaimVisit(int eventId, int day)
    {
        var running = Event(eventId, PlayEventType.ATTEND);
        if (!running.GiftsOf(day).Any())
            throw Refusal.Impossible($"The event {eventId} has no day {day}.");
        var progress = ProgressOf(running);
        if (progress.Visits < day)
            throw new Refusal(Refusal.NotYet, "The player hasn't come so often.");
        if (!progress.Taken.Add(day))
            return false;
        Put(progress);
        SendGifts(running, day);
        return true;
    }

    /// <param name="day">0 for the whole event.</param>
    public bool ClaimPayment(int eventId, int day)
    {
        var running = Event(eventId, PlayEventType.CHARGE);
        var payments = PaymentsOf(running);
        var paid =
            payments.Days.Find(entry => entry.Day == day)
            ?? throw Refusal.Impossible($"The event {eventId} has no day {day}.");
        if (paid.Status == PaymentDays.Open)
            throw new Refusal(Refusal.NotYet, "Too little was paid.");
        if (paid.Status == PaymentDays.Taken)
            return false;
        paid.Status = PaymentDays.Taken;
        Put(payments);
        SendGifts(running, day);
        return true;
    }

    public bool ClaimFirstPurchase()
    {
        if (Find<FirstPurchase>(0) is not { } purchase)
            throw new Refusal(Refusal.NotYet, "The player hasn't bought gems yet.");
        if (purchase.IsTaken)
            return false;
        purchase.IsTaken = true;
        Put(purchase);
        foreach (var gift in World.FirstPurchase)
            Send(gift, EventTitle, GiftDays);
        return true;
    }

    /// <summary>
    /// What has no limit is there at once. False when the player can't pay for it, has done it too often, or has no use
    /// for it.
    /// </summary>
    public bool Trade(int eventId, int tradeId)
    {
        var running = Event(eventId, PlayEventType.TRADE, PlayEventType.PUZZLE);
        var trade =
            running.Kind.Trades.FirstOrDefault(trade => trade.Number == tradeId)
            ?? throw Refusal.Impossible($"The event {eventId} has no trade {tradeId}.");
        var progress = ProgressOf(running);
        int done = progress.Trades.GetValueOrDefault(tradeId);
        if (trade.Limit > 0 && done >= trade.Limit || running.Type == PlayEventType.PUZZLE && !NeedsPieces(running))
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
        progress = ProgressOf(running); // paying may have counted for its missions
        progress.Trades[tradeId] = done + 1;
        Put(progress);
        Send(trade, EventTitle, GiftDays);
        return true;
    }

    /// <summary>Whether those that she has leave any of the picture closed.</summary>
    bool NeedsPieces(MonthlyEvent puzzle) =>
        (Find<Item>(puzzle.Kind.Row.ItemId)?.Count ?? 0)
        < ProgressOf(puzzle).Pieces.Count(static piece => piece != '1') * puzzle.Kind.Row.PiecePrice;

    /// <summary>Answers the puzzle with the new piece.</summary>
    /// <param name="piece">From 1.</param>
    public string OpenPiece(int eventId, int piece)
    {
        var running = Event(eventId, PlayEventType.PUZZLE);
        var progress = ProgressOf(running);
        if (piece < 1 || piece > progress.Pieces.Length)
            throw Refusal.Impossible($"The puzzle has no piece {piece}.");
        if (progress.Pieces[piece - 1] == '1' || !TakeItem(running.Kind.Row.ItemId, running.Kind.Row.PiecePrice))
            throw new Refusal(Refusal.NotYet, "The piece can't be opened.");
        progress.Pieces = progress.Pieces.Remove(piece - 1, 1).Insert(piece - 1, "1");
        Put(progress);
        Report(Deeds.OpenPuzzlePiece);
        return progress.Pieces;
    }

    /// <summary>
    /// Throws a die. A lap ends on the first cell, however far the throw would lead. Null when she can't throw.
    /// </summary>
    public (int Number, int Position)? Throw(int eventId)
    {
        var running = Event(eventId, PlayEventType.MARBLE);
        var board = BoardOf(running);
        int thrown = board.ThrowsOn(Now);
        if (board.Dice < 1 || thrown >= Board.ThrowsOfDay)
            return null;
        int number = RandomNumberGenerator.GetInt32(1, 7);
        int position = board.Position + number;
        bool isLap = position > CellsOf(running);
        (board.Dice, board.Throws, board.LastThrow, board.Position) = (
            board.Dice - 1,
            thrown + 1,
            Now,
            isLap ? 1 : position
        );
        if (isLap)
            board.Laps++;
        Put(board);
        if (!isLap)
            SendGifts(running, position);
        return (number, board.Position);
    }

    /// <summary>Gives what the oldest lap brings, and answers its number; null when there is none.</summary>
    public int? ClaimLap(int eventId)
    {
        var running = Event(eventId, PlayEventType.MARBLE);
        var board = BoardOf(running);
        if (TakeLap(running, board) is not { } gift)
            return null;
        Put(board);
        SendGifts(running, FirstLap + gift);
        return gift;
    }

    /// <summary>After the last kind of gift comes the first again.</summary>
    static int? TakeLap(MonthlyEvent running, Board board) =>
        board.LapsTaken < board.Laps
            ? board.LapsTaken++ % running.Kind.Gifts.Count(static gifts => gifts.Key > FirstLap) + 1
            : null;

    /// <summary>Before it the table has the cells of the board.</summary>
    const int FirstLap = 100;

    internal static int CellsOf(MonthlyEvent board) =>
        board.Kind.Gifts.Select(static gifts => gifts.Key).Where(static number => number < FirstLap).Max();

    void CountVisit()
    {
        if (Events().FirstOrDefault(static running => running.Type == PlayEventType.ATTEND) is not { } visits)
            return;
        var progress = ProgressOf(visits);
        progress.Visits++;
        Put(progress);
    }

    /// <summary>Gems were bought for money.</summary>
    void CountPurchase(int amount)
    {
        if (!Has<FirstPurchase>(0))
            Put(new FirstPurchase());
        if (Events().FirstOrDefault(static running => running.Type == PlayEventType.CHARGE) is not { } days)
            return;
        var payments = PaymentsOf(days);
        payments.Days.PayForDay(amount, Now);
        payments.Days.PayForAll(amount);
        Put(payments);
    }

    /// <summary>Some missions count how many others of the same event were completed.</summary>
    void CountFor(MonthlyEvent running, in QuestCondition done)
    {
        foreach (var mission in running.Missions(Now.Date))
        {
            if (!mission.Goal.MatchedQuest(done))
                continue;
            var progress = ProgressOf(running);
            int before = progress.Counts.GetValueOrDefault(mission.Id);
            int count = mission.Goal.CountForPlayEvent(before, done);
            progress.Counts[mission.Id] = count;
            Put(progress);
            if (before >= mission.Row.Count || count < mission.Row.Count)
                continue;
            if (mission.Row.IsDirect)
                SendGifts(running, mission.Row.Number);
            if (done.GoalType != GoalType.GT_MG_ACHIEVE_COUNT)
                CountFor(running, Deeds.CompleteEventMission);
        }
    }

    void SendGifts(MonthlyEvent running, int number)
    {
        foreach (var gift in running.GiftsOf(number))
            Send(gift, EventTitle, GiftDays);
    }
}
