using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The players whose chat messages are hidden.</summary>
public sealed class GetChatBlockListResponse
{
    /// <summary>Null if nothing has changed.</summary>
    [JsonPropertyName("chatBlockList")]
    public List<ChatBlockEntry>? ChatBlockList { get; set; }
}

/// <summary>A player whose chat messages are hidden.</summary>
[SnakeCase]
public sealed class ChatBlockEntry
{
    public int Guid { get; set; }

    [PlainText]
    public string Nickname { get; set; } = "";
}

/// <summary>A list of other players, such as the player's friends.</summary>
public class GetFriendListResponse
{
    [JsonPropertyName("friendList")]
    public List<FriendInfo> FriendList { get; set; } = [];
}

/// <summary>The players who have sent a friend request to the player.</summary>
public sealed class GetFriendRequestListResponse : GetFriendListResponse;

/// <summary>The players to whom the player has sent a friend request.</summary>
public sealed class GetFriendMyRequestListResponse : GetFriendListResponse;

/// <summary>Another player, and the star that represents them.</summary>
[SnakeCase]
public sealed class FriendInfo
{
    // csharpier-ignore-start
    public int Guid { get; set; }
    [PlainText] public string Nickname { get; set; } = "";
    public int Level { get; set; }
    public int RegionId { get; set; }
    [JsonPropertyName("character_id")] public int RepresentCharId { get; set; }
    [JsonPropertyName("character_level")] public int RepresentCharLevel { get; set; }
    [JsonPropertyName("character_grade")] public int RepresentCharGrade { get; set; }
    [JsonPropertyName("is_awakening"), YesNo] public bool RepresentCharIsAwakening { get; set; }
    [JsonPropertyName("costume_id")] public int RepresentCharCostumeId { get; set; }
    [JsonPropertyName("skill_level")] public int RepresentCharSkillLevel { get; set; }
    [JsonPropertyName("statup_level")] public int RepresentCharStatupLevel { get; set; }
    [JsonPropertyName("super_statup_level")] public int RepresentCharSuperStatupLevel { get; set; }
    [JsonPropertyName("type_level")] public int RepresentCharTypeLevel { get; set; }
    public string RegNation { get; set; } = "";
    [ServerDate(IsOptional = true)] public DateTime RegDate { get; set; }
    [ServerDate(IsOptional = true)] public DateTime LastLogin { get; set; }
    [JsonPropertyName("online_yn"), YesNo] public bool IsOnline { get; set; }
    [YesNo] public bool IsTourUnavailable { get; set; }
    [JsonPropertyName("cool_time_second")] public int CooltimeSeconds { get; set; }
    // csharpier-ignore-end
}

/// <summary>The friends with whom the player has exchanged stamina today.</summary>
[SnakeCase]
public sealed class SendReceiveStaminaListResponse
{
    public int ReceivedCount { get; set; }
    public int RemainTime { get; set; }

    // The IDs of friends whose stamina can be received, and of those to whom the player has already sent some.
    [JsonPropertyName("receive_list")]
    public List<int> CanReceiveGuidList { get; set; } = [];

    [JsonPropertyName("send_list")]
    public List<int> AlreadySentGuidList { get; set; } = [];
}

/// <summary>A page of the players that a search has found. If it is full, there may be another one.</summary>
public sealed class SearchNicknameResponse
{
    [JsonPropertyName("userList")]
    public List<FriendInfo> UserList { get; set; } = [];

    [JsonPropertyName("startNo")]
    public int StartIndex { get; set; }

    [JsonPropertyName("requestCount")]
    public int RequestCount { get; set; }

    [JsonPropertyName("searchedCount")]
    public int SearchedCount { get; set; }
}
