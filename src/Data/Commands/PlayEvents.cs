using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>An event, usually with missions.</summary>
[SnakeCase]
public sealed class EventList : EventBase
{
    // csharpier-ignore-start
    public PlayEventType EventType { get; set; }
    [JsonPropertyName("puzzle_img")] public string PuzzleImageURL { get; set; } = "";
    [JsonPropertyName("puzzle_value")] public string PuzzleData { get; set; } = "";
    [JsonPropertyName("use_item_id")] public int PuzzleUseItemId { get; set; }
    [JsonPropertyName("use_item_count")] public int PuzzleUseItemCount { get; set; }
    public string Locale { get; set; } = "";
    [JsonPropertyName("playEventList")] public List<PlayEventStruct> PlayEventList { get; set; } = [];
    // csharpier-ignore-end
}

/// <summary>A mission of an event.</summary>
[SnakeCase]
public sealed class PlayEventStruct
{
    // csharpier-ignore-start
    public int EventId { get; set; }
    public int GoalSequence { get; set; }
    public GoalType GoalType { get; set; }
    public int EventDetailId { get; set; }
    public GoalSubType GoalSubType { get; set; }
    public int GoalValue { get; set; }
    public int GoalCount { get; set; }
    public string GotoPage { get; set; } = "";
    [AsTableText] public RewardMethodType RewardMethod { get; set; }
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }
    public int DisplayType { get; set; }
    [JsonPropertyName("day")] public string tmpDay { get; set; } = "";
    public string RewardTierId { get; set; } = "";
    [JsonPropertyName("reward_list")] public List<Reward> Rewards { get; set; } = [];

    // The game itself tracks whether the goal has been reached, and the progress.
    [JsonIgnore] public bool Status { get; set; }
    [JsonIgnore] public int CurrentGoalCount { get; set; }
    // csharpier-ignore-end
}

/// <summary>The player's progress in a mission of an event.</summary>
[SnakeCase]
public sealed class PlayEventRecordStruct
{
    public int EventId { get; set; }
    public int EventDetailId { get; set; }
    public GoalType GoalType { get; set; }
    public int GoalSequence { get; set; }
    public int Count { get; set; }
}

// csharpier-ignore-start
/// <summary>Whether the reward for a mission of an event has been received.</summary>
[SnakeCase]
public sealed class PlayEventRewardRecordStruct
{
    public int EventId { get; set; }
    public int EventDetailId { get; set; }
    [YesNo] public bool Status { get; set; }
}

/// <summary>The current events.</summary>
public sealed class GetPlayEventListResponse : StatusResponse
{
    [JsonPropertyName("eventList")] public List<EventList> PlayEventList { get; set; } = [];
}

/// <summary>The player's progress in the missions of events.</summary>
[SnakeCase]
public sealed class GetPlayEventRecordResponse : StatusResponse
{
    [AsTableText] public PlayEventType EventType { get; set; }
    [JsonPropertyName("playEventRecord")] public List<PlayEventRecordStruct> PlayEventRecordList { get; set; } = [];
}

/// <summary>The missions of events whose rewards have been received.</summary>
public sealed class GetPlayEventRewardRecordResponse : StatusResponse
{
    [JsonPropertyName("playEventRewardRecord")] public List<PlayEventRewardRecordStruct> PlayEventRewardRecordList { get; set; } = [];
}

/// <summary>The trades that events offer.</summary>
[SnakeCase]
public sealed class GetTradeEventListResponse
{
    public List<EventTrade> tradeList { get; set; } = [];
}

/// <summary>The trades that one event offers.</summary>
public sealed class EventTrade
{
    [JsonPropertyName("event_id")] public int EvnetId { get; set; }
    [JsonPropertyName("list")] public List<TradeList> tradeList { get; set; } = [];
}

/// <summary>A trade: the player gives one item and receives another.</summary>
[SnakeCase]
public sealed class TradeList
{
    public int TradeId { get; set; }
    public List<Reward> fromItem { get; set; } = [];
    public List<Reward> toItem { get; set; } = [];
    [JsonPropertyName("trade_count")] public int limitCount { get; set; }
    public int UserCount { get; set; }
}
// csharpier-ignore-end
