using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// What the game receives about an event. The event is shown until its end, because its rewards can only be claimed
/// until then.
/// </summary>
[SnakeCase]
public class EventReply(Player player, MonthlyEvent monthlyEvent)
{
    // csharpier-ignore-start
    public int EventId => monthlyEvent.Id;
    [ServerDate] public DateTime StartDate => monthlyEvent.Start;
    [ServerDate] public DateTime EndDate => monthlyEvent.End;
    [ServerDate] public DateTime ExposeDate => monthlyEvent.End;
    public string Link { get; } = GetImageUrl(player, monthlyEvent.Kind.Row.Picture);
    public string SubBanner => Link;
    // csharpier-ignore-end

    /// <summary>Returns the URL of a generated image.</summary>
    public static string GetImageUrl(Player player, string name) => player.Server.GetUrl($"/images/event/{name}.jpg");
}

/// <summary>An event with missions, trades or a puzzle.</summary>
[SnakeCase]
public sealed class MissionEventReply(Player player, MonthlyEvent monthlyEvent) : EventReply(player, monthlyEvent)
{
    public PlayEventType EventType { get; init; }
    public string PuzzleImg { get; } = GetImageUrl(player, "hidden");
    public string PuzzleValue { get; init; } = "";
    public int UseItemId { get; init; }
    public int UseItemCount { get; init; }
    public string Locale => "cn";

    [JsonPropertyName("playEventList")]
    public List<EventMissionReply> PlayEventList { get; init; } = [];
}

/// <summary>An event with a reward for each day.</summary>
[SnakeCase]
public sealed class DailyEventReply(Player player, MonthlyEvent monthlyEvent) : EventReply(player, monthlyEvent)
{
    public IEnumerable<object> DayList { get; init; } = [];
}

/// <summary>An event with a board game.</summary>
[SnakeCase]
public sealed class BoardEventReply(Player player, MonthlyEvent monthlyEvent) : EventReply(player, monthlyEvent)
{
    public IEnumerable<object> RewardList { get; init; } = [];
}

/// <summary>A mission of an event as the game receives it. The first reward is also listed separately.</summary>
[SnakeCase]
public sealed class EventMissionReply(Player player, MonthlyEvent monthlyEvent, EventMission mission)
{
    readonly EventMissionRow row = mission.Row;

    public int EventId => monthlyEvent.Id;
    public int EventDetailId => mission.Id;
    public int GoalSequence => row.Number;
    public GoalType GoalType => row.Type;
    public GoalSubType GoalSubType => row.SubType;
    public int GoalValue => row.Value;
    public int GoalCount => row.Count;
    public string GotoPage => "";
    public string RewardMethod => row.IsDirect ? "direct" : "indirect";
    public RewardType RewardType => FirstReward.Type;
    public int RewardId => FirstReward.Id;
    public int RewardValue => FirstReward.Value;
    public int DisplayType => monthlyEvent.Kind.Row.DisplayType;
    public string Day => mission.Day?.FormatDate() ?? "";
    public string RewardTierId => "";
    public List<Reward> RewardList { get; } = player.GetEventGifts(monthlyEvent, mission.Row.Number);

    Reward FirstReward => RewardList[0];
}
