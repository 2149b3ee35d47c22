using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Logs in, updates the files and loads the account without showing any screen. Used when the game starts directly in a
/// scene that needs an account. Any error stops the start-up.
/// </summary>
sealed class DirectLogin : IPatchReporter
{
    readonly HeadlessWebUI headlessUI = new();
    Exception? error;

    public IEnumerator<object?> Run()
    {
        var previousUI = WebRequest2.UI;

        // No screen is open yet that could show messages.
        WebRequest2.UI = headlessUI;
        try
        {
            LoginProcessor.Restart();
            var login = LoginProcessor.Instance;
            login.StartLogin();
            yield return WaitUntil(() => login.IsAdvertisePolicy); // The publisher has logged the player in.
            yield return new Patcher { Reporter = this }.StartPatchProcessCo();
            var loading = RoutineTaskManager.AddTask(DependencySetup.Load(problem => error = problem))!;
            yield return WaitUntil(() => loading.IsDone);
            login.IsTablePrepared = true;
            yield return WaitUntil(() => login.IsLoginCompleted);
        }
        finally
        {
            WebRequest2.UI = previousUI;
        }
        PlayerDependencySetup.ConnectNotifications(VL2Util.User, previousUI);
    }

    IEnumerator<object?> WaitUntil(Func<bool> condition)
    {
        while (!condition())
        {
            if (error != null)
                throw error;
            if (headlessUI.Shown is [.., var message])
                throw new InvalidOperationException($"The login ended with {message}.");
            if (LoginProcessor.Instance.IsLoginFailed)
                throw new InvalidOperationException("The server has rejected the login.");
            yield return null;
        }
    }

    void IPatchReporter.OnPatchError(PatchSystem.ErrorType errorType) =>
        error ??= new InvalidOperationException($"The files can't be brought up to date: {errorType}.");

    void IPatchReporter.ShowStartPatchPopup(long downloadBytes, Action<bool> callback) => callback(true);

    void IPatchReporter.OnPatchSuccess() { }

    void IPatchReporter.OnPatchProgress(float progress) { }

    void IPatchReporter.OnPatchMessage(PatchProgressMessageType messageType, int step) { }

    void IPatchReporter.OnPatchComplete() { }
}
