using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The stars that the player owns.</summary>
public sealed class GetCharacterInvenListResponse
{
    [JsonPropertyName("characterInvenList")] public List<UserCharacter> CharacterInvenList { get; set; } = [];
}

/// <summary>All stars that the player owns or has owned before.</summary>
[SnakeCase]
public sealed class GetCharacterIllustListResponse
{
    public List<UserCharacterCollectionEntry> CharacterIllustList { get; set; } = [];
}

/// <summary>The likes of several stars, and whether the player likes them.</summary>
public sealed class GetLikeCharacterResponse
{
    [JsonPropertyName("characterList")] public List<UserCharacterLikeInfo> CharacterLikeList { get; set; } = [];
}

/// <summary>The comments of players about a star.</summary>
public sealed class GetCommentCharacterResponse
{
    [JsonPropertyName("commentList")] public List<UserCharacterCommentInfo> CharacterCommentList { get; set; } = [];
    [JsonPropertyName("myCommentList")] public List<UserCharacterCommentInfo> MyCommentList { get; set; } = [];
}

/// <summary>The costumes that the player owns.</summary>
public sealed class GetCharacterCostumeListResponse
{
    [JsonPropertyName("costumeList")] public List<int> MyCostumeIdList { get; set; } = [];
}
// csharpier-ignore-end
