using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the pages of <see cref="FriendsPopup"/>. All pages open together with the popup, but only the one of
/// the selected tab is visible.
/// </summary>
public abstract class FriendsPopupPageBase : Widget
{
    protected const float SideMargin = 40;
    protected const float TopMargin = 20;
    protected const float RowWidth = FriendsPopup.PageWidth - 2 * SideMargin;
    protected const float RowGap = 16;

    /// <summary>
    /// Maximum number of players in one request. There may be hundreds of friend requests, but the server limits the
    /// number of commands in a request.
    /// </summary>
    const int MaxProfilesPerRequest = 100;

    static readonly SortFriendData<FriendData> sorter = new()
    {
        GetIsOnline = static friend => friend.IsOnline == true,
        GetRegDate = static friend => friend.FriendInfo.RegDate,
        GetLastLogin = static friend => friend.FriendInfo.LastLogin,
        CanReceiveGift = static friend => friend.CanReceiveGift,
        CanSendGift = static friend => !friend.AlreadySentGift,
    };

    // Friends with gifts come first. Within each group, those to whom the player can still send one come first, then
    // those who are online, then those with the latest login.
    protected static readonly ComparisonList<FriendData> myFriendDefaultComparer =
        sorter.CreateComparisonMyFriendDefaultOrder();
    protected static readonly ComparisonList<FriendData> friendDataComparer = sorter.CreateComparisonOrderByIsOnline();
    protected static readonly ComparisonList<FriendData> requestDataComparer = sorter.CreateComparisonOrderByRegDate();

    /// <summary>
    /// The requested profiles by player ID. Null until the reply has arrived, and for players who no longer exist.
    /// </summary>
    readonly Dictionary<int, FriendInfo?> requestedProfiles = [];

    protected FriendsPopupPageBase() => SetSize(FriendsPopup.PageWidth, FriendsPopup.PageHeight);

    protected FriendsPopup popup => field ??= Object.FindInParents<FriendsPopup>()!;

    /// <summary>
    /// The data of the popup. Null before it opens and after it has closed; pages that become visible then do nothing.
    /// </summary>
    protected FriendsPopupInitData? initData { get; private set; }

    public void Open(FriendsPopupInitData data)
    {
        initData = data;
        OnOpen();
    }

    public void Close()
    {
        Object.Active = false;
        initData = null;
    }

    protected virtual void OnOpen() { }

    /// <summary>Called when the page becomes visible.</summary>
    protected virtual void OnPageOpen() { }

    public virtual void OnChangeFriendList() { }

    public virtual void OnChangeRequestList() { }

    public virtual void OnChangeReceivedList() { }

    public virtual void OnChangeBlockStatus(int fuid, bool isBlocked) { }

    /// <summary>
    /// Called when a player has become a friend or has received a friend request, so that they no longer appear among
    /// the players to add.
    /// </summary>
    public virtual void ShouldRemoveSlotByGuid(int guid) { }

    protected sealed override void Enabled()
    {
        if (initData == null)
            return;
        Debug.Log($"{GetType().Name} Page Open!");
        OnPageOpen();
    }

    protected sealed override void Disabled()
    {
        if (initData != null)
            Debug.Log($"{GetType().Name} Page Close!");
    }

    /// <summary>
    /// Requests the profiles that are missing from the game server, and from the chat server which of the players are
    /// online. Without a connection to the chat, all of them count as offline.
    /// </summary>
    /// <param name="answered">Called after each reply to update the rows.</param>
    protected void RequestDetails(IReadOnlyList<FriendData> players, Action answered)
    {
        RequestProfiles(players, answered);
        if (players.Count > 0)
            initData!.Player.ChatManager.ReqUserStatus(
                [.. players.Select(static player => player.FriendInfo.Guid)],
                SetOnline,
                () => SetOnline([])
            );

        void SetOnline(IReadOnlyList<int> online)
        {
            if (initData == null)
                return;
            foreach (var player in players)
                player.IsOnline = online.Contains(player.FriendInfo.Guid);
            answered();
        }
    }

    /// <summary>
    /// Requests the profiles of players about whom little more than the name is known. Each profile is only requested
    /// once, in groups of limited size, and the player can go on meanwhile.
    /// </summary>
    protected void RequestProfiles(IReadOnlyList<FriendData> players, Action answered)
    {
        FriendData[] incompletePlayers =
        [
            .. players.Where(static player => player is { RepresentCharData: null, IsNextButton: false }),
        ];
        foreach (var player in incompletePlayers)
        {
            if (requestedProfiles.GetValueOrDefault(player.FriendInfo.Guid) is not { } profile)
                continue;
            player.FriendInfo = profile;
            player.RepresentCharData = popup.GetStar(profile);
        }

        int[] missingIds =
        [
            .. incompletePlayers
                .Select(static player => player.FriendInfo.Guid)
                .Where(guid => requestedProfiles.TryAdd(guid, null))
                .Take(MaxProfilesPerRequest),
        ];
        if (missingIds.Length == 0)
            return;
        WebRequest2 request = new();
        foreach (int guid in missingIds)
            request.getGameUserInfo(guid);
        // The request fails if a player no longer exists. The other profiles have arrived nevertheless.
        request.Request(_ => OnReply(), OnReply);

        void OnReply()
        {
            if (initData == null)
                return;
            foreach (int guid in missingIds)
                requestedProfiles[guid] = initData.Player.SocialManager.GetCachedGameUserInfo(guid);
            RequestProfiles(players, answered);
            answered();
        }
    }

    /// <summary>Creates a list that fills the page.</summary>
    protected static VirtualList CreateList(Func<FriendSlot> createSlot)
    {
        // The ring around rows with a gift.
        const float ringWidth = 8;
        return new VirtualList(
            RowWidth + 2 * ringWidth + VirtualList.BarSpace,
            FriendsPopup.PageHeight - TopMargin,
            FriendRow.RowHeight,
            createSlot,
            gap: RowGap
        )
        {
            CellMargin = ringWidth,
        }.At(VirtualList.BarSpace / 2, -TopMargin / 2);
    }
}
