using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayCourseTests : IDisposable
{
    readonly InGameWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Quick_Normal, "Continue")]
    [InlineData(Rank_Normal, "Continue")]
    [InlineData(Adventure_Normal, "Continue")]
    [InlineData(GhostPvp_Normal, "Gameover")]
    [InlineData(GhostPvp_Rehearsal, "Gameover")]
    [InlineData(MainQuest_Normal, "")]
    public void Without_HP_each_mode_has_its_card(StageSubModeType mode, string card)
    {
        world.Begin(mode);
        world.Play.m_Program.AddHP(-1000);
        world.Pass();
        Assert.Equal((card, card == ""), (world.Card, world.Song.State == ScorePlayerBase.STATE.Playing));
        world.BeAway();
        world.PressBack();
        Assert.Equal(card == "" ? "Pause" : card, world.Card); // neither a sleep nor the key changes the card
    }

    [Theory]
    [InlineData(false, "Pause", false)]
    [InlineData(true, "", true)]
    public void A_play_that_was_left_alone_waits_unless_the_game_plays(bool auto, string card, bool runs)
    {
        world.Begin(Quick_Normal, "7:9600", auto);
        long before = world.Song.CurMsTime;
        world.BeAway();
        Assert.Equal((card, runs), (world.Card, world.Song.State == ScorePlayerBase.STATE.Playing));
        Assert.InRange(world.Song.CurMsTime - before, 0, 1200); // nothing of the song was lost meanwhile
        world.PressBack();
        Assert.Equal("Pause", world.Card);
    }

    [Fact]
    public void A_changed_sound_device_rests_the_play_once()
    {
        world.Begin(Quick_Normal);
        world.Scene.TestSimulateDeviceChange(200);
        world.Pass();
        world.Scene.TestSimulateDeviceChange(0);
        world.Pass();
        Assert.Equal(("Pause", 1), (world.Card, world.Scene.ScenePopupTrack!.Current is InGameScenePause ? 1 : 0));
        Assert.True(world.Play.m_Program.enableHitSound);
    }

    [Fact]
    public void A_song_that_begins_again_in_its_middle_counts_from_the_start()
    {
        world.Begin(Quick_Normal, "7:48 7:96 7:144 7:9600");
        world.Scene.LD!.m_Config.SetAutoPlayModeDebug(true);
        world.Until(() => world.Song.CurTick > 200);
        var first = (world.Play.Score, world.Play.MaxCombo, world.Play.HP);
        world.Scene.PrepareRestart();
        Assert.Equal((0, 0u), (world.Play.Score, world.Play.MaxCombo));
        world.Scene.OnRestartReady();
        world.Until(() => world.Song is { State: ScorePlayerBase.STATE.Playing, CurTick: > 200 });
        Assert.Equal(first, (world.Play.Score, world.Play.MaxCombo, world.Play.HP));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("broken")]
    public void A_chart_that_can_t_be_opened_leads_back(string? chart)
    {
        world.Open(Quick_Normal, chart == null ? null : System.Text.Encoding.ASCII.GetBytes(chart));
        world.Until(() => NewCommonPopup.IsActivePopups);
        world.Pass(5); // the film is over long since, and nothing begins
        Assert.Equal(ScorePlayerBase.STATE.Closed, world.Song.State);
        ((NewCommonPopup)world.Scene.ScenePopupTrack!.Current!).OnClickedLeft();
        world.Until(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN && !InternalSceneTransition.IsFadeOut
        );
        Assert.Null(VLHostRenderer.GetInstance());
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>It needs no account. Who measures once more begins from nothing; then the result is kept.</summary>
    [Fact]
    public void A_timing_play_can_be_repeated()
    {
        using var folder = new TestFolder();
        Machine.Resources = new FolderResources(folder.Path, folder.Path);
        Directory.CreateDirectory($"{ContentFolders.BuiltIn}/pt/timing");
        using (var file = File.Create($"{ContentFolders.BuiltIn}/pt/timing/taps.orrik"))
            B2File.Write(file, TestPlay.ChartOf("7:96 7:9600"));
        (IngameBridgeData.m_FolderName, IngameBridgeData.m_PTFileName) = ("timing", "taps.orrik");
        QFL.Open<QFLU>();
        GameWiring.Disconnect();
        world.Open(Calibration_Normal, null);
        for (int round = 0; round < 2; round++)
        {
            world.Until(() => Find("OPTION_CALIBRATION_START".UiLocalize()) != null);
            Find("OPTION_CALIBRATION_START".UiLocalize())!.OnClickTrigger();
            world.Until(() => world.Song.State == ScorePlayerBase.STATE.Playing);
            world.Scene.SetCalibrationValue(-30);
            world.Scene.LD!.m_SceneConfig.ExecuteCalibration(103);
            string answer = round == 0 ? "CALIBRATION_RESULT_RETRY" : "CALIBRATION_RESULT_APPLY";
            Find(StringAccessor.Popup.GetPositiveButtonText(answer))!.OnClickTrigger();
            world.Front.Press();
            world.Pass(2);
        }
        QFL.Close();
        Assert.Equal(
            (GameDefine.ENUM_SCENE_MAIN, -30),
            (SceneManager.CurrentSceneId, GameSettingManager.Instance.Calibration)
        );

        VL2ButtonDirection? Find(string text) =>
            world.Scene.SceneObject?.AllBelow<VL2ButtonDirection>().Find(button => button.Text == text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Toasts_wait_until_the_song_rests_or_lies_behind_a_popup(bool rests)
    {
        world.Begin(Quick_Normal, "7:96000");
        Toast.Instance.ShowBottomToast("Mission done!", "");
        world.Pass();
        Assert.DoesNotContain("Mission done!", Toast.Instance.Words());

        if (rests)
            world.PressBack();
        else
            ChatPopup.Create(new());
        world.Pass();
        Assert.Contains("Mission done!", Toast.Instance.Words());
    }

    [Fact]
    public void Who_leaves_takes_the_field_along()
    {
        world.Begin(Quick_Normal);
        world.Scene.OnPause();
        world.Pass();
        world.Scene.GotoMainScene();
        world.Until(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal((null, null, false), (world.Scene.LD, VLHostRenderer.GetInstance(), InputLock.LockInputState));
    }
}
