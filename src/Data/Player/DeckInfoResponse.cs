using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The deck of another player.</summary>
[SnakeCase]
public sealed class DeckInfoResponse
{
    /// <summary>The star of each slot, or null for an empty slot.</summary>
    [JsonPropertyName("character_info")] public List<CharacterInfoResponse?> CharacterInfoList { get; set; } = [];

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
// csharpier-ignore-end
