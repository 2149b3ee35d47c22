using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>What a star learned.</summary>
[SnakeCase]
public sealed class LevelUpCharacterResponse
{
    public int CharacterLevelUpProbId { get; set; }
    public int Exp { get; set; }
}

/// <summary>Whether the star rose, and how often it was tried.</summary>
[SnakeCase]
public sealed class SuperStatUpCharacterResponse : StatusResponse
{
    public int UseGold { get; set; }
    public int CurrentTryCount { get; set; }
    public int MaxTryCount { get; set; }
}

/// <summary>What became of two stars.</summary>
public sealed class CombineCharacterResponse : StatusResponse
{
    [JsonPropertyName("reward_list")]
    public List<Reward>? CombineList { get; set; }
}
