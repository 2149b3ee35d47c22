using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The number of pieces that the player has of a star.</summary>
[SnakeCase]
public class UserCharacterPiece
{
    public int CharacterId { get; set; }
    public int Count { get; set; }
}

/// <summary>A star that the player has owned at some time.</summary>
[SnakeCase]
public class UserCharacterCollectionEntry
{
    public int CharacterId { get; set; }
}

// csharpier-ignore-start
/// <summary>The likes of a star.</summary>
[SnakeCase]
public sealed class UserCharacterLikeInfo
{
    public int CharacterId { get; set; }
    public int LikeCount { get; set; }
    public int LikePercent { get; set; }
    [JsonPropertyName("like_yn"), YesNo] public bool IsLike { get; set; }
}

/// <summary>A comment about a star, with the leader that represents its author.</summary>
[SnakeCase]
public sealed class UserCharacterCommentInfo
{
    public int CommentId { get; set; }
    [JsonPropertyName("nickname"), PlainText] public string NickName { get; set; } = "";
    public int LeaderCharacterId { get; set; }
    public int CostumeId { get; set; }
    [PlainText] public string Comment { get; set; } = "";
}

/// <summary>The experience that a star has gained.</summary>
[SnakeCase]
public sealed class UserCharacterExp
{
    [JsonPropertyName("character_inven_id")] public int InvenId { get; set; }
    public int Exp { get; set; }
}
// csharpier-ignore-end
