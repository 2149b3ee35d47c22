/*
 * Keeps two lists of rows, the search results and the recommended players, and passes them to the
 * columns after each change. Recommendations are requested on opening and sorted once their
 * details arrive. A submitted name is trimmed and checked, then requested page by page;
 * ShowFoundPlayers merges each page into the results and adds an entry for more players if the
 * page was full. Clicking that entry continues the search from nextIndex.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Finds players by a part of their name, and recommends some.</summary>
public sealed partial class FriendsPopupPageSearch : FriendsPopupPageBase
{
    const int MinNameLength = 2;
    const int MaxNameLength = 16;
    const int PageSize = 100;

    List<FriendData> searchedFriendDataList = [];
    List<FriendData> recommFriendDataList = [];
    string lastSearchedNickname = "";
    /// <summary>
    /// Start of the next page, valid together with lastSearchedNickname. Both are set when a reply
    /// arrives, so the entry for more players continues the search whose results were last shown.
    /// </summary>
    int nextIndex;
    bool alreadyAnimated;

    public override void OnChangeBlockStatus(int fuid, bool isBlocked)
    {
        if (isBlocked)
            ShouldRemoveSlotByGuid(fuid);
    }

    public override void ShouldRemoveSlotByGuid(int guid)
    {
        if (searchedFriendDataList.RemoveAll(IsPlayer) > 0)
            foundColumn.Update(searchedFriendDataList);
        if (recommFriendDataList.RemoveAll(IsPlayer) > 0)
            ShowRecommended();

        // The entry for more players has no player of its own, so it is excluded before its
        // FriendInfo is read.
        bool IsPlayer(FriendData player) => !player.IsNextButton && player.FriendInfo.Guid == guid;
    }

    /// <summary>
    /// Requests the recommended players once, when the popup opens. They don't change while it is open.
    /// </summary>
    protected override void OnOpen() =>
        new WebRequest2()
            .getRecommendFriend()
            .SendWithReply<GetFriendListResponse>(
                this,
                players =>
                {
                    // Without a reply, or once initData is gone, the lists stay as they are.
                    if (players == null || initData == null)
                        return;
                    recommFriendDataList = [.. CreateRows(players.FriendList)];
                    ShowRecommended();
                    RequestDetails(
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
            RequestSearchNickname(nickname, startIndex: 0);
        else
            ResetSearchResultField();
    }

    void OnClickNextSearch() => RequestSearchNickname(lastSearchedNickname, nextIndex);

    /// <summary>
    /// Also tells the player about a wrong name, so callers needn't. Expects a trimmed name: "a"
    /// fails as too short, while 2 and 16 characters are both accepted.
    /// </summary>
    bool CheckInputNickname(string nickname)
    {
        if (nickname.Length is >= MinNameLength and <= MaxNameLength && nickname.All(VL2Util.IsCharPermittedForNick))
            return true;
        popup.NestedTrack.Show(NewCommonPopup.CreateOneEx("WRONG_NICKNAME"));
        return false;
    }

    void ResetSearchResultField()
    {
        // The entry for more players disappears with the old list, so the previous search can't be
        // continued from here.
        searchedFriendDataList = [];
        foundColumn.Show(searchedFriendDataList);
    }

    void RequestSearchNickname(string nickname, int startIndex) =>
        new WebRequest2()
            .searchNickname(nickname, startIndex, PageSize)
            .SendWithReply<SearchNicknameResponse>(
                this,
                page =>
                {
                    if (page != null && initData != null)
                        ShowFoundPlayers(nickname, page, isFirstPage: startIndex == 0);
                }
            );

    void ShowFoundPlayers(string nickname, SearchNicknameResponse page, bool isFirstPage)
    {
        lastSearchedNickname = nickname;
        // For example, a page that starts at 100 and searched 100 players makes the next one start
        // at 200.
        nextIndex = page.StartIndex + page.SearchedCount;

        // ToList is needed because the rows are used twice below. A lazy sequence would create
        // them anew each time, and the details would then go to other objects than those on
        // screen.
        var newRows = CreateRows(page.UserList).ToList();
        var previousRows = isFirstPage ? [] : searchedFriendDataList.Where(static row => !row.IsNextButton);
        // Drops the old entry for more players and then any player who is already listed.
        // DistinctBy keeps the first occurrence, so existing rows stay in place.
        searchedFriendDataList = [.. previousRows.Concat(newRows).DistinctBy(static row => row.FriendInfo.Guid)];
        // A full page suggests that more players follow: 100 of 100 adds the entry, 40 of 100
        // doesn't. If the last page happened to be full, the next reply has a count of 0 and the
        // entry goes away.
        bool isFullPage = page.SearchedCount > 0 && page.SearchedCount == page.RequestCount;
        if (isFullPage)
            searchedFriendDataList.Add(new RequestData { IsNextButton = true });

        // A new search starts at the top, while a further page must not move the rows that the
        // player is looking at.
        if (isFirstPage)
            foundColumn.Show(searchedFriendDataList);
        else
            foundColumn.Update(searchedFriendDataList);
        // The callback reads the field when it runs instead of capturing the list. Details of an
        // earlier page can therefore still redraw the column after a later page has replaced the
        // list.
        RequestDetails(newRows, () => foundColumn.Redraw(searchedFriendDataList));
        // The count includes earlier pages, so an empty further page shows no message. An empty
        // first page leaves the arrangement of the page unchanged.
        if (searchedFriendDataList.Count > 0)
            Run(MoveToTop());
        else
            WebRequest2.UI.ShowMessage("SOCIAL_SEARCH_FRIEND_NONPLAYER");
    }

    IEnumerable<FriendData> CreateRows(List<FriendInfo>? players) =>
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
