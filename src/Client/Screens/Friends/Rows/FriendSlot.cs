using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A row for a friend with buttons for gifts, or for a blocked player with a button to unblock them. There are no gifts
/// if the popup was opened to choose a friend.
/// </summary>
public sealed class FriendSlot : SceneHostReuseSlot<FriendData, FriendSlot>
{
    const float ButtonHeight = 72;
    const float ReceiveWidth = 176;
    const float SendWidth = 160;
    const float EndPadding = 8;
    const float ArrowBackgroundSize = 60;
    const float ArrowSize = 28;
    const float ClockSize = 44;
    const double SlideSeconds = 0.35;

    readonly FriendRow row;
    readonly VL2ButtonDirection receiveButton = Button(
        "FRIENDS_RECEIVE".UiLocalize(),
        ButtonStyles.Primary,
        ReceiveWidth,
        ButtonHeight,
        "bolt"
    );
    readonly VL2ButtonDirection sendButton = Button(
        "FRIENDS_GIVE".UiLocalize(),
        ButtonStyles.Secondary,
        SendWidth,
        ButtonHeight,
        "gift"
    );
    readonly VL2ButtonDirection unblockButton = Button("FRIENDS_UNBLOCK".UiLocalize(), height: ButtonHeight);
    readonly Widget arrow = new Shape(ArrowBackgroundSize, ArrowBackgroundSize, Theme.BoxColor, Shape.Round).With(
        new Icon("next", ArrowSize, Theme.Missions.ArrowColor)
    );
    readonly Shape unavailableOverlay;
    readonly Label tourCooltimeLabel = Text("", Theme.FontSizes.Body, SKColors.White);

    public FriendSlot(float width)
    {
        row = new(
            width,
            isWide: true,
            Row(14, receiveButton, sendButton, unblockButton).Padded(0, 0, 0, EndPadding),
            arrow
        );
        unavailableOverlay = new Shape(width, FriendRow.RowHeight, Theme.Stars.AwayOverlay, 32).With(
            Row(14, new Icon("clock", ClockSize), tourCooltimeLabel)
        );
        Object.With(row.OnClick(OnClick).With(unavailableOverlay.AnchoredInParent()));
        receiveButton.Clicked.Add(() => ActionReceiveGift?.Invoke(this));
        sendButton.Clicked.Add(() => ActionSendGift?.Invoke(this));
        unblockButton.Clicked.Add(() => ActionUnblock?.Invoke(this));
    }

    public Action<FriendSlot>? ActionSendGift { get; init; }
    public Action<FriendSlot>? ActionReceiveGift { get; init; }
    public Action<FriendSlot>? ActionUnblock { get; init; }

    public override void OnSetData(FriendData? friend)
    {
        if (friend == null)
            return;
        bool isBlocked = friend.IsBlocked(friend.FriendInfo.Guid);
        bool hasGifts = friend.OpenType == FriendsPopupType.Full && !isBlocked;
        var style = hasGifts && friend.CanReceiveGift ? Theme.Missions.Ready : Theme.Missions.Open;
        row.Show(friend, isBlocked ? Theme.Missions.Done : style);
        receiveButton.Object.Active = sendButton.Object.Active = hasGifts;
        receiveButton.SetEnabled(friend.CanReceiveGift);
        sendButton.SetEnabled(!friend.AlreadySentGift);
        sendButton.Text = (friend.AlreadySentGift ? "FRIENDS_GIVEN" : "FRIENDS_GIVE").UiLocalize();
        unblockButton.Object.Active = isBlocked && friend.OpenType != FriendsPopupType.FriendOnly;
        arrow.Object.Active = !isBlocked;
        UpdateTourCooltime();
    }

    /// <summary>
    /// Shows how long the friend is still on a tour. Only visible if the player is choosing a friend for one.
    /// </summary>
    public void UpdateTourCooltime()
    {
        if (GetData() is not { } friend)
            return;
        unavailableOverlay.Object.Active =
            friend is { OpenType: FriendsPopupType.SelectFriendOnly, IsUnavailable: true };
        if (unavailableOverlay.Object.Active)
            tourCooltimeLabel.Text = TimeExtension.SecondsToTotalHMSString((int)(friend.Cooltimer?.RemainTime ?? 0));
    }

    /// <summary>Moves the row to its position after the order of the list has changed.</summary>
    /// <param name="distance">Distance to the previous position, which is positive if that was higher.</param>
    public void SlideFrom(float distance) =>
        row
            .Object.GetOrAdd<PositionTween>()
            .Play(new Vector3(0, distance, 0), default, SlideSeconds, curve: Ease.OutCubic);
}
