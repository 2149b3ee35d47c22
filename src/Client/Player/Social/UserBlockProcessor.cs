using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Blocks other players, and lifts the block again. What the caller hands over runs in any case once the server was
/// asked.
/// </summary>
public sealed class UserBlockProcessor(IUserSocialMapper userSocialMapper)
{
    static IFront Front => WebRequest2.Front;

    /// <summary>False for a friend, who can't be blocked.</summary>
    public bool BlockUser(int guid, string nickname, Action? resultAction = null)
    {
        if (userSocialMapper.IsMyFriend(guid))
        {
            Front.ShowToast("SOCIAL_CANNOT_BLOCK_FRIEND".UiLocalize());
            return false;
        }
        Confirm(
            "CHAT_POPUP_FRIEND_BLOCK",
            nickname,
            () =>
                new WebRequest2()
                    .addChatBlockList(guid, nickname)
                    .Ask(
                        isBlocked =>
                        {
                            if (isBlocked)
                                Front.ShowMessage("CHAT_POPUP_BLOCK_COMPLETE");
                            resultAction?.Invoke();
                        },
                        refusal: "CHAT_POPUP_ALREADY_BLOCKED"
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
                    .Ask(isFree =>
                    {
                        if (isFree)
                            Front.ShowMessage("CHAT_POPUP_UNBLOCK_COMPLETE");
                        resultAction?.Invoke();
                    })
        );
        return true;
    }

    static void Confirm(string question, string nickname, Action accepted) =>
        Front.ShowChoice(question, StringAccessor.Popup.GetPopupString(question).Text.Fill(nickname), accepted);
}
