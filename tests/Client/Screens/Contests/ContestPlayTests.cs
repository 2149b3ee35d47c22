using Orrik.Foundation;
using RankDay = Velmora.Server.RankDay;
using RankWeek = Velmora.Server.RankWeek;
using Rehearsal = Velmora.Server.Rehearsal;

namespace Velmora.Tests;

/// <summary>
/// Plays the contests completely, with a real server: selects a song or a rival, plays the song with keys, and leaves
/// the result.
/// </summary>
public sealed class ContestPlayTests : IDisposable
{
    readonly TestServer server = new(
        Repository.GeneratedContent,
        clock: new SettableClock { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) }
    );
    readonly StartedGame game;

    public ContestPlayTests()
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
    public void Winning_a_duel_raises_the_rating()
    {
        var duels = Player.GhostPVPManager;
        new GhostPVPEnterProcessor(duels).Enter(fromMainLobby: true);
        game.Await(GameDefine.ENUM_SCENE_PVP);
        game.Await(() => duels.GetPvpMatchList().Count > 0 && !WebRequest2.webNetwork.IsActive);
        var rival = duels.GetPvpMatchList().First(static row => !row.PvpMatchListItem!.PlayStatus);
        int before = duels.GetMyRankingInfo()!.Elo;
        BootedGame
            .GetConfig<GhostPVPSceneConfig>()
            .Object.FindInChildren<GhostPVPBattleListPage>()!
            .OnClickListSlot(rival);
        PlaySong();
        PlayFlowTests.PressWhenShown(game, "OK");
        game.Await(GameDefine.ENUM_SCENE_PVP);
        game.Await(() => !WebRequest2.webNetwork.IsActive);
        Assert.True(duels.GetMyRankingInfo()!.Elo > before);
        Assert.True(duels.GetPvpMatchList().Single(row => row.StageId == rival.StageId).PvpMatchListItem!.WinStatus);
    }

    [Fact]
    public void A_rehearsal_clears_the_song_and_earns_a_reward()
    {
        server.UpdateAccounts(static player => player.Remove<Rehearsal>(0));
        var duels = Player.GhostPVPManager;
        new GhostPVPEnterProcessor(duels).EnterRehearsal();
        game.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        var song = duels.GetPvpRehersalList().First(static song => !song.Cleared);
        BootedGame.GetConfig<GhostPVPRehearsalSceneConfig>().OnClickSong(song);
        game.Press("Choose");
        PlaySong();
        PlayFlowTests.PressWhenShown(game, "Songs");
        game.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        Assert.True(duels.GetPvpRehersalList().Single(row => row.StageId == song.StageId).Cleared);
        Assert.IsType<NewCommonRewardPopup>(Assert.Single(BootedGame.Popups));
        game.PressBack();
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void A_higher_score_of_the_day_improves_the_rank()
    {
        server.UpdateAccounts(static player =>
        {
            // Reduces the score of today to 1, so that any play improves it.
            var week = player.GetAll<RankWeek>()[^1];
            var today = player.GetAll<RankDay>()[^1];
            week.Total = week.Total - today.Score + 1;
            today.Score = 1;
            player.Put(week);
            player.Put(today);
        });
        bool hasReply = false;
        new WebRequest2().getRankReward().getRankStatus().getMyRank().Request(_ => hasReply = true);
        game.Await(() => hasReply);
        var ranks = Player.RankPlayManager;
        int previousRank = ranks.GetCurrentRank();
        int previousTotal = ranks.GetTotalScore();
        game.OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        game.Advance(4);
        BootedGame.GetConfig<RankPlaySceneConfig>().MoveToStarDeckSettingEvent(ranks.GetCurrentDay());
        PlaySong();
        var result = ((StageClearSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!)
            .Play
            .RankUpResult!;
        Assert.Equal((previousRank, ranks.GetCurrentRank()), (result.PrevRank, result.NewRank));
        Assert.True(result.NewRank < previousRank && ranks.GetTotalScore() > previousTotal);
        PlayFlowTests.PressWhenShown(game, "Songs");
        game.Await(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
    }

    void PlaySong()
    {
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        game.Advance(1);
        BootedGame.GetConfig<StarDeckSettingSceneConfig>().EventGameStartButton();
        PlayFlowTests.PlayWithKeys(game);
    }
}
