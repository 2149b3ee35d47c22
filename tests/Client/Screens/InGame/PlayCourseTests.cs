/*
 * Follows a play from its opening to its end: running out of HP, suspension, audio device changes,
 * restarts, charts that can't be opened, and leaving. Most tests use the fixture's Start and then
 * call the scene directly where a button would take longer. Those that need a broken chart, or no
 * account at all, use Open instead, because it doesn't wait for the song. OpenWithoutAccount also
 * cuts the connection to the player and lets the scene load its chart from a folder.
 */
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayCourseTests : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance for each test case, so each row of a theory gets
    /// its own play.
    /// </summary>
    readonly InGameFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// An empty name means that the mode opens nothing and the song plays on without HP.
    /// </summary>
    [Theory]
    [InlineData(Quick_Normal, "Continue")]
    [InlineData(Rank_Normal, "Continue")]
    [InlineData(Adventure_Normal, "Continue")]
    [InlineData(GhostPvp_Normal, "Gameover")]
    [InlineData(GhostPvp_Rehearsal, "Gameover")]
    [InlineData(MainQuest_Normal, "")]
    public void Each_mode_opens_its_own_popup_when_no_HP_are_left(StageSubModeType mode, string popup)
    {
        fixture.Start(mode);
        fixture.Play.m_Program.AddHP(-1000);
        fixture.Advance();
        bool isPlaying = fixture.Song.State == ScorePlayerBase.STATE.Playing;
        // The song has to play exactly when no popup is open, so both are compared at once.
        Assert.Equal((popup, popup == ""), (fixture.PopupName, isPlaying));
        // The game is suspended first and the back key comes after it. A mode without a popup must
        // then show the pause menu, and the others must keep the popup they have.
        fixture.SuspendAndResume();
        fixture.PressBack();
        // Neither the time in the background nor the back key replaces an open popup.
        Assert.Equal(popup == "" ? "Pause" : popup, fixture.PopupName);
    }

    [Theory]
    [InlineData(false, "Pause", false)]
    [InlineData(true, "", true)]
    public void Only_automatic_plays_continue_after_the_game_was_in_the_background(
        bool auto,
        string popup,
        bool isPlaying
    )
    {
        fixture.Start(Quick_Normal, "7:9600", auto);
        // SuspendAndResume spends one second in the background and one after it. An automatic play
        // may therefore move on by about 1000 ms, while a song that also ran in the background
        // would reach about 2000 ms and exceed the limit of 1200.
        long before = fixture.Song.CurMsTime;
        fixture.SuspendAndResume();
        Assert.Equal((popup, isPlaying), (fixture.PopupName, fixture.Song.State == ScorePlayerBase.STATE.Playing));
        // The song did not continue in the background.
        Assert.InRange(fixture.Song.CurMsTime - before, 0, 1200);
        fixture.PressBack();
        Assert.Equal("Pause", fixture.PopupName);
    }

    /// <summary>
    /// The second change arrives while the menu of the first one is open, so the menu must neither
    /// be replaced nor opened again. The hit sounds have to be on after the device without latency
    /// is back.
    /// </summary>
    [Fact]
    public void A_new_audio_device_opens_the_pause_menu_only_once()
    {
        fixture.Start(Quick_Normal);
        fixture.Scene.TestSimulateDeviceChange(latency: 200);
        fixture.Advance();
        fixture.Scene.TestSimulateDeviceChange(latency: 0);
        fixture.Advance();
        Assert.Equal("Pause", fixture.PopupName);
        Assert.IsType<InGameScenePause>(fixture.Scene.ScenePopupTrack!.Current);
        Assert.True(fixture.Play.m_Program.enableHitSound);
    }

    [Fact]
    public void The_score_starts_at_zero_when_a_song_is_restarted()
    {
        fixture.Start(Quick_Normal, "7:48 7:96 7:144 7:9600");
        // Notes are hit automatically, so both runs give the same score and can be compared.
        fixture.Scene.LD!.m_Config.SetAutoPlayModeDebug(true);
        // Tick 200 lies behind the notes at 48, 96 and 144, and the far note at 9600 keeps the
        // song from ending.
        fixture.WaitUntil(() => fixture.Song.CurTick > 200);
        var first = (fixture.Play.Score, fixture.Play.MaxCombo, fixture.Play.HP);
        fixture.Scene.PrepareRestart();
        Assert.Equal((0, 0u), (fixture.Play.Score, fixture.Play.MaxCombo));
        // PrepareRestart resets the values and OnRestartReady lets the song run again, so the
        // zeros have to be checked between the two calls.
        fixture.Scene.OnRestartReady();
        fixture.WaitUntil(() => fixture.Song is { State: ScorePlayerBase.STATE.Playing, CurTick: > 200 });
        Assert.Equal(first, (fixture.Play.Score, fixture.Play.MaxCombo, fixture.Play.HP));
    }

    /// <summary>An effect doubles the speed of the notes, and the song is restarted before that effect ends.</summary>
    [Fact]
    public void A_restarted_song_has_music_and_its_notes_return_to_the_normal_speed()
    {
        fixture.Start(Quick_Normal, "31:480:0:9600 7:9600");
        VLHostRenderer.GetInstance()!.SetEffectorSet([new() { type = EffectorType.SpeedTwo }]);
        // Waiting for the double speed makes sure that the restart falls into the effect.
        // Otherwise the test would pass without checking anything.
        fixture.WaitUntil(() => fixture.Song.m_Renderer.GetRendererSpeed() == 2);
        fixture.Scene.PrepareRestart();
        fixture.Scene.OnRestartReady();
        fixture.WaitUntil(() => fixture.Song is { State: ScorePlayerBase.STATE.Playing, CurMsTime: > 2500 });
        Assert.Equal(1, fixture.Song.m_Renderer.GetRendererSpeed());
        // A restart must also leave the music loaded, which the song state alone doesn't show.
        Assert.NotNull(((ScoreSound)fixture.Song.Score.GetSound(ScoreSound.BGM_INS_ID)!).Audio);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("broken")]
    public void The_player_can_go_back_if_the_chart_cannot_be_opened(string? chart)
    {
        // Start would wait for a playing song and time out, so the scene is opened directly, with
        // no chart or with bytes that are not one.
        fixture.Open(Quick_Normal, chart == null ? null : Encoding.ASCII.GetBytes(chart));
        fixture.WaitUntil(() => NewCommonPopup.IsActivePopups);
        // The song must not start after the end of the intro movie either.
        fixture.Advance(5);
        Assert.Equal(ScorePlayerBase.STATE.Closed, fixture.Song.State);
        ((NewCommonPopup)fixture.Scene.ScenePopupTrack!.Current!).OnClickedLeft();
        // The scene ID can change before the fade is over, so both are awaited before the cleanup
        // is checked.
        fixture.WaitUntil(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN && !InternalSceneTransition.IsFadeOut
        );
        Assert.Null(VLHostRenderer.GetInstance());
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>
    /// The measurement works without an account. The player repeats it once and then accepts the result.
    /// </summary>
    [Fact]
    public void The_timing_measurement_can_be_repeated()
    {
        using var folder = new TestFolder();
        OpenWithoutAccount(Calibration_Normal, folder);
        // The first round chooses to measure again and the second one applies the result, so the
        // start button has to appear twice.
        for (int round = 0; round < 2; round++)
        {
            fixture.WaitUntil(() => Find("OPTION_CALIBRATION_START".UiLocalize()) != null);
            Find("OPTION_CALIBRATION_START".UiLocalize())!.OnClickTrigger();
            fixture.WaitUntil(() => fixture.Song.State == ScorePlayerBase.STATE.Playing);
            // The value is set by hand, and the test expects exactly this -30 in the settings at
            // the end.
            fixture.Scene.SetCalibrationValue(-30);
            // These taps are too few for a correction, unless those of the first measurement were still there.
            for (int tap = 0; tap < 3; tap++)
                fixture.Scene.LD!.m_SceneConfig.SetSyncData(50);
            fixture.Scene.LD!.m_SceneConfig.ExecuteCalibration(103); // Ends the measurement.
            string answer = round == 0 ? "CALIBRATION_RESULT_RETRY" : "CALIBRATION_RESULT_APPLY";
            // The button is found by the localized text of the answer, so the test doesn't depend
            // on a language.
            Find(StringAccessor.Popup.GetPositiveButtonText(answer))!.OnClickTrigger();
            fixture.UI.Accept();
            fixture.Advance(2);
        }
        // The file system is closed here, before the folder is disposed at the end of the method.
        QFL.Close();
        Assert.Equal(
            (GameDefine.ENUM_SCENE_MAIN, -30),
            (SceneManager.CurrentSceneId, GameSettingManager.Instance.Calibration)
        );

        // The search is repeated on each call, because the buttons appear only after some steps.
        // It gives null while the scene has no object yet, which lets WaitUntil go on.
        VL2ButtonDirection? Find(string text) =>
            fixture.Scene.SceneObject?.FindAllInChildren<VL2ButtonDirection>().Find(button => button.Text == text);
    }

    [Fact]
    public void Notes_count_in_a_tutorial_without_an_account_and_its_deck()
    {
        using var folder = new TestFolder();
        OpenWithoutAccount(Tutorial_Normal, folder);
        // Open was called without automatic play, so it is switched on here to hit the notes.
        fixture.Play.m_Config.SetAutoPlayModeDebug(true);
        fixture.WaitUntil(() => fixture.Song.CurTick > 200);
        QFL.Close();
        // Only the note at tick 96 has passed by tick 200, so the combo is 1. The other one is at
        // 9600.
        Assert.Equal((1u, true), (fixture.Play.MaxCombo, fixture.Play.Score > 0));
        Assert.DoesNotContain(fixture.Logged, static message => message.Contains("Exception"));
    }

    /// <summary>Toasts would cover the notes. In front of the pause menu or the chat, they are visible.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Toasts_wait_until_the_song_is_paused_or_behind_a_popup(bool isPaused)
    {
        fixture.Start(Quick_Normal, "7:96000");
        Toast.Instance.ShowBottomToast("Mission done!", "");
        fixture.Advance();
        Assert.DoesNotContain("Mission done!", Toast.Instance.GetTexts());

        // Both ways have to release the waiting toast: the back key pauses the song, and the chat
        // only covers it.
        if (isPaused)
            fixture.PressBack();
        else
            ChatPopup.Create(new());
        fixture.Advance();
        Assert.Contains("Mission done!", Toast.Instance.GetTexts());
    }

    [Fact]
    public void The_renderer_is_destroyed_when_the_player_leaves_the_play()
    {
        fixture.Start(Quick_Normal);
        // The play is paused before it is left, as it would be from the pause menu.
        fixture.Scene.OnPause();
        fixture.Advance();
        fixture.Scene.GotoMainScene();
        fixture.WaitUntil(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN && !InternalSceneTransition.IsFadeOut
        );
        // The loaded data, the renderer and the input lock must all be released, or the next play
        // would meet leftovers of this one.
        Assert.Equal((null, null, false), (fixture.Scene.LD, VLHostRenderer.GetInstance(), InputLock.LockInputState));
    }

    /// <summary>Opens a play whose chart is a file of the game. Close <see cref="QFL"/> after it.</summary>
    void OpenWithoutAccount(StageSubModeType mode, TestFolder folder)
    {
        Platform.Resources = new FolderResources(folder.Path, folder.Path);
        // The folder and file name have to match the two names given to IngameBridgeData below,
        // since the scene finds the chart through them.
        Directory.CreateDirectory($"{ContentFolders.BuiltIn}/pt/short");
        // The block closes the file before the scene is opened, so the chart is completely written
        // when it is read.
        using (var file = File.Create($"{ContentFolders.BuiltIn}/pt/short/two_notes.orrik"))
            B2File.Write(file, TestPlay.CreateChart("7:96 7:9600"));
        IngameBridgeData.m_FolderName = "short";
        IngameBridgeData.m_PTFileName = "two_notes.orrik";
        QFL.Open<QFLU>();
        // This undoes the connection made by the fixture's constructor, so the scene opens without
        // a player. The fixture's Dispose disconnects once more.
        DependencySetup.Disconnect();
        // Without chart bytes, the play has to take its notes from the file written above.
        fixture.Open(mode, null);
    }
}
