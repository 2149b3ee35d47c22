using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>How far the player is in an event, and what she has taken of its gifts.</summary>
public sealed class EventProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "event";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }

    /// <summary>By the numbers of the missions.</summary>
    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>The missions or days whose gifts she took.</summary>
    public HashSet<int> Taken { get; set; } = [];

    /// <summary>Days on which she came.</summary>
    public int Visits { get; set; }

    /// <summary>How often she did a trade that has a limit.</summary>
    public Dictionary<int, int> Trades { get; set; } = [];

    /// <summary>A letter for each piece of the puzzle, "1" for an open one.</summary>
    public string Pieces { get; set; } = new('0', 25);
}

/// <summary>What she has bought in an event that rewards that.</summary>
public sealed class Payments : IAccountRecord
{
    static string IAccountRecord.Kind => "payments";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }
    public List<PaymentDay> Days { get; set; } = [];
}

public sealed class PaymentDay : IPaymentDay
{
    public int Day { get; set; }
    public int GoalCount { get; set; }
    public int CurrentCount { get; set; }
    public string? Status { get; set; } = PaymentDays.Open;
    public int UserDay { get; set; } = -1;
    public DateTime CompleteDate { get; set; }
}

/// <summary>Is there once she has bought gems.</summary>
public sealed class FirstPurchase : IAccountRecord
{
    static string IAccountRecord.Kind => "first purchase";
    long IAccountRecord.Id => 0;

    /// <summary>She has its gifts.</summary>
    public bool IsTaken { get; set; }
}

/// <summary>Where she stands on a board that is played with dice.</summary>
public sealed class Board : IAccountRecord
{
    public const int MaxThrowsPerDay = 10;

    static string IAccountRecord.Kind => "board";
    long IAccountRecord.Id => EventId;

    public int EventId { get; set; }
    public int Position { get; set; } = 1;
    public int Dice { get; set; } = 3;
    public int Laps { get; set; }

    /// <summary>Laps whose gifts she took.</summary>
    public int LapsTaken { get; set; }

    public DateTime LastThrow { get; set; }

    /// <summary>On the day of the last one.</summary>
    public int Throws { get; set; }

    public int GetThrows(DateTime day) => LastThrow.Date == day.Date ? Throws : 0;
}

/// <summary>What the player had collected for the events of a month when another one came.</summary>
public sealed class StoredEventItems : IAccountRecord
{
    static string IAccountRecord.Kind => "left things";
    long IAccountRecord.Id => GetId(Month);

    [ServerDate]
    public DateTime Month { get; set; }
    public List<Item> Items { get; set; } = [];

    public static long GetId(DateTime month) => month.Year * 100 + month.Month;
}
