using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>What all events have: when they run, and their pictures.</summary>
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

    public void Update(EventBase other)
    {
        (EventId, StartDate, EndDate, ExposeDate) = (other.EventId, other.StartDate, other.EndDate, other.ExposeDate);
        (BackgroundImageURL, ListImageURL) = (other.BackgroundImageURL, other.ListImageURL);
    }
}

/// <summary>Whether a mission of an event is for one day.</summary>
public enum MarigoMissionType
{
    NONE,
    DAY,
    BONUS,
    ALL,
}

/// <summary>An event with its missions.</summary>
[SnakeCase]
public sealed class EventList : EventBase
{
    public EventList() { }

    /// <summary>An event of a kind that has days or a board in place of missions.</summary>
    public EventList(EventBase source, PlayEventType type)
    {
        Update(source);
        (EventType, Locale, PlayEventList) = (type, "cn", []);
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

    public bool IsValid =>
        EventType switch
        {
            >= PlayEventType.INGAME and <= PlayEventType.PUZZLE => PlayEventList is { Count: > 0 },
            >= PlayEventType.CHARGE and <= PlayEventType.MARBLE => true,
            _ => false,
        };

    public bool ExposeEvent => ExposeDate <= ServerTimeHelper.GetTime();
    public bool IsRunning => ServerTimeHelper.GetTime() is var now && StartDate <= now && now < EndDate;

    /// <summary>Its missions look alike; without any it is -1.</summary>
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

    // The game keeps these.
    [JsonIgnore] public bool Status { get; set; }
    [JsonIgnore] public int CurrentGoalCount { get; set; }

    public int UniqueID => (EventId * 100000) + EventDetailId;
    public MarigoMissionType MgMissionType => tmpDay.TryParseDate() == null ? MarigoMissionType.BONUS : MarigoMissionType.DAY;
    [JsonIgnore] public DateTime Day => tmpDay.TryParseDate() ?? default;
    public DateTime EndDateTime => Day.AddDays(1);
    public bool OpenMission => ServerTimeHelper.GetTime().Date == Day;
    // csharpier-ignore-end
}

/// <summary>How far the player is with a mission of an event.</summary>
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

/// <summary>Whether the reward of such a mission was taken.</summary>
[SnakeCase]
public sealed class PlayEventRewardRecordStruct
{
    public int EventId { get; set; }
    public int EventDetailId { get; set; }
    [YesNo] public bool Status { get; set; }
}

/// <summary>The events that run.</summary>
public sealed class GetPlayEventListResponse : StatusResponse
{
    [JsonPropertyName("eventList")] public List<EventList>? PlayEventList { get; set; }
}

/// <summary>How far the player is with the events.</summary>
[SnakeCase]
public sealed class GetPlayEventRecordResponse : StatusResponse
{
    public PlayEventType EventType { get; set; }
    [JsonPropertyName("playEventRecord")] public List<PlayEventRecordStruct>? PlayEventRecordList { get; set; }
}

/// <summary>Which rewards of the events were taken.</summary>
public sealed class GetPlayEventRewardRecordResponse : StatusResponse
{
    [JsonPropertyName("playEventRewardRecord")] public List<PlayEventRewardRecordStruct>? PlayEventRewardRecordList { get; set; }
}

/// <summary>What events take in exchange.</summary>
[SnakeCase]
public sealed class GetTradeEventListResponse
{
    public List<EventTrade>? tradeList { get; set; }
}

/// <summary>The trades of an event.</summary>
public sealed class EventTrade
{
    [JsonPropertyName("event_id")] public int EvnetId { get; set; }
    [JsonPropertyName("list")] public List<TradeList>? tradeList { get; set; }
}

[SnakeCase]
public sealed class TradeList
{
    public int TradeId { get; set; }
    public List<Reward>? fromItem { get; set; }
    public List<Reward>? toItem { get; set; }
    [JsonPropertyName("trade_count")] public int limitCount { get; set; }
    public int UserCount { get; set; }

    // The first of each counts.
    [JsonIgnore] public Reward FromItem => fromItem is [var item, ..] ? item : new();
    [JsonIgnore] public Reward ToItem => toItem is [var item, ..] ? item : new();
}
// csharpier-ignore-end
