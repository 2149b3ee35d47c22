using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The experience that a star has gained.</summary>
[SnakeCase]
public sealed class LevelUpCharacterResponse
{
    public int CharacterLevelUpProbId { get; set; }
    public int Exp { get; set; }
}

/// <summary>Whether a super boost was successful, and the number of attempts.</summary>
[SnakeCase]
public sealed class SuperStatUpCharacterResponse : StatusResponse
{
    public int UseGold { get; set; }
    public int CurrentTryCount { get; set; }
    public int MaxTryCount { get; set; }
}

/// <summary>The star that was created from two others.</summary>
public sealed class CombineCharacterResponse : StatusResponse
{
    /// <summary>Null if the stars were not combined.</summary>
    [JsonPropertyName("reward_list")]
    public List<Reward>? CombineList { get; set; }
}
