/*
 * Shows the friends popup on its different tabs, and rows about players outside that popup. The
 * popup pages pass a function to PopupPage that prepares the data and then returns the popup. One
 * of them goes on to search by itself once the popup exists, while the page with the rows builds
 * its widgets directly from data made up on the spot.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Friends are added and the chat is connected before the popup is created, so it can find both
/// when it opens. The derived pages only choose the tab and the variant.
/// </summary>
abstract class FriendsTabPage(FriendsPageType tab, FriendsPopupType type = FriendsPopupType.Full)
    : PopupPage(() =>
    {
        SampleFriends.Add();
        OfflineChat.Connect();
        return FriendsPopup.Create(new() { InitTab = tab, OpenType = type });
    });

// The tabs of the friends popup, and its variants for selecting a friend.
sealed class FriendsPage() : FriendsTabPage(FriendsPageType.MyFriendList);

sealed class FriendRequestsPage() : FriendsTabPage(FriendsPageType.MyRequestList);

sealed class FriendSearchPage() : FriendsTabPage(FriendsPageType.SearchAndRecommend);

sealed class FriendToWhisperPage() : FriendsTabPage(FriendsPageType.MyFriendList, FriendsPopupType.FriendOnly);

sealed class FriendForTourPage() : FriendsTabPage(FriendsPageType.MyFriendList, FriendsPopupType.SelectFriendOnly);

sealed class BlockedPlayersPage()
    : PopupPage(static () =>
    {
        /// <summary>
        /// Both players are blocked with one request, which is sent before the popup with their
        /// list is created.
        /// </summary>
        new WebRequest2().addChatBlockList(1_000_000_008, "Corvid").addChatBlockList(1_000_000_012, "Anselm").Request();
        return FriendsPopup.Create(new() { InitTab = FriendsPageType.MyBlockedList });
    });

/// <summary>The results after the player has searched for a name.</summary>
sealed class FriendsFoundPage() : FriendsTabPage(FriendsPageType.SearchAndRecommend)
{
    /// <summary>
    /// Frame runs again and again, so this limits the search to one.
    /// </summary>
    bool hasSearched;

    protected override void Frame()
    {
        base.Frame();
        if (hasSearched)
            return;
        var popup = WidgetScreen.Inst.CameraTrans.FindInChildren<FriendsPopup>();
        // Covers both a popup that isn't there yet and one without an input. In either case the
        // next frame tries again.
        if (popup?.Object.FindInChildren<TextInput>() is not { } input)
            return;
        hasSearched = true;
        input.Text = "ma";
        input.Submit();
    }
}

/// <summary>
/// Widgets about other players that no screen uses: rows for a friend and for a request, and the list of blocked
/// players.
/// </summary>
sealed class FriendRowsPage : Page
{
    const float RowWidth = 640;

    readonly SampleGame game = new();

    protected override void Started()
    {
        FriendInfo mochi = new()
        {
            Guid = 1,
            Nickname = "Mochi",
            Level = 16,
            RepresentCharId = 3,
            RepresentCharGrade = 5,
            RepresentCharLevel = 30,
        };
        // An id that stands for no star, with level and grade left out, shows how a row copes with
        // a player whose star can't be looked up.
        FriendInfo nobody = new()
        {
            Guid = 2,
            Nickname = "A star nobody knows",
            RepresentCharId = -7,
        };
        // The status and the blocking are functions that ignore their argument and return fixed
        // answers, so each row's state is decided here. A blocked friend also counts as offline.
        FriendData CreateFriend(FriendInfo info, FriendStatus status, bool isBlocked = false) =>
            new()
            {
                FriendInfo = info,
                RepresentCharData = info.GetStar(game.Player.CharacterManager),
                IsOnline = !isBlocked,
                GetFriendStatus = _ => status,
                IsBlocked = _ => isBlocked,
            };
        // The same player with two different statuses, and then a blocked one with an unknown
        // star.
        FriendData[] friends =
        [
            CreateFriend(mochi, FriendStatus.Morununsai),
            CreateFriend(mochi, FriendStatus.Friend),
            CreateFriend(nobody, FriendStatus.Morununsai, isBlocked: true),
        ];
        var rows = new Column { Gap = 24 };
        foreach (var friend in friends)
        {
            var node = new FriendNode(RowWidth);
            node.SetData(friend);
            // The node sits in a widget of fixed size, which gives the column the measurements of
            // a row.
            rows.With(new Widget().Sized(RowWidth, FriendRow.RowHeight).With(node));
        }
        var request = new RequestNode(RowWidth);
        request.SetData(
            new()
            {
                FriendInfo = mochi,
                RepresentCharData = mochi.GetStar(game.Player.CharacterManager),
                IsOnline = true,
            }
        );
        var list = new BlockListPopup();
        Object.With(
            rows.With(new Widget().Sized(RowWidth, FriendRow.RowHeight).With(request)).At(-500, 0),
            list.At(420, 0)
        );
        // The list is filled after it has joined the page. Its entries keep the default for
        // isBlocked, so they are online and not marked as blocked.
        list.Show([CreateFriend(mochi, FriendStatus.Morununsai), CreateFriend(nobody, FriendStatus.Morununsai)]);
    }

    protected override void Destroyed() => game.Dispose();
}
