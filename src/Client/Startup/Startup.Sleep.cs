using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

// Pauses the game while it is in the background, and schedules the notifications of the device.
partial class Startup
{
    // The hours of the daily notifications, which also identify them.
    const int NoonHour = 12;
    const int EveningHour = 18;

    static readonly TimeSpan maxAbsence = TimeSpan.FromHours(2);

    bool paused;
    bool timedOut;
    DateTime pauseTime;

    /// <summary>Raised when features should schedule their notifications.</summary>
    public event Action? ReserveLocalPushEvent;

    /// <summary>Raised when features should cancel their notifications.</summary>
    public event Action? CancelLocalPushEvent;

    /// <summary>
    /// Pauses or resumes the game. After a long pause, the game asks the player to restart it instead of resuming.
    /// </summary>
    public void SetPause(bool pause)
    {
        Debug.Log($"SetPause({paused} -> {pause})");
        if (pause == paused || timedOut)
            return;
        paused = pause;
        if (pause)
            PauseGame();
        else
            ResumeGame();
    }

    public void SetAllLocalPushNotification()
    {
        if (!StringAccessor.IsOpened)
            return;
        ReserveLocalPushEvent?.Invoke();
        LocalPushNotification.ReservePushEveryDay(NoonHour, 0, 0, "PUSH_CLIENT_12".UiLocalize());
        LocalPushNotification.ReservePushEveryDay(EveningHour, 0, 0, "PUSH_CLIENT_18".UiLocalize());
    }

    public void CancelAllLocalPushNotification()
    {
        CancelLocalPushEvent?.Invoke();
        LocalPushNotification.CancelPush(NoonHour);
        LocalPushNotification.CancelPush(EveningHour);
    }

    protected override void OnPause(bool pause) => SetPause(pause);

    protected override void OnQuit()
    {
        base.OnQuit();
        RescheduleNotifications();
    }

    void PauseGame()
    {
        SceneManager.Suspend();
        TaskScheduler.Instance.Pause();
        NetworkManager.Instance.Pause();
        VL2AudioPlayer.PausePlayer();

        // Not the current time: if the device was suspended, this method only runs after it has woken up.
        pauseTime = Clock.FrameDateTime;
        Debug.Log($"Pause Set Time : {pauseTime}");
        RescheduleNotifications();
    }

    void ResumeGame()
    {
        var now = Clock.Now;
        var absence = now - pauseTime;
        Debug.Log($"Pause Start Time : {pauseTime}");
        Debug.Log($"Pause End Time : {now}");
        Debug.Log($"Pause During Seconds : {absence.TotalSeconds}");
        timedOut = absence >= maxAbsence && StringAccessor.IsOpened && TryShowRestartMessage();
        if (timedOut)
            return; // Everything stays paused until the player restarts the game.

        SceneManager.Resume();
        TaskScheduler.Instance.Unpause();
        NetworkManager.Instance.Resume();
        VL2AudioPlayer.ResumePlayer();
        CancelAllLocalPushNotification();
    }

    /// <summary>Shows a message whose button restarts the game. Returns false if no screen can show it.</summary>
    static bool TryShowRestartMessage()
    {
        if (SceneManager.GetCurrentScene() is not SceneVL2 { SceneConfig: not null })
            return false;

        // A paused transition would cover the message forever.
        InternalSceneTransition.Finish();
        NewCommonPopup
            .CreateOneEx("TIMEOUT", static _ => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true))
            .Open();
        return true;
    }

    void RescheduleNotifications()
    {
        if (!StringAccessor.IsOpened)
            return;
        CancelAllLocalPushNotification();
        SetAllLocalPushNotification();
    }
}
