using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Makes and ends friendships: asks the player, then the server, and says how it went. What the caller hands over runs
/// in any case once the server was asked.
/// </summary>
public sealed class FriendProcessor(IUserSocialMapper userSocialMapper, IUserChatMapper userChatMapper)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>False when it can't even be asked. Who has asked first is accepted.</summary>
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

    /// <summary>A friend can't stay blocked.</summary>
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

    bool IsFull()
    {
        if (userSocialMapper.GetCurrentFriendCount() < userSocialMapper.GetMaximumFriendCount())
            return false;
        OpenMyFriendCountExceedPopup();
        return true;
    }

    /// <param name="action">The question and the text of success have this name in common.</param>
    static bool Confirm(
        string action,
        string nickname,
        Action<WebRequest2> commands,
        Action? resultAction,
        string notice = ""
    )
    {
        string popupKey = $"SOCIAL_{action}_CONFIRM";
        UI.ShowChoice(
            popupKey,
            StringAccessor.Popup.GetPopupString(popupKey).Text.Fill(nickname) + notice,
            () =>
            {
                WebRequest2 request = new();
                commands(request);
                request.LoadingRequest(
                    _ =>
                    {
                        UI.ShowToast($"SOCIAL_{action}_SUCCESS".UiLocalize());
                        resultAction?.Invoke();
                    },
                    failed: resultAction
                );
            }
        );
        return true;
    }
}
