/*
 * Builds and updates what the player sees in the profile of another player: the star on its stage
 * and a card with name, level, online status, area and buttons. Build puts in the widgets for both
 * uses of the popup, the normal profile and the choice of a friend for a tour. ShowPlayer fills in
 * the data from Param, SetUserStatus adds the online status once it is known, and UpdateButtons
 * decides which buttons are visible. ShowPlayer hides the status, so it has to run before
 * SetUserStatus.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class FriendProfilePopup
{
    const float CardWidth = 840;
    const float InnerWidth = CardWidth - 2 * StarStage.CardPadding;
    const float NameSize = 72;
    const float StatusDotSize = 20;
    const float BoxHeight = 100;
    const float SmallButtonHeight = 64;
    const float PerformanceSize = 96;
    const float ButtonGap = 16;

    static readonly SKColor offlineColor = Theme.Rgb(0xc9c0e0);

    readonly StarStage starStage = new();
    readonly Label producerNameLabel = new()
    {
        Size = NameSize,
        Color = Theme.TextColor,
        MaxWidth = InnerWidth - Theme.Popups.CloseButtonSize,
    };
    readonly Label producerLevelLabel = Text("");
    readonly Label lastLoginTime = SmallText("");
    readonly Shape statusDot = new(StatusDotSize, StatusDotSize, offlineColor, Shape.Round);
    readonly SimpleAreaInfoComponent area = new(InnerWidth, BoxHeight);
    readonly StarFaceTile face = new(76, Theme.Lists.ListRowImageRadius);
    /// <summary>
    /// This row and onlineStatus contain other widgets of the instance, which field initializers
    /// cannot refer to, so the constructor creates them.
    /// </summary>
    readonly ListRow starRow;
    readonly Row onlineStatus;
    readonly Row userButtonSet = Row(ButtonGap);
    readonly Row smallButtonSet = Row(ButtonGap);
    readonly Column tourButtonSet = Column(Theme.ListGap);
    readonly Label tourPerformanceValueLabel = new() { Size = PerformanceSize, Color = Theme.TextColors.Green };

    readonly VL2ButtonDirection whisperButton = CreateButton("PROFILE_WHISPER", ButtonStyles.Secondary, "talk");
    readonly VL2ButtonDirection addFriendButton = CreateButton("PROFILE_ADD", ButtonStyles.Primary, "heart");
    readonly VL2ButtonDirection cancelAddFriendButton = CreateButton("PROFILE_CANCEL", ButtonStyles.Plain, "back");
    readonly VL2ButtonDirection removeFriendButton = CreateButton("PROFILE_REMOVE", ButtonStyles.Plain, "close");
    readonly VL2ButtonDirection selectFriendButton = Button(
        "PROFILE_INVITE".UiLocalize(),
        ButtonStyles.Primary,
        InnerWidth,
        Theme.Buttons.MainHeight,
        "check"
    );
    readonly VL2ButtonDirection blockButton = CreateSmallButton("PROFILE_BLOCK", "block");
    readonly VL2ButtonDirection unblockButton = CreateSmallButton("FRIENDS_UNBLOCK", "check");
    readonly VL2ButtonDirection policeReportButton = CreateSmallButton("PROFILE_REPORT", "flag");

    public FriendProfilePopup()
    {
        onlineStatus = Row(12, statusDot, lastLoginTime);
        starRow = ListRow(InnerWidth, face, "", "");
        starRow.Height = BoxHeight;
    }

    /// <summary>
    /// Attaches all click handlers and adds every button, whatever the relationship. Visibility is
    /// left to UpdateButtons, so a changed relationship needs no rebuild.
    /// </summary>
    protected override void Build()
    {
        userButtonSet.With(
            whisperButton.OnClick(OnClickWhisperButton),
            addFriendButton.OnClick(OnClickSendFriendRequest),
            cancelAddFriendButton.OnClick(OnClickCancelSendFriendRequest),
            removeFriendButton.OnClick(OnClickRemoveFriend)
        );
        smallButtonSet.With(
            blockButton.OnClick(OnChatBlockButtonClick),
            unblockButton.OnClick(OnChatUnblockButtonClick),
            policeReportButton.OnClick(OnClickPolice)
        );
        tourButtonSet.With(
            SmallText("PROFILE_TOUR".UiLocalize()),
            tourPerformanceValueLabel,
            selectFriendButton.OnClick(OnSelectFriendButton)
        );
        var card = StarStage
            .CreateCard(CardWidth)
            .With(
                producerNameLabel,
                Row(Theme.Gap, producerLevelLabel, onlineStatus),
                area,
                starRow.OnClick(OnClickStarInfoButton),
                new Column { Gap = Theme.Gap, Width = InnerWidth }
                    .With(userButtonSet, smallButtonSet, tourButtonSet)
                    .Padded(0, Theme.Gap, 0, 0)
            );
        CloseButton(card).OnClick(Close);
        // The stage is added before the card, and both are placed side by side through their own
        // offsets.
        SetContent(new Widget().With(starStage.At(StarStage.StarX, 0), card.At(StarStage.CardX, 0)));
    }

    /// <summary>
    /// Copies the player's data into the widgets. The star may be null, in which case its row is
    /// hidden and the steps that read it are skipped.
    /// </summary>
    void ShowPlayer()
    {
        var star = Param.RepresentiveCharacterData;
        starStage.Show(star);
        producerNameLabel.Text = Param.Nickname;
        producerLevelLabel.Text = LevelText.Format(Param.Level);
        onlineStatus.Object.Active = false; // Until SetUserStatus is called.
        // Region 0 means that there is no area to show. The box is hidden then, though both
        // updates still run with that id.
        area.Object.Active = Param.RegionId != 0;
        area.UpdateUI(InitData!.Tables.SectorInfoLoader, Param.RegionId);
        area.UpdatePercentUI(InitData.Player.SectorManager, Param.RegionId);
        starRow.Object.Active = star != null;
        // Everything below reads the star, including the performance value for the tour.
        if (star == null)
            return;
        face.Show(star);
        starRow.Title = star.CharacterBase!.Name;
        starRow.Subtitle = star.GetLevelText();
        tourPerformanceValueLabel.ApplyTourPerformance(star);
    }

    /// <summary>
    /// Makes the status visible again after ShowPlayer has hidden it. An online player gets a fixed
    /// text, an offline one the time of the last login.
    /// </summary>
    void SetUserStatus(bool isOnline)
    {
        onlineStatus.Object.Active = true;
        statusDot.Fill = isOnline ? Theme.SuccessColor : offlineColor;
        lastLoginTime.Text = isOnline
            ? "FRIENDS_ONLINE".UiLocalize()
            : TimeExtension.GetLastLoginTimeString(
                new(useDateTime: Param.LastLoginTime != default, Param.LastLoginTime)
            );
    }

    /// <summary>Shows the buttons that fit the current relationship between the two players.</summary>
    void UpdateButtons()
    {
        // The popup type chooses between two sets of buttons; within the normal set, the friend
        // status and the block decide. For example, Morununsai without a block shows whisper, an
        // enabled add button, block and report.
        bool isTour = OpenType == ChatUserInfoPopupOpenType.TourSelectFriend;
        bool isBlocked = Chat.IsUserBlocked(Param.Guid);
        var status = Social.GetFriendStatus(Param.Guid);
        // Hiding the containers is enough to hide their contents, so the buttons below are updated
        // without regard to the tour.
        userButtonSet.Object.Active = smallButtonSet.Object.Active = !isTour;
        tourButtonSet.Object.Active = isTour;
        selectFriendButton.SetEnabled(Param.Deletable);

        whisperButton.Object.Active = !isBlocked;
        // Block and unblock exclude each other, and both require the status Morununsai. With any
        // other status, neither is visible.
        blockButton.Object.Active = status == FriendStatus.Morununsai && !isBlocked;
        unblockButton.Object.Active = status == FriendStatus.Morununsai && isBlocked;
        // With ReceiveRequest the button is visible but disabled by the next line. The add, cancel
        // and remove buttons depend on different statuses, so at most one of them stands beside
        // the whisper button.
        addFriendButton.Object.Active = status is FriendStatus.Morununsai or FriendStatus.ReceiveRequest;
        addFriendButton.SetEnabled(status == FriendStatus.Morununsai);
        cancelAddFriendButton.Object.Active = status == FriendStatus.WaitingAllow;
        removeFriendButton.Object.Active = status == FriendStatus.Friend;
        removeFriendButton.SetEnabled(Param.Deletable);
    }

    /// <summary>
    /// Static, as field initializers call it. Half of the inner width less the gap lets two buttons
    /// and the gap between them fill the card exactly.
    /// </summary>
    static VL2ButtonDirection CreateButton(string key, ButtonStyle style, string icon) =>
        Button(key.UiLocalize(), style, (InnerWidth - ButtonGap) / 2, Theme.Buttons.Height, icon);

    /// <summary>
    /// Passes no width and no style, so Button's defaults apply to these.
    /// </summary>
    static VL2ButtonDirection CreateSmallButton(string key, string icon) =>
        Button(key.UiLocalize(), height: SmallButtonHeight, icon: icon);
}
