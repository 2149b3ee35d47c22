/*
 * Drives the game step by step through StartedGame, against a TestServer that lives as long as one
 * test. StartPlay requests what a play needs and hands the stage to PlayProcessor; AwaitSong waits
 * for the music, PlayWithKeys plays to the result, and PressWhenShown finds a button there. Tests
 * of saved results take GetAccountState from one game, close it, and let AssertServerAgrees
 * compare it with a second login. The helpers read the player, tables and scene from statics, so a
 * StartedGame must exist first.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests complete plays, from the screen before to the one after, with the real server and an account.
/// </summary>
public sealed class PlayFlowTests : IDisposable
{
    /// <summary>The stamina of the sample account.</summary>
    const int InitialStamina = 96;

    /// <summary>The stamina that a quick play costs.</summary>
    const int PlayCost = 5;

    readonly TestFolder tables = new();
    readonly TestServer server;

    public PlayFlowTests()
    {
        // The folder has to be filled before the server receives its path.
        GoalAchievements.WriteTables(tables);
        server = new(Repository.GeneratedContent, clock: new SettableClock(), tables: tables.Path);
    }

    public void Dispose()
    {
        // The server goes first, because it was given the folder that is deleted next.
        server.Dispose();
        tables.Dispose();
    }

    [Fact]
    public void A_song_is_played_with_the_selected_deck_and_costs_stamina()
    {
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        var player = VL2Util.userDataManager!;
        // The second round begins in the scene that opened after the first, so anything the first
        // play left behind would disturb it.
        for (int round = 1; round <= 2; round++)
        {
            StartPlay();
            game.Await(static () =>
                SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
            );
            var scene = (InGameScene)SceneManager.GetCurrentScene()!;
            // Compares the ids slot by slot, so the order counts too. Each slot of the deck must
            // hold a star, since an empty one would throw here.
            Assert.Equal(
                player.DeckManager.GetDeck().Select(static star => star!.InvenId),
                scene.LD!.m_Program.m_EquippedCharacters!.Select(static star => star!.CharacterInvenIdx)
            );
            Assert.Equal(player.User.HP, scene.LD.HP);
            // The song is still playing, so the stamina is already charged at the start: 91
            // remains in round 1 and 86 in round 2.
            Assert.Equal(InitialStamina - PlayCost * round, player.User.Stamina);

            // Leaves in the middle of the song, without a result. The track must have stopped by
            // the time the next scene is open.
            scene.GoNextScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
            AssertSceneIsOpen<QuickPlayScene>(game);
            Assert.False(BootedGame.Track.Running);
        }
    }

    /// <summary>
    /// Plays a song, starts it again from the result, and returns to the lobby. After a new login, the server must send
    /// the same data that the game had calculated.
    /// </summary>
    [Fact]
    public void The_results_of_a_song_are_saved_in_the_account()
    {
        // Declared outside the block because the first game must be closed before the second
        // login, while its state is still needed afterwards.
        List<string> expected;
        using (var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY))
        {
            StartPlay();
            PlayWithKeys(game);
            PressWhenShown(game, "Again");
            // Waits for the repeated song to play before going back, so that the button "Give up"
            // belongs to this second play.
            AwaitSong(game);
            game.PressBack();
            PressWhenShown(game, "Give up");
            AssertSceneIsOpen<QuickPlayScene>(game);
            game.PressBack();
            AssertSceneIsOpen<MainScene>(game);
            // Read in the lobby, so the state covers the completed play as well as the abandoned
            // one.
            expected = GetAccountState(game);
        }
        AssertServerAgrees(expected);
    }

    [Theory]
    [InlineData(StageSubModeType.GhostPvp_Normal)]
    [InlineData(StageSubModeType.Rank_Normal)]
    public void The_results_of_a_contest_are_saved_in_the_account(StageSubModeType mode)
    {
        // The account must exist before StartedGame logs in.
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                // Corrects stars of the sample account whose level is too high for their grade.
                foreach (var star in player.GetAll<Server.Star>())
                    player.Teach(star, 0);
            }
        );
        List<string> expected;
        using (var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN))
        {
            var player = VL2Util.userDataManager!;
            // The lines below read the opponents and rank stages from the player, so these replies
            // must have arrived first.
            SendRequest(game, static request => request.getRankStatus().getMyRank().getPvpMatchList());
            player.RankPlayManager.SelectDifficulty(StageDifficulty.SD_EASY);
            var opponent = player.GhostPVPManager.GetPvpMatchList()[0];
            // The opponent is selected before the play starts, and the stage of a ghost contest is
            // looked up by that opponent's StageId.
            player.GhostPVPManager.SelectMatchItem(opponent.PvpMatchListItem);
            var stage =
                mode == StageSubModeType.Rank_Normal
                    ? player.RankPlayManager.GetStageData(1)
                    : player.GhostPVPManager.GetStageData(opponent.StageId);
            StartPlay(stage!, mode);
            PlayWithKeys(game);
            // PlayWithKeys returns only once the result scene has started, so the reward of the
            // contest can be part of this state.
            expected = GetAccountState(game);
        }
        AssertServerAgrees(expected);
    }

    [Fact]
    public void Beginners_have_to_confirm_a_hard_song()
    {
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                // Set after Fill, which could otherwise overwrite the level.
                player.Account.Level = 1;
            }
        );
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN);
        // The parameter opens the pattern popup for song 4 at once, which makes it the last popup
        // in the list below.
        game.OpenScene(
            GameDefine.ENUM_SCENE_QUICK_PLAY,
            new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 4 }
        );
        // Single also fails if the popup offers no hard chart or more than one.
        game.Touch(
            BootedGame
                .Popups[^1]
                .Object.FindAllInChildren<DifficultyTile>()
                .Single(static tile => tile.Difficulty == StageDifficulty.SD_HARD)
        );
        // The first answer declines, and the second pass asserts that the scene has not changed
        // before it presses START again. Only "Try it" may lead on to the deck screen.
        foreach (string answer in (string[])["Something easier", "Try it"])
        {
            Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
            game.Press("START");
            game.Press(answer);
        }
        game.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
    }

    /// <summary>
    /// The plays follow each other without any input. Afterwards, a popup shows the rewards of all of them.
    /// </summary>
    [Fact]
    public void A_series_of_automatic_plays_needs_no_input()
    {
        const int playCount = 3;
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        // The game updates this same object during the series, so the test can read the play count
        // and the rewards from it afterwards.
        var loop = new AutoPlayOption
        {
            SettedLoopCount = playCount,
            AutoLoopState = AutoPlayOption.eAutoLoopState.SETTED,
        };
        StartPlay(loop);
        AutoLoopPopup? endPopup = null;
        // Collects the score player of each play. One that is seen in many steps counts once, so
        // the size of the set is the number of songs that really played.
        HashSet<object> playedSongs = [];
        for (double second = 0; endPopup == null; second += 1 / 30.0)
        {
            // Limits the series to 600 seconds of game time, or about 18,000 steps. A series that
            // gets stuck fails with the scene and the last log lines instead of running forever.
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
                playedSongs.Add(song);
            game.Step(1 / 30.0);
            endPopup = WidgetScreen.Inst.CameraTrans.FindAllInChildren<AutoLoopPopup>().FirstOrDefault();
        }
        // Three plays at 5 stamina each leave 81 of 96.
        Assert.Equal(
            (playCount, playCount, InitialStamina - PlayCost * playCount),
            (playedSongs.Count, loop.CurrentPlayCount, VL2Util.userDataManager!.User.Stamina)
        );
        Assert.NotEmpty(loop.AccumulatedRewardList);
        Assert.IsType<StageClearScene>(SceneManager.GetCurrentScene());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_can_leave_while_a_play_is_loading(bool hasRenderer)
    {
        // With hasRenderer, the player leaves only after the renderer was created, so that it has
        // to be removed again. Otherwise the wait ends as soon as the loading scene has settled.
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_QUICK_PLAY);
        StartPlay();
        // Don't wait until all pictures have loaded, because the play would start by then.
        while (
            SceneManager.GetCurrentScene() is not IngameLoadingScene { IsStated: true }
            || InternalSceneTransition.IsFadeOut
            || LoadingIndicator.IsOpen
            || (hasRenderer && VLHostRenderer.GetInstance() == null)
        )
        {
            // If the play opens during this wait, the moment to leave was missed and the test
            // would prove nothing.
            Assert.IsNotType<InGameScene>(SceneManager.GetCurrentScene());
            game.Step();
        }
        ((SceneHost)SceneManager.GetCurrentScene()!).OnBack();
        game.Await(static () => SceneManager.GetCurrentScene() is not IngameLoadingScene);
        // Gives loads that are still pending time to finish. If one of them opened the play after
        // all, the next assertion would notice.
        game.Advance(5);
        AssertSceneIsOpen<MainScene>(game);
    }

    /// <summary>
    /// Only waits and starts nothing itself, so a play must be on its way. The returned score
    /// player belongs to the current play; call this again after a restart.
    /// </summary>
    internal static VLScorePlayer AwaitSong(StartedGame game)
    {
        game.Await(static () =>
            SceneManager.GetCurrentScene() is InGameScene { LD.m_ScorePlayer.State: ScorePlayerBase.STATE.Playing }
        );
        Assert.True(VLHostRenderer.GetInstance()!.m_InGameCamera.IsEnabled, "The intro still hides the stage.");
        return ((InGameScene)SceneManager.GetCurrentScene()!).LD!.m_ScorePlayer;
    }

    internal static void PlayWithKeys(StartedGame game)
    {
        var song = AwaitSong(game);
        var keys = new KeyboardPlayer(song);
        while (!song.End)
        {
            // Runs the keys one frame ahead of the song, before the step that judges them. At 1000
            // ms, for example, this covers the time up to about 1016.7 ms.
            keys.RunUntil(song.CurMsTime + 1000 / 60.0);
            game.Step();
        }
        // No breaks and at least one best judgment show that the keys really hit the notes, and
        // that the song didn't just run out.
        Assert.Equal((0u, true), (song.m_BreakCount, song.m_AwesomePerfectCount > 0));
        game.Await(static () =>
            SceneManager.GetCurrentScene() is StageClearScene { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>Closes popups and turns the pages of the result until the button appears, and presses it.</summary>
    internal static void PressWhenShown(StartedGame game, string text)
    {
        var ui = WidgetScreen.Inst.CameraTrans;
        for (int attempt = 0; attempt < 30; attempt++)
        {
            // Looks for the button before doing anything else, so one that is already there is not
            // skipped. With a second between attempts, the search gives up after about 30 seconds
            // of game time.
            if (ui.FindAllInChildren<VL2ButtonDirection>().Find(button => button.Text == text) is { } target)
            {
                target.OnClickTrigger();
                return;
            }
            // While the track runs, this goes back. Otherwise it clicks the first button of the
            // page whose Alpha is exactly 1, so a page in the middle of a fade is left alone, and
            // nothing happens if there is none.
            if (BootedGame.Track.Running)
                game.PressBack();
            else
                ui.FindAllInChildren<StageClearScenePageBase>()
                    .Find(static page => page.Object.Get<Widget>()!.Alpha == 1)
                    ?.Object.FindInChildren<VL2ButtonDirection>()
                    ?.OnClickTrigger();
            game.Advance(1);
        }
        Assert.Fail($"There is no button '{text}'.\n{string.Join('\n', game.Logged.TakeLast(20))}");
    }

    /// <summary>
    /// Requests the deck before reading the state, in the first game as well as after the new
    /// login, so that both sides have loaded the same data.
    /// </summary>
    static List<string> GetAccountState(StartedGame game)
    {
        SendRequest(game, static request => request.getCharacterDeckInfo("tour", 1));
        return AccountGame.GetState(VL2Util.userDataManager!);
    }

    /// <summary>
    /// Makes a request synchronous for the test: the game keeps stepping until the callback has
    /// run. The reply itself is not checked.
    /// </summary>
    static void SendRequest(StartedGame game, Action<WebRequest2> add)
    {
        bool hasReply = false;
        var request = new WebRequest2();
        add(request);
        request.Request(_ => hasReply = true);
        game.Await(() => hasReply);
    }

    /// <summary>Asserts that the server sends the same data after a new login.</summary>
    void AssertServerAgrees(List<string> expected)
    {
        // The first game must be closed by now, because this one logs in again and replaces the
        // player that the statics return.
        using var game = new StartedGame(server, GameDefine.ENUM_SCENE_MAIN);
        var actual = GetAccountState(game);
        // The order counts in the comparison, but Except ignores order and duplicates. If both
        // lists in the message are empty, the states differ only in one of these.
        Assert.True(
            expected.SequenceEqual(actual),
            $"The game had:\n{string.Join('\n', expected.Except(actual))}\nThe server sent:\n{string.Join('\n', actual.Except(expected))}"
        );
    }

    /// <summary>Starts the first stage, which has an easy chart.</summary>
    static void StartPlay(AutoPlayOption? loop = null)
    {
        var stage = VL2Util.userDataManager!.QuickPlayManager.GetStageData(
            VL2Util.tableDataManager!.QuickPlayManager.GetAllStageList()[0].StageId
        )!;
        // Null makes it a play by hand, because the other overload derives isAuto from this
        // property.
        stage.AutoPlayData = loop;
        StartPlay(stage, StageSubModeType.Quick_Normal);
    }

    /// <summary>Starts a play as the deck screen does.</summary>
    internal static void StartPlay(StageData stage, StageSubModeType mode)
    {
        // Returns before the play begins. The request is only queued here, so the caller has to
        // step the game until the scene appears.
        var player = VL2Util.userDataManager!;
        var gameTables = VL2Util.tableDataManager!;
        bool isAuto = stage.AutoPlayData != null;
        new WebRequest2()
            .getCharacterDeckInfo("tour", 1)
            .getJudgment("QUICK", (int)stage.StageBase.Difficulty)
            .getQuickUserPattern(stage.StageBase.SongId, "easy")
            .LoadingRequest(_ =>
            {
                // Read inside the callback, so that the deck is the one the server has just sent.
                var deck = player.DeckManager.GetDeck();
                var key = new StageKey
                {
                    StageMode = StageModeConverter.ToStageModeType(mode),
                    StageSubMode = mode,
                    StageId = stage.StageBase.StageId,
                };
                new PlayProcessor(
                    key,
                    deck,
                    deck.LeaderIndex,
                    player.User,
                    player.CharacterManager,
                    gameTables.ShopManager,
                    player.AdventureManager,
                    stage
                ).PlayGame(
                    restart: false,
                    isAuto,
                    onPlayGameSuccess: null,
                    onPlayGameFail: null,
                    onPlayGameError: null
                );
            });
    }

    /// <summary>
    /// Waits for a settled scene and then checks that no play left traces: no renderer, no locked
    /// input, and a clock at normal speed.
    /// </summary>
    static void AssertSceneIsOpen<T>(StartedGame game)
        where T : SceneHost
    {
        game.Await(static () =>
            SceneManager.GetCurrentScene() is T { IsStated: true } && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal((null, false, 1.0), (VLHostRenderer.GetInstance(), InputLock.LockInputState, Clock.Scale));
    }
}
