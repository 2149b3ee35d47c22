using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start
/// <summary>A kind of event. Each month has a new event of each kind.</summary>
public sealed class EventRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";

    /// <summary>
    /// Name of the event's image file, without its extension. "{star}" stands for the ID of the month's star.
    /// </summary>
    [CsvColumn("picture")] public string Picture { get; set; } = "";

    /// <summary>Name of the image file for the list of events, without its extension.</summary>
    [CsvColumn("list_picture")] public string ListPicture { get; set; } = "";

    /// <summary>Number of the layout in which the game shows the event, from 1.</summary>
    [CsvColumn("display_type")] public int DisplayType { get; set; }

    /// <summary>ID of the item that players collect for the event.</summary>
    [CsvColumn("item_id")] public int ItemId { get; set; }

    /// <summary>Number of items that the player gets for each song.</summary>
    [CsvColumn("items_of_song")] public int ItemsOfSong { get; set; }

    /// <summary>Number of items that open a piece of the puzzle.</summary>
    [CsvColumn("piece_price")] public int PiecePrice { get; set; }
}

/// <summary>The star whose pieces the events of a month give. Each month of the year has a row.</summary>
public sealed class EventStarRow
{
    /// <summary>Number of the month, from 1 for January.</summary>
    [CsvColumn("month")] public int Month { get; set; }
    [CsvColumn("star")] public int Star { get; set; }
}

/// <summary>
/// A mission of an event. Its rewards are the <see cref="EventGift"/>s of the event with the same number.
/// </summary>
public sealed class EventMissionRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }

    /// <summary>
    /// The days of the week that have the mission, as seven letters from Monday on, with "Y" for yes. Empty for a
    /// mission that lasts for the whole event.
    /// </summary>
    [CsvColumn("days")] public string Days { get; set; } = "";

    [CsvColumn("goal_type")] public GoalType Type { get; set; }
    [CsvColumn("goal_sub_type")] public GoalSubType SubType { get; set; }
    [CsvColumn("goal_value")] public int Value { get; set; }
    [CsvColumn("goal_count")] public int Count { get; set; }

    /// <summary>Whether the rewards are sent automatically.</summary>
    [CsvColumn("direct")] public bool IsDirect { get; set; }
}

/// <summary>
/// A reward of an event for a mission, a day, or a cell or lap of the board. The numbers of laps start at 101. Several
/// rewards for the same thing have a row each. Star pieces with the ID 0 belong to the month's star.
/// </summary>
public sealed class EventGift : GiftRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }

    /// <summary>Total price of the purchases that give the reward, in hundredths of the currency.</summary>
    [CsvColumn("price")] public int Price { get; set; }
}

/// <summary>
/// A trade of an event, in which the player gives one thing for another. Star pieces with the ID 0 belong to the month's
/// star.
/// </summary>
public sealed class EventTradeRow : GiftRow
{
    [CsvColumn("event")] public string Event { get; set; } = "";
    [CsvColumn("number")] public int Number { get; set; }
    [CsvColumn("given_type")] public RewardType GivenType { get; set; }
    [CsvColumn("given_id")] public int GivenId { get; set; }
    [CsvColumn("given_value")] public int GivenValue { get; set; }

    /// <summary>How often a player can make the trade; 0 for any number of times.</summary>
    [CsvColumn("limit")] public int Limit { get; set; }
}
// csharpier-ignore-end
