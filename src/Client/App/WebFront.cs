namespace Velmora;

/// <summary>Shows on the game's own screens what the link to the server has to say.</summary>
public sealed class WebFront : IFront
{
    const float BusyDelay = 1;

    public IDisposable Wait() => new Hold(InputLock.Take(), LoadingIndicator.Show(null, BusyDelay));

    public void ShowMessage(string popupKey, Action? closed = null) =>
        NewCommonPopup.CreateOneEx(popupKey, Answer(closed)).Open();

    public void ShowMessage(string title, string text, string button = "", Action? closed = null) =>
        NewCommonPopup.CreateOneEx(title, text, button, enableCloseButton: false, Answer(closed)).Open();

    public void ShowToast(string text) => Toast.Instance.ShowMiddleToast(text);
    public void ShowForcedUpdate() => ShowMessage("BUNDLEALERT_UPDATE", Quit);

    public void ClearScreen()
    {
        (SceneManager.GetCurrentScene() as SceneVL2)?.ScenePopupTrack?.CloseAll();
        InputLock.ClearLockInput();
    }

    public void OpenScene(int sceneId, int forget = 0)
    {
        while (forget-- > 0) SceneStack.Instance.Pop();
        SceneManager.OpenScene(sceneId, true);
    }

    public void Restart() => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);
    public void Quit() => Orrik.Host.Machine.Device.Quit();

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
