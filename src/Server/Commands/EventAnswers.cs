using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// What the game hears of any event. The last date is also that until which it is shown: all that it gives can be taken
/// only as long as it runs.
/// </summary>
[SnakeCase]
public class EventAnswer(Player player, MonthlyEvent running)
{
    // csharpier-ignore-start
    public int EventId => running.Id;
    [ServerDate] public DateTime StartDate => running.Start;
    [ServerDate] public DateTime EndDate => running.End;
    [ServerDate] public DateTime ExposeDate => running.End;
    public string Link { get; } = PictureOf(player, running.Kind.Row.Picture);
    public string SubBanner => Link;
    // csharpier-ignore-end

    /// <summary>The address of a made picture.</summary>
    public static string PictureOf(Player player, string name) => player.Server.AddressOf($"/images/event/{name}.jpg");
}

/// <summary>One with missions, trades or a puzzle.</summary>
[SnakeCase]
public sealed class MissionEvent(Player player, MonthlyEvent running) : EventAnswer(player, running)
{
    public PlayEventType EventType { get; init; }
    public string PuzzleImg { get; } = PictureOf(player, "hidden");
    public string PuzzleValue { get; init; } = "";
    public int UseItemId { get; init; }
    public int UseItemCount { get; init; }
    public string Locale => "cn";

    [JsonPropertyName("playEventList")]
    public List<MissionAnswer> PlayEventList { get; init; } = [];
}

/// <summary>One with a gift for each day.</summary>
[SnakeCase]
public sealed class DayEvent(Player player, MonthlyEvent running) : EventAnswer(player, running)
{
    public IEnumerable<object> DayList { get; init; } = [];
}

/// <summary>One with a board.</summary>
[SnakeCase]
public sealed class BoardEvent(Player player, MonthlyEvent running) : EventAnswer(player, running)
{
    public IEnumerable<object> RewardList { get; init; } = [];
}

/// <summary>A mission as the game reads it: the first gift stands also by itself.</summary>
[SnakeCase]
public sealed class MissionAnswer(Player player, MonthlyEvent running, EventMission mission)
{
    readonly EventMissionRow row = mission.Row;

    public int EventId => running.Id;
    public int EventDetailId => mission.Id;
    public int GoalSequence => row.Number;
    public GoalType GoalType => row.Type;
    public GoalSubType GoalSubType => row.SubType;
    public int GoalValue => row.Value;
    public int GoalCount => row.Count;
    public string GotoPage => "";
    public string RewardMethod => row.IsDirect ? "direct" : "indirect";
    public RewardType RewardType => First.Type;
    public int RewardId => First.Id;
    public int RewardValue => First.Value;
    public int DisplayType => running.Kind.Row.DisplayType;
    public string Day => mission.Day?.ToDayDigits() ?? "";
    public string RewardTierId => "";
    public List<Reward> RewardList { get; } = player.GiftsOf(running, mission.Row.Number);

    Reward First => RewardList[0];
}
