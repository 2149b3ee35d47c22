/*
 * Opens with the init data that the loading block prepares, draws the player, and keeps the
 * buttons in step with the friend lists through events that OnOpen subscribes to and OnClose
 * releases. Clicks go to short-lived processors or to other popups. Callbacks that touch the
 * widgets first check IsAlive, because the popup may be closed by the time a reply arrives.
 * Callers learn of blocks, friend requests and selections through the actions in Param.
 */
namespace Velmora;

/// <summary>
/// Shows the profile of another player, with buttons to chat with them, to manage the friendship, and to block or
/// report them.
/// </summary>
[LoadingBlockDefinition(typeof(FriendProfilePopupLoadingBlock))]
public sealed partial class FriendProfilePopup : DataPopup
{
    FriendProfilePopupParam Param => ((FriendProfilePopupInitData)InitData!).Param;
    ChatUserInfoPopupOpenType OpenType => ((FriendProfilePopupInitData)InitData!).OpenType;
    VLUSocialManager Social => InitData!.Player.SocialManager;
    VLUChatManager Chat => InitData!.Player.ChatManager;
    /// <summary>
    /// Creates a processor on each access, so this popup carries none over from one click to the
    /// next.
    /// </summary>
    FriendProcessor FriendProcessor => new(Social, Chat);

    public static FriendProfilePopup Create(FriendProfilePopupParam param) => CreatePopup<FriendProfilePopup>(param);

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        // Each subscription needs its counterpart in OnClose, or the manager would go on calling a
        // closed popup.
        Social.FriendListChanged += UpdateButtons;
        Social.SendListChanged += UpdateButtons;
        Social.ReceivedListChanged += UpdateButtons;
        ShowPlayer();
        // True and false are both shown at once; just null leads to a request. No handler is
        // passed for a failure, so the status then stays as ShowPlayer left it.
        if (Param.IsOnline is { } isOnline)
            SetUserStatus(isOnline);
        else
            Chat.ReqUserStatus(
                [Param.Guid],
                online =>
                {
                    if (IsAlive)
                        SetUserStatus(online.Contains(Param.Guid));
                },
                failed: null
            );
        // Reads the type from the init data, not from Param. A profile opened from the chat with
        // an empty message has become Friend there, so the button is hidden.
        policeReportButton.Object.Active = OpenType == ChatUserInfoPopupOpenType.Chat;
        UpdateButtons();
    }

    protected override void OnClose()
    {
        // Social is read through InitData, so without it the lines below would throw.
        if (InitData == null)
            return;
        Social.FriendListChanged -= UpdateButtons;
        Social.SendListChanged -= UpdateButtons;
        Social.ReceivedListChanged -= UpdateButtons;
    }

    // The callbacks below also run if a request has failed, so they read the current state from the managers.

    void OnChatBlockButtonClick() =>
        new UserBlockProcessor(Social).BlockUser(Param.Guid, Param.Nickname, OnBlockChanged);

    void OnChatUnblockButtonClick() =>
        new UserBlockProcessor(Social).UnblockUser(Param.Guid, Param.Nickname, OnBlockChanged);

    void OnBlockChanged()
    {
        // After closing, the caller's BlockedAction isn't called either.
        if (!IsAlive)
            return;
        UpdateButtons();
        Param.BlockedAction?.Invoke(Param.Guid, Chat.IsUserBlocked(Param.Guid));
    }

    /// <summary>Opens the chat, which closes this popup.</summary>
    void OnClickWhisperButton()
    {
        if (!Chat.IsUserBlocked(Param.Guid))
            ChatPopup.Create(
                new()
                {
                    IsWhisperMode = true,
                    WhisperTargetGuid = Param.Guid,
                    WhisperTargetNickname = Param.Nickname,
                }
            );
    }

    void OnClickSendFriendRequest() =>
        FriendProcessor.RequestSendFriendRequest(
            Param.Guid,
            Param.Nickname,
            () =>
            {
                if (!IsAlive)
                    return;
                UpdateButtons();
                // WaitingAllow counts as added, as does Friend. With another status, as after a
                // failed request, the caller isn't told.
                if (Social.GetFriendStatus(Param.Guid) is FriendStatus.Friend or FriendStatus.WaitingAllow)
                    Param.AddAction?.Invoke(Param.Guid);
            }
        );

    void OnClickCancelSendFriendRequest() => FriendProcessor.RequestCancelSendFriendRequest(Param.Guid, Param.Nickname);

    /// <summary>Ends the friendship. Gifts of the former friend can no longer be received.</summary>
    void OnClickRemoveFriend() =>
        FriendProcessor.RequestSetFriendBreak(
            Param.Guid,
            Param.Nickname,
            () =>
            {
                // While the friendship still exists, the friend must stay in the gift list.
                if (!Social.IsMyFriend(Param.Guid))
                    Social.RemoveGuidFromGiftFriends(Param.Guid);
            }
        );

    void OnClickPolice() =>
        NestedTrack.Show(
            ChatReportPopup.Create(
                new()
                {
                    TargetGuid = Param.Guid,
                    TargetNickname = Param.Nickname,
                    ChatMessage = Param.ChatMessage,
                    ReportComplete = () =>
                    {
                        if (!IsAlive)
                            return;
                        policeReportButton.Object.Active = false;
                        WebRequest2.UI.ShowMessage("CHAT_REPORT_COMPLETE_MSG");
                    },
                }
            )
        );

    void OnClickStarInfoButton() =>
        NestedTrack.Show(
            StarDetailInfoPopup.CreatePopup(Param.RepresentiveCharacterData!, StarDetailInfoPopup.Mode.NotMine)
        );

    void OnSelectFriendButton() => Param.SelectFriendAction?.Invoke(Param.Guid);
}
