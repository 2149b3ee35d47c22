using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The current week of rank play, which has a song for each day.</summary>
[SnakeCase]
public sealed class GetRankStatusResponse
{
    [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public List<SongItem> SongList { get; set; } = [];
    public string Today { get; set; } = "";
    public int Day { get; set; }
    public int RemainTime { get; set; }
}

/// <summary>The song of a day, and the player's best result.</summary>
[SnakeCase]
public sealed class SongItem
{
    public int Sequence { get; set; }
    public int SongId { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
}

/// <summary>How precisely the player has hit the notes of a song of rank play.</summary>
[SnakeCase]
public sealed class GetRankUserPattern : UserPattern
{
    public int Sequence { get; set; }
    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
}

/// <summary>The rewards of a rank play, and the player's new rank.</summary>
[SnakeCase]
public sealed class RankResultResponse : IDataRewardProcess
{
    public List<Reward> RewardList { get; set; } = [];
    public int Gold { get; set; }
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public int Ranking { get; set; }
    [JsonPropertyName("CharacterExpList")] public List<UserCharacterExp> CharacterExpList { get; set; } = [];
}

/// <summary>The player's rank in the current week.</summary>
[SnakeCase]
public sealed class GetMyRankResponse
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int Ranking { get; set; }
    [JsonPropertyName("total_count")] public int Total { get; set; }
}

/// <summary>The player's rank of last week, and the rewards for it.</summary>
[SnakeCase]
public sealed class GetRankRewardResponse : StatusResponse, IRankRewardData
{
    public List<Reward> RewardList { get; set; } = [];
    public int Ranking { get; set; }
    [JsonPropertyName("total_count")] public int Total { get; set; }
    public int Tier { get; set; }
}

/// <summary>The decks with which a player has reached their rank.</summary>
[SnakeCase]
public sealed class GetRankUserDeckInfoListResponse
{
    [PlainText] public string Nickname { get; set; } = "";
    public int Level { get; set; }
    public int Ranking { get; set; }
    [JsonPropertyName("deck_list")] public List<RankUserDeckInfoResponse> UserDeckInfoList { get; set; } = [];
}

/// <summary>The deck that a player has used on one day of the week.</summary>
[SnakeCase]
public sealed class RankUserDeckInfoResponse
{
    public int Sequence { get; set; }
    public int Score { get; set; }

    /// <summary>Null if the player has not played on this day.</summary>
    public DeckInfoResponse? DeckInfo { get; set; }
}

/// <summary>A ranking of the current week.</summary>
[SnakeCase]
public sealed class GetMyRankListResponse
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }

    // The first and the last day of the week, in the format yyyyMMdd.
    public string StartDay { get; set; } = "";
    public string EndDay { get; set; } = "";

    public StageDifficulty Difficulty { get; set; }
    public List<RankListRow> RankList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>A player in the ranking.</summary>
[SnakeCase]
public sealed class RankListRow
{
    public int Guid { get; set; }

    [PlainText]
    public string Nickname { get; set; } = "";
    public int CharacterId { get; set; }
    public int CostumeId { get; set; }
    public int Ranking { get; set; }
    public int Score { get; set; }
}
