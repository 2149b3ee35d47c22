/*
 * Keeps the lists of friends, sent requests, received requests and gift senders, each replaced as
 * a whole when a reply is passed to its Apply method. Players from the first three lists also go
 * into a cache by ID, which serves lookups of single players. Changes reach the outside through
 * events for the first three lists and through ticker nodes, whose evaluators check for received
 * requests and gift senders. The friend list must be applied before the gift senders, because they
 * are filtered by it.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the player's friends, friend requests and gifts from friends.</summary>
public sealed class VLUSocialManager : IUserSocialMapper
{
    /// <summary>
    /// Entries are overwritten but not removed in this class, so a player can still be looked up
    /// after leaving the lists.
    /// </summary>
    readonly Dictionary<int, FriendInfo> cachedPlayers = [];
    IUserQuestMapper userQuestMapper = null!;
    int maximumFriendCount;
    /// <summary>
    /// Null until the first reply. An empty list means that the player has no friends, so
    /// ShouldRequestFriendList returns false for it.
    /// </summary>
    List<FriendInfo>? friends;
    List<FriendInfo> sentRequests = [];
    List<FriendInfo> receivedRequests = [];
    List<int> giftSenders = [];

    public event Action? FriendListChanged;
    public event Action? SendListChanged;
    public event Action? ReceivedListChanged;

    public void Initialize(IUserQuestMapper userQuestMapper, int maximumFriendCount)
    {
        this.userQuestMapper = userQuestMapper;
        this.maximumFriendCount = maximumFriendCount;
        // The evaluators read the fields when they run, so they still work after an Apply method
        // has assigned a new list.
        TickerManager
            .Instance.FindNode("FRIEND_REQUEST_NEW")
            .SetTerminalEvaluator((string _) => receivedRequests.Count > 0);
        TickerManager
            .Instance.FindNode("FRIEND_RECEIVE_GIFT_NEW")
            .SetTerminalEvaluator((string _) => giftSenders.Count > 0);
    }

    public int GetMaximumFriendCount() => maximumFriendCount;

    public bool ShouldRequestFriendList() => friends == null;

    public FriendInfo? GetCachedGameUserInfo(int guid) => cachedPlayers.GetValueOrDefault(guid);

    public void GetCachedGameUserInfoAsync(int guid, Action<FriendInfo?> callback)
    {
        // On a hit, the callback runs before this method returns. Otherwise the cache is read
        // again after the request, so the callback gets null unless the player has been added by
        // then.
        if (GetCachedGameUserInfo(guid) is { } info)
            callback(info);
        else
            new WebRequest2()
                .getGameUserInfo(guid)
                .LoadingRequest(_ => callback(GetCachedGameUserInfo(guid)), failed: () => callback(null));
    }

    public IReadOnlyList<FriendInfo> GetMyFriendList() => friends ?? [];

    public IReadOnlyList<FriendInfo> GetSendRequestList() => sentRequests;

    public IReadOnlyList<FriendInfo> GetReceivedRequestList() => receivedRequests;

    public bool IsMyFriend(int guid) => Contains(friends, guid);

    public int GetCurrentFriendCount() => friends?.Count ?? 0;

    public FriendStatus GetFriendStatus(int guid)
    {
        // The order decides if an ID is in several lists: a friend who is also in receivedRequests
        // counts as Friend.
        if (IsMyFriend(guid))
            return FriendStatus.Friend;
        if (Contains(sentRequests, guid))
            return FriendStatus.WaitingAllow;
        return Contains(receivedRequests, guid) ? FriendStatus.ReceiveRequest : FriendStatus.Morununsai;
    }

    /// <summary>Replaces the list of friends. Updates the missions if it has grown.</summary>
    public void ApplyFriendList(GetFriendListResponse reply)
    {
        // Must be read before the list is replaced. The first reply is compared with 0, so 5
        // friends trigger the mission check; a later change from 5 to 4 doesn't.
        int previousCount = GetCurrentFriendCount();
        friends = StoreFriends(reply);
        FriendListChanged?.Invoke();
        if (friends.Count > previousCount)
            userQuestMapper.CheckQuest(QuestEvents.FriendCountReached(friends.Count));
    }

    public void ApplyReceivedRequestList(GetFriendRequestListResponse reply)
    {
        receivedRequests = StoreFriends(reply);
        ReceivedListChanged?.Invoke();
        EvaluateTicker();
    }

    public void ApplySendRequestList(GetFriendMyRequestListResponse reply)
    {
        sentRequests = StoreFriends(reply);
        SendListChanged?.Invoke();
    }

    /// <summary>
    /// Replaces the list of friends whose gifts can be received. It is empty if the player has reached the daily limit.
    /// </summary>
    public void ApplyGuidFromGiftFriends(SendReceiveStaminaListResponse reply)
    {
        int limit = ServiceInfo.Instance.GetABTestInfoValue("SEND_STAMINA_MAX_COUNT_PER_DAY", GiftRules.MaxGiftsPerDay);
        // IsMyFriend is false for everyone while friends is null, which would leave no senders.
        // With a limit of 20, a ReceivedCount of 19 keeps the senders and 20 clears them.
        giftSenders = reply.ReceivedCount < limit ? [.. reply.CanReceiveGuidList.Where(IsMyFriend)] : [];
        EvaluateTicker();
    }

    public IReadOnlyList<int> GetCachedGuidFromGiftFriends() => giftSenders;

    public void RemoveGuidFromGiftFriends(int guid)
    {
        giftSenders.Remove(guid);
        EvaluateTicker();
    }

    public void AddGameUserInfoToCache(FriendInfo info) => cachedPlayers[info.Guid] = info;

    List<FriendInfo> StoreFriends(GetFriendListResponse reply)
    {
        // Keeps the first entry of each ID, so duplicates don't raise the friend count that the
        // missions check.
        List<FriendInfo> list = [.. reply.FriendList.DistinctBy(static info => info.Guid)];
        list.ForEach(AddGameUserInfoToCache);
        return list;
    }

    static bool Contains(List<FriendInfo>? list, int guid) => list?.Exists(info => info.Guid == guid) == true;

    static void EvaluateTicker()
    {
        var tree = TickerManager.Instance;
        tree.FindNode("FRIEND_REQUEST_NEW").EvaluateOnce();
        tree.FindNode("FRIEND_RECEIVE_GIFT_NEW").EvaluateOnce();
        tree.FindNode("SOCIAL_NEW").UpdateNodeTicker();
    }
}
