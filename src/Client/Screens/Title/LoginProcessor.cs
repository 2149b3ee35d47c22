using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Takes the game from its start to a player who is logged in, while the boot screen brings the files up to date. What
/// comes of it waits for a screen that tells it.
/// </summary>
public sealed partial class LoginProcessor : Singleton<LoginProcessor>
{
    static Routine? currentLogin; // there is one at a time

    readonly Queue<LoginSuccessContext> queuedSuccesses = [];
    readonly Queue<LoginErrorType> queuedFails = [];

    public LoginProcessor() => RawUserDataManager.Instance.InitializeLoginData();

    enum LoginSuccessType
    {
        LoginSuccess_Normal,
        LoginSuccess_MergeUser,
    }

    /// <summary>Who tells the player how it went.</summary>
    public ILoginReporter? Reporter { get; set; }

    /// <summary>Hears of every step.</summary>
    public Action<PatchProgressMessageType, int>? OnPatchMessageAction { get; set; }

    /// <summary>Whether the publisher is being asked, and may need a push.</summary>
    public Action<bool>? ShowLoginButtonAction { get; set; }

    /// <summary>The player's managers know their tables: her data can come.</summary>
    public bool IsTablePrepared { get; set; }

    public bool IsAppVersionChecked { get; private set; }

    /// <summary>The publisher has answered, and whether she is logged in there.</summary>
    public bool IsHalvexLoginChecked { get; private set; }
    public bool IsAdvertisePolicy { get; private set; }

    /// <summary>It ended early. What the player hasn't been told yet is queued.</summary>
    public bool IsLoginFailed { get; private set; }
    public bool IsLoginCompleted { get; private set; }

    /// <summary>Begins, or begins again: an older login goes no further.</summary>
    public void StartLogin()
    {
        RoutineTaskManager.RemoveTask(currentLogin);
        currentLogin = RoutineTaskManager.AddTask(Login());
    }

    /// <summary>Ends a login under way and forgets how far it was.</summary>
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

    /// <summary>Tells of all failures at once.</summary>
    public void ProcessFailQueue()
    {
        while (ReportNextError()) { }
    }

    /// <summary>From now on, as long as the screen lives, tells of one failure and one success in each frame.</summary>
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

    /// <summary>Both accounts are named where the player has to choose.</summary>
    sealed record LoginSuccessContext(
        LoginSuccessType LoginSuccessType,
        GameAsset? CurrentGameAsset = null,
        GameAsset? OldGameAsset = null
    );
}
