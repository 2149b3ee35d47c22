using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>One of the friends' pages. It opens with the popup, and is shown when its tab is chosen.</summary>
public abstract class FriendsPopupPageBase : Widget
{
    protected const float SideMargin = 40;
    protected const float TopMargin = 20;
    protected const float RowWidth = FriendsPopup.PageWidth - 2 * SideMargin;
    protected const float RowGap = 16;

    /// <summary>
    /// Anybody can send requests by the hundred, and the server takes only so many questions together.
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

    // With whom there is something to do, who is there, and who came last.
    protected static readonly ComparisonList<FriendData> myFriendDefaultComparer =
        sorter.CreateComparisonMyFriendDefaultOrder();
    protected static readonly ComparisonList<FriendData> friendDataComparer = sorter.CreateComparisonOrderByIsOnline();
    protected static readonly ComparisonList<FriendData> requestDataComparer = sorter.CreateComparisonOrderByRegDate();

    /// <summary>What the server said of those who were asked for.</summary>
    readonly Dictionary<int, FriendInfo?> requestedProfiles = [];

    protected FriendsPopupPageBase() => SetSize(FriendsPopup.PageWidth, FriendsPopup.PageHeight);

    protected FriendsPopup popup => field ??= Object.FindInParents<FriendsPopup>()!;

    /// <summary>Null until the popup opens: what is switched before that doesn't count.</summary>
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

    /// <summary>Its tab was chosen.</summary>
    protected virtual void OnPageOpen() { }

    public virtual void OnChangeFriendList() { }

    public virtual void OnChangeRequestList() { }

    public virtual void OnChangeReceivedList() { }

    public virtual void OnChangeBlockStatus(int fuid, bool isBlocked) { }

    /// <summary>The player is no stranger any more.</summary>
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
    /// Asks the chat which of them are there, and the server about those of whom it hasn't told all. Without a chat
    /// they count as away.
    /// </summary>
    /// <param name="answered">Draws them anew.</param>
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
    /// Who has no star may be known by name alone. Each is asked for once, a hundred after the other, while the player
    /// goes on.
    /// </summary>
    protected void RequestProfiles(IReadOnlyList<FriendData> players, Action answered)
    {
        FriendData[] incompletePlayers =
        [
            .. players.Where(static player => player is { RepresentCharData: null, IsNextButton: false }),
        ];
        foreach (var player in incompletePlayers)
            if (requestedProfiles.GetValueOrDefault(player.FriendInfo.Guid) is { } profile)
                (player.FriendInfo, player.RepresentCharData) = (profile, popup.GetStar(profile));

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
        request.Request(_ => OnReply(), OnReply); // somebody may have gone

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

    /// <summary>Rows over the whole page, down to its lower edge.</summary>
    protected static VirtualList CreateList(Func<FriendSlot> createSlot)
    {
        const float barSpace = Theme.Lists.ScrollBarWidth + Theme.Lists.ScrollBarGap;
        const float ringWidth = 8; // of a row with a gift
        return new VirtualList(
            RowWidth + 2 * ringWidth + barSpace,
            FriendsPopup.PageHeight - TopMargin,
            FriendRow.RowHeight,
            createSlot,
            gap: RowGap
        ).At(barSpace / 2, -TopMargin / 2);
    }
}
