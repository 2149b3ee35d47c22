using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Who wants to be a friend, and whom the player has asked.</summary>
public sealed class FriendsPopupPageMyRequest : FriendsPopupPageBase
{
    const float ColumnWidth = (RowWidth - FriendColumn.Gap) / 2;
    const float ColumnHeight = FriendsPopup.PageHeight - Top;

    readonly FriendColumn received;
    readonly FriendColumn requested;
    List<FriendData> sentRequests = [];
    bool isAsking; // what its own request changes is no news

    public FriendsPopupPageMyRequest()
    {
        received = new(
            ColumnWidth,
            ColumnHeight,
            "FRIENDS_THEY_ASK".UiLocalize(),
            CreateSlot,
            "hand",
            "SOCIAL_EMPTY_RECEIVED_REQUEST"
        );
        requested = new(
            ColumnWidth,
            ColumnHeight,
            "FRIENDS_YOU_ASKED".UiLocalize(),
            CreateSlot,
            "send",
            "SOCIAL_EMPTY_SEND_REQUEST"
        );
        this.With(
            received.At(-(ColumnWidth + FriendColumn.Gap) / 2, -Top / 2),
            requested.At((ColumnWidth + FriendColumn.Gap) / 2, -Top / 2)
        );
    }

    public override void OnChangeReceivedList()
    {
        if (!isAsking)
            CreateReceivedList();
    }

    public override void OnChangeRequestList()
    {
        if (!isAsking)
            CreateRequestList();
    }

    /// <summary>Brings somebody into view whom the player has asked.</summary>
    public void SetRequestGridPositionByFuid(int fuid)
    {
        int place = sentRequests.FindIndex(player => player.FriendInfo.Guid == fuid);
        if (place >= 0)
            requested.Center(place);
    }

    protected override void OnOpen()
    {
        isAsking = true;
        new WebRequest2().getFriendRequestList().getFriendMyRequestList().LoadingRequest(_ => Show(), Show); // one of the two may have come

        void Show()
        {
            isAsking = false;
            if (initData == null)
                return;
            CreateReceivedList();
            CreateRequestList();
        }
    }

    protected override void OnPageOpen() => OnOpen();

    void CreateReceivedList() =>
        Show(received, initData!.Player.SocialManager.GetReceivedRequestList(), RequestData.ButtonType.Received);

    void CreateRequestList() =>
        sentRequests = Show(
            requested,
            initData!.Player.SocialManager.GetSendRequestList(),
            RequestData.ButtonType.Requested
        );

    List<FriendData> Show(FriendColumn column, IReadOnlyList<FriendInfo> players, RequestData.ButtonType button)
    {
        List<FriendData> shown = [.. players.Select(player => popup.CreateRequestData(player, button))];
        requestDataComparer.Sort(shown);
        column.Show(shown);
        AskAbout(shown, () => column.Redraw(shown));
        return shown;
    }

    FriendRequestSlot CreateSlot(float width)
    {
        var slot = new FriendRequestSlot(width)
        {
            ActionAllow = player => popup.OnClickAllow(player),
            ActionDeny = player => popup.OnClickDeny(player),
            ActionRequestCancel = player => popup.OnClickRequestCancel(player),
        };
        slot.SetClickAction((_, player) => popup.OnClickRequestSlot(player!));
        return slot;
    }
}
