using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start

/// <summary>A kind of event, of which each month has a new one.</summary>
public sealed class EventRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";

    /// <summary>Its name among the made pictures.</summary>
    [CsvColumn("picture")] public string Picture { get; set; } = "";

    /// <summary>Which of its layouts the game shows, from 1.</summary>
    [CsvColumn("display_type")] public int DisplayType { get; set; }

    /// <summary>The item that it takes, and how many of them a song brings.</summary>
    [CsvColumn("item_id")] public int ItemId { get; set; }
    [CsvColumn("items_of_song")] public int ItemsOfSong { get; set; }

    /// <summary>How many open a piece of its puzzle.</summary>
    [CsvColumn("piece_price")] public int PiecePrice { get; set; }
}

/// <summary>
/// Something to do for an event. What it brings stands among the event's gifts, under the same number.
/// </summary>
public sealed class EventMissionRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }

    /// <summary>
    /// Seven letters from Monday on: Y is a day that has it. Without them it stands for the whole event.
    /// </summary>
    [CsvColumn("days")] public string Days { get; set; } = "";

    [CsvColumn("goal_type")] public GoalType Type { get; set; }
    [CsvColumn("goal_sub_type")] public GoalSubType SubType { get; set; }
    [CsvColumn("goal_value")] public int Value { get; set; }
    [CsvColumn("goal_count")] public int Count { get; set; }

    /// <summary>Its gifts come by themselves.</summary>
    [CsvColumn("direct")] public bool IsDirect { get; set; }
}

/// <summary>
/// What an event gives for a mission, a day, or a cell of the board. Laps of the board begin at 101; several gifts have
/// a row each.
/// </summary>
public sealed class EventGift : GiftRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }

    /// <summary>What purchases have to come to, in hundredths of the currency.</summary>
    [CsvColumn("price")] public int Price { get; set; }
}

/// <summary>What an event gives for something else.</summary>
public sealed class EventTrade : GiftRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }
    [CsvColumn("given_type")] public RewardType GivenType { get; set; }
    [CsvColumn("given_id")] public int GivenId { get; set; }
    [CsvColumn("given_value")] public int GivenValue { get; set; }

    /// <summary>How often a player can do it; 0 for always.</summary>
    [CsvColumn("limit")] public int Limit { get; set; }
}
// csharpier-ignore-end
