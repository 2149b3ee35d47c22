using Orrik.Host;

namespace Velmora;

/// <summary>Shows messages and the progress of server requests on the game's own screens.</summary>
public sealed partial class WebUI : IWebUI
{
    /// <summary>Seconds until the busy indicator appears.</summary>
    const float IndicatorDelaySeconds = 1;

    /// <summary>
    /// Seconds for which a button that has sent a request ignores clicks. Without this pause, an accidental double
    /// click could send a second request if the reply arrives quickly.
    /// </summary>
    const double PressCooldown = 0.5;

    public IDisposable BlockInput()
    {
        Touches.Current?.Pressed?.IgnoreClicks(PressCooldown);
        return new BusyLock(InputLock.Acquire(), ShowBusy());
    }

    public IDisposable ShowBusy() => LoadingIndicator.Show(owner: null, IndicatorDelaySeconds);

    public void ShowToast(string text) => Toast.Instance.ShowMiddleToast(text);

    public void ShowBottomToast(string title, string text) => Toast.Instance.ShowBottomToast(title, text);

    public void PlaySound(eSoundList sound) => VL2AudioPlayer.Play(sound);

    public void ShowForcedUpdate() => Open(ForcedUpdatePopup.Create);

    public void OpenScene(int sceneId, int removedSceneCount = 0, params object?[] param)
    {
        SceneStack.Instance.RemoveLast(removedSceneCount);
        if (SceneManager.GetCurrentScene() is SceneHost scene)
            scene.OpenScene(sceneId, param);
        else
            SceneManager.OpenScene(sceneId, isUpdateGC: true, param);
    }

    public int CurrentScene => SceneManager.CurrentSceneId;
    public bool IsStoryRunning => ScenarioPlayer.IsValid;

    public void ReservePush(int pushId, int seconds, string text) =>
        LocalPushNotification.ReservePush(pushId, seconds, text);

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

    public void Restart() => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);

    public void Quit() => Platform.Device.Quit();

    /// <summary>An input lock together with a busy indicator.</summary>
    sealed record BusyLock(IDisposable InputLock, IDisposable BusyIndicator) : IDisposable
    {
        public void Dispose()
        {
            InputLock.Dispose();
            BusyIndicator.Dispose();
        }
    }
}
