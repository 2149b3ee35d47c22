using Orrik.Foundation;
using Velmora.Data;
using static Velmora.InGameScenePopup;

namespace Velmora;

// Where a play rests, goes on, or is left.
partial class InGameScene
{
    /// <summary>Rests the song behind the pause card.</summary>
    public void OnPause()
    {
        if (LD is not { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing } play)
            return;
        play.m_ScorePlayer.Pause();
        OpenPlayPopup(play, POPUP_TYPE.TYPE_PAUSE);
    }

    /// <summary>The countdown of a card has ended: the song goes on.</summary>
    public void OnContinue()
    {
        if (LD is not { m_ScorePlayer.State: ScorePlayerBase.STATE.Paused } play)
            return;
        Debug.Log("OnContinue()");
        play.m_ScorePlayer.Resume();
    }

    /// <summary>The player has paid for full HP.</summary>
    public void Resurrect()
    {
        LD!.m_Program.RechargeHP();
        Config.SetHP(LD.m_Program.GetHP(), LD.m_Program.GetHPMax());
    }

    /// <summary>The player gives up a duel or an adventure.</summary>
    public void OpenGameOverPopup()
    {
        if (LD is not { StageMode: StageModeType.GhostPvp or StageModeType.Adventure } play)
            return;
        if (play.m_ScorePlayer.State == ScorePlayerBase.STATE.Playing)
        {
            play.m_ScorePlayer.Pause();
            Config.OnVibrate(VibrateReason.LiveEnd);
        }
        play.InGamePopup = InGameScenePopup.Open(POPUP_TYPE.TYPE_GAMEOVER, this);
    }

    /// <summary>
    /// Every way out leads through here or through <see cref="GoBack"/>: nothing of the play runs on meanwhile.
    /// </summary>
    public void GoNextScene(int nextsceneId, params object?[] param)
    {
        StopPlay();
        OpenScene(nextsceneId, param);
    }

    /// <summary>The same play from its beginning, without a loading screen.</summary>
    public void PlayAgain() => GoNextScene(GameDefine.ENUM_SCENE_INGAME, openingParam);

    /// <summary>To where the player came from.</summary>
    public void GoBack()
    {
        StopPlay();
        BackScene();
    }

    public void GotoMainScene() => GoNextScene(GameDefine.ENUM_SCENE_MAIN);

    public void CloseIngamePopup() => LD?.InGamePopup?.Close();

    /// <summary>Told by the card when it closes.</summary>
    public void OnPopupClose()
    {
        if (LD?.InGamePopup is { IsClosing: true })
            LD.InGamePopup = null; // not the next one, which may be there already
    }

    protected override void OnSuspend()
    {
        base.OnSuspend();
        Debug.Log("InGameScene:OnSuspend()\n");
        if (LD is not { } play)
            return;
        if (!play.IsAutoPlay && play.InGamePopup is InGameScenePause or InGameSceneContinue { IsCounting: true })
            play.InGamePopup.CloseAndDestroy(); // nobody would hear the countdown
        if (play.m_ScorePlayer is { Gameover: false, State: ScorePlayerBase.STATE.Playing } player)
            player.Pause();
    }

    /// <summary>A play that was left alone waits for the player. One that plays itself goes on.</summary>
    protected override void OnResume()
    {
        base.OnResume();
        Debug.Log("InGameScene:OnResume()\n");
        if (
            LD is not { m_ScorePlayer: { State: ScorePlayerBase.STATE.Paused } player } play
            || player.Gameover && !player.IsTutorial
        )
            return;
        if (!play.IsAutoPlay)
            OpenPlayPopup(play, POPUP_TYPE.TYPE_PAUSE);
        else if (play.InGamePopup == null)
            player.Resume();
    }

    /// <summary>The sound goes another way: the player hears it before the song goes on.</summary>
    void OnAudioDeviceChange(AudioPortType type, int latency)
    {
        ApplyAudioDevice(type, latency);
        SceneManager.Suspend();
        SceneManager.Resume();
    }

    /// <summary>For tests: some latency stands for a wireless device.</summary>
    internal void TestSimulateDeviceChange(int latency) =>
        OnAudioDeviceChange(latency > 0 ? AudioPortType.Bluetooth : AudioPortType.Default, latency);

    /// <summary>One card at a time.</summary>
    void OpenPlayPopup(LoadedData play, POPUP_TYPE type)
    {
        if (play.InGamePopup is not { IsClosing: false })
            play.InGamePopup = InGameScenePopup.Open(type, this);
    }

    void StopPlay()
    {
        ClearStateAndTasks();
        CloseIngamePopup();
    }
}
