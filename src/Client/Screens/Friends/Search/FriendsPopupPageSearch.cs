using Orrik.Foundation;

namespace Velmora;

/// <summary>Finds players by a part of their name, and shows some whom the player may like.</summary>
public sealed partial class FriendsPopupPageSearch : FriendsPopupPageBase
{
    const int ShortestName = 2;
    const int LongestName = 16;
    const int PageSize = 100;

    List<FriendData> searchedFriendDataList = [];
    List<FriendData> recommFriendDataList = [];
    string lastSearchedNickname = "";
    int nextIndex;
    bool alreadyAnimated;

    public override void OnChangeBlockStatus(int fuid, bool isBlocked)
    {
        if (isBlocked)
            ShouldRemoveSlotByGuid(fuid);
    }

    public override void ShouldRemoveSlotByGuid(int guid)
    {
        if (searchedFriendDataList.RemoveAll(IsShe) > 0)
            found.Update(searchedFriendDataList);
        if (recommFriendDataList.RemoveAll(IsShe) > 0)
            ShowRecommended();

        bool IsShe(FriendData player) => !player.IsNextButton && player.FriendInfo.Guid == guid;
    }

    /// <summary>Only now: these players stay as long as the popup is open.</summary>
    protected override void OnOpen() =>
        new WebRequest2()
            .getRecommendFriend()
            .Ask<GetFriendListResponse>(
                this,
                players =>
                {
                    if (players == null || initData == null)
                        return;
                    recommFriendDataList = [.. Rows(players.FriendList)];
                    ShowRecommended();
                    AskAbout(
                        recommFriendDataList,
                        () =>
                        {
                            friendDataComparer.Sort(recommFriendDataList);
                            ShowRecommended();
                        }
                    );
                }
            );

    void OnSubmitSearchNickname()
    {
        string nickname = searchInput.Text.Trim();
        Debug.Log($"Search nickname : {nickname}");
        searchInput.Input.Unfocus();
        if (CheckInputNickname(nickname))
            RequestSearchNickname(nickname, 0);
        else
            ResetSearchResultField();
    }

    void OnClickNextSearch() => RequestSearchNickname(lastSearchedNickname, nextIndex);

    bool CheckInputNickname(string nickname)
    {
        if (nickname.Length is >= ShortestName and <= LongestName && nickname.All(VL2Util.IsCharPermittedForNick))
            return true;
        popup.NestedTrack.Show(NewCommonPopup.CreateOneEx("WRONG_NICKNAME"));
        return false;
    }

    void ResetSearchResultField()
    {
        searchedFriendDataList = [];
        found.Show(searchedFriendDataList);
    }

    void RequestSearchNickname(string nickname, int startIndex) =>
        new WebRequest2()
            .searchNickname(nickname, startIndex, PageSize)
            .Ask<SearchNicknameResponse>(
                this,
                page =>
                {
                    if (page == null || initData == null)
                        return;
                    (lastSearchedNickname, nextIndex) = (nickname, page.StartIndex + page.SearchedCount);
                    var rows = Rows(page.UserList).ToList();
                    bool hasMore = page.RequestCount == page.SearchedCount && page.SearchedCount > 0;
                    searchedFriendDataList =
                    [
                        .. (startIndex == 0 ? [] : searchedFriendDataList.Where(static player => !player.IsNextButton))
                            .Concat(rows)
                            .DistinctBy(static player => player.FriendInfo.Guid),
                        .. hasMore ? [new RequestData { IsNextButton = true }] : Array.Empty<FriendData>(),
                    ];
                    if (startIndex == 0)
                        found.Show(searchedFriendDataList);
                    else
                        found.Update(searchedFriendDataList);
                    AskAbout(rows, () => found.Redraw(searchedFriendDataList));
                    if (searchedFriendDataList.Count > 0)
                        Run(MoveToTop());
                    else
                        WebRequest2.Front.ShowMessage("SOCIAL_SEARCH_FRIEND_NONPLAYER");
                }
            );

    IEnumerable<FriendData> Rows(List<FriendInfo>? players) =>
        (players ?? []).Select(player => popup.CreateRequestData(player, RequestData.ButtonType.CanAdd));

    FriendRequestSlot CreateSlot(float width)
    {
        var slot = new FriendRequestSlot(width) { ActionAdd = player => popup.OnClickAddFriend(player) };
        slot.SetClickAction(
            (_, player) =>
            {
                if (player!.IsNextButton)
                    OnClickNextSearch();
                else
                    popup.OnClickRequestSlot(player);
            }
        );
        return slot;
    }
}
