namespace Velmora;

/// <summary>
/// The player's friends with their gifts, who wants to be one, other players, and whom she has blocked. It also lets
/// her choose a friend: to whisper to, or for a tour.
/// </summary>
[LoadingBlockDefinition(typeof(FriendsPopupLoadingBlock))]
public sealed partial class FriendsPopup : DataPopup
{
    FriendsPopupInitData Data => (FriendsPopupInitData)InitData!;
    FriendsPopupType OpenType => Data.Param.OpenType;
    VLUSocialManager Social => Data.Player.SocialManager;
    VLUChatManager Chat => Data.Player.ChatManager;

    public static FriendsPopup Create(FriendsPopupParam param) => CreatePopup<FriendsPopup>(param);

    public override void OnInitialize()
    {
        InitializeUI();
        ShowTab(Data.Param.InitTab);
    }

    /// <summary>Every page asks for its players now, shown or not.</summary>
    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        Social.FriendListChanged += OnChangeFriendList;
        Social.SendListChanged += OnChangeRequestList;
        Social.ReceivedListChanged += OnChangeReceivedList;
        NotifyPages(page => page.Open(Data));
    }

    protected override void OnClose()
    {
        NotifyPages(static page => page.Close());
        if (InitData == null)
            return;
        Social.FriendListChanged -= OnChangeFriendList;
        Social.SendListChanged -= OnChangeRequestList;
        Social.ReceivedListChanged -= OnChangeReceivedList;
    }

    public void ShowTab(FriendsPageType page)
    {
        tabs.SelectedIndex = (int)page;
        ShowPage();
    }

    /// <summary>Brings a friend into view.</summary>
    public void MoveToFriendSlot(int fuid)
    {
        ShowTab(FriendsPageType.MyFriendList);
        myFriends.SetGridPositionByFuid(fuid);
    }

    /// <summary>The same for somebody whom the player has asked.</summary>
    public void MoveToSendRequestSlot(int fuid)
    {
        ShowTab(FriendsPageType.MyRequestList);
        myRequests.SetRequestGridPositionByFuid(fuid);
    }

    // Each page hears of every change, and knows which concern it.
    void OnChangeFriendList() => NotifyPages(static page => page.OnChangeFriendList());

    void OnChangeRequestList() => NotifyPages(static page => page.OnChangeRequestList());

    void OnChangeReceivedList() => NotifyPages(static page => page.OnChangeReceivedList());

    internal void OnChangeBlockStatus(int fuid, bool isBlocked) =>
        NotifyPages(page => page.OnChangeBlockStatus(fuid, isBlocked));

    void RemoveFromCandidates(int fuid) => NotifyPages(page => page.ShouldRemoveSlotByGuid(fuid));

    /// <summary>In the order of the tabs.</summary>
    void ShowPage()
    {
        for (int i = 0; i < PageList.Length; i++)
            PageList[i].Object.Active = i == tabs.SelectedIndex;
    }

    void NotifyPages(Action<FriendsPopupPageBase> notify) => Array.ForEach(PageList, notify);
}
