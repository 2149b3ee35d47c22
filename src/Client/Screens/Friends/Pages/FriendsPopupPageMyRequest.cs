/*
 * Fills two columns from the player's social data, with received requests on the left and sent
 * ones on the right. Opening the page requests both lists together and rebuilds both columns when
 * the request ends, while a later change notification rebuilds just the column concerned. Both
 * paths go through Show, which turns players into sorted rows, displays them and then requests
 * their details.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the friend requests that the player has received and those that they have sent.</summary>
public sealed class FriendsPopupPageMyRequest : FriendsPopupPageBase
{
    /// <summary>
    /// Two columns and the gap between them fill RowWidth exactly. With a RowWidth of 1000 and a
    /// gap of 40, each column is 480 wide and their centres lie at -260 and 260.
    /// </summary>
    const float ColumnWidth = (RowWidth - FriendColumn.Gap) / 2;
    const float ColumnHeight = FriendsPopup.PageHeight - TopMargin;

    readonly FriendColumn receivedColumn;
    readonly FriendColumn sentColumn;
    List<FriendData> sentRequests = [];

    // Whether the page is requesting both lists. Until the reply arrives, it ignores notifications of changes, because
    // it then updates both lists anyway.
    bool isRequesting;

    public FriendsPopupPageMyRequest()
    {
        receivedColumn = new(
            ColumnWidth,
            ColumnHeight,
            "FRIENDS_THEY_ASK".UiLocalize(),
            CreateSlot,
            "hand",
            "SOCIAL_EMPTY_RECEIVED_REQUEST"
        );
        sentColumn = new(
            ColumnWidth,
            ColumnHeight,
            "FRIENDS_YOU_ASKED".UiLocalize(),
            CreateSlot,
            "send",
            "SOCIAL_EMPTY_SEND_REQUEST"
        );
        this.With(
            receivedColumn.At(-(ColumnWidth + FriendColumn.Gap) / 2, -TopMargin / 2),
            sentColumn.At((ColumnWidth + FriendColumn.Gap) / 2, -TopMargin / 2)
        );
    }

    public override void OnChangeReceivedList()
    {
        if (!isRequesting)
            CreateReceivedList();
    }

    public override void OnChangeRequestList()
    {
        if (!isRequesting)
            CreateRequestList();
    }

    /// <summary>Scrolls to the recipient of a friend request that the player has sent.</summary>
    public void SetRequestGridPositionByFuid(int fuid)
    {
        // The column shows this same list, which was sorted before it was stored, so an index in
        // it is also a row index. For an unknown player, FindIndex returns -1 and the column stays
        // where it is.
        int index = sentRequests.FindIndex(player => player.FriendInfo.Guid == fuid);
        if (index >= 0)
            sentColumn.Center(index);
    }

    protected override void OnOpen()
    {
        isRequesting = true;
        // Even if the request fails, one of the lists may have arrived.
        new WebRequest2()
            .getFriendRequestList()
            .getFriendMyRequestList()
            .LoadingRequest(_ => OnCompleted(), OnCompleted);

        void OnCompleted()
        {
            // Cleared before the check of initData, because returning early with the flag still
            // set would make the page ignore later notifications.
            isRequesting = false;
            if (initData == null)
                return;
            CreateReceivedList();
            CreateRequestList();
        }
    }

    protected override void OnPageOpen() => OnOpen();

    void CreateReceivedList() =>
        Show(receivedColumn, initData!.Player.SocialManager.GetReceivedRequestList(), RequestData.ButtonType.Received);

    void CreateRequestList() =>
        sentRequests = Show(
            sentColumn,
            initData!.Player.SocialManager.GetSendRequestList(),
            RequestData.ButtonType.Requested
        );

    List<FriendData> Show(FriendColumn column, IReadOnlyList<FriendInfo> players, RequestData.ButtonType button)
    {
        List<FriendData> rows = [.. players.Select(player => popup.CreateRequestData(player, button))];
        requestDataComparer.Sort(rows);
        column.Show(rows);
        // The rows are visible before their details arrive. The callback redraws them without
        // sorting again, and Redraw compares lists by reference, so late details for a list that
        // has been replaced change nothing.
        RequestDetails(rows, () => column.Redraw(rows));
        return rows;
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
