using Orrik.Host;

namespace Velmora.Gallery;

abstract class FriendsOnPage(FriendsPageType tab, FriendsPopupType type = FriendsPopupType.Full)
    : PopupPage(() =>
    {
        FriendsOfLumi.Gather();
        QuietChat.Connect();
        return FriendsPopup.Create(new() { InitTab = tab, OpenType = type });
    });

// The four pages of the friends, and the forms in which one is chosen.
sealed class FriendsPage() : FriendsOnPage(FriendsPageType.MyFriendList);

sealed class FriendRequestsPage() : FriendsOnPage(FriendsPageType.MyRequestList);

sealed class FriendSearchPage() : FriendsOnPage(FriendsPageType.SearchAndRecommend);

sealed class FriendToWhisperPage() : FriendsOnPage(FriendsPageType.MyFriendList, FriendsPopupType.FriendOnly);

sealed class FriendForTourPage() : FriendsOnPage(FriendsPageType.MyFriendList, FriendsPopupType.SelectFriendOnly);

sealed class BlockedPlayersPage()
    : PopupPage(static () =>
    {
        new WebRequest2().addChatBlockList(1_000_000_008, "Corvid").addChatBlockList(1_000_000_012, "Anselm").Request();
        return FriendsPopup.Create(new() { InitTab = FriendsPageType.MyBlockedList });
    });

/// <summary>After the first search.</summary>
sealed class FriendsFoundPage() : FriendsOnPage(FriendsPageType.SearchAndRecommend)
{
    bool isTyped;

    protected override void Frame()
    {
        base.Frame();
        if (isTyped || WidgetScreen.Inst.CameraTrans.Below<FriendsPopup>()?.Object.Below<TextInput>() is not { } input)
            return;
        isTyped = true;
        input.Text = "ma";
        input.Submit();
    }
}

/// <summary>Rows that stand by themselves.</summary>
sealed class FriendRowsPage : Page
{
    const float RowWidth = 640;

    readonly SampleWorld world = new();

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
        FriendInfo nobody = new()
        {
            Guid = 2,
            Nickname = "A star nobody knows",
            RepresentCharId = -7,
        };
        FriendData Of(FriendInfo info, FriendStatus status, bool isBlocked = false) =>
            new()
            {
                FriendInfo = info,
                RepresentCharData = info.Star(world.Player.CharacterManager),
                IsOnline = !isBlocked,
                GetFriendStatus = _ => status,
                IsBlocked = _ => isBlocked,
            };
        var rows = new Column { Gap = 24 };
        foreach (
            var friend in (FriendData[])
                [
                    Of(mochi, FriendStatus.Morununsai),
                    Of(mochi, FriendStatus.Friend),
                    Of(nobody, FriendStatus.Morununsai, isBlocked: true),
                ]
        )
        {
            var node = new FriendNode(RowWidth);
            node.SetData(friend);
            rows.With(new Widget().Sized(RowWidth, FriendLine.RowHeight).With(node));
        }
        var request = new RequestNode(RowWidth);
        request.SetData(
            new()
            {
                FriendInfo = mochi,
                RepresentCharData = mochi.Star(world.Player.CharacterManager),
                IsOnline = true,
            }
        );
        var list = new BlockListPopup();
        Object.With(
            rows.With(new Widget().Sized(RowWidth, FriendLine.RowHeight).With(request)).At(-500, 0),
            list.At(420, 0)
        );
        list.Show([Of(mochi, FriendStatus.Morununsai), Of(nobody, FriendStatus.Morununsai)]);
    }

    protected override void Destroyed() => world.Dispose();
}
