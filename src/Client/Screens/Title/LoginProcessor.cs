using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Logs the player in while the boot screen updates the files. The result is queued until a screen can show it.
/// </summary>
public sealed partial class LoginProcessor : Singleton<LoginProcessor>
{
    // Shared by all instances, because only one login runs at a time.
    static Routine? currentLogin;

    readonly Queue<LoginSuccessContext> queuedSuccesses = [];
    readonly Queue<LoginErrorType> queuedFails = [];

    public LoginProcessor() => RawUserDataManager.Instance.InitializeLoginData();

    enum LoginSuccessType
    {
        LoginSuccess_Normal,
        LoginSuccess_MergeUser,
    }

    /// <summary>Informs the player about the result. Results are queued while this is null.</summary>
    public ILoginReporter? Reporter { get; set; }

    /// <summary>Called with the number of a step when it begins.</summary>
    public Action<PatchProgressMessageType, int>? OnPatchMessageAction { get; set; }

    /// <summary>
    /// Called with true when the publisher is asked to log the player in, and with false when this was successful. In
    /// between, a button should let the player restart the login.
    /// </summary>
    public Action<bool>? ShowLoginButtonAction { get; set; }

    /// <summary>Whether the player's managers are initialized. The player's data is only loaded afterwards.</summary>
    public bool IsTablePrepared { get; set; }

    public bool IsAppVersionChecked { get; private set; }

    /// <summary>Whether the publisher has answered the request to log the player in.</summary>
    public bool IsHalvexLoginChecked { get; private set; }

    /// <summary>Whether the publisher has logged the player in.</summary>
    public bool IsAdvertisePolicy { get; private set; }

    /// <summary>Whether the login has ended with an error. The message for the player may still be queued.</summary>
    public bool IsLoginFailed { get; private set; }
    public bool IsLoginCompleted { get; private set; }

    /// <summary>Starts the login. Stops a previous one that is still running.</summary>
    public void StartLogin()
    {
        RoutineTaskManager.RemoveTask(currentLogin);
        currentLogin = RoutineTaskManager.AddTask(Login());
    }

    /// <summary>Stops a running login and resets the state of all steps.</summary>
    public static new void Restart()
    {
        RoutineTaskManager.RemoveTask(currentLogin);
        currentLogin = null;
        Singleton<LoginProcessor>.Restart();
    }

    public void Fail(LoginErrorType errorType)
    {
        Debug.Log("LOGIN FAIL");
        IsLoginFailed = true;
        queuedFails.Enqueue(errorType);
    }

    /// <summary>Reports all queued errors to the player.</summary>
    public void ProcessFailQueue()
    {
        while (ReportNextError()) { }
    }

    /// <summary>
    /// Reports up to one queued error and one queued success per frame, as long as the component exists.
    /// </summary>
    public void StartQueueLoop(Component host) => host.Run(ProcessQueue());

    IEnumerator<object?> ProcessQueue()
    {
        while (true)
        {
            ReportNextError();
            ReportNextSuccess();
            yield return null;
        }
    }

    bool ReportNextError()
    {
        if (Reporter == null || !queuedFails.TryDequeue(out var error))
            return false;
        Debug.Log("LOGIN FAIL HANDLER");
        Reporter.OnLoginError(error);
        return true;
    }

    void ReportNextSuccess()
    {
        if (Reporter == null || !queuedSuccesses.TryDequeue(out var success))
            return;
        Debug.Log("LOGIN SUCCESS HANDLER");
        if (success.LoginSuccessType == LoginSuccessType.LoginSuccess_MergeUser)
            Reporter.OnMergeUser(success.CurrentGameAsset!, success.OldGameAsset!);
        else
            Reporter.OnLoginComplete();
    }

    /// <summary>
    /// The result of a successful login. Contains two accounts if the player has to choose one of them.
    /// </summary>
    sealed record LoginSuccessContext(
        LoginSuccessType LoginSuccessType,
        GameAsset? CurrentGameAsset = null,
        GameAsset? OldGameAsset = null
    );
}
