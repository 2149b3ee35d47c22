using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's progress in an event, and the rewards that were already claimed.</summary>
public sealed class EventProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "event";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }

    /// <summary>Progress of the event's missions, by mission ID.</summary>
    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>Missions or days whose rewards the player has claimed.</summary>
    public HashSet<int> Taken { get; set; } = [];

    /// <summary>Number of days on which the player has logged in during the event.</summary>
    public int Visits { get; set; }

    /// <summary>How often the player has made each trade that has a limit, by the number of the trade.</summary>
    public Dictionary<int, int> Trades { get; set; } = [];

    /// <summary>
    /// The state of the puzzle, with a digit for each of its 25 pieces: "1" for an open one, "0" for a closed one.
    /// </summary>
    public string Pieces { get; set; } = new('0', 25);
}

/// <summary>The player's purchases in an event that rewards them.</summary>
public sealed class Payments : IAccountRecord
{
    static string IAccountRecord.Kind => "payments";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }
    public List<PaymentDay> Days { get; set; } = [];
}

/// <summary>The purchases of one day of an event that rewards them. Day 0 stands for the whole event.</summary>
public sealed class PaymentDay : IPaymentDay
{
    public int Day { get; set; }
    public int GoalCount { get; set; }
    public int CurrentCount { get; set; }
    public string Status { get; set; } = RewardStatus.Open;
    public int UserDay { get; set; } = -1;
    public DateTime CompleteDate { get; set; }
}

/// <summary>Exists if the player has bought gems for money.</summary>
public sealed class FirstPurchase : IAccountRecord
{
    static string IAccountRecord.Kind => "first purchase";
    long IAccountRecord.Id => 0;

    /// <summary>Whether the player has claimed the rewards for the first purchase.</summary>
    public bool IsTaken { get; set; }
}

/// <summary>The player's state in a board game that is played with a die.</summary>
public sealed class Board : IAccountRecord
{
    /// <summary>Maximum number of throws per day.</summary>
    public const int MaxThrowsPerDay = 10;

    static string IAccountRecord.Kind => "board";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }
    public int Position { get; set; } = 1;

    /// <summary>Number of throws that the player has earned and not used yet.</summary>
    public int Dice { get; set; } = 3;
    public int Laps { get; set; }

    /// <summary>Number of laps whose rewards the player has claimed.</summary>
    public int LapsTaken { get; set; }

    public DateTime LastThrow { get; set; }

    /// <summary>Number of throws on the day of <see cref="LastThrow"/>.</summary>
    public int Throws { get; set; }

    public int GetThrows(DateTime day) => LastThrow.Date == day.Date ? Throws : 0;

    /// <summary>
    /// Marks the rewards of the next completed lap as claimed. Returns their number, from 1, or null if there are none.
    /// After the last rewards in the table, the first ones are given again.
    /// </summary>
    /// <param name="rewardCount">Number of laps that have rewards in the table.</param>
    public int? MarkLapAsClaimed(int rewardCount)
    {
        if (LapsTaken >= Laps || rewardCount == 0)
            return null;
        int number = LapsTaken % rewardCount + 1;
        LapsTaken++;
        return number;
    }
}

/// <summary>
/// The event items that the player had at the end of a month. They are restored if that month begins again because a
/// wrong clock was corrected.
/// </summary>
public sealed class StoredEventItems : IAccountRecord
{
    static string IAccountRecord.Kind => "left things";
    long IAccountRecord.Id => GetId(Month);

    [ServerDate]
    public DateTime Month { get; set; }
    public List<Item> Items { get; set; } = [];

    public static long GetId(DateTime month) => month.Year * 100 + month.Month;
}
