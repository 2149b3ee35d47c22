using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The best that the player reached on a stage.</summary>
[SnakeCase]
public class GameStageRecord : IGameRecord
{
    public int Score { get; set; }
    public int ClearCount { get; set; }
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }
    [JsonPropertyName("judgment")] public ClassType Class { get; set; }
    public int ClearType { get; set; }
}

/// <summary>The same of a stage that is known by its number alone.</summary>
[SnakeCase]
public sealed class StageRecord : GameStageRecord
{
    public int StageId { get; set; }
}

/// <summary>The best of a song at a difficulty.</summary>
[SnakeCase]
public sealed class QuickStageRecord : GameStageRecord
{
    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
}

/// <summary>What the player did on a place of an adventure. A boss stands on a place of its own.</summary>
[SnakeCase]
public sealed class AdventureStageRecord : GameStageRecord
{
    public int SeasonId { get; set; }
    public int StageId { get; set; }
    public int PosStageId { get; set; }
    public int PlayCount { get; set; }
    [JsonPropertyName("initial_count")] public int InitalCount { get; set; }
    public int StarCount { get; set; }
    [YesNo] public bool ClearYN { get; set; }
    public int RemainHp { get; set; }
    public int DirectUseCount { get; set; }
    public int TotalPlayCount { get; set; }
}
