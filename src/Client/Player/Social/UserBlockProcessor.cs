using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Blocks and unblocks other players, after the player has confirmed it. The callback runs after the server's reply,
/// even if the request has failed.
/// </summary>
public sealed class UserBlockProcessor(IUserSocialMapper userSocialMapper)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>Blocks a player. Returns false for friends, who can't be blocked.</summary>
    public bool BlockUser(int guid, string nickname, Action? resultAction = null)
    {
        if (userSocialMapper.IsMyFriend(guid))
        {
            UI.ShowToast("SOCIAL_CANNOT_BLOCK_FRIEND".UiLocalize());
            return false;
        }
        Confirm(
            "CHAT_POPUP_FRIEND_BLOCK",
            nickname,
            () =>
                new WebRequest2()
                    .addChatBlockList(guid, nickname)
                    .SendWithReply(
                        isBlocked =>
                        {
                            if (isBlocked)
                                UI.ShowMessage("CHAT_POPUP_BLOCK_COMPLETE");
                            resultAction?.Invoke();
                        },
                        rejectedPopupKey: "CHAT_POPUP_ALREADY_BLOCKED"
                    )
        );
        return true;
    }

    public bool UnblockUser(int guid, string nickname, Action? resultAction = null)
    {
        Confirm(
            "CHAT_POPUP_FRIEND_UNBLOCK",
            nickname,
            () =>
                new WebRequest2()
                    .delChatBlockList(guid)
                    .SendWithReply(isUnblocked =>
                    {
                        if (isUnblocked)
                            UI.ShowMessage("CHAT_POPUP_UNBLOCK_COMPLETE");
                        resultAction?.Invoke();
                    })
        );
        return true;
    }

    static void Confirm(string popupKey, string nickname, Action onConfirmed) =>
        UI.ShowChoice(popupKey, StringAccessor.Popup.GetPopupString(popupKey).Text.Fill(nickname), onConfirmed);
}
