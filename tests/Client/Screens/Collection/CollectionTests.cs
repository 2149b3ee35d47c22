using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the collection with the real server. The player has completed three tasks of the first group.
/// </summary>
public sealed class CollectionTests : IDisposable
{
    const string ClaimCommand = "getCollectionGroupReward";

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;
    readonly InterceptingHttpClient connection = new();

    public CollectionTests()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                foreach (var star in player.GetAll<Server.Star>().ToList())
                {
                    star.Level = Math.Max(star.Level, 10);
                    star.StatUpLevel = Math.Max(star.StatUpLevel, 1);
                    player.Put(star);
                }
            }
        );
        game = new(server, GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
        Platform.Http = connection;
        game.Advance(1);
    }

    public void Dispose()
    {
        game.Await(static () => true); // Waits for images that are still loading.
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;
    static CharacterCollectionGroup Group => VL2Util.tableDataManager!.CharacterManager.GetCharacterCollectionGroup(1)!;

    CharacterCollectionGroupDetailPopup OpenGroup()
    {
        var popup = Popup.CreatePopup<CharacterCollectionGroupDetailPopup>();
        popup.Initialize(new CharacterCollectionGroupDetailPopupParam { Group = Group });
        popup.Open();
        game.Settle();
        return popup;
    }

    /// <summary>Clicks the first "Claim" button and closes the popups that follow.</summary>
    void ClaimNext(Popup popup)
    {
        popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .First(static button => button.Text == "Claim" && button.Object.ActiveInHierarchy)
            .OnClickTrigger();
        game.Settle();
        while (popup.NestedTrack.Current is NewCommonRewardPopup)
            game.PressBack();
        CloseMessages();
        game.Settle();
        Assert.False(InputLock.LockInputState);
    }

    void CloseMessages()
    {
        while (BootedGame.Popups is [.., NewCommonPopup message])
        {
            message.OnClickedRight();
            game.Advance(1);
        }
    }

    static int ClaimedCount => new GroupItemData(Group, Player).Tasks.Count(static task => task.IsClaimed);
    static bool IsComplete => new GroupItemData(Group, Player).IsComplete;

    /// <summary>A failed request doesn't count. After it was repeated, the reward counts once.</summary>
    [Fact]
    public void The_group_is_complete_after_its_last_task()
    {
        var popup = OpenGroup();
        ClaimNext(popup);
        connection.Replies[ClaimCommand] = ErrorCodes.NotAvailable;
        ClaimNext(popup);
        Assert.Equal(1, ClaimedCount);
        ClaimNext(popup);
        Assert.Equal((2, false), (ClaimedCount, IsComplete));
        ClaimNext(popup);
        Assert.Equal((3, true), (ClaimedCount, IsComplete));
        Assert.IsType<CharacterCollectionGroupCompletePopup>(popup.NestedTrack.Current);
    }

    /// <summary>The reward of the group itself is requested each time the popup opens, until it was received.</summary>
    [Fact]
    public void A_lost_group_reward_is_requested_again()
    {
        foreach (int task in (int[])[1, 2, 3])
        {
            new WebRequest2().getCollectionGroupReward(1, task).Request();
            game.Settle();
        }
        connection.Replies[ClaimCommand] = ErrorCodes.NotAvailable;
        var popup = OpenGroup();
        Assert.Equal((3, false), (ClaimedCount, IsComplete));
        popup.CloseAndDestroy();
        CloseMessages();

        int gems = Player.User.Asset.PrismPoint;
        popup = OpenGroup();
        Assert.True(IsComplete);
        Assert.IsType<CharacterCollectionGroupCompletePopup>(popup.NestedTrack.Current);
        Assert.Equal(gems + 100, Player.User.Asset.PrismPoint);
    }

    /// <summary>
    /// If a group with tasks is missing in the tables, it isn't shown, and the log contains a warning.
    /// </summary>
    [Fact]
    public void A_group_that_is_missing_in_the_tables_is_not_shown()
    {
        int[] FindGroupIds() =>
            [
                .. SceneObject
                    .Root.FindAllInChildren<GroupItemSlot>(includeInactive: true)
                    .Select(static slot => slot.GetData()?.Group.GroupId ?? 0)
                    .Where(static group => group > 0),
            ];
        Assert.Equal([1, 2], FindGroupIds());
        foreach (
            var task in VL2Util
                .tableDataManager!.QuestManager.CollectionGroupMapper.GetMissionBaseList()
                .Where(static task => task.GroupId == 2)
        )
            task.GroupId = 99;
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.Await(GameDefine.ENUM_SCENE_SHOP);
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
        game.Await(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
        Assert.Equal([1], FindGroupIds());
        Assert.Single(game.Logged, static line => line.Contains("group 99", StringComparison.Ordinal));
    }

    [Fact]
    public void Switching_tabs_reuses_the_cells()
    {
        var view = SceneObject.Root.FindInChildren<CharacterCollectionSceneView>()!;
        List<ReuseCharacterSlot> FindCells() => view.Object.FindAllInChildren<ReuseCharacterSlot>();
        var initialCells = FindCells();
        var tabs = view.Object.FindAllInChildren<TabBar>().Last();
        foreach (int tab in (int[])[1, 2, 3, 0])
        {
            tabs.SelectedIndex = tab;
            game.Advance(0.2);
            Assert.Subset(initialCells.ToHashSet(), FindCells().ToHashSet());
        }
    }
}
