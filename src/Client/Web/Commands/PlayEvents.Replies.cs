using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The period and the images of an event. All kinds of events have these.</summary>
[SnakeCase]
public class EventBase
{
    // csharpier-ignore-start
    public int EventId { get; set; }
    [ServerDate] public DateTime StartDate { get; set; }
    [ServerDate] public DateTime EndDate { get; set; }
    [ServerDate] public DateTime ExposeDate { get; set; }
    [JsonPropertyName("link")] public string? BackgroundImageURL { get; set; }
    [JsonPropertyName("sub_banner")] public string ListImageURL { get; set; } = "";
    // csharpier-ignore-end

    /// <summary>Copies all values from another event.</summary>
    public void Update(EventBase other)
    {
        EventId = other.EventId;
        StartDate = other.StartDate;
        EndDate = other.EndDate;
        ExposeDate = other.ExposeDate;
        BackgroundImageURL = other.BackgroundImageURL;
        ListImageURL = other.ListImageURL;
    }
}

/// <summary>Whether a mission of an event belongs to a single day.</summary>
public enum MarigoMissionType
{
    NONE,
    DAY,
    BONUS,
    ALL,
}

/// <summary>An event, usually with missions.</summary>
[SnakeCase]
public sealed class EventList : EventBase
{
    public EventList() { }

    /// <summary>Creates an event without missions, for the kinds that have days or a board game instead.</summary>
    public EventList(EventBase source, PlayEventType type)
    {
        Update(source);
        EventType = type;
        Locale = "cn";
        PlayEventList = [];
    }

    // csharpier-ignore-start
    public PlayEventType EventType { get; set; }
    [JsonPropertyName("puzzle_img")] public string PuzzleImageURL { get; set; } = "";
    [JsonPropertyName("puzzle_value")] public string PuzzleData { get; set; } = "";
    [JsonPropertyName("use_item_id")] public int PuzzleUseItemId { get; set; }
    [JsonPropertyName("use_item_count")] public int PuzzleUseItemCount { get; set; }
    public string? Locale { get; set; }
    [JsonPropertyName("playEventList")] public List<PlayEventStruct>? PlayEventList { get; set; }
    // csharpier-ignore-end

    /// <summary>Whether the game knows this kind of event and its missions are complete.</summary>
    public bool IsValid =>
        EventType switch
        {
            >= PlayEventType.INGAME and <= PlayEventType.PUZZLE => PlayEventList is { Count: > 0 },
            >= PlayEventType.CHARGE and <= PlayEventType.MARBLE => true,
            _ => false,
        };

    public bool ExposeEvent => ExposeDate <= ServerTimeHelper.GetTime();
    public bool IsRunning
    {
        get
        {
            var now = ServerTimeHelper.GetTime();
            return StartDate <= now && now < EndDate;
        }
    }

    /// <summary>
    /// The layout of the missions, which is the same for all missions of an event. -1 if there are none.
    /// </summary>
    public int DispayType => PlayEventList is [var first, ..] ? first.DisplayType : -1;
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
    public string? GotoPage { get; set; }
    public RewardMethodType RewardMethod { get; set; }
    public RewardType RewardType { get; set; }
    public int RewardId { get; set; }
    public int RewardValue { get; set; }
    public int DisplayType { get; set; }
    [JsonPropertyName("day")] public string? tmpDay { get; set; }
    public string? RewardTierId { get; set; }
    [JsonPropertyName("reward_list")] public List<Reward>? Rewards { get; set; }

    // The game itself tracks whether the goal has been reached, and the progress.
    [JsonIgnore] public bool Status { get; set; }
    [JsonIgnore] public int CurrentGoalCount { get; set; }

    public int UniqueID => (EventId * 100000) + EventDetailId;
    public MarigoMissionType MgMissionType => tmpDay.TryParseDate() == null ? MarigoMissionType.BONUS : MarigoMissionType.DAY;
    [JsonIgnore] public DateTime Day => tmpDay.TryParseDate() ?? default;
    public DateTime EndDateTime => Day.AddDays(1);
    public bool OpenMission => ServerTimeHelper.GetTime().Date == Day;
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
    [JsonPropertyName("eventList")] public List<EventList>? PlayEventList { get; set; }
}

/// <summary>The player's progress in the missions of events.</summary>
[SnakeCase]
public sealed class GetPlayEventRecordResponse : StatusResponse
{
    public PlayEventType EventType { get; set; }
    [JsonPropertyName("playEventRecord")] public List<PlayEventRecordStruct>? PlayEventRecordList { get; set; }
}

/// <summary>The missions of events whose rewards have been received.</summary>
public sealed class GetPlayEventRewardRecordResponse : StatusResponse
{
    [JsonPropertyName("playEventRewardRecord")] public List<PlayEventRewardRecordStruct>? PlayEventRewardRecordList { get; set; }
}

/// <summary>The trades that events offer.</summary>
[SnakeCase]
public sealed class GetTradeEventListResponse
{
    public List<EventTrade>? tradeList { get; set; }
}

/// <summary>The trades that one event offers.</summary>
public sealed class EventTrade
{
    [JsonPropertyName("event_id")] public int EvnetId { get; set; }
    [JsonPropertyName("list")] public List<TradeList>? tradeList { get; set; }
}

/// <summary>A trade: the player gives one item and receives another.</summary>
[SnakeCase]
public sealed class TradeList
{
    public int TradeId { get; set; }
    public List<Reward>? fromItem { get; set; }
    public List<Reward>? toItem { get; set; }
    [JsonPropertyName("trade_count")] public int limitCount { get; set; }
    public int UserCount { get; set; }

    // Only the first item of each list is used.
    [JsonIgnore] public Reward FromItem => fromItem is [var item, ..] ? item : new();
    [JsonIgnore] public Reward ToItem => toItem is [var item, ..] ? item : new();
}
// csharpier-ignore-end
