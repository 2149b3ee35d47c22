using System.Text.Json.Serialization;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Something that a new account has. Exp leads to its level; a star may stand in a slot of the first deck.</summary>
public sealed class NewAccountRow
{
    [CsvColumn("reward_type")] public RewardType Type { get; set; }
    [CsvColumn("reward_id")] public int Id { get; set; }
    [CsvColumn("reward_value")] public int Value { get; set; }

    /// <summary>From 1; 0 for none.</summary>
    [CsvColumn("deck_slot")] public int DeckSlot { get; set; }
}

/// <summary>What a song brings that was played to a class.</summary>
public sealed class PlayReward
{
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvColumn("class")] public ClassType Class { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
    [CsvColumn("star_exp")] public int StarExp { get; set; }
}

/// <summary>What a hit is worth at a difficulty of a mode. Each has four, from break to perfect plus.</summary>
public sealed class Judgement : JudgementBase
{
    [CsvColumn("mode"), JsonIgnore] public string Mode { get; set; } = "";
    [CsvColumn("difficulty"), JsonIgnore] public StageDifficulty Difficulty { get; set; }
}
