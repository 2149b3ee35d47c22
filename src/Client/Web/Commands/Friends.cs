namespace Velmora;

/// <summary>The number is always 0.</summary>
public sealed record GetChatBlockListRequest([SortOrder(1)] int TargetUserGuid = 0) : PerUserRequest;

// Friends, gifts among them, and whom nobody wants to hear.
partial class WebRequest2
{
    public WebRequest2 getChatBlockList() => Add(WebProtocol.getChatBlockList, new GetChatBlockListRequest());
    public WebRequest2 getFriendRequestList() => Add(WebProtocol.getFriendRequestList);
    public WebRequest2 getFriendMyRequestList() => Add(WebProtocol.getFriendMyRequestList);
    public WebRequest2 getFriendList() => Add(WebProtocol.getFriendList);
}
