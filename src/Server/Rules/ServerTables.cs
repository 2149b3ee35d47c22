using System.Text.Json.Serialization;
using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start
/// <summary>A table row that contains a reward.</summary>
public abstract class GiftRow
{
    [CsvColumn("reward_type")] public RewardType Type { get; set; }
    [CsvColumn("reward_id")] public int Id { get; set; }
    [CsvColumn("reward_value")] public int Value { get; set; }

    /// <summary>Returns a copy of the row in which star pieces with the ID 0 belong to the given star.</summary>
    public GiftRow WithStar(int star)
    {
        var row = (GiftRow)MemberwiseClone();
        if (Type == RewardType.RT_CHARACTER_PIECE && Id == 0)
            row.Id = star;
        return row;
    }
}

/// <summary>
/// Something that a new account starts with. Experience determines its level, and stars can be in the first deck.
/// </summary>
public sealed class NewAccountRow : GiftRow
{
    /// <summary>Slot in the first deck, from 1; 0 for none.</summary>
    [CsvColumn("deck_slot")] public int DeckSlot { get; set; }

    /// <summary>
    /// Whether a star is locked, so that new players, who have few others, don't use her up by mistake.
    /// </summary>
    [CsvColumn("locked")] public bool IsLocked { get; set; }
}

/// <summary>A mail that a new account gets.</summary>
public sealed class FirstMail : GiftRow
{
    [CsvColumn("title")] public string Title { get; set; } = "";

    /// <summary>Days until the mail expires; 0 for never.</summary>
    [CsvColumn("days")] public int Days { get; set; }
}

/// <summary>A gift for logging in, for one day of the calendar.</summary>
public sealed class AttendanceGift : GiftRow
{
    [CsvColumn("day")] public int Day { get; set; }

    /// <summary>Whether the game highlights the gift.</summary>
    [CsvColumn("special")] public bool IsSpecial { get; set; }
}

/// <summary>A gift for players who are online at noon or in the evening.</summary>
public sealed class Snack : GiftRow
{
    /// <summary>Number of the time window in which the player gets the gift.</summary>
    [CsvColumn("window")] public int Window { get; set; }
}

/// <summary>A reward for a player's first purchase of gems.</summary>
public sealed class FirstPurchaseGift : GiftRow;

/// <summary>A possible gift in a lucky box. Its probability is the weight in relation to that of all others.</summary>
public sealed class LuckyBoxRow : GiftRow
{
    [CsvColumn("number")] public int Number { get; set; }
    [CsvColumn("weight")] public int Weight { get; set; }
}

/// <summary>The rewards for a song, by its difficulty and the class that the player reached.</summary>
public sealed class PlayReward
{
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvColumn("class")] public ClassType Class { get; set; }
    [CsvColumn("gold")] public int Gold { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
    [CsvColumn("star_exp")] public int StarExp { get; set; }
}

/// <summary>
/// The time window and the effects of a judgement in a game mode and a difficulty. Each combination has four rows, from
/// break to perfect plus.
/// </summary>
public sealed class Judgement : StageJudgement
{
    [CsvColumn("mode"), JsonIgnore] public string Mode { get; set; } = "";
    [CsvColumn("difficulty"), JsonIgnore] public StageDifficulty Difficulty { get; set; }
}
// csharpier-ignore-end
