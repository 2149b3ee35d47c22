using Velmora.Data;

namespace Velmora;

/// <summary>The reasons for which a login can fail.</summary>
public enum LoginErrorType
{
    LoginFail_GeneralFailure,
    LoginFail_TemporaryBannedUser,
    LoginFail_PermanentBannedUser,
}

/// <summary>Informs the player about the result of a login.</summary>
public interface ILoginReporter
{
    void OnLoginError(LoginErrorType errorType);

    /// <summary>Called if the player has two accounts and has to choose one of them.</summary>
    void OnMergeUser(GameAsset current, GameAsset old);
    void OnLoginComplete();
}
