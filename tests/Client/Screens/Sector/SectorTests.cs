using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SectorTests : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public SectorTests()
    {
        server.AddAccount(SampleAccount.Login, static player => player.Rename("Ann"));
        game = new(server, GameDefine.ENUM_SCENE_SECTOR_SELECT);
        game.Advance(1);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static SectorSelectSceneConfig Config => BootedGame.GetConfig<SectorSelectSceneConfig>();
    static ZQ2_GalaxyCreator2 Map => Config.Object.FindAllInChildren<ZQ2_GalaxyCreator2>().Single();
    static Popup? CurrentPopup => Config.ScenePopupTrack.Current;

    [Theory]
    [InlineData(100, 200, false)]
    [InlineData(101, 500, true)]
    [InlineData(200, 1000, false)]
    [InlineData(0, 0, false)]
    public void A_region_is_full_beyond_both_limits(int members, int all, bool isFull) =>
        Assert.Equal(isFull, RegionRule.IsFull(members, all, 100, RegionRule.ToFraction(20)));

    [Fact]
    public void The_back_key_goes_back_step_by_step_but_does_not_leave_the_scene()
    {
        Map.ClickSector(2);
        Map.ShowDetail();
        foreach (var (region, isDetail) in ((int, bool)[])[(2, false), (0, false)])
        {
            game.PressBack();
            Assert.Equal(
                (region, isDetail),
                (Map.ButtonValue, Map.Info_Popup.state == AreaInfoAniController.State.Detail)
            );
            Assert.Null(CurrentPopup);
        }
        game.PressBack();
        Assert.IsType<NewCommonPopup>(CurrentPopup);
        game.PressBack();
        Assert.Equal((null, GameDefine.ENUM_SCENE_SECTOR_SELECT), (CurrentPopup, SceneManager.CurrentSceneId));
    }

    /// <summary>The lobby opens after the move, because no story has led to this scene.</summary>
    [Fact]
    public void The_player_can_move_to_a_region_unless_it_is_full()
    {
        Map.SetSectorMemberCount([900, 100], 1000, 100, 0.2f);
        Config.OnClickSelectRegion(1);
        game.Advance(1);
        Assert.Null(CurrentPopup);

        Config.OnClickSelectRegion(5);
        game.Advance(1);
        LobbyGame.FindButton("Move in").OnClickTrigger();
        game.Await(static () => VL2Util.userDataManager!.User.Asset.RegionId == 5);
        game.Advance(1);
        Assert.Contains("Ann now lives in Rooftop Row. The neighbours have baked a cake.", LobbyGame.Texts);
        game.PressBack();
        game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void The_moving_map_allocates_nothing()
    {
        game.Advance();
        Map.ClickSector(3);
        game.Advance(0.2);
        Assert.Equal(0, FrameMemory.Measure());
    }
}
