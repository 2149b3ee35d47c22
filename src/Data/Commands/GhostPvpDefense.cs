using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The duels that others have played against the player's recorded plays.</summary>
public sealed class GetPvpDefenseListResponse
{
    [JsonPropertyName("pvpDefenseList")] public List<PvpDefenseInfo> PvpDefenseList { get; set; } = [];
}

/// <summary>A duel against a recorded play of the player, and the state of the revenge duel.</summary>
[SnakeCase]
public class PvpDefenseInfo : PvpOpponent, IPvpDefenseListItem
{
    public int PvpDefenseSequence { get; set; }
    public bool RevengeStatus { get; set; }
    public bool RevengeWin { get; set; }

    int IPvpMatchListItem.Sequence => PvpDefenseSequence;
    bool IPvpMatchListItem.PlayStatus => RevengeStatus;
}

/// <summary>The player's rank, and the players around it.</summary>
[SnakeCase]
public sealed class GetMyPvpRankingResponse : IPvpMyRankingInfo
{
    [JsonPropertyName("total")] public int TotalParticipant { get; set; }
    public int Ranking { get; set; }
    public int Elo { get; set; }
    public int RankingGrade { get; set; }
    [JsonPropertyName("ranking_list")] public List<PvpRankingInfo> NearRankingList { get; set; } = [];
}

/// <summary>A part of the ranking.</summary>
public sealed class GetPvpRankingListResponse
{
    [JsonPropertyName("pvpRankingList")] public List<PvpRankingInfo> PvpRankingList { get; set; } = [];
}

/// <summary>A row of the ranking.</summary>
[SnakeCase]
public sealed class PvpRankingInfo : IPvpRankingListItem
{
    public int Guid { get; set; }
    public int CharacterId { get; set; }
    public int CostumeId { get; set; }
    public int Grade { get; set; }
    [JsonPropertyName("is_awakening"), YesNo] public bool IsAwaken { get; set; }
    public int Elo { get; set; }
    public int Level { get; set; }
    [PlainText] public string Nickname { get; set; } = "";
    public int Ranking { get; set; }
    public int RankingGrade { get; set; }
}

/// <summary>The player's rank of last week, and whether a reward has been granted for it.</summary>
[SnakeCase]
public sealed class GetPvpRankingRewardResponse : StatusResponse
{
    public int RankingGrade { get; set; }
    public int Ranking { get; set; }
}

/// <summary>The data from which the badges of the PVP modes are calculated.</summary>
[SnakeCase]
public sealed class GetPvpTickerInfoResponse
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    [JsonPropertyName("last_yearweek")] public int LastYearWeek { get; set; }
    public int DayOfWeek { get; set; }
    [JsonPropertyName("max_defense_sequence")] public int LastDefenseSeqence { get; set; }
}

/// <summary>The player's recorded plays.</summary>
public sealed class GetPvpPlayListResponse
{
    [JsonPropertyName("playList")] public List<PvpRecord> PlayList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>A recorded play of the player.</summary>
[SnakeCase]
public sealed class PvpRecord
{
    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    public int Score { get; set; }

    /// <summary>The deck as a JSON text.</summary>
    [JsonPropertyName("deck_info")]
    public string DeckInfoString { get; set; } = "";
    public string UpdDate { get; set; } = "";
}
