using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Sends and answers friend requests, and ends friendships. Each method asks the player for confirmation, sends the
/// request and shows the result. The callback runs after the reply, even if the request has failed. A method returns
/// false if the action is not possible; then it shows the reason instead of the confirmation.
/// </summary>
public sealed class FriendProcessor(IUserSocialMapper userSocialMapper, IUserChatMapper userChatMapper)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Sends a friend request. If the other player has already sent one, it is accepted instead.
    /// </summary>
    public bool RequestSendFriendRequest(int guid, string nickname, Action? resultAction = null)
    {
        if (IsFull())
            return false;
        if (userChatMapper.IsUserBlocked(guid))
        {
            UI.ShowToast("SOCIAL_CANNOT_REQUESTFRIEND_BLOCK_USER".UiLocalize());
            return false;
        }
        if (userSocialMapper.GetFriendStatus(guid) == FriendStatus.ReceiveRequest)
            return RequestSetFriendAllow(guid, nickname, resultAction);
        return Confirm(
            "REQUEST_FRIEND",
            nickname,
            request => request.sendFriendRequest(guid).getFriendMyRequestList().getFriendList(),
            resultAction
        );
    }

    public bool RequestCancelSendFriendRequest(int guid, string nickname, Action? resultAction = null) =>
        Confirm(
            "CANCEL_REQUEST_FRIEND",
            nickname,
            request => request.cancelFriendRequest(guid).getFriendMyRequestList().getFriendList(),
            resultAction
        );

    /// <summary>Accepts a friend request. If the other player is blocked, this also unblocks them.</summary>
    public bool RequestSetFriendAllow(int guid, string nickname, Action? resultAction = null)
    {
        if (IsFull())
            return false;
        if (!userChatMapper.IsUserBlocked(guid))
            return Confirm(
                "ALLOW_FRIEND",
                nickname,
                request => request.setFriendAllow(guid).getFriendRequestList().getFriendList(),
                resultAction
            );
        return Confirm(
            "ALLOW_FRIEND",
            nickname,
            request =>
                request
                    .delChatBlockList(guid)
                    .setFriendAllow(guid)
                    .getChatBlockList()
                    .getFriendRequestList()
                    .getFriendList(),
            resultAction,
            notice: $"\n{"SOCIAL_ALLOW_FRIEND_NOTICE_BLOCKED".UiLocalize()}"
        );
    }

    public bool RequestSetFriendDeny(int guid, string nickname, Action? resultAction = null) =>
        Confirm("DENY_FRIEND", nickname, request => request.setFriendDeny(guid).getFriendRequestList(), resultAction);

    public bool RequestSetFriendBreak(int guid, string nickname, Action? resultAction = null) =>
        Confirm("BREAK_FRIEND", nickname, request => request.setFriendBreak(guid).getFriendList(), resultAction);

    public void OpenMyFriendCountExceedPopup()
    {
        var texts = StringAccessor.Popup.GetPopupString("SOCIAL_EXCEED_FRIEND_COUNT");
        UI.ShowMessage(
            texts.Title,
            texts.Text.Fill(userSocialMapper.GetMaximumFriendCount()),
            texts.PositiveButtonText
        );
    }

    /// <summary>Returns whether the player can't have more friends. In that case, also shows a message.</summary>
    bool IsFull()
    {
        if (userSocialMapper.GetCurrentFriendCount() < userSocialMapper.GetMaximumFriendCount())
            return false;
        OpenMyFriendCountExceedPopup();
        return true;
    }

    /// <summary>Asks the player for confirmation and sends the commands.</summary>
    /// <param name="action">Name of the action, which is part of the keys of its texts.</param>
    /// <param name="notice">Text to add to the confirmation.</param>
    static bool Confirm(
        string action,
        string nickname,
        Action<WebRequest2> commands,
        Action? resultAction,
        string notice = ""
    )
    {
        string popupKey = $"SOCIAL_{action}_CONFIRM";
        string text = StringAccessor.Popup.GetPopupString(popupKey).Text.Fill(nickname) + notice;
        UI.ShowChoice(popupKey, text, SendRequest);
        return true;

        void SendRequest()
        {
            WebRequest2 request = new();
            commands(request);
            request.LoadingRequest(_ => OnSuccess(), failed: resultAction);
        }

        void OnSuccess()
        {
            UI.ShowToast($"SOCIAL_{action}_SUCCESS".UiLocalize());
            resultAction?.Invoke();
        }
    }
}
