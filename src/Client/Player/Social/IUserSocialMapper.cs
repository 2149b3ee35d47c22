namespace Velmora;

/// <summary>How another player stands to this one: she has asked, she was asked, or neither.</summary>
public enum FriendStatus
{
    Friend,
    ReceiveRequest,
    WaitingAllow,
    Morununsai,
}

/// <summary>What screens ask about friends.</summary>
public interface IUserSocialMapper
{
    int GetMaximumFriendCount();

    /// <summary>The server hasn't told them yet.</summary>
    bool ShouldRequestFriendList();

    /// <summary>Whoever was in a list since the game began.</summary>
    FriendInfo? GetCachedGameUserInfo(int guid);

    /// <summary>Asks the server when nobody knows the player; null when she isn't there.</summary>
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

    /// <summary>The friends whose gift can be taken now.</summary>
    IReadOnlyList<int> GetCachedGuidFromGiftFriends();

    void RemoveGuidFromGiftFriends(int guid);
}
