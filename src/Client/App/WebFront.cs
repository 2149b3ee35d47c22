/*
 * Carries out the requests of IFront with popups, toasts, sounds, scene changes and local pushes.
 * Popups pass through WhenThereIsAScreen, which opens them at once if the current scene has a
 * popup track and otherwise defers them until one exists. Toasts, sounds and scene changes don't
 * wait for a track.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows on the game's own screens what the link to the server has to say.</summary>
public sealed class WebFront : IFront
{
    const float BusyDelay = 1;

    /// <summary>
    /// Input is locked from this call on, while BusyDelay goes only to the indicator. The caller
    /// has to dispose the result to end both.
    /// </summary>
    public IDisposable Wait() => new Hold(InputLock.Take(), LoadingIndicator.Show(null, BusyDelay));

    public void ShowMessage(string popupKey, Action? closed = null) =>
        WhenThereIsAScreen(() => NewCommonPopup.CreateOneEx(popupKey, Answer(closed)).Open());

    public void ShowMessage(string title, string text, string button = "", Action? closed = null) =>
        WhenThereIsAScreen(() => NewCommonPopup.CreateOneEx(title, text, button, enableCloseButton: false, Answer(closed)).Open());

    /// <summary>
    /// Any answer but RESULT_TWO_OK counts as a refusal; without a refused callback it just closes
    /// the popup.
    /// </summary>
    public void ShowChoice(string popupKey, Action accepted, Action? refused = null) => WhenThereIsAScreen(() =>
        NewCommonPopup.CreateTwoEx(popupKey, answer => (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK ? accepted : refused)?.Invoke()).Open());

    public void ShowChoice(string popupKey, string text, Action accepted) => WhenThereIsAScreen(() =>
    {
        var words = StringAccessor.Popup.GetPopupString(popupKey);
        NewCommonPopup.CreateTwoEx(words.Title, text, words.PositiveButtonText, words.NegativeButtonText, enableCloseButton: false, answer =>
        {
            // A refusal isn't reported to the caller here, unlike in the overload above.
            if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK) accepted();
        }).Open();
    });

    /// <summary>A popup without a class is logged and counts as closed, so that nobody waits for it.</summary>
    public void OpenPopup(string popupClass, object? param = null, Action? closed = null)
    {
        // The class name comes without its namespace, which is taken from Popup; the lookup is
        // case-sensitive.
        if (typeof(Popup).Assembly.GetType($"{typeof(Popup).Namespace}.{popupClass}") is not { } type)
        {
            Debug.LogError($"There is no popup '{popupClass}'.");
            closed?.Invoke();
            return;
        }
        WhenThereIsAScreen(() =>
        {
            // The parameter reaches only a DataPopup, where one that isn't a PopupParam makes the
            // cast throw. Both this and the closed handler are set up before Open, so the popup
            // starts with its data and no closing is missed.
            var popup = Popup.CreatePopup(type);
            (popup as DataPopup)?.Initialize((PopupParam?)param);
            if (closed != null) popup.AfterClosed += (_, _) => closed();
            popup.Open();
        });
    }

    public void ShowToast(string text) => Toast.Instance.ShowMiddleToast(text);
    public void ShowBottomToast(string title, string text) => Toast.Instance.ShowBottomToast(title, text);
    public void PlaySound(eSoundList sound) => VL2AudioPlayer.Play(sound);
    public void ShowForcedUpdate() => WhenThereIsAScreen(static () => ForcedUpdatePopup.Create().Open());

    public void ClearScreen()
    {
        // Between scenes there is no track to close, but the input locks are still cleared.
        Track?.CloseAll();
        InputLock.ClearLockInput();
    }

    public void OpenScene(int sceneId, int forget = 0, params object?[] param)
    {
        // Drops up to that many scenes from the stack before the new one opens: with forget = 2 it
        // pops twice, or stops earlier once Pop returns false.
        while (forget-- > 0 && SceneStack.Instance.Pop()) { }
        if (SceneManager.GetCurrentScene() is SceneHost scene) scene.OpenScene(sceneId, param);
        else SceneManager.OpenScene(sceneId, true, param);
    }

    public int CurrentScene => SceneManager.CurrentSceneId;
    public bool IsStoryRunning => ScenarioPlayer.IsValid;

    public void ReservePush(int pushId, int seconds, string text) => LocalPushNotification.ReservePush(pushId, seconds, text);
    public void CancelPush(int pushId) => LocalPushNotification.CancelPush(pushId);

    public event Action? ReserveLocalPush
    {
        add => Startup.Instance?.ReserveLocalPushEvent += value;
        remove => Startup.Instance?.ReserveLocalPushEvent -= value;
    }

    public event Action? CancelLocalPush
    {
        add => Startup.Instance?.CancelLocalPushEvent += value;
        remove => Startup.Instance?.CancelLocalPushEvent -= value;
    }

    /// <summary>
    /// Clears the stored login but keeps the preferences of the device.
    /// </summary>
    public void Restart() => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);
    public void Quit() => Machine.Device.Quit();

    static PopupTrack? Track => (SceneManager.GetCurrentScene() as SceneVL2)?.ScenePopupTrack;

    /// <summary>Between two scenes there is none, and whoever waits for the button must not wait for ever.</summary>
    static void WhenThereIsAScreen(Action show)
    {
        // With a track, show runs before this method returns; otherwise it runs later, so callers
        // can't count on an open popup.
        if (Track != null) show();
        else RoutineTaskManager.RunDeferred(Orrik.Host.Wait.Until(static () => Track != null), show);
    }

    /// <summary>
    /// Whichever button was pressed, closed runs; the answer itself is ignored.
    /// </summary>
    static Action<NewCommonPopup.POPUP_RESULT>? Answer(Action? closed) => closed == null ? null : _ => closed();

    sealed record Hold(IDisposable Locked, IDisposable Busy) : IDisposable
    {
        public void Dispose()
        {
            Locked.Dispose();
            Busy.Dispose();
        }
    }
}
