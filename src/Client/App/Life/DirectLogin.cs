/*
 * Takes the login through its steps without a screen: advertising policy, patch, tables,
 * completion. Run is a routine that pauses in Await between the steps. Failures reach it by three
 * ways: the error field, messages caught by the silent front, and the login's own flag. Await
 * turns them into exceptions, which end Run.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Logs in, updates the files and fills the account without any screen, for a start straight into a scene. Whatever
/// goes wrong ends that start.
/// </summary>
sealed class DirectLogin : IPatchReporter
{
    readonly HeadlessFront front = new();
    Exception? error;

    public IEnumerator<object?> Run()
    {
        // Kept so that the finally block can put it back, also when Await throws.
        var screens = WebRequest2.Front;
        WebRequest2.Front = front; // no screen could show a message yet
        try
        {
            LoginProcessor.Restart();
            var login = LoginProcessor.Instance;
            login.StartLogin();
            yield return Await(() => login.IsAdvertisePolicy);
            // A patch error doesn't throw here. OnPatchError only keeps it, and the Await below
            // throws it if the tables aren't loaded by then.
            yield return new Patcher { Reporter = this }.StartPatchProcessCo();
            var loading = RoutineTaskManager.AddTask(GameWiring.Load(problem => error = problem))!;
            yield return Await(() => loading.Done);
            login.IsTablePrepared = true;
            yield return Await(() => login.IsLoginCompleted);
        }
        finally
        {
            WebRequest2.Front = screens;
        }
        // Reached only after a completed login; the notices get the real front, not the silent
        // one.
        PlayerWiring.WireNotices(VL2Util.User, screens);
    }

    /// <summary>
    /// Waits frame by frame until the condition holds. The condition is tested before the failures,
    /// so a step that is already done passes without a pause, even if an error has been kept.
    /// </summary>
    IEnumerator<object?> Await(Func<bool> isSo)
    {
        while (!isSo())
        {
            if (error != null)
                throw error;
            // Matches only a non-empty list and takes its last message.
            if (front.Shown is [.., var message])
                throw new InvalidOperationException($"The login ended with {message}.");
            if (LoginProcessor.Instance.IsLoginFailed)
                throw new InvalidOperationException("The server refuses the login.");
            yield return null;
        }
    }

    /// <summary>
    /// The first error stays, as later ones are often only its results.
    /// </summary>
    void IPatchReporter.OnPatchError(PatchSystem.ErrorType errorType) =>
        error ??= new InvalidOperationException($"The files can't be brought up to date: {errorType}.");

    /// <summary>
    /// Agrees to a download of whatever size, since nobody can be asked.
    /// </summary>
    void IPatchReporter.ShowStartPatchPopup(long downloadBytes, Action<bool> callback) => callback(true);

    void IPatchReporter.OnPatchSuccess() { }

    void IPatchReporter.OnPatchProgress(float progress) { }

    void IPatchReporter.OnPatchMessage(PatchProgressMessageType messageType, int step) { }

    void IPatchReporter.OnPatchComplete() { }
}
