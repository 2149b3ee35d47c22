using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>The pieces after one was opened.</summary>
[SnakeCase]
public sealed class OpenPuzzlePieceResponse
{
    public string? PuzzleValue { get; set; }
}
// csharpier-ignore-start

/// <summary>The pieces of each puzzle event.</summary>
public sealed class GetUserPuzzleEventValueResponse
{
    [JsonPropertyName("puzzle_event")] public List<PuzzleInfo>? PuzzleList { get; set; }
}

/// <summary>The pieces of one.</summary>
[SnakeCase]
public sealed class PuzzleInfo
{
    public int EventId { get; set; }
    [JsonPropertyName("puzzle_value")] public string? PuzzleData { get; set; }
}

/// <summary>The board game events; the first counts.</summary>
public sealed class GetMarbleEventResponse
{
    [JsonPropertyName("marble_list")] public List<EventListMarble>? eventList { get; set; }
}

/// <summary>A board game with what its cells and laps bring.</summary>
[SnakeCase]
public sealed class EventListMarble : EventBase
{
    public List<MarbleReward>? RewardList { get; set; }
}

/// <summary>What one cell or lap brings.</summary>
[SnakeCase]
public sealed class MarbleReward
{
    public int Sequence { get; set; }
    public int ReqCount { get; set; }
    public List<Reward>? RewardList { get; set; }
}

/// <summary>Where the player stands on the board, and the dice she has.</summary>
[SnakeCase]
public sealed class GetMarbleInfoResponse : StatusResponse
{
    public int StaminaTotal { get; set; }
    public int PointTotal { get; set; }
    public int PointUse { get; set; }
    public int PointToday { get; set; }
    [JsonPropertyName("upd_day")] public int UpdateDay { get; set; }
    public int Position { get; set; }
    public int CompleteCount { get; set; }
    public int PointCurr { get; set; }
    public int CellCount { get; set; }
    public int PointTodayMax { get; set; }
}

/// <summary>What was rolled, and where that leads.</summary>
[SnakeCase]
public sealed class SetMarbleRollResponse : StatusResponse
{
    public int Number { get; set; }
    [JsonPropertyName("position")] public int RewardSeauence { get; set; }
}

/// <summary>The lap that was rewarded.</summary>
public sealed class SetMarbleCompleteResponse : StatusResponse
{
    [JsonPropertyName("reward_sequence")] public int RewardSeauence { get; set; }
}
// csharpier-ignore-end
