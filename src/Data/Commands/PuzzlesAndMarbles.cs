using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The state of a puzzle after a piece was opened.</summary>
[SnakeCase]
public sealed class OpenPuzzlePieceResponse
{
    public string PuzzleValue { get; set; } = "";
}

// csharpier-ignore-start
/// <summary>The state of the puzzles of all events.</summary>
public sealed class GetUserPuzzleEventValueResponse
{
    [JsonPropertyName("puzzle_event")] public List<PuzzleInfo> PuzzleList { get; set; } = [];
}

/// <summary>The state of the puzzle of an event.</summary>
[SnakeCase]
public sealed class PuzzleInfo
{
    public int EventId { get; set; }

    /// <summary>
    /// One digit for each piece, which is 1 if the piece is open. Commas between the digits are ignored.
    /// </summary>
    [JsonPropertyName("puzzle_value")] public string PuzzleData { get; set; } = "";
}

/// <summary>The board game events. Only the first one is used.</summary>
public sealed class GetMarbleEventResponse
{
    [JsonPropertyName("marble_list")] public List<EventListMarble> eventList { get; set; } = [];
}

/// <summary>A board game event, and the rewards of its cells and laps.</summary>
[SnakeCase]
public sealed class EventListMarble : EventBase
{
    public List<MarbleReward> RewardList { get; set; } = [];
}

/// <summary>The rewards for reaching a cell or completing a number of laps.</summary>
[SnakeCase]
public sealed class MarbleReward
{
    public int Sequence { get; set; }
    public int ReqCount { get; set; }
    public List<Reward> RewardList { get; set; } = [];
}

/// <summary>The player's position on the board, and the number of times that the dice can still be thrown.</summary>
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

/// <summary>The result of a throw of the dice.</summary>
[SnakeCase]
public sealed class SetMarbleRollResponse : StatusResponse
{
    /// <summary>The number that was thrown.</summary>
    public int Number { get; set; }

    /// <summary>The new position on the board.</summary>
    [JsonPropertyName("position")] public int RewardSeauence { get; set; }
}

/// <summary>The reward for completing a lap.</summary>
public sealed class SetMarbleCompleteResponse : StatusResponse
{
    [JsonPropertyName("reward_sequence")] public int RewardSeauence { get; set; }
}
// csharpier-ignore-end
