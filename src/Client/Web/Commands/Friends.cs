namespace Velmora;

/// <summary>The number is always 0.</summary>
public sealed record GetChatBlockListRequest([SortOrder(1)] int TargetUserGuid = 0) : PerUserRequest;

/// <summary>Her name is for the list on this side.</summary>
public sealed record AddChatBlockListRequest([SortOrder(1)] int TargetUserGuid, string Nickname) : PerUserRequest;

public sealed record DelChatBlockListRequest([SortOrder(1)] int TargetUserGuid) : PerUserRequest;

/// <summary>What is asked concerns this other player.</summary>
public sealed record FriendGUIDRequest([SortOrder(1)] int FriendGuid) : PerUserRequest;

public sealed record SearchNicknameRequest(
    [SortOrder(1)] string SearchKey,
    [SortOrder(2)] int StartIndex,
    [SortOrder(3)] int Count
) : PerUserRequest;

public sealed record AddPoliceRequest(
    [SortOrder(1)] int Tuid,
    [SortOrder(2)] int ReasonId,
    [SortOrder(3)] string CapturedChatMsg
) : PerUserRequest;

/// <summary>Whoever looks up another player doesn't say who she is.</summary>
public sealed record GetGameUserInfoRequest([SortOrder(0)] int TargetGuid) : Request;

// Friends, gifts among them, other players, and whom nobody wants to hear.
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

    public WebRequest2 addPolice(int tuid, int reasonId, string capturedChatMsg) =>
        Add(WebProtocol.addPolice, new AddPoliceRequest(tuid, reasonId, capturedChatMsg));
}

partial class WebResponseProcessor
{
    static void getChatBlockList(GetChatBlockListResponse reply)
    {
        if (reply.ChatBlockList is { } blocked)
            Player.ChatManager.ReceiveChatBlockList(blocked);
    }

    // The server refuses only what is so already.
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

    /// <summary>She is known by the number under which she was asked for, whatever the server calls her.</summary>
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

    // Who asks these reads the answer, or asks for the new lists in the same batch.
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
