using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A friend in a list, with the gifts between the two; or somebody who is blocked. Where a friend is chosen, the whole
/// row is the button.
/// </summary>
public sealed class FriendSlot : SceneHostReuseSlot<FriendData, FriendSlot>
{
    const float ButtonHeight = 72;
    const float ReceiveWidth = 176;
    const float GiveWidth = 160;
    const float Edge = 8;
    const float ArrowPlate = 60;
    const float ArrowSize = 28;
    const float ClockSize = 44;
    const double SlideSeconds = 0.35;

    readonly FriendLine line;
    readonly VL2ButtonDirection receiveButton = Button(
        "FRIENDS_RECEIVE".UiLocalize(),
        Look.Go,
        ReceiveWidth,
        ButtonHeight,
        "bolt"
    );
    readonly VL2ButtonDirection sendButton = Button(
        "FRIENDS_GIVE".UiLocalize(),
        Look.Cool,
        GiveWidth,
        ButtonHeight,
        "gift"
    );
    readonly VL2ButtonDirection unblockButton = Button("FRIENDS_UNBLOCK".UiLocalize(), height: ButtonHeight);
    readonly Widget arrow = new Shape(ArrowPlate, ArrowPlate, Theme.Box, Shape.Round).With(
        new Icon("next", ArrowSize, Theme.Missions.Arrow)
    );
    readonly Shape veil;
    readonly Label tourCooltimeLabel = Text("", Theme.Text.Body, SKColors.White);

    public FriendSlot(float width)
    {
        line = new(width, isWide: true, Row(14, receiveButton, sendButton, unblockButton).Padded(0, 0, 0, Edge), arrow);
        veil = new Shape(width, FriendLine.RowHeight, Theme.Stars.Away, 32).With(
            Row(14, new Icon("clock", ClockSize), tourCooltimeLabel)
        );
        Object.With(line.Then(OnClick).With(veil.Inside()));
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
        line.Show(
            friend,
            isBlocked ? Theme.Missions.Done
                : hasGifts && friend.CanReceiveGift ? Theme.Missions.Ready
                : Theme.Missions.Open
        );
        receiveButton.Object.Active = sendButton.Object.Active = hasGifts;
        receiveButton.SetEnabled(friend.CanReceiveGift);
        sendButton.SetEnabled(!friend.AlreadySentGift);
        sendButton.Text = (friend.AlreadySentGift ? "FRIENDS_GIVEN" : "FRIENDS_GIVE").UiLocalize();
        unblockButton.Object.Active = isBlocked && friend.OpenType != FriendsPopupType.FriendOnly;
        arrow.Object.Active = !isBlocked;
        UpdateTourCooltime();
    }

    /// <summary>How long she is still away, while somebody is chosen for a tour.</summary>
    public void UpdateTourCooltime()
    {
        if (GetData() is not { } friend)
            return;
        veil.Object.Active = friend is { OpenType: FriendsPopupType.SelectFriendOnly, IsUnavailable: true };
        if (veil.Object.Active)
            tourCooltimeLabel.Text = TimeExtension.SecondsToTotalHMSString((int)(friend.Cooltimer?.RemainTime ?? 0));
    }

    /// <summary>The list has another order: the row comes from where it stood.</summary>
    public void SlideFrom(float up) =>
        line.Object.Need<PositionTween>().Play(new Vector3(0, up, 0), default, SlideSeconds, curve: Ease.OutCubic);
}
