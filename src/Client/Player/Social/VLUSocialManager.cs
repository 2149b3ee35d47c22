namespace Velmora;

/// <summary>Friends, and who wants to be one.</summary>
public sealed partial class VLUSocialManager : IUserSocialMapper
{
    public void Initialize(IUserChatMapper userChatMapper, IUserQuestMapper userQuestMapper, int maximumFriendCount) { }

    public void AddGameUserInfoToCache(FriendInfo info) { }
    public void ApplyFriendList(GetFriendListResponse reply) { }
    public void ApplyReceivedRequestList(GetFriendRequestListResponse reply) { }
    public void ApplySendRequestList(GetFriendMyRequestListResponse reply) { }
    public void ApplyGuidFromGiftFriends(SendReceiveStaminaListResponse reply) { }
    public void RemoveGuidFromGiftFriends(int guid) { }
}
