using System.Text.Json.Serialization;
using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start

/// <summary>Something that is given, as a row of a table names it.</summary>
public abstract class GiftRow
{
    [CsvColumn("reward_type")] public RewardType Type { get; set; }
    [CsvColumn("reward_id")] public int Id { get; set; }
    [CsvColumn("reward_value")] public int Value { get; set; }
}

/// <summary>
/// Something that a new account has. Exp leads to its level; a star may stand in a slot of the first deck.
/// </summary>
public sealed class NewAccountRow : GiftRow
{
    /// <summary>From 1; 0 for none.</summary>
    [CsvColumn("deck_slot")] public int DeckSlot { get; set; }
}

/// <summary>Something that waits in the mailbox of a new account.</summary>
public sealed class FirstMail : GiftRow
{
    [CsvColumn("title")] public string Title { get; set; } = "";

    /// <summary>After which it goes; 0 for never.</summary>
    [CsvColumn("days")] public int Days { get; set; }
}

/// <summary>What a day of the calendar brings to those who come.</summary>
public sealed class AttendanceGift : GiftRow
{
    [CsvColumn("day")] public int Day { get; set; }
    [CsvColumn("special")] public bool IsSpecial { get; set; }
}

/// <summary>What somebody gets who is there at noon or in the evening.</summary>
public sealed class Snack : GiftRow
{
    [CsvColumn("window")] public int Window { get; set; }
}

/// <summary>What somebody gets who buys gems for the first time.</summary>
public sealed class FirstPurchaseGift : GiftRow;

/// <summary>What may be in a lucky box, and how often in relation to the others.</summary>
public sealed class LuckyBoxRow : GiftRow
{
    [CsvColumn("number")] public int Number { get; set; }
    [CsvColumn("weight")] public int Weight { get; set; }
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
// csharpier-ignore-end
