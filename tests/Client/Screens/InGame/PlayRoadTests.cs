using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The way into a play and out of it, with the real server, its songs and an account.</summary>
public sealed class PlayRoadTests : IDisposable
{
    readonly TestFolder tables = new();
    readonly TestServer server;

    public PlayRoadTests()
    {
        EveryGoal.Write(tables);
        server = new(Repository.Made, clock: new SettableClock(), tables: tables.Path);
    }

    public void Dispose()
    {
        server.Dispose();
        tables.Dispose();
    }

    [Fact]
    public void A_song_is_played_with_her_own_stars_and_leaves_nothing_behind()
    {
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        var player = VL2Util.userDataManager!;
        for (int round = 1; round <= 2; round++)
        {
            PressPlay();
            game.Await(static () =>
                SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
            );
            var scene = (InGameScene)SceneManager.GetCurrentScene()!;
            Assert.Equal(
                player.DeckManager.GetDeck().Select(static star => star!.InvenId),
                scene.LD!.m_Program.m_EquippedCharacters!.Select(static star => star!.CharacterInvenIdx)
            );
            Assert.Equal(player.User.HP, scene.LD.HP);
            Assert.Equal(96 - 5 * round, player.User.Stamina);

            scene.GoNextScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
            AssertIsBack<QuickPlayScene>(game);
            Assert.False(BootedGame.Track.Running);
        }
    }

    /// <summary>
    /// All screens from the loading bar to the lobby, with the same song begun again. A new login tells what the game
    /// knew.
    /// </summary>
    [Fact]
    public void A_song_that_was_played_with_keys_stays_in_the_account()
    {
        List<string> known;
        using (var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY))
        {
            PressPlay();
            PlayWithKeys(game);
            Leave(game, "Again");
            AwaitSong(game);
            game.PressBack();
            Leave(game, "Give up");
            AssertIsBack<QuickPlayScene>(game);
            game.PressBack();
            AssertIsBack<MainScene>(game);
            known = Known(game);
        }
        AssertIsTold(known);
    }

    [Theory]
    [InlineData(StageSubModeType.GhostPvp_Normal)]
    [InlineData(StageSubModeType.Rank_Normal)]
    public void A_contest_stays_in_the_account(StageSubModeType kind)
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                foreach (var star in player.All<Server.Star>())
                    player.Teach(star, 0); // some have a level that is too high for their grade
            }
        );
        List<string> known;
        using (var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN))
        {
            var player = VL2Util.userDataManager!;
            Ask(game, static request => request.getRankStatus().getMyRank().getPvpMatchList());
            player.RankPlayManager.SelectDifficulty(StageDifficulty.SD_EASY);
            var rival = player.GhostPVPManager.GetPvpMatchList()[0];
            player.GhostPVPManager.SelectMatchItem(rival.PvpMatchListItem);
            PressPlay(
                (
                    kind == StageSubModeType.Rank_Normal
                        ? player.RankPlayManager.GetStageData(1)
                        : player.GhostPVPManager.GetStageData(rival.StageId)
                )!,
                kind
            );
            PlayWithKeys(game);
            known = Known(game);
        }
        AssertIsTold(known);
    }

    [Fact]
    public void A_beginner_is_asked_whether_it_shall_be_hard()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                player.Account.Level = 1;
            }
        );
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN);
        game.Go(
            GameDefine.ENUM_SCENE_QUICK_PLAY,
            new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 4 }
        );
        game.Touch(
            BootedGame
                .Popups[^1]
                .Object.AllBelow<DifficultyTile>()
                .Single(static tile => tile.Difficulty == StageDifficulty.SD_HARD)
        );
        foreach (string answer in (string[])["Something easier", "Try it"])
        {
            Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
            game.Press("START");
            game.Press(answer);
        }
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
    }

    /// <summary>
    /// Nobody touches anything: one play follows another, and at the end stands what all of them brought.
    /// </summary>
    [Fact]
    public void A_loop_of_plays_goes_on_alone()
    {
        const int plays = 3;
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        var loop = new AutoPlayOption { SettedLoopCount = plays, AutoLoopState = AutoPlayOption.eAutoLoopState.SETTED };
        PressPlay(loop);
        AutoLoopPopup? end = null;
        HashSet<object> seen = [];
        for (double second = 0; end == null; second += 1 / 30.0)
        {
            Assert.True(
                second < 600,
                $"{SceneManager.GetCurrentScene()}: play {loop.CurrentPlayCount}\n{string.Join('\n', game.Logged.TakeLast(20))}"
            );
            if (
                SceneManager.GetCurrentScene() is InGameScene
                {
                    LD.m_ScorePlayer: { State: ScorePlayerBase.STATE.Playing } song
                }
            )
                seen.Add(song);
            else
                Thread.Sleep(1); // the server answers meanwhile
            game.Host.Step(1 / 30.0);
            end = WidgetScreen.Inst.CameraTrans.AllBelow<AutoLoopPopup>().FirstOrDefault();
        }
        Assert.Equal(
            (plays, plays, 96 - 5 * plays),
            (seen.Count, loop.CurrentPlayCount, VL2Util.userDataManager!.User.Stamina)
        );
        Assert.NotEmpty(loop.AccumulatedRewardList);
        Assert.IsType<StageClearScene>(SceneManager.GetCurrentScene());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_while_it_loads_finds_a_screen_that_works(bool hasField)
    {
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        PressPlay();
        // Not until all pictures are there: by then the play has begun.
        while (
            SceneManager.GetCurrentScene() is not IngameLoadingScene { IsStated: true }
            || InternalSceneTransition.IsFadeOut
            || LoadingIndicator.IsOpen
            || (hasField && VLHostRenderer.GetInstance() == null)
        )
        {
            Assert.IsNotType<InGameScene>(SceneManager.GetCurrentScene());
            game.Host.Step();
        }
        ((SceneHost)SceneManager.GetCurrentScene()!).OnBack();
        game.Await(static () => SceneManager.GetCurrentScene() is not IngameLoadingScene);
        game.Pass(5);
        AssertIsBack<MainScene>(game);
    }

    internal static VLScorePlayer AwaitSong(StartedGame game)
    {
        game.Await(static () =>
            SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
        return ((InGameScene)SceneManager.GetCurrentScene()!).LD!.m_ScorePlayer;
    }

    internal static void PlayWithKeys(StartedGame game)
    {
        var song = AwaitSong(game);
        var hands = new KeyHands(song);
        while (!song.End)
        {
            hands.Do(song.CurMsTime + 1000 / 60.0);
            game.Host.Step();
        }
        Assert.Equal((0u, true), (song.m_BreakCount, song.m_AwesomePerfectCount > 0));
        game.Await(static () =>
            SceneManager.GetCurrentScene() is StageClearScene { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>Goes through all that is told meanwhile, and presses this button.</summary>
    internal static void Leave(StartedGame game, string word)
    {
        var ui = WidgetScreen.Inst.CameraTrans;
        VL2ButtonDirection? button;
        for (int i = 0; (button = ui.AllBelow<VL2ButtonDirection>().Find(button => button.Text == word)) == null; i++)
        {
            Assert.True(i < 30, $"There is no button '{word}'.\n{string.Join('\n', game.Logged.TakeLast(20))}");
            if (BootedGame.Track.Running)
                game.PressBack();
            else
                ui.AllBelow<StageClearScenePageBase>()
                    .Find(static page => page.Object.Get<Widget>()!.Alpha == 1)
                    ?.Object.Below<VL2ButtonDirection>()
                    ?.OnClickTrigger();
            game.Pass(1);
        }
        button.OnClickTrigger();
    }

    static List<string> Known(StartedGame game)
    {
        Ask(game, static request => request.getCharacterDeckInfo("tour", 1));
        return AccountGame.StateOf(VL2Util.userDataManager!);
    }

    static void Ask(StartedGame game, Action<WebRequest2> add)
    {
        bool isTold = false;
        var request = new WebRequest2();
        add(request);
        request.Request(_ => isTold = true);
        game.Await(() => isTold);
    }

    /// <summary>A new login tells what the game knew.</summary>
    void AssertIsTold(List<string> known)
    {
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN);
        var told = Known(game);
        Assert.True(
            known.SequenceEqual(told),
            $"The game knew:\n{string.Join('\n', known.Except(told))}\nThe server says:\n{string.Join('\n', told.Except(known))}"
        );
    }

    /// <summary>An easy chart.</summary>
    static void PressPlay(AutoPlayOption? loop = null)
    {
        var stage = VL2Util.userDataManager!.QuickPlayManager.GetStageData(
            VL2Util.tableDataManager!.QuickPlayManager.GetAllStageList()[0].StageId
        )!;
        stage.AutoPlayData = loop;
        PressPlay(stage, StageSubModeType.Quick_Normal);
    }

    /// <summary>As the deck's screen does it.</summary>
    static void PressPlay(StageData stage, StageSubModeType kind)
    {
        var (player, tables, auto) = (VL2Util.userDataManager!, VL2Util.tableDataManager!, stage.AutoPlayData != null);
        new WebRequest2()
            .getCharacterDeckInfo("tour", 1)
            .getJudgment("QUICK", (int)stage.StageBase.Difficulty)
            .getQuickUserPattern(stage.StageBase.SongId, "easy")
            .LoadingRequest(_ =>
            {
                var deck = player.DeckManager.GetDeck();
                var key = new StageKey
                {
                    StageMode = StageModeConverter.ToStageModeType(kind),
                    StageSubMode = kind,
                    StageId = stage.StageBase.StageId,
                };
                new PlayProcessor(
                    key,
                    deck,
                    deck.LeaderIndex,
                    player.User,
                    player.CharacterManager,
                    tables.ShopManager,
                    player.AdventureManager,
                    stage
                ).PlayGame(restart: false, auto, onPlayGameSuccess: null, onPlayGameFail: null, onPlayGameError: null);
            });
    }

    static void AssertIsBack<T>(StartedGame game)
        where T : SceneHost
    {
        game.Await(static () =>
            SceneManager.GetCurrentScene() is T { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal((null, false, 1.0), (VLHostRenderer.GetInstance(), InputLock.LockInputState, Clock.Scale));
    }
}
