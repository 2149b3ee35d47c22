using Velmora.Data;

namespace Velmora;

/// <summary>Requests all players whose chat messages are hidden.</summary>
/// <param name="TargetUserGuid">Always 0.</param>
public sealed record GetChatBlockListRequest([SortOrder(1)] int TargetUserGuid = 0) : PerUserRequest;

/// <summary>Hides the chat messages of a player.</summary>
/// <param name="Nickname">The name of the player. It isn't sent, but the game needs it for its own list.</param>
public sealed record AddChatBlockListRequest([SortOrder(1)] int TargetUserGuid, string Nickname) : PerUserRequest;

public sealed record DelChatBlockListRequest([SortOrder(1)] int TargetUserGuid) : PerUserRequest;

/// <summary>The parameters of a command that concerns another player.</summary>
public sealed record FriendGUIDRequest([SortOrder(1)] int FriendGuid) : PerUserRequest;

public sealed record SearchNicknameRequest(
    [SortOrder(1)] string SearchKey,
    [SortOrder(2)] int StartIndex,
    [SortOrder(3)] int Count
) : PerUserRequest;

/// <summary>Reports another player for a chat message.</summary>
/// <param name="Tuid">The account ID of the other player.</param>
public sealed record AddPoliceRequest(
    [SortOrder(1)] int Tuid,
    [SortOrder(2)] int ReasonId,
    [SortOrder(3)] string CapturedChatMsg
) : PerUserRequest;

/// <summary>Requests the profile of another player. The ID of the current account is not sent.</summary>
public sealed record GetGameUserInfoRequest([SortOrder(0)] int TargetGuid) : Request;

// Commands for friends and the stamina that they send each other, for other players and for the chat.
partial class WebRequest2
{
    public WebRequest2 getChatBlockList() => Add(WebProtocol.getChatBlockList, new GetChatBlockListRequest());

    public WebRequest2 addChatBlockList(int targetGuid, string nickname) =>
        Add(WebProtocol.addChatBlockList, new AddChatBlockListRequest(targetGuid, nickname));

    public WebRequest2 delChatBlockList(int targetGuid) =>
        Add(WebProtocol.delChatBlockList, new DelChatBlockListRequest(targetGuid));

    public WebRequest2 sendFriendRequest(int tuid) => Add(WebProtocol.sendFriendRequest, new FriendGUIDRequest(tuid));

    public WebRequest2 cancelFriendRequest(int tuid) =>
        Add(WebProtocol.cancelFriendRequest, new FriendGUIDRequest(tuid));

    public WebRequest2 getFriendRequestList() => Add(WebProtocol.getFriendRequestList);

    public WebRequest2 getFriendMyRequestList() => Add(WebProtocol.getFriendMyRequestList);

    public WebRequest2 setFriendDeny(int tuid) => Add(WebProtocol.setFriendDeny, new FriendGUIDRequest(tuid));

    public WebRequest2 setFriendAllow(int tuid) => Add(WebProtocol.setFriendAllow, new FriendGUIDRequest(tuid));

    public WebRequest2 setFriendBreak(int tuid) => Add(WebProtocol.setFriendBreak, new FriendGUIDRequest(tuid));

    public WebRequest2 getFriendList() => Add(WebProtocol.getFriendList);

    public WebRequest2 sendStaminaUser(int tuid) => Add(WebProtocol.sendStaminaUser, new FriendGUIDRequest(tuid));

    public WebRequest2 receiveStaminaUser(int tuid) => Add(WebProtocol.receiveStaminaUser, new FriendGUIDRequest(tuid));

    public WebRequest2 sendReceiveStaminaList() => Add(WebProtocol.sendReceiveStaminaList);

    public WebRequest2 searchNickname(string searchKeyword, int startIndex, int count) =>
        Add(WebProtocol.searchNickname, new SearchNicknameRequest(searchKeyword, startIndex, count));

    public WebRequest2 getRecommendFriend() => Add(WebProtocol.getRecommendFriend);

    public WebRequest2 getGameUserInfo(int targetGuid) =>
        Add(WebProtocol.getGameUserInfo, new GetGameUserInfoRequest(targetGuid));

    /// <summary>Reports another player for a chat message.</summary>
    public WebRequest2 addPolice(int tuid, int reasonId, string capturedChatMsg) =>
        Add(WebProtocol.addPolice, new AddPoliceRequest(tuid, reasonId, capturedChatMsg));
}

partial class WebResponseProcessor
{
    static void getChatBlockList(GetChatBlockListResponse reply)
    {
        if (reply.ChatBlockList is { } players)
            Player.ChatManager.ReceiveChatBlockList(players);
    }

    // The status is ignored: the server only rejects these commands if nothing is left to change.
    static void addChatBlockList(AddChatBlockListRequest request) =>
        Player.ChatManager.AddChatBlockList(request.TargetUserGuid, request.Nickname);

    static void delChatBlockList(DelChatBlockListRequest request) =>
        Player.ChatManager.DeleteChatBlockList(request.TargetUserGuid);

    static void getFriendRequestList(GetFriendRequestListResponse reply) =>
        Player.SocialManager.ApplyReceivedRequestList(reply);

    static void getFriendMyRequestList(GetFriendMyRequestListResponse reply) =>
        Player.SocialManager.ApplySendRequestList(reply);

    static void getFriendList(GetFriendListResponse reply) => Player.SocialManager.ApplyFriendList(reply);

    static void sendReceiveStaminaList(SendReceiveStaminaListResponse reply) =>
        Player.SocialManager.ApplyGuidFromGiftFriends(reply);

    /// <summary>Stores a player under the ID that was requested, whichever ID the reply contains.</summary>
    static void getGameUserInfo(GetGameUserInfoRequest request, FriendInfo reply)
    {
        reply.Guid = request.TargetGuid;
        Player.SocialManager.AddGameUserInfoToCache(reply);
    }

    static void receiveStaminaUser(FriendGUIDRequest request, StatusResponse reply)
    {
        if (reply.Status)
            Player.SocialManager.RemoveGuidFromGiftFriends(request.FriendGuid);
    }

    // The caller reads these results, or reloads the changed lists in the same request.
    static void sendFriendRequest() { }

    static void cancelFriendRequest() { }

    static void setFriendDeny() { }

    static void setFriendAllow() { }

    static void setFriendBreak() { }

    static void sendStaminaUser() { }

    static void searchNickname() { }

    static void getRecommendFriend() { }

    static void addPolice() { }
}
