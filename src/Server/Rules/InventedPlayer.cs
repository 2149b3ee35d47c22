using Velmora.Data;

namespace Velmora.Server;

/// <summary>What an invented player is to a new one: a friend, one who asks, or one who answers a request at once, after a minute, or never.</summary>
public enum FirstMeeting { Friend, Asks, AtOnce, Later, Never }

/// <summary>Somebody who keeps the player company. No account has such a number.</summary>
public sealed class InventedPlayer
{
    static readonly TimeSpan thought = TimeSpan.FromMinutes(1);

    [CsvColumn("number")] public int Guid { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("region")] public int Region { get; set; }

    /// <summary>The star whom she shows.</summary>
    [CsvColumn("star")] public int Star { get; set; }

    /// <summary>The hours of the server's day between which she is there.</summary>
    [CsvColumn("comes")] public int Comes { get; set; }
    [CsvColumn("goes")] public int Goes { get; set; }

    [CsvColumn("meeting")] public FirstMeeting Meeting { get; set; }
    [CsvColumn("greeting")] public string Greeting { get; set; } = "";
    [CsvColumn("first_answer")] public string FirstAnswer { get; set; } = "";
    [CsvColumn("second_answer")] public string SecondAnswer { get; set; } = "";

    /// <summary>How she stands to who has had nothing to do with her yet.</summary>
    public Standing FirstStanding => Meeting switch { FirstMeeting.Friend => Standing.Friend, FirstMeeting.Asks => Standing.Asks, _ => Standing.None };

    public bool IsThere(DateTime now) => now.Hour >= Comes && now.Hour < Goes;

    /// <summary>She gives her friends their gifts when she comes.</summary>
    public bool HasCome(DateTime now) => now.Hour >= Comes;

    public DateTime LastSeen(DateTime now) => IsThere(now) ? now : now.Date.AddHours(Goes).AddDays(HasCome(now) ? 0 : -1);

    /// <summary>Whether she has said yes by now to a request of that time.</summary>
    public bool HasAccepted(DateTime asked, DateTime now) => Meeting != FirstMeeting.Never && now >= asked + (Meeting == FirstMeeting.Later ? thought : default);
}
