using Orrik.Foundation;
using RankDay = Velmora.Server.RankDay;
using RankWeek = Velmora.Server.RankWeek;
using Rehearsal = Velmora.Server.Rehearsal;

namespace Velmora.Tests;

/// <summary>From the lists of the contests through a whole play and back, with keys and the real server.</summary>
public sealed class ContestRoadTests : IDisposable
{
    readonly TestServer server = new(
        Repository.Made,
        clock: new SettableClock { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) }
    );
    readonly StartedGame game;

    public ContestRoadTests()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                SampleContests.Fill(player);
            }
        );
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;

    [Fact]
    public void A_duel_that_is_won_raises_the_rating()
    {
        var duels = Player.GhostPVPManager;
        new GhostPVPEnterProcessor(duels).Enter(fromMainLobby: true);
        game.Await(GameDefine.ENUM_SCENE_PVP);
        game.Await(() => duels.GetPvpMatchList().Count > 0 && !WebRequest2.webNetwork.IsActive);
        var rival = duels.GetPvpMatchList().First(static row => !row.PvpMatchListItem!.PlayStatus);
        int before = duels.GetMyRankingInfo()!.Elo;
        BootedGame.Screen<GhostPVPSceneConfig>().Object.Below<GhostPVPBattleListPage>()!.OnClickListSlot(rival);
        Play();
        PlayRoadTests.Leave(game, "OK");
        game.Await(GameDefine.ENUM_SCENE_PVP);
        game.Await(() => !WebRequest2.webNetwork.IsActive);
        Assert.True(duels.GetMyRankingInfo()!.Elo > before);
        Assert.True(duels.GetPvpMatchList().Single(row => row.StageId == rival.StageId).PvpMatchListItem!.WinStatus);
    }

    [Fact]
    public void After_a_rehearsal_the_next_one_waits()
    {
        server.Change(static player => player.Remove<Rehearsal>(0));
        var duels = Player.GhostPVPManager;
        new GhostPVPEnterProcessor(duels).EnterRehearsal();
        game.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        var song = duels.GetPvpRehersalList().First(static song => !song.Cleared);
        BootedGame.Screen<GhostPVPRehearsalSceneConfig>().OnClickSong(song);
        game.Press("Choose");
        Play();
        PlayRoadTests.Leave(game, "Songs");
        game.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        Assert.True(duels.GetPvpRehersalList().Single(row => row.StageId == song.StageId).Cleared);
        Assert.IsType<NewCommonRewardPopup>(Assert.Single(BootedGame.Popups));
        game.PressBack();
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void A_better_play_of_the_day_brings_a_better_place()
    {
        server.Change(static player =>
        {
            var (week, today) = (player.All<RankWeek>()[^1], player.All<RankDay>()[^1]);
            (week.Total, today.Score) = (week.Total - today.Score + 1, 1);
            player.Put(week);
            player.Put(today);
        });
        bool isKnown = false;
        new WebRequest2().getRankReward().getRankStatus().getMyRank().Request(_ => isKnown = true);
        game.Await(() => isKnown);
        var ranks = Player.RankPlayManager;
        var (place, total) = (ranks.GetCurrentRank(), ranks.GetTotalScore());
        game.Go(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        game.Pass(4);
        BootedGame.Screen<RankPlaySceneConfig>().MoveToStarDeckSettingEvent(ranks.GetCurrentDay());
        Play();
        var told = ((StageClearSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).Play.RankUpResult!;
        Assert.Equal((place, ranks.GetCurrentRank()), (told.PrevRank, told.NewRank));
        Assert.True(told.NewRank < place && ranks.GetTotalScore() > total);
        PlayRoadTests.Leave(game, "Songs");
        game.Await(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    }

    void Play()
    {
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        game.Pass(1);
        BootedGame.Screen<StarDeckSettingSceneConfig>().EventGameStartButton();
        PlayRoadTests.PlayWithKeys(game);
    }
}
