using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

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
    public List<PvpMatchInfo> MatchList { get; set; } = [];
}

/// <summary>An opponent of the week, and whether the player has already played against them.</summary>
[SnakeCase]
public class PvpMatchInfo : PvpOpponent, IPvpMatchListItem
{
    public int Sequence { get; set; }
    public bool PlayStatus { get; set; }
}

/// <summary>The reply to a command that starts a duel. Contains the opponent's recorded play.</summary>
[SnakeCase]
public sealed class PvpPreviewResponse : PreviewResponse
{
    [JsonPropertyName("is_pvp_block")] public bool IsPvpBlocked { get; set; }
    public string MatchPlayData { get; set; } = "";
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
    public List<Reward> RewardList { get; set; } = [];
    public int UserExp { get; set; }
    public bool LevelUp { get; set; }
    public int Level { get; set; }
    public int IncExp { get; set; }
    public int PeakPoint { get; set; }

    List<UserCharacterExp> IDataRewardProcess.CharacterExpList => [];
}

/// <summary>The difficulty that the player has selected for duels.</summary>
public sealed class SetPreferDifficultyResponse
{
    [JsonPropertyName("prefer_difficulty")] public StageDifficulty Difficulty { get; set; }
}
// csharpier-ignore-end
