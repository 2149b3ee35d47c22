using Orrik.Foundation;
using Velmora.Data;
using static Velmora.InGameScenePopup;

namespace Velmora;

// Pauses, continues and leaves a play.
partial class InGameScene
{
    /// <summary>Pauses the song and opens the pause menu.</summary>
    public void OnPause()
    {
        if (LD is not { m_ScorePlayer.State: ScorePlayerBase.STATE.Playing } play)
            return;
        play.m_ScorePlayer.Pause();
        OpenPlayPopup(play, POPUP_TYPE.TYPE_PAUSE);
    }

    /// <summary>Continues the song after the countdown of a popup.</summary>
    public void OnContinue()
    {
        if (LD is not { m_ScorePlayer.State: ScorePlayerBase.STATE.Paused } play)
            return;
        Debug.Log("OnContinue()");
        play.m_ScorePlayer.Resume();
    }

    /// <summary>Restores full HP, for which the player has paid.</summary>
    public void Resurrect()
    {
        LD!.m_Program.RechargeHP();
        Config.SetHP(LD.m_Program.GetHP(), LD.m_Program.GetHPMax());
    }

    /// <summary>Opens the game-over popup of a duel or an adventure. Does nothing in other modes.</summary>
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
    /// Stops the play and opens another scene. Use only this method or <see cref="GoBack"/> to leave a play, so that
    /// none of its routines continues during the transition.
    /// </summary>
    public void GoNextScene(int nextsceneId, params object?[] param)
    {
        StopPlay();
        OpenScene(nextsceneId, param);
    }

    /// <summary>Starts the same play from the beginning, without a loading screen.</summary>
    public void PlayAgain() => GoNextScene(GameDefine.ENUM_SCENE_INGAME, openingParam);

    /// <summary>Stops the play and returns to the previous scene.</summary>
    public void GoBack()
    {
        StopPlay();
        BackScene();
    }

    public void GotoMainScene() => GoNextScene(GameDefine.ENUM_SCENE_MAIN);

    public void CloseIngamePopup() => LD?.InGamePopup?.Close();

    /// <summary>Called by a popup of the play when it closes.</summary>
    public void OnPopupClose()
    {
        // The next popup may already be open, so don't remove that one.
        if (LD?.InGamePopup is { IsClosing: true })
            LD.InGamePopup = null;
    }

    protected override void OnSuspend()
    {
        base.OnSuspend();
        Debug.Log("InGameScene:OnSuspend()\n");
        if (LD is not { } play)
            return;
        // Close a countdown, which the player would miss, and the pause menu. OnResume() opens a new pause menu.
        if (!play.IsAutoPlay && play.InGamePopup is InGameScenePause or InGameSceneContinue { IsCounting: true })
            play.InGamePopup.CloseAndDestroy();
        if (play.m_ScorePlayer is { Gameover: false, State: ScorePlayerBase.STATE.Playing } player)
            player.Pause();
    }

    /// <summary>
    /// Opens the pause menu, so that the song waits for the player. Automatic plays continue at once.
    /// </summary>
    protected override void OnResume()
    {
        base.OnResume();
        Debug.Log("InGameScene:OnResume()\n");
        if (LD is not { m_ScorePlayer: { State: ScorePlayerBase.STATE.Paused } player } play)
            return;
        bool isOver = player.Gameover && !player.IsTutorial;
        if (isOver)
            return;
        if (!play.IsAutoPlay)
            OpenPlayPopup(play, POPUP_TYPE.TYPE_PAUSE);
        else if (play.InGamePopup == null)
            player.Resume();
    }

    /// <summary>
    /// Adapts the play to another audio device. Also pauses it, so that the change does not spoil the player's timing.
    /// </summary>
    void OnAudioDeviceChange(AudioPortType type, int latency)
    {
        LD!.m_ScorePlayer.ApplyAudioDevice(type, latency);
        SceneManager.Suspend();
        SceneManager.Resume();
    }

    /// <summary>Simulates a change of the audio device in tests. With a latency, it is a wireless device.</summary>
    internal void TestSimulateDeviceChange(int latency) =>
        OnAudioDeviceChange(latency > 0 ? AudioPortType.Bluetooth : AudioPortType.Default, latency);

    /// <summary>Opens a popup in front of the play, unless another one is open.</summary>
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
