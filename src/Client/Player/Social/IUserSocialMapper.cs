using Velmora.Data;

namespace Velmora;

/// <summary>The relation of another player to this one.</summary>
public enum FriendStatus
{
    Friend,

    /// <summary>The other player has sent a friend request.</summary>
    ReceiveRequest,

    /// <summary>The other player has not answered a friend request yet.</summary>
    WaitingAllow,

    /// <summary>There is neither a friendship nor a request.</summary>
    Morununsai,
}

/// <summary>Provides the player's friends and friend requests.</summary>
public interface IUserSocialMapper
{
    int GetMaximumFriendCount();

    /// <summary>Returns whether the list of friends has to be requested from the server first.</summary>
    bool ShouldRequestFriendList();

    /// <summary>
    /// Returns information about a player, or null if the server hasn't sent any since the game was started.
    /// </summary>
    FriendInfo? GetCachedGameUserInfo(int guid);

    /// <summary>
    /// Gets information about a player and requests it from the server if necessary. The callback gets null if the
    /// player doesn't exist or the request fails.
    /// </summary>
    void GetCachedGameUserInfoAsync(int guid, Action<FriendInfo?> callback);

    IReadOnlyList<FriendInfo> GetMyFriendList();
    IReadOnlyList<FriendInfo> GetSendRequestList();
    IReadOnlyList<FriendInfo> GetReceivedRequestList();
    bool IsMyFriend(int guid);
    FriendStatus GetFriendStatus(int guid);
    int GetCurrentFriendCount();

    event Action? FriendListChanged;
    event Action? SendListChanged;
    event Action? ReceivedListChanged;

    /// <summary>Returns the IDs of the friends whose gifts the player can receive now.</summary>
    IReadOnlyList<int> GetCachedGuidFromGiftFriends();

    void RemoveGuidFromGiftFriends(int guid);
}
