using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Creates the data of the rows, and handles clicks on rows and their buttons.
partial class FriendsPopup
{
    /// <summary>Seconds after the end of a tour until the server makes the friend available again.</summary>
    const int TourMarginSeconds = 2;

    FriendProcessor FriendProcessor => new(Social, Chat);

    public FriendData CreateFriendData(FriendInfo item)
    {
        var tour = Data.Player.TourManager.FindTourByFriendId(item.Guid);
        var friend = new FriendData
        {
            FriendInfo = item,
            RepresentCharData = GetStar(item),
            OpenType = OpenType,
            GetFriendStatus = Social.GetFriendStatus,
            IsBlocked = Chat.IsUserBlocked,
            IsUnavailable = tour != null || item.IsTourUnavailable,
        };
        if (!friend.IsUnavailable || item.CooltimeSeconds < 1)
            return friend;
        double remainingSeconds = Math.Max(tour?.GetRemainTime() ?? 0, item.CooltimeSeconds + TourMarginSeconds);
        friend.Cooltimer = new();
        friend.Cooltimer.Initialize("FriendCooltime", remainingSeconds);
        return friend;
    }

    public RequestData CreateRequestData(FriendInfo item, RequestData.ButtonType btnType) =>
        new()
        {
            FriendInfo = item,
            RepresentCharData = GetStar(item),
            BtnType = btnType,
            GetFriendStatus = Social.GetFriendStatus,
            IsBlocked = Chat.IsUserBlocked,
        };

    public CharacterData? GetStar(FriendInfo item) => item.GetStar(Data.Player.CharacterManager);

    /// <summary>
    /// Handles a click on a friend: opens the chat if the player chooses someone to whisper to, otherwise the friend's
    /// profile.
    /// </summary>
    public void OnClickFriendSlot(FriendData data)
    {
        if (OpenType == FriendsPopupType.FriendOnly)
            OnClickWhisper(data.FriendInfo);
        else
            ShowFriendInfo(data);
    }

    /// <summary>Handles a click on a player who is not a friend yet.</summary>
    public void OnClickRequestSlot(FriendData data)
    {
        Debug.Log($"OnClickRequestSlot : {data.FriendInfo.Nickname}");
        ShowFriendInfo(data);
    }

    // The callbacks are also called after a failed request. Therefore, they check the result in the player's data.

    public void OnClickAllow(FriendInfo player) =>
        FriendProcessor.RequestSetFriendAllow(
            player.Guid,
            player.Nickname,
            () =>
            {
                if (IsAlive && Social.IsMyFriend(player.Guid))
                    RemoveFromCandidates(player.Guid);
            }
        );

    public void OnClickAddFriend(FriendInfo player) =>
        FriendProcessor.RequestSendFriendRequest(
            player.Guid,
            player.Nickname,
            () =>
            {
                if (IsAlive)
                    OnSendRequestFromProfilePopup(player.Guid);
            }
        );

    public void OnClickDeny(FriendInfo player) => FriendProcessor.RequestSetFriendDeny(player.Guid, player.Nickname);

    public void OnClickRequestCancel(FriendInfo player) =>
        FriendProcessor.RequestCancelSendFriendRequest(player.Guid, player.Nickname);

    public void OnClickUnblockFriend(FriendInfo player) =>
        new UserBlockProcessor(Social).UnblockUser(
            player.Guid,
            player.Nickname,
            () =>
            {
                if (IsAlive)
                    OnChangeBlockStatus(player.Guid, Chat.IsUserBlocked(player.Guid));
            }
        );

    /// <summary>Opens the chat to whisper to a player.</summary>
    static void OnClickWhisper(FriendInfo player) =>
        ChatPopup.Create(
            new()
            {
                IsWhisperMode = true,
                WhisperTargetGuid = player.Guid,
                WhisperTargetNickname = player.Nickname,
            }
        );

    void ShowFriendInfo(FriendData data)
    {
        var player = data.FriendInfo;
        NestedTrack.Show(
            FriendProfilePopup.Create(
                new()
                {
                    Guid = player.Guid,
                    Nickname = player.Nickname,
                    Level = player.Level,
                    RegionId = player.RegionId,
                    RepresentiveCharacterData = data.RepresentCharData,
                    Deletable = !data.IsUnavailable,
                    LastLoginTime = player.LastLogin,
                    IsOnline = data.IsOnline,
                    OpenType =
                        OpenType == FriendsPopupType.SelectFriendOnly
                            ? ChatUserInfoPopupOpenType.TourSelectFriend
                            : ChatUserInfoPopupOpenType.Friend,
                    BlockedAction = OnChangeBlockStatus,
                    AddAction = OnSendRequestFromProfilePopup,
                    SelectFriendAction = SelectFriend,
                }
            )
        );
    }

    /// <summary>Called after a friend request. If it was successful, the player can no longer be added.</summary>
    void OnSendRequestFromProfilePopup(int fuid)
    {
        if (Social.GetFriendStatus(fuid) is FriendStatus.Friend or FriendStatus.WaitingAllow)
            RemoveFromCandidates(fuid);
    }

    void SelectFriend(int fuid)
    {
        Data.Param.SelectFriendAction?.Invoke(fuid);
        Close();
    }
}
