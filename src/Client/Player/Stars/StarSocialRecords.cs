using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>How many pieces of a star the player has.</summary>
[SnakeCase]
public sealed class UserCharacterPiece
{
    public int CharacterId { get; set; }
    public int Count { get; set; }
}

/// <summary>A star that the player has once had.</summary>
[SnakeCase]
public sealed class UserCharacterCollectionEntry
{
    public int CharacterId { get; set; }
}
// csharpier-ignore-start

/// <summary>How much a star is liked.</summary>
[SnakeCase]
public sealed class UserCharacterLikeInfo
{
    public int CharacterId { get; set; }
    public int LikeCount { get; set; }
    public int LikePercent { get; set; }
    [JsonPropertyName("like_yn"), YesNo] public bool IsLike { get; set; }
}

/// <summary>What a player wrote about a star, and the star by which he shows himself.</summary>
[SnakeCase]
public sealed class UserCharacterCommentInfo
{
    public int CommentId { get; set; }
    [JsonPropertyName("nickname")] public string NickName { get; set => field = Markup.Strip(value ?? ""); } = "";
    public int LeaderCharacterId { get; set; }
    public int CostumeId { get; set; }
    public string Comment { get; set => field = Markup.Strip(value ?? ""); } = "";
}

/// <summary>What a star earned.</summary>
[SnakeCase]
public sealed class UserCharacterExp
{
    [JsonPropertyName("character_inven_id")] public int InvenId { get; set; }
    public int Exp { get; set; }
}
// csharpier-ignore-end
