using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// csharpier-ignore-start
/// <summary>The current week of ghost PVP, in which players compete with recorded plays of others.</summary>
[SnakeCase]
public sealed class GetPvpInfoResponse
{
    [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    [JsonPropertyName("last_yearweek")] public int LastYearWeek { get; set; }

    /// <summary>Seconds until the next week starts.</summary>
    public int EndTime { get; set; }

    /// <summary>Seconds until ghost PVP closes to calculate the ranking.</summary>
    public int CalTime { get; set; }

    public StageDifficulty PreferDifficulty { get; set; }
    [JsonPropertyName("everyWeekRehearsalYN"), YesNo] public bool OpenRehearsalEveryWeek { get; set; }
}

/// <summary>The player's opponents of the week.</summary>
[SnakeCase]
public sealed class GetPvpMatchListResponse
{
    [JsonPropertyName("yearweek")] public int YearWeek { get; set; }
    public int RefreshCount { get; set; }
    public List<PvpMatchInfo>? MatchList { get; set; }
}

/// <summary>The opponent in a duel, and the star that represents them.</summary>
[SnakeCase]
public abstract class PvpOpponent
{
    public int SongId { get; set; }
    public StageDifficulty Difficulty { get; set; }
    [JsonPropertyName("match_guid")] public int OpponentGuid { get; set; }
    [JsonPropertyName("match_elo")] public int OpponentElo { get; set; }
    [JsonPropertyName("match_ranking_grade")] public int OpponentRankingGrade { get; set; }
    [JsonPropertyName("match_score")] public int OpponentScore { get; set; }
    [JsonPropertyName("match_deck_info")] public DeckInfoResponse? OpponentDeckInfo { get; set; }
    public bool WinStatus { get; set; }
    public int PlayCount { get; set; }
    public int CharacterId { get; set; }
    public int CostumeId { get; set; }
    [JsonPropertyName("is_awakening"), YesNo] public bool IsAwaken { get; set; }
    public string Nickname { get; set => field = Markup.Strip(value ?? ""); } = "";
    public int Level { get; set; }
}

/// <summary>An opponent of the week, and whether the player has already played against them.</summary>
[SnakeCase]
public sealed class PvpMatchInfo : PvpOpponent, IPvpMatchListItem
{
    public int Sequence { get; set; }
    public bool PlayStatus { get; set; }
}

/// <summary>The deck of another player.</summary>
[SnakeCase]
public sealed class DeckInfoResponse
{
    /// <summary>The star of each slot, or null for an empty slot.</summary>
    [JsonPropertyName("character_info")] public List<CharacterInfoResponse?>? CharacterInfoList { get; set; }

    /// <summary>The slot of the leader, counted from 1.</summary>
    public int LeaderCharacter { get; set; }
}

/// <summary>A star in the deck of another player.</summary>
[SnakeCase]
public sealed class CharacterInfoResponse : IUserCharacterBase
{
    public int CharacterId { get; set; }
    public int Grade { get; set; }
    public int Level { get; set; }
    public int StatUpLevel { get; set; }
    public int SuperStatUpLevel { get; set; }
    public int SkillLevel { get; set; }
    public int TypeLevel { get; set; }
    [JsonPropertyName("is_awakening"), YesNo] public bool IsAwaken { get; set; }
    public int CostumeId { get; set; }
}

/// <summary>The reply to a command that starts a duel. Contains the opponent's recorded play.</summary>
[SnakeCase]
public sealed class PvpPreviewResponse : PreviewResponse
{
    [JsonPropertyName("is_pvp_block")] public bool IsPvpBlocked { get; set; }
    public string? MatchPlayData { get; set; }
}

/// <summary>The ratings and ranks of both players before and after a duel.</summary>
[SnakeCase]
public class PvpResultFailResponse
{
    [JsonPropertyName("pre_elo")] public int PrevElo { get; set; }
    [JsonPropertyName("pre_match_elo")] public int PrevOpponentElo { get; set; }
    public int Elo { get; set; }
    [JsonPropertyName("match_elo")] public int OpponentElo { get; set; }
    public int RankingGrade { get; set; }
    [JsonPropertyName("match_ranking_grade")] public int OpponentRankingGrade { get; set; }
    [JsonPropertyName("total")] public int TotalParticipant { get; set; }
    public int Ranking { get; set; }
}

/// <summary>The ratings of both players and the rewards after a finished duel.</summary>
[SnakeCase]
public sealed class PvpResultResponse : PvpResultFailResponse, IDataRewardProcess
{
    public List<Reward>? RewardList { get; set; }
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public int PeakPoint { get; set; }

    List<UserCharacterExp>? IDataRewardProcess.CharacterExpList => null;
}

/// <summary>The difficulty that the player has selected for duels.</summary>
public sealed class SetPreferDifficultyResponse
{
    [JsonPropertyName("prefer_difficulty")] public StageDifficulty Difficulty { get; set; }
}
// csharpier-ignore-end
