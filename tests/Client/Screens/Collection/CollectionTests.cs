using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The collection, with the real server, once three tasks of the first group are done.</summary>
public sealed class CollectionTests : IDisposable
{
    const string Claim = "getCollectionGroupReward";
    const string Error = """{"error":{"code":"SVC.00007","message":"no"}}""";

    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;
    readonly MeddledLine line = new();

    public CollectionTests()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                foreach (var star in player.All<Server.Star>().ToList())
                {
                    (star.Level, star.StatUpLevel) = (Math.Max(star.Level, 10), Math.Max(star.StatUpLevel, 1));
                    player.Put(star);
                }
            }
        );
        game = new(server, GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
        Machine.Http = line;
        game.Pass(1);
    }

    public void Dispose()
    {
        game.Await(static () => true);
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;
    static CharacterCollectionGroup Group => VL2Util.tableDataManager!.CharacterManager.GetCharacterCollectionGroup(1)!;

    CharacterCollectionGroupDetailPopup Open()
    {
        var popup = Popup.CreatePopup<CharacterCollectionGroupDetailPopup>();
        popup.Initialize(new CharacterCollectionGroupDetailPopupParam { Group = Group });
        popup.Open();
        game.Settle();
        return popup;
    }

    /// <summary>Presses the first "Claim" that there is, and reads what comes.</summary>
    void ClaimNext(Popup popup)
    {
        popup
            .Object.AllBelow<VL2ButtonDirection>()
            .First(static button => button.Text == "Claim" && button.Object.ActiveInTree)
            .OnClickTrigger();
        game.Settle();
        while (popup.NestedTrack.Current is NewCommonRewardPopup)
            game.PressBack();
        while (BootedGame.Popups is [.., NewCommonPopup message])
        {
            message.OnClickedRight();
            game.Pass(1);
        }
        game.Settle();
        Assert.False(InputLock.LockInputState);
    }

    static int Taken => new GroupItemData(Group, Player).Tasks.Count(static task => task.IsTaken);
    static bool IsComplete => new GroupItemData(Group, Player).IsComplete;

    /// <summary>A claim that was lost counts for nothing; repeated, it counts once.</summary>
    [Fact]
    public void The_group_is_complete_after_its_last_task()
    {
        var popup = Open();
        ClaimNext(popup);
        line.Answers[Claim] = Error;
        ClaimNext(popup);
        Assert.Equal(1, Taken);
        ClaimNext(popup);
        Assert.Equal((2, false), (Taken, IsComplete));
        ClaimNext(popup);
        Assert.Equal((3, true), (Taken, IsComplete));
        Assert.IsType<CharacterCollectionGroupCompletePopup>(popup.NestedTrack.Current);
    }

    /// <summary>The group's own gift is asked for again until it has come.</summary>
    [Fact]
    public void A_lost_gift_of_the_group_comes_later()
    {
        foreach (int task in (int[])[1, 2, 3])
        {
            new WebRequest2().getCollectionGroupReward(1, task).Request();
            game.Settle();
        }
        line.Answers[Claim] = Error;
        var popup = Open();
        Assert.Equal((3, false), (Taken, IsComplete));
        popup.CloseAndDestroy();
        while (BootedGame.Popups is [.., NewCommonPopup message])
        {
            message.OnClickedRight();
            game.Pass(1);
        }

        int gems = Player.User.Asset.PrismPoint;
        popup = Open();
        Assert.True(IsComplete);
        Assert.IsType<CharacterCollectionGroupCompletePopup>(popup.NestedTrack.Current);
        Assert.Equal(gems + 100, Player.User.Asset.PrismPoint);
    }

    /// <summary>Tasks of a group that the tables don't have are left out, and the log says so.</summary>
    [Fact]
    public void A_group_without_a_row_is_left_out()
    {
        int[] Groups() =>
            [
                .. SceneObject
                    .Root.AllBelow<GroupItemSlot>(inactive: true)
                    .Select(static slot => slot.GetData()?.Group.GroupId ?? 0)
                    .Where(static group => group > 0),
            ];
        Assert.Equal([1, 2], Groups());
        foreach (
            var task in VL2Util
                .tableDataManager!.QuestManager.CollectionGroupMapper.GetMissionBaseList()
                .Where(static task => task.GroupId == 2)
        )
            task.GroupId = 99;
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_SHOP
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_CHARACTER_COLLECTION
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal([1], Groups());
        Assert.Single(game.Logged, static line => line.Contains("group 99", StringComparison.Ordinal));
    }

    [Fact]
    public void Another_tab_makes_no_cells()
    {
        var view = SceneObject.Root.Below<CharacterCollectionSceneView>()!;
        List<ReuseCharacterSlot> Cells() => view.Object.AllBelow<ReuseCharacterSlot>();
        var before = Cells();
        var tabs = view.Object.AllBelow<TabBar>().Last();
        foreach (int tab in (int[])[1, 2, 3, 0])
        {
            tabs.Chosen = tab;
            game.Pass(0.2);
            Assert.Subset(before.ToHashSet(), Cells().ToHashSet());
        }
    }
}
