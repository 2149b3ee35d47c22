using Velmora.Data;

namespace Velmora;

// Data of certain types of events. They are null or empty until the server has sent them.
partial class HXEvent
{
    /// <summary>Used if the server does not limit the throws of the dice.</summary>
    const int DefaultMaxDailyThrows = 10;

    /// <summary>The days of a charge event, on which purchases are rewarded.</summary>
    public EventListDayPayment? Payment { get; set; }

    /// <summary>The days of an attendance event, on which visits are rewarded.</summary>
    public EventListAttendance? Attendance { get; set; }

    /// <summary>The rewards for the cells and laps of a board game.</summary>
    public EventListMarble? MarbleRewards { get; set; }

    /// <summary>The player's progress in a board game.</summary>
    public GetMarbleInfoResponse? Marble { get; set; }

    public List<TradeList> Trades { get; set; } = [];

    /// <summary>The state of a puzzle, with "1" for each open piece and "0" for each closed one.</summary>
    public string PuzzleData { get; private set; } = new('0', 25);

    /// <summary>
    /// Returns whether a puzzle has more closed pieces than the player can open with the items that they have.
    /// </summary>
    public bool NeedsMoreItems(int itemCount)
    {
        int closedPieces = PuzzleData.Count(static piece => piece != '1');
        return itemCount < closedPieces * GetPuzzleItemCount;
    }

    /// <summary>Finds a trade by its ID. A puzzle has only one trade, which is returned for any ID.</summary>
    public TradeList? FindTrade(int tradeId) =>
        EventType == PlayEventType.PUZZLE ? Trades.FirstOrDefault() : Trades.Find(trade => trade.TradeId == tradeId);

    public void SetPuzzleData(string? state) => PuzzleData = RemoveCommas(state);

    /// <summary>
    /// Updates the puzzle after a piece was opened. Returns false if the state of this piece has not changed or the
    /// piece does not exist.
    /// </summary>
    /// <param name="piece">Number of the piece, starting at 1.</param>
    public bool OpenPuzzlePiece(int piece, string? state)
    {
        string newData = RemoveCommas(state);
        if (newData.Length == PuzzleData.Length)
        {
            bool exists = piece >= 1 && piece <= newData.Length;
            if (!exists || newData[piece - 1] == PuzzleData[piece - 1])
                return false;
        }
        PuzzleData = newData;
        return true;
    }

    public void TakePaymentReward(int day) =>
        Payment?.DayList.Find(entry => entry.Day == day)?.Status = RewardStatus.Claimed;

    public void TakeAttendanceReward(int day) =>
        Attendance?.DayList.Find(entry => entry.Day == day)?.Status = RewardStatus.Claimed;

    /// <summary>Updates the board game after a throw of the dice. Reaching the first cell completes a lap.</summary>
    public void RollMarble(int position)
    {
        if (Marble == null)
            return;
        if (position == 1 && Marble.Position > 1)
            Marble.CompleteCount++;
        Marble.Position = position;
        Marble.PointCurr = Math.Max(0, Marble.PointCurr - 1);
        Marble.PointToday++;
    }

    public void TakeMarbleLap() => Marble?.CompleteCount = Math.Max(0, Marble.CompleteCount - 1);

    static string RemoveCommas(string? state) => (state ?? "").Replace(",", "");
}
