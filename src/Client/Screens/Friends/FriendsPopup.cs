namespace Velmora;

/// <summary>
/// Shows the player's friends and their gifts, friend requests, a search for players, and blocked players. It can also
/// be opened only to choose a friend, to whisper to them or for a tour.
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

    /// <summary>
    /// Opens all pages, so that each one requests its players immediately, even if it is not visible.
    /// </summary>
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

    /// <summary>Opens the list of friends and scrolls to a friend.</summary>
    public void MoveToFriendSlot(int fuid)
    {
        ShowTab(FriendsPageType.MyFriendList);
        myFriends.SetGridPositionByFuid(fuid);
    }

    /// <summary>Opens the friend requests and scrolls to the recipient of one that the player has sent.</summary>
    public void MoveToSendRequestSlot(int fuid)
    {
        ShowTab(FriendsPageType.MyRequestList);
        myRequests.SetRequestGridPositionByFuid(fuid);
    }

    // All pages are notified of every change and ignore those that don't concern them.
    void OnChangeFriendList() => NotifyPages(static page => page.OnChangeFriendList());

    void OnChangeRequestList() => NotifyPages(static page => page.OnChangeRequestList());

    void OnChangeReceivedList() => NotifyPages(static page => page.OnChangeReceivedList());

    internal void OnChangeBlockStatus(int fuid, bool isBlocked) =>
        NotifyPages(page => page.OnChangeBlockStatus(fuid, isBlocked));

    void RemoveFromCandidates(int fuid) => NotifyPages(page => page.ShouldRemoveSlotByGuid(fuid));

    /// <summary>Shows the page of the selected tab and hides the others.</summary>
    void ShowPage()
    {
        for (int i = 0; i < PageList.Length; i++)
            PageList[i].Object.Active = i == tabs.SelectedIndex;
    }

    void NotifyPages(Action<FriendsPopupPageBase> notify) => Array.ForEach(PageList, notify);
}
