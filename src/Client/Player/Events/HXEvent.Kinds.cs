using Velmora.Data;

namespace Velmora;

// What only some kinds of events have. It is null until the server has told it.
partial class HXEvent
{
    /// <summary>Unless the server names another number.</summary>
    const int DefaultMaxDailyThrows = 10;

    /// <summary>The days on which purchases are rewarded.</summary>
    public EventListDayPayment? Payment { get; set; }

    public EventListAttendance? Attendance { get; set; }

    /// <summary>What the cells and laps of the board bring, and where the player stands on it.</summary>
    public EventListMarble? MarbleRewards { get; set; }
    public GetMarbleInfoResponse? Marble { get; set; }

    public List<TradeList> Trades { get; set; } = [];

    /// <summary>A letter for each piece, "1" for an open one.</summary>
    public string PuzzleData { get; private set; } = new('0', 25);

    /// <summary>Whether so many that are held leave any of the picture closed.</summary>
    public bool NeedsMoreItems(int itemCount) =>
        itemCount < PuzzleData.Count(static piece => piece != '1') * GetPuzzleItemCount;

    /// <summary>The only one of a puzzle, whatever its number.</summary>
    public TradeList? FindTrade(int tradeId) =>
        EventType == PlayEventType.PUZZLE ? Trades.FirstOrDefault() : Trades.Find(trade => trade.TradeId == tradeId);

    public void SetPuzzleData(string? state) => PuzzleData = RemoveCommas(state);

    /// <summary>False when the piece was open before, or isn't one.</summary>
    /// <param name="piece">Counts from 1.</param>
    public bool OpenPuzzlePiece(int piece, string? state)
    {
        string newData = RemoveCommas(state);
        if (
            newData.Length == PuzzleData.Length
            && (piece < 1 || piece > newData.Length || newData[piece - 1] == PuzzleData[piece - 1])
        )
            return false;
        PuzzleData = newData;
        return true;
    }

    public void TakePaymentReward(int day) =>
        Payment?.DayList?.Find(entry => entry.Day == day)?.Status = PaymentDays.Claimed;

    public void TakeAttendanceReward(int day) =>
        Attendance?.DayList?.Find(entry => entry.Day == day)?.Status = PaymentDays.Claimed;

    /// <summary>Whoever comes back to the first cell has done a lap.</summary>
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
