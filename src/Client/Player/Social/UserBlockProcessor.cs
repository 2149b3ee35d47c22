using Orrik.Foundation;

namespace Velmora;

/// <summary>Blocks other players, and lifts the block again. What the caller hands over runs in any case once the server was asked.</summary>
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
        Ask("CHAT_POPUP_FRIEND_BLOCK", nickname, () => new WebRequest2().addChatBlockList(guid, nickname).LoadingRequest(reply =>
        {
            Front.ShowMessage(IsDone(WebProtocol.addChatBlockList, reply) ? "CHAT_POPUP_BLOCK_COMPLETE" : "CHAT_POPUP_ALREADY_BLOCKED");
            resultAction?.Invoke();
        }, failed: resultAction));
        return true;
    }

    public bool UnblockUser(int guid, string nickname, Action? resultAction = null)
    {
        Ask("CHAT_POPUP_FRIEND_UNBLOCK", nickname, () => new WebRequest2().delChatBlockList(guid).LoadingRequest(reply =>
        {
            if (IsDone(WebProtocol.delChatBlockList, reply)) Front.ShowMessage("CHAT_POPUP_UNBLOCK_COMPLETE");
            resultAction?.Invoke();
        }, failed: resultAction));
        return true;
    }

    static void Ask(string question, string nickname, Action accepted) => Front.ShowChoice(question, StringAccessor.Popup.GetPopupString(question).Text.Fill(nickname), accepted);
    static bool IsDone(WebProtocol command, string reply) => WebResponseProcessor.FindResult<StatusResponse>(command, reply)?.Status == true;
}
