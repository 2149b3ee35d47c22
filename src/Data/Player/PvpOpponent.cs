using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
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
    [PlainText] public string Nickname { get; set; } = "";
    public int Level { get; set; }
}
// csharpier-ignore-end
