using System.Security.Cryptography;
using Velmora.Data;

namespace Velmora.Server;

// The events of the month: their missions and rewards. Most rewards are sent by mail.
partial class Player
{
    const string EventMailTitle = "_event_reward";

    /// <summary>
    /// Rewards with a number below this one belong to cells of the board, those above it to completed laps.
    /// </summary>
    const int LapNumberOffset = 100;

    /// <summary>
    /// Returns the events of the current month. If a new month has begun, the events of the previous one are settled
    /// first.
    /// </summary>
    public IEnumerable<MonthlyEvent> GetCurrentEvents()
    {
        SettlePastMonths();
        return GameData.Events.GetEvents(Now);
    }

    /// <summary>Returns the current events of certain types.</summary>
    public IEnumerable<MonthlyEvent> GetEvents(params PlayEventType[] types) =>
        GetCurrentEvents().Where(current => types.Contains(current.Type));

    /// <summary>Returns a current event by its ID.</summary>
    /// <param name="types">Accepted types of events.</param>
    /// <exception cref="CommandException">There is no current event of these types with this ID.</exception>
    public MonthlyEvent GetEvent(int id, params PlayEventType[] types) =>
        GetEvents(types).FirstOrDefault(current => current.Id == id)
        ?? throw CommandException.InvalidRequest($"The event {id} doesn't exist or isn't open.");

    /// <summary>
    /// Returns an event's rewards for a mission, a day, or a cell or lap of the board, in the form that the game
    /// expects.
    /// </summary>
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

    /// <summary>
    /// Counts a finished song for all events, and returns the event items that the player gets for it.
    /// </summary>
    public List<Reward> CountSongForEvents(StageDifficulty difficulty, ClassType reached)
    {
        Report(
            new(GoalType.GT_EVENT_POINT_TOTAL, GetEventPoints(difficulty, reached)),
            new(GoalType.GT_EVENT_COUNT_TOTAL)
        );
        if (GetEvents(PlayEventType.MARBLE).FirstOrDefault() is { } boardEvent)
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

    /// <summary>
    /// Returns the event points for a song. On the next difficulty, a class that is two lower gives as many.
    /// </summary>
    static int GetEventPoints(StageDifficulty difficulty, ClassType reached)
    {
        const int pointsPerClass = 10;
        int bonusClasses = difficulty switch
        {
            StageDifficulty.SD_NORMAL => 2,
            StageDifficulty.SD_HARD => 4,
            StageDifficulty.SD_EXPERT => 6,
            StageDifficulty.SD_SC => 8,
            _ => 0,
        };
        return pointsPerClass * ((int)reached + 1 + bonusClasses);
    }

    /// <summary>
    /// Sends the rewards of a completed event mission. Returns false if they were already claimed or are sent
    /// automatically.
    /// </summary>
    /// <exception cref="CommandException">There is no such mission, or it isn't completed.</exception>
    public bool ClaimEventMission(int eventId, int missionId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.INGAME, PlayEventType.MARIGO, PlayEventType.PUZZLE);
        var mission =
            monthlyEvent.FindMission(missionId)
            ?? throw CommandException.InvalidRequest($"The event {eventId} has no mission {missionId}.");
        var progress = GetEventProgress(monthlyEvent);
        if (progress.Counts.GetValueOrDefault(missionId) < mission.Row.Count)
            throw new CommandException(ErrorCodes.NotAvailable, $"The mission {missionId} isn't completed.");
        if (mission.Row.IsDirect || !progress.Taken.Add(missionId))
            return false;
        Put(progress);
        SendEventRewards(monthlyEvent, mission.Row.Number);
        return true;
    }

    /// <summary>
    /// Sends the rewards for a day of the attendance event. Returns false if they were already claimed.
    /// </summary>
    /// <param name="day">Number of the player's visit in this month, from 1.</param>
    public bool ClaimAttendance(int eventId, int day)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.ATTEND);
        if (!monthlyEvent.GetGifts(day).Any())
            throw CommandException.InvalidRequest($"The event {eventId} has no day {day}.");
        var progress = GetEventProgress(monthlyEvent);
        if (progress.Visits < day)
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The player has visited on {progress.Visits} of {day} days."
            );
        if (!progress.Taken.Add(day))
            return false;
        Put(progress);
        SendEventRewards(monthlyEvent, day);
        return true;
    }

    /// <summary>
    /// Sends the rewards for the purchases of a day, or of the whole event. Returns false if they were already claimed.
    /// </summary>
    /// <param name="day">Number of the day in the event; 0 for the whole event.</param>
    public bool ClaimPayment(int eventId, int day)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.CHARGE);
        var payments = GetPayments(monthlyEvent);
        var paid =
            payments.Days.Find(entry => entry.Day == day)
            ?? throw CommandException.InvalidRequest($"The event {eventId} has no day {day}.");
        if (paid.Status == RewardStatus.Open)
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The player has paid too little for the reward of day {day}."
            );
        if (paid.Status == RewardStatus.Claimed)
            return false;
        paid.Status = RewardStatus.Claimed;
        Put(payments);
        SendEventRewards(monthlyEvent, day);
        return true;
    }

    /// <summary>
    /// Sends the rewards for the player's first purchase of gems. Returns false if they were already claimed.
    /// </summary>
    public bool ClaimFirstPurchase()
    {
        if (Find<FirstPurchase>(0) is not { } purchase)
            throw new CommandException(ErrorCodes.NotAvailable, "The player hasn't bought gems yet.");
        if (purchase.IsTaken)
            return false;
        purchase.IsTaken = true;
        Put(purchase);
        foreach (var gift in GameData.FirstPurchase)
            SendMail(gift, EventMailTitle, GiftMailDays);
        return true;
    }

    /// <summary>
    /// Makes a trade of an event. Rewards of unlimited trades are given directly, all others are sent by mail. Returns
    /// false if the player can't pay, has reached the limit, or doesn't need more items for the puzzle.
    /// </summary>
    public bool Trade(int eventId, int tradeId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.TRADE, PlayEventType.PUZZLE);
        var trade =
            monthlyEvent.Kind.Trades.FirstOrDefault(row => row.Number == tradeId)
            ?? throw CommandException.InvalidRequest($"The event {eventId} has no trade {tradeId}.");
        var progress = GetEventProgress(monthlyEvent);
        int previousTrades = progress.Trades.GetValueOrDefault(tradeId);
        if (trade.Limit > 0 && previousTrades >= trade.Limit)
            return false;
        if (monthlyEvent.Type == PlayEventType.PUZZLE && !NeedsPuzzleItems(monthlyEvent))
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
        // Load the progress again, because paying may have updated the event's missions.
        progress = GetEventProgress(monthlyEvent);
        progress.Trades[tradeId] = previousTrades + 1;
        Put(progress);
        SendMail(trade, EventMailTitle, GiftMailDays);
        return true;
    }

    /// <summary>Whether the player has too few items to open all remaining pieces of the puzzle.</summary>
    bool NeedsPuzzleItems(MonthlyEvent puzzle)
    {
        int ownedItems = Find<Item>(puzzle.Kind.Row.ItemId)?.Count ?? 0;
        int closedPieces = GetEventProgress(puzzle).Pieces.Count(static piece => piece != '1');
        return ownedItems < closedPieces * puzzle.Kind.Row.PiecePrice;
    }

    /// <summary>
    /// Opens a piece of the puzzle. Returns the state of all pieces, as in <see cref="EventProgress.Pieces"/>.
    /// </summary>
    /// <param name="piece">Number of the piece, from 1.</param>
    public string OpenPuzzlePiece(int eventId, int piece)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.PUZZLE);
        var progress = GetEventProgress(monthlyEvent);
        if (piece < 1 || piece > progress.Pieces.Length)
            throw CommandException.InvalidRequest($"The puzzle has no piece {piece}.");
        if (
            progress.Pieces[piece - 1] == '1'
            || !TakeItem(monthlyEvent.Kind.Row.ItemId, monthlyEvent.Kind.Row.PiecePrice)
        )
            throw new CommandException(
                ErrorCodes.NotAvailable,
                $"The piece {piece} is already open, or the player has too few items to open it."
            );
        progress.Pieces = progress.Pieces.Remove(piece - 1, 1).Insert(piece - 1, "1");
        Put(progress);
        Report(QuestEvents.PuzzlePieceOpened);
        return progress.Pieces;
    }

    /// <summary>
    /// Rolls the die and moves the player on the board. A move beyond the last cell completes the lap and ends on the
    /// first cell. Returns the rolled number and the new position, or null if the player has no dice or has reached the
    /// limit of the day.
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
        board.Dice--;
        board.Throws = throwsToday + 1;
        board.LastThrow = Now;
        board.Position = completesLap ? 1 : position;
        if (completesLap)
            board.Laps++;
        Put(board);
        if (!completesLap)
            SendEventRewards(monthlyEvent, position);
        return (number, board.Position);
    }

    /// <summary>
    /// Sends the rewards of the oldest lap whose rewards are still unclaimed. Returns their number, from 1, or null if
    /// there are none.
    /// </summary>
    public int? ClaimLapReward(int eventId)
    {
        var monthlyEvent = GetEvent(eventId, PlayEventType.MARBLE);
        var board = GetBoard(monthlyEvent);
        if (MarkLapAsClaimed(monthlyEvent, board) is not { } rewardNumber)
            return null;
        Put(board);
        SendEventRewards(monthlyEvent, LapNumberOffset + rewardNumber);
        return rewardNumber;
    }

    static int? MarkLapAsClaimed(MonthlyEvent monthlyEvent, Board board) =>
        board.MarkLapAsClaimed(monthlyEvent.Kind.Gifts.Count(static gifts => gifts.Key > LapNumberOffset));

    /// <summary>Returns the number of cells on a board.</summary>
    internal static int GetCellCount(MonthlyEvent boardEvent) =>
        boardEvent.Kind.Gifts.Select(static gifts => gifts.Key).Where(static number => number < LapNumberOffset).Max();

    void CountEventVisit()
    {
        if (GetEvents(PlayEventType.ATTEND).FirstOrDefault() is not { } attendance)
            return;
        var progress = GetEventProgress(attendance);
        progress.Visits++;
        Put(progress);
    }

    /// <summary>Called when the player has bought gems for money.</summary>
    /// <param name="amount">The price in hundredths of the currency.</param>
    void CountPurchase(int amount)
    {
        if (!Has<FirstPurchase>(0))
            Put(new FirstPurchase());
        if (GetEvents(PlayEventType.CHARGE).FirstOrDefault() is not { } purchaseEvent)
            return;
        var payments = GetPayments(purchaseEvent);
        payments.Days.AddDailyPayment(amount, Now);
        payments.Days.AddTotalPayment(amount);
        Put(payments);
    }

    /// <summary>
    /// Updates the missions of an event. Completed missions are reported as well, because some missions count how many
    /// others of the event were completed.
    /// </summary>
    void UpdateEventMissions(MonthlyEvent monthlyEvent, in QuestCondition condition)
    {
        foreach (var mission in monthlyEvent.GetMissions(Now.Date))
        {
            if (!mission.Goal.MatchedQuest(condition))
                continue;
            var progress = GetEventProgress(monthlyEvent);
            int previousCount = progress.Counts.GetValueOrDefault(mission.Id);
            int count = mission.Goal.GetUpdatedPlayEventCount(previousCount, condition);
            progress.Counts[mission.Id] = count;
            Put(progress);
            bool isNewlyCompleted = previousCount < mission.Row.Count && count >= mission.Row.Count;
            if (!isNewlyCompleted)
                continue;
            if (mission.Row.IsDirect)
                SendEventRewards(monthlyEvent, mission.Row.Number);
            if (condition.GoalType != GoalType.GT_MG_ACHIEVE_COUNT)
                UpdateEventMissions(monthlyEvent, QuestEvents.EventMissionCompleted);
        }
    }

    void SendEventRewards(MonthlyEvent monthlyEvent, int number)
    {
        foreach (var gift in monthlyEvent.GetGifts(number))
            SendMail(gift, EventMailTitle, GiftMailDays);
    }
}
