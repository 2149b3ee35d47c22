namespace Velmora;

/// <summary>Why a login came to nothing.</summary>
public enum LoginErrorType
{
    LoginFail_GeneralFailure,
    LoginFail_TemporaryBannedUser,
    LoginFail_PermanentBannedUser,
}

/// <summary>The screen that tells the player how the login went.</summary>
public interface ILoginReporter
{
    void OnLoginError(LoginErrorType errorType);

    /// <summary>The player has two accounts, and keeps one.</summary>
    void OnMergeUser(GameAsset current, GameAsset old);
    void OnLoginComplete();
}
