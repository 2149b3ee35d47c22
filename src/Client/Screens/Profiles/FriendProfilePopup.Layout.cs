using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class FriendProfilePopup
{
    const float CardWidth = 840;
    const float CardHeight = 760;
    const float Inner = CardWidth - 2 * StarStage.Inner;
    const float NameSize = 72;
    const float LampSize = 20;
    const float BoxHeight = 100;
    const float SmallHeight = 64;
    const float PerformanceSize = 96;
    const float Between = 16;

    static readonly SKColor away = Theme.Rgb(0xc9c0e0);

    readonly StarStage representiveCharacter = new();
    readonly Label producerNameLabel = new()
    {
        Size = NameSize,
        Color = Theme.Ink,
        MaxWidth = Inner - Theme.Popups.Close,
    };
    readonly Label producerLevelLabel = Text("");
    readonly Label lastLoginTime = Small("");
    readonly Shape lamp = new(LampSize, LampSize, away, Shape.Round);
    readonly SimpleAreaInfoComponent area = new(Inner, BoxHeight);
    readonly StarFace face = new(76, Theme.Lists.LinePictureRadius);
    readonly ListLine starLine;
    readonly Row online;
    readonly Row userButtonSet = Row(Between);
    readonly Row quietButtonSet = Row(Between);
    readonly Column tourButtonSet = Column(Theme.ListGap);
    readonly Label tourPerformanceValueLabel = new() { Size = PerformanceSize, Color = Theme.Good };

    readonly VL2ButtonDirection whisperButton = Wide("PROFILE_WHISPER", Look.Cool, "talk");
    readonly VL2ButtonDirection addFriendButton = Wide("PROFILE_ADD", Look.Go, "heart");
    readonly VL2ButtonDirection cancelAddFriendButton = Wide("PROFILE_CANCEL", Look.Plain, "back");
    readonly VL2ButtonDirection removeFriendButton = Wide("PROFILE_REMOVE", Look.Plain, "close");
    readonly VL2ButtonDirection selectFriendButton = Button(
        "PROFILE_INVITE".UiLocalize(),
        Look.Go,
        Inner,
        Theme.Buttons.MainHeight,
        "check"
    );
    readonly VL2ButtonDirection blockButton = Quiet("PROFILE_BLOCK", "block");
    readonly VL2ButtonDirection unblockButton = Quiet("FRIENDS_UNBLOCK", "check");
    readonly VL2ButtonDirection policeReportButton = Quiet("PROFILE_REPORT", "flag");

    public FriendProfilePopup()
    {
        online = Row(12, lamp, lastLoginTime);
        starLine = ListRow(Inner, face, "", "");
        starLine.Height = BoxHeight;
    }

    protected override void Build()
    {
        userButtonSet.With(
            whisperButton.Then(OnClickWhisperButton),
            addFriendButton.Then(OnClickSendFriendRequest),
            cancelAddFriendButton.Then(OnClickCancelSendFriendRequest),
            removeFriendButton.Then(OnClickRemoveFriend)
        );
        quietButtonSet.With(
            blockButton.Then(OnChatBlockButtonClick),
            unblockButton.Then(OnChatUnblockButtonClick),
            policeReportButton.Then(OnClickPolice)
        );
        tourButtonSet.With(
            Small("PROFILE_TOUR".UiLocalize()),
            tourPerformanceValueLabel,
            selectFriendButton.Then(OnSelectFriendButton)
        );
        var card = StarStage
            .CardBeside(CardWidth, CardHeight)
            .With(
                producerNameLabel,
                Row(Theme.Gap, producerLevelLabel, online),
                area,
                starLine.Then(OnClickStarInfoButton),
                new Column { Gap = Theme.Gap, Width = Inner }
                    .With(userButtonSet, quietButtonSet, tourButtonSet)
                    .Inside(left: StarStage.Inner, bottom: StarStage.Inner)
            );
        CloseButton(card).Then(Close);
        Dress(new Widget().With(representiveCharacter.At(StarStage.StarX, 0), card.At(StarStage.CardX, 0)));
    }

    void Setup()
    {
        var star = Param.RepresentiveCharacterData;
        representiveCharacter.Show(star);
        (producerNameLabel.Text, producerLevelLabel.Text) = (Param.Nickname, LevelText.Of(Param.Level));
        online.Object.Active = false; // nobody knows yet
        area.Object.Active = Param.RegionId != 0;
        area.UpdateUI(InitData!.Tables.SectorInfoLoader, Param.RegionId);
        area.UpdatePercentUI(InitData.Player.SectorManager, Param.RegionId);
        starLine.Object.Active = star != null;
        if (star == null)
            return;
        face.Show(star);
        (starLine.Title, starLine.Words) = (star.CharacterBase!.Name, star.LevelOrMax());
        tourPerformanceValueLabel.ApplyTourPerformance(star);
    }

    void SetUserStatus(bool isOnline)
    {
        online.Object.Active = true;
        lamp.Fill = isOnline ? Theme.Good : away;
        lastLoginTime.Text = isOnline
            ? "FRIENDS_ONLINE".UiLocalize()
            : TimeExtension.GetLastLoginTimeString(new(Param.LastLoginTime != default, Param.LastLoginTime));
    }

    /// <summary>By how the two stand to each other now.</summary>
    void UpdateButtons()
    {
        bool isTour = OpenType == ChatUserInfoPopupOpenType.TourSelectFriend;
        bool isBlocked = Chat.IsUserBlocked(Param.Guid);
        var status = Social.GetFriendStatus(Param.Guid);
        userButtonSet.Object.Active = quietButtonSet.Object.Active = !isTour;
        tourButtonSet.Object.Active = isTour;
        selectFriendButton.SetEnabled(Param.Deletable);

        whisperButton.Object.Active = !isBlocked;
        blockButton.Object.Active = status == FriendStatus.Morununsai && !isBlocked;
        unblockButton.Object.Active = status == FriendStatus.Morununsai && isBlocked;
        addFriendButton.Object.Active = status is FriendStatus.Morununsai or FriendStatus.ReceiveRequest;
        addFriendButton.SetEnabled(status == FriendStatus.Morununsai);
        cancelAddFriendButton.Object.Active = status == FriendStatus.WaitingAllow;
        removeFriendButton.Object.Active = status == FriendStatus.Friend;
        removeFriendButton.SetEnabled(Param.Deletable);
    }

    static VL2ButtonDirection Wide(string key, ButtonLook look, string icon) =>
        Button(key.UiLocalize(), look, (Inner - Between) / 2, Theme.Buttons.Height, icon);

    static VL2ButtonDirection Quiet(string key, string icon) =>
        Button(key.UiLocalize(), height: SmallHeight, icon: icon);
}
