/*
 * Puts the game to sleep when the host pauses it, and wakes it again. OnPause leads to SetPause,
 * which drops repeated calls and picks PauseGame or ResumeGame. The first stops scenes, tasks,
 * network and sound and notes the time; the second measures the absence, then either starts them
 * again or leaves them asleep behind a restart message. Daily notifications are set on pause and
 * on quit, and cancelled on waking.
 */
using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

// What happens while nobody sees the game.
partial class Startup
{
    /// <summary>
    /// The hour is also what CancelPush gets to find the notification, so reserving and cancelling
    /// must use the same constant.
    /// </summary>
    const int NoonHour = 12;
    const int EveningHour = 18;

    static readonly TimeSpan maxAbsence = TimeSpan.FromHours(2);

    bool paused;
    /// <summary>
    /// Once true it stays so: SetPause returns early from then on, and nothing else here changes
    /// it.
    /// </summary>
    bool timedOut;
    DateTime pauseTime;

    /// <summary>Features reserve and cancel their notifications by these.</summary>
    public event Action? ReserveLocalPushEvent;
    public event Action? CancelLocalPushEvent;

    /// <summary>The program sleeps, or wakes.</summary>
    public void SetPause(bool pause)
    {
        Debug.Log($"SetPause({paused} -> {pause})");
        // A wake without a sleep before it must not pass: pauseTime would still be the year 1, and
        // the absence would look like centuries.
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
        // The notifications need localized texts. Without them the features aren't asked to
        // reserve theirs either.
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
        // The reminders come last, and are set only if the texts are still open after the base has
        // finished.
        base.OnQuit();
        RescheduleNotifications();
    }

    void PauseGame()
    {
        SceneManager.Suspend();
        TaskScheduler.Instance.Pause();
        NetworkManager.Instance.Pause();
        VL2AudioPlayer.PausePlayer();
        pauseTime = Clock.FrameDateTime; // a machine that slept tells of it only when it wakes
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
        // The order matters, because ShowRestartMessage opens the popup and may run only when the
        // other two hold. Asleep since 10:00, the game wakes normally at 11:59, but at 12:00 the
        // two hours are reached and the message comes. If no screen can show it, the game resumes
        // despite the long absence.
        timedOut = absence >= maxAbsence && StringAccessor.IsOpened && ShowRestartMessage();
        if (timedOut)
            return; // all stays asleep until then

        SceneManager.Resume();
        TaskScheduler.Instance.Unpause();
        NetworkManager.Instance.Resume();
        VL2AudioPlayer.ResumePlayer();
        CancelAllLocalPushNotification();
    }

    /// <summary>False where no screen can show the message.</summary>
    static bool ShowRestartMessage()
    {
        // Also false when there is no current scene, as null doesn't match the pattern.
        if (SceneManager.GetCurrentScene() is not SceneVL2 { SceneConfig: not null })
            return false;
        InternalSceneTransition.Finish(); // it stands still, and nobody could press the button below it
        NewCommonPopup
            .CreateOneEx("TIMEOUT", static _ => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true))
            .Open();
        return true;
    }

    /// <summary>
    /// Cancels first, so that repeated sleeps don't pile up reservations. Without texts it returns
    /// before that, and what was reserved earlier stays.
    /// </summary>
    void RescheduleNotifications()
    {
        if (!StringAccessor.IsOpened)
            return;
        CancelAllLocalPushNotification();
        SetAllLocalPushNotification();
    }
}
