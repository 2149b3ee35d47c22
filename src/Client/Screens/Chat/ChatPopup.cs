using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The chat window: all lines, and an input field for messages to the channel or to a single friend. Links in the lines
/// open players, stars and web pages.
/// </summary>
[LoadingBlockDefinition(typeof(ChatPopupLoadingBlock))]
public sealed partial class ChatPopup : DataPopup
{
    ChatPopupParam Param => ((ChatPopupInitData)InitData!).Param;
    IUserChatMapper ChatMapper => InitData!.Player.ChatManager;
    bool HasTarget => Param.WhisperTargetGuid != 0;

    /// <summary>
    /// Opens the chat. All other popups of the screen are closed, including the one that called this method.
    /// </summary>
    public static ChatPopup Create(ChatPopupParam param)
    {
        var track = ((SceneVL2)SceneManager.GetCurrentScene()!).ScenePopupTrack!;
        track.CloseAll(atOnce: true);
        return track.Show<ChatPopup>(param);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        chatTextList.SetLines(ChatMapper.DumpCurrentChat());
        SetupChannelId(nation: 0, channel: 0); // Until the subscription below reports the channel.
        ChatMapper.RegisterChatSubscriber(OnReceiveChat);
        ChatMapper.RegisterChannelSubscriber(SetupChannelId);
        whisperTargetUserNameLabel.Text = HasTarget
            ? Param.WhisperTargetNickname
            : "WHISPER_BTN_SEARCH_FRIEND".UiLocalize();
        SetChatMode(Param.IsWhisperMode);
    }

    protected override void OnClose()
    {
        if (InitData == null)
            return;
        ChatMapper.UnregisterChatSubscriber(OnReceiveChat);
        ChatMapper.UnregisterChannelSubscriber(SetupChannelId);
    }

    void OnReceiveChat(ChatContextBase line) => chatTextList.Add(line);

    void SetupChannelId(int nation, int channel) =>
        channelIdLabel.Text = channel == 0 ? "--" : $"{ClientAuthInfo.GetNation(nation)}{channel:00}";

    void SetChatMode(bool whisper)
    {
        modes.Select(whisper);
        chatMessageInput.Object.Active = !whisper;
        whisperChatMessageInput.Object.Active = whisperTarget.Object.Active = whisper;
        sendButton.SetEnabled(!whisper || HasTarget);
    }

    void OnChatSubmit()
    {
        bool isWhisper = whisperChatMessageInput.Object.Active;
        var input = isWhisper ? whisperChatMessageInput : chatMessageInput;
        string text = input.Text;
        if (text == "" || (isWhisper && !HasTarget))
            return;
        input.Text = "";
        chatTextList.ScrollToEnd();
        if (isWhisper)
            ChatMapper.PrivateChat(Param.WhisperTargetGuid, Param.WhisperTargetNickname, text);
        else
            ChatMapper.Chat(text);
    }

    void OnClickFriendListOpenButton() =>
        NestedTrack.Show(FriendsPopup.Create(new() { OpenType = FriendsPopupType.FriendOnly }));

    void OnChannelSelectPopupOpenButtonClick() =>
        NestedTrack.Show(
            ChatChannelSelectPopup.Create(
                ChatMapper.PreviousConnectedChannel,
                ChatMapper.RoomCount,
                popup =>
                {
                    if (popup.IsSelectionChanged)
                        ChatMapper.ChangeChannel((int)popup.NationSelection, popup.ChannelSelection);
                }
            )
        );

    void OnTouchLink(ChatLink link)
    {
        switch (link)
        {
            case UserLink user:
                Debug.Log($"OnTouchUserCmd : {user.Guid} : {user.Message}");
                OnTouchUserCmd(user.Guid, user.Message);
                break;
            case StarLink star:
                Debug.Log($"OnTouchCharacterCmd {star.Id}");
                OnTouchCharacterCmd(star);
                break;
            case PageLink page:
                Debug.Log($"OnTouchUrlCmd {page.Address}");
                Platform.Device.OpenUrl(page.Address);
                break;
            case WebViewLink webView: // Not supported.
                Debug.Log($"OnTouchWebviewCmd {webView.Type}");
                break;
        }
    }

    void OnTouchUserCmd(int guid, string message) =>
        new WebRequest2()
            .getRegionCountList()
            .getGameUserInfo(guid)
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    ShowProfile(guid, message);
            });

    void ShowProfile(int guid, string message)
    {
        var player = InitData!.Player;
        if (player.SocialManager.GetCachedGameUserInfo(guid) is not { Nickname: not "", Level: > 0 } info)
            return;
        NestedTrack.Show(
            FriendProfilePopup.Create(
                new()
                {
                    Guid = guid,
                    Nickname = info.Nickname,
                    Level = info.Level,
                    RegionId = info.RegionId,
                    RepresentiveCharacterData = info.GetStar(player.CharacterManager),
                    LastLoginTime = info.LastLogin,
                    OpenType = ChatUserInfoPopupOpenType.Chat,
                    ChatMessage = message,
                }
            )
        );
    }

    void OnTouchCharacterCmd(StarLink link)
    {
        if (InitData!.Tables.CharacterManager.GetCharacterBase(link.Id) == null)
            return;
        var star = InitData.Player.CharacterManager.GetDummyGradeCharacterData(
            link.Id,
            link.Grade,
            link.Awaken,
            link.CostumeId,
            link.Level,
            link.SkillLevel,
            link.StatUpLevel,
            link.SuperStatUpLevel,
            link.TypeLevel
        );
        NestedTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.NotMine));
    }
}
