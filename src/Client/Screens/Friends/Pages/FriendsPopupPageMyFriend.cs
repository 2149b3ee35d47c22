using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's friends, and the gifts of stamina between them: those with whom there is something to do come first.
/// </summary>
public sealed class FriendsPopupPageMyFriend : FriendsPopupPageBase
{
    const float CountRight = 116;
    const int Again = 30;

    static readonly SKColor fullColor = new(246, 191, 25);

    readonly LongList grid;
    readonly Label countLabel = new() { Size = Theme.Text.Input, Pivot = Pivot.Right };
    readonly Column emptyLabel = Nothing("people", "SOCIAL_EMPTY_MY_FRIEND");

    List<FriendData> friendDatas = [];
    int currentReceivedCount;
    DefaultTimer? resetTimer;
    bool isAsking; // what its own request changes is no news

    public FriendsPopupPageMyFriend()
    {
        emptyLabel.Object.Active = false;
        this.With(
            grid = ListOf(CreateFriendSlot),
            emptyLabel,
            countLabel.At(Width / 2 - CountRight, (Height + FriendsPopup.HeadHeight) / 2)
        );
    }

    static int StaminaOfGift => ServiceInfo.Instance.GetABTestInfoValue("STAMINA_COUNT_PER_GIFT", GiftRules.Stamina);

    public override void OnChangeFriendList()
    {
        if (IsOn && !isAsking)
            RequestMyFriendsInfos(shouldRefreshFriendList: false);
    }

    /// <summary>Brings her into view; without her the list goes back to its start.</summary>
    public void SetGridPositionByFuid(int fuid)
    {
        int place = friendDatas.FindIndex(friend => friend.FriendInfo.Guid == fuid);
        if (place < 0)
            grid.ScrollView.ResetPosition();
        else
            grid.Center(place);
    }

    protected override void OnOpen()
    {
        RequestMyFriendsInfos(shouldRefreshFriendList: true);
        if (IsOn)
            Run(Count());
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

    /// <param name="waits">The player looks on while the server is asked.</param>
    void RequestMyFriendsInfos(bool shouldRefreshFriendList, bool waits = true)
    {
        isAsking = true;
        var request = new WebRequest2();
        if (shouldRefreshFriendList)
            request.getFriendList();
        request.sendReceiveStaminaList();
        if (waits)
            request.LoadingRequest(Show, End);
        else
            request.Request(Show, End);

        void End() => isAsking = false;

        void Show(string reply)
        {
            Debug.Log("FriendsPopupPageMyFriend.RequestMyFriendsInfos.LoadingRequest");
            End();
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
        var waiting = social.GetCachedGuidFromGiftFriends();
        var before = friendDatas.ToDictionary(
            static friend => friend.FriendInfo.Guid,
            static friend => friend.IsOnline
        );
        friendDatas = [.. social.GetMyFriendList().Select(popup.CreateFriendData)];
        foreach (var friend in friendDatas)
        {
            int guid = friend.FriendInfo.Guid;
            friend.IsOnline = before.GetValueOrDefault(guid);
            if (gifts == null)
                continue;
            friend.CanReceiveGift = waiting.Contains(guid);
            if (gifts.AlreadySentGuidList is { } given)
                friend.AlreadySentGift = given.Contains(guid);
        }
        currentReceivedCount = gifts?.ReceivedCount ?? 0;
        if (gifts != null)
            StartTimer(gifts.RemainTime);
        Draw();
        var asked = friendDatas;
        AskAbout(
            asked,
            () =>
            {
                if (asked == friendDatas)
                    Draw(slides: true);
            }
        );
    }

    /// <summary>At midnight gifts begin anew.</summary>
    void StartTimer(int seconds)
    {
        resetTimer ??= new();
        resetTimer.Initialize("RECEIVE_GIFT_RESET_TIMER", seconds > 0 ? seconds : Again);
    }

    /// <summary>For all times that are to be seen.</summary>
    IEnumerator<object?> Count()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (resetTimer != null)
            {
                resetTimer.Update();
                if (resetTimer.RemainTime <= 0)
                {
                    StartTimer(Again);
                    RequestMyFriendsInfos(shouldRefreshFriendList: true, waits: false);
                }
            }
            CountCooltimes();
        }
    }

    void CountCooltimes()
    {
        foreach (var friend in friendDatas)
        {
            if (friend.Cooltimer is not { } timer)
                continue;
            timer.Update();
            if (timer.RemainTime <= 0)
                (friend.Cooltimer, friend.IsUnavailable) = (null, false);
        }
        grid.Grid.SendMessageFromCellList<FriendSlot>(static slot => slot.UpdateTourCooltime());
    }

    void OnClickReceiveGift(FriendSlot slot)
    {
        if (slot.GetData() is not { } friend || !new StaminaChecker(initData!.Player.User).Check(StaminaOfGift))
            return;
        Exchange(
            new WebRequest2().receiveStaminaUser(friend.FriendInfo.Guid).getStaminaInfo(),
            "HX_FRIEND_GIFT_RECEIVE_MESSAGE".UiLocalize(friend.FriendInfo.Nickname, StaminaOfGift),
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
        Exchange(
            new WebRequest2().sendStaminaUser(friend.FriendInfo.Guid),
            "HX_FRIEND_GIFT_SEND_MESSAGE".UiLocalize(friend.FriendInfo.Nickname, StaminaOfGift),
            () => friend.AlreadySentGift = true
        );
    }

    /// <summary>What the server refuses changes nothing, and nobody is thanked.</summary>
    void Exchange(WebRequest2 request, string thanks, Action done) =>
        request.Ask(
            this,
            isDone =>
            {
                if (!isDone || initData == null)
                    return;
                done();
                Toast.Instance.ShowMiddleToast(thanks);
                Draw(slides: true);
            }
        );

    /// <summary>Sorts the friends and draws those in view.</summary>
    /// <param name="slides">Who gets another place goes there.</param>
    void Draw(bool slides = false)
    {
        var before = slides ? friendDatas.ToArray() : [];
        myFriendDefaultComparer.Sort(friendDatas);
        grid.Update(friendDatas);
        grid.Grid.SendMessageFromCellList<FriendSlot>(slot =>
        {
            if (WayOf(slot) is var way and not 0)
                slot.SlideFrom(way);
        });

        int friends = friendDatas.Count;
        int most = initData!.MaximumFriendCount;
        emptyLabel.Object.Active = friends == 0;
        countLabel.Text = $"{friends} / {most}";
        countLabel.Color =
            friends > most ? Theme.Bad
            : friends == most ? fullColor
            : Theme.Ink;
        popup.ShowGifts(currentReceivedCount);

        float WayOf(FriendSlot slot) =>
            slot.GetData() is { } friend && Array.IndexOf(before, friend) is >= 0 and var place
                ? (friend.Index - place) * (FriendLine.RowHeight + RowGap)
                : 0;
    }
}
