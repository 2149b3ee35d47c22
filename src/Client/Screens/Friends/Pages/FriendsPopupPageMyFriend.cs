using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the player's friends. Friends can send stamina to each other once a day as a gift.</summary>
public sealed class FriendsPopupPageMyFriend : FriendsPopupPageBase
{
    const float CountRightMargin = 116;
    const int RetrySeconds = 30;

    static readonly SKColor fullColor = new(246, 191, 25);

    readonly VirtualList grid;
    readonly Label countLabel = new() { Size = Theme.FontSizes.Input, Pivot = Pivot.Right };
    readonly Column emptyLabel = EmptyListMessage("people", "SOCIAL_EMPTY_MY_FRIEND");

    List<FriendData> friendDatas = [];
    int currentReceivedCount;
    DefaultTimer? resetTimer;

    // Whether the page's own request is running. The changes that it causes must not start another one.
    bool isRequesting;

    public FriendsPopupPageMyFriend()
    {
        emptyLabel.Object.Active = false;
        grid = CreateList(CreateFriendSlot);
        this.With(
            grid,
            emptyLabel,
            countLabel.At(Width / 2 - CountRightMargin, (Height + FriendsPopup.HeaderHeight) / 2)
        );
    }

    static int StaminaPerGift =>
        ServiceInfo.Instance.GetABTestInfoValue("STAMINA_COUNT_PER_GIFT", GiftRules.StaminaPerGift);

    public override void OnChangeFriendList()
    {
        if (IsOn && !isRequesting)
            RequestMyFriendsInfos(shouldRefreshFriendList: false);
    }

    /// <summary>Scrolls to a friend, or to the start of the list if it does not contain them.</summary>
    public void SetGridPositionByFuid(int fuid)
    {
        int index = friendDatas.FindIndex(friend => friend.FriendInfo.Guid == fuid);
        if (index < 0)
            grid.ScrollView.ResetPosition();
        else
            grid.Center(index);
    }

    protected override void OnOpen()
    {
        RequestMyFriendsInfos(shouldRefreshFriendList: true);
        if (IsOn)
            Run(UpdateCountdowns());
    }

    protected override void OnPageOpen() => OnOpen();

    FriendSlot CreateFriendSlot()
    {
        var slot = new FriendSlot(RowWidth)
        {
            ActionReceiveGift = OnClickReceiveGift,
            ActionSendGift = OnClickSendGift,
        };
        slot.SetClickAction((_, friend) => popup.OnClickFriendSlot(friend!));
        return slot;
    }

    /// <param name="blocksInput">Whether to block input until the reply.</param>
    void RequestMyFriendsInfos(bool shouldRefreshFriendList, bool blocksInput = true)
    {
        isRequesting = true;
        var request = new WebRequest2();
        if (shouldRefreshFriendList)
            request.getFriendList();
        request.sendReceiveStaminaList();
        if (blocksInput)
            request.LoadingRequest(OnReply, OnCompleted);
        else
            request.Request(OnReply, OnCompleted);

        void OnCompleted() => isRequesting = false;

        void OnReply(string reply)
        {
            Debug.Log("FriendsPopupPageMyFriend.RequestMyFriendsInfos.LoadingRequest");
            OnCompleted();
            if (initData != null)
                CreateFriendsList(
                    WebResponseProcessor.FindResult<SendReceiveStaminaListResponse>(
                        WebProtocol.sendReceiveStaminaList,
                        reply
                    )
                );
        }
    }

    void CreateFriendsList(SendReceiveStaminaListResponse? gifts)
    {
        Debug.Log("FriendsPopupPageMyFriend.CreateFriendsList");
        var social = initData!.Player.SocialManager;
        var giftSenders = social.GetCachedGuidFromGiftFriends();
        var previousStatus = friendDatas.ToDictionary(
            static friend => friend.FriendInfo.Guid,
            static friend => friend.IsOnline
        );
        friendDatas = [.. social.GetMyFriendList().Select(popup.CreateFriendData)];
        foreach (var friend in friendDatas)
        {
            int guid = friend.FriendInfo.Guid;
            friend.IsOnline = previousStatus.GetValueOrDefault(guid);
            if (gifts == null)
                continue;
            friend.CanReceiveGift = giftSenders.Contains(guid);
            friend.AlreadySentGift = gifts.AlreadySentGuidList.Contains(guid);
        }
        currentReceivedCount = gifts?.ReceivedCount ?? 0;
        if (gifts != null)
            StartTimer(gifts.RemainTime);
        UpdateList();
        var requestedFriends = friendDatas;
        RequestDetails(
            requestedFriends,
            () =>
            {
                if (requestedFriends == friendDatas)
                    UpdateList(isAnimated: true);
            }
        );
    }

    /// <summary>
    /// Starts the countdown to midnight, when the player can send and receive gifts again. If the server has sent no
    /// time, tries again soon.
    /// </summary>
    void StartTimer(int seconds)
    {
        resetTimer ??= new();
        resetTimer.Initialize("RECEIVE_GIFT_RESET_TIMER", seconds > 0 ? seconds : RetrySeconds);
    }

    /// <summary>Updates all countdowns every second.</summary>
    IEnumerator<object?> UpdateCountdowns()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (resetTimer != null)
            {
                resetTimer.Update();
                if (resetTimer.RemainTime <= 0)
                {
                    StartTimer(RetrySeconds);
                    RequestMyFriendsInfos(shouldRefreshFriendList: true, blocksInput: false);
                }
            }
            UpdateCooltimes();
        }
    }

    void UpdateCooltimes()
    {
        foreach (var friend in friendDatas)
        {
            if (friend.Cooltimer is not { } timer)
                continue;
            timer.Update();
            if (timer.RemainTime <= 0)
            {
                friend.Cooltimer = null;
                friend.IsUnavailable = false;
            }
        }
        grid.Grid.SendMessageFromCellList<FriendSlot>(static slot => slot.UpdateTourCooltime());
    }

    void OnClickReceiveGift(FriendSlot slot)
    {
        if (slot.GetData() is not { } friend || !new StaminaChecker(initData!.Player.User).Check(StaminaPerGift))
            return;
        SendGiftRequest(
            new WebRequest2().receiveStaminaUser(friend.FriendInfo.Guid).getStaminaInfo(),
            "HX_FRIEND_GIFT_RECEIVE_MESSAGE".UiLocalize(friend.FriendInfo.Nickname, StaminaPerGift),
            () =>
            {
                friend.CanReceiveGift = false;
                if (++currentReceivedCount >= initData!.MaximumGiftReceiveCount)
                    friendDatas.ForEach(static other => other.CanReceiveGift = false);
            }
        );
    }

    void OnClickSendGift(FriendSlot slot)
    {
        if (slot.GetData() is not { } friend)
            return;
        SendGiftRequest(
            new WebRequest2().sendStaminaUser(friend.FriendInfo.Guid),
            "HX_FRIEND_GIFT_SEND_MESSAGE".UiLocalize(friend.FriendInfo.Nickname, StaminaPerGift),
            () => friend.AlreadySentGift = true
        );
    }

    /// <summary>Sends a gift request. If the server accepts it, updates the list and shows a message.</summary>
    void SendGiftRequest(WebRequest2 request, string message, Action applyChange) =>
        request.SendWithReply(
            this,
            hasSucceeded =>
            {
                if (!hasSucceeded || initData == null)
                    return;
                applyChange();
                Toast.Instance.ShowMiddleToast(message);
                UpdateList(isAnimated: true);
            }
        );

    /// <summary>Sorts the friends and updates the list.</summary>
    /// <param name="isAnimated">Whether rows that change their position move there visibly.</param>
    void UpdateList(bool isAnimated = false)
    {
        var previousOrder = isAnimated ? friendDatas.ToArray() : [];
        myFriendDefaultComparer.Sort(friendDatas);
        grid.Update(friendDatas);
        grid.Grid.SendMessageFromCellList<FriendSlot>(slot =>
        {
            float distance = GetMovedDistance(slot);
            if (distance != 0)
                slot.SlideFrom(distance);
        });
        emptyLabel.Object.Active = friendDatas.Count == 0;
        ShowCount(friendDatas.Count, initData!.MaximumFriendCount);
        popup.ShowGifts(currentReceivedCount);

        float GetMovedDistance(FriendSlot slot)
        {
            if (slot.GetData() is not { } friend)
                return 0;
            int previousIndex = Array.IndexOf(previousOrder, friend);
            return previousIndex < 0 ? 0 : (friend.Index - previousIndex) * (FriendRow.RowHeight + RowGap);
        }
    }

    void ShowCount(int count, int maxCount)
    {
        countLabel.Text = $"{count} / {maxCount}";
        if (count > maxCount)
            countLabel.Color = Theme.TextColors.Red;
        else
            countLabel.Color = count == maxCount ? fullColor : Theme.TextColor;
    }
}
