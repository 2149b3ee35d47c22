using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Shows the errors that the server reports.
partial class WebResponseProcessor
{
    /// <summary>The consequence of an error, from the least to the most severe one.</summary>
    enum ErrorSeverity
    {
        None,
        Message,
        Restart,
        Quit,
        Update,
    }

    /// <summary>
    /// Finds messages for error codes in the tables. They take precedence over the built-in ones. Null until the tables
    /// are loaded.
    /// </summary>
    public static ISvcPopupStringsMapper? svcPopupStringsMapper { get; set; }

    /// <summary>
    /// Shows the most severe error and logs the others. Further messages could close the first one, which would have
    /// the same effect as its button. Returns the severity of the error, or the lowest one if there are no errors.
    /// </summary>
    static ErrorSeverity ProcessDefaultErrors(IEnumerable<CommandError> errors)
    {
        var bySeverity = errors
            .Select(static error => (Error: error, Notice: GetErrorNotice(error)))
            .OrderByDescending(static entry => entry.Notice.Gravity)
            .ToList();
        foreach (var (error, _) in bySeverity.Skip(1))
            Debug.LogWarning($"{error.Command} was refused, too: {error.Code} {error.Message}");
        if (bySeverity is not [var gravest, ..])
            return ErrorSeverity.None;
        gravest.Notice.Show();
        return gravest.Notice.Gravity;
    }

    /// <summary>Returns the severity of an error, and the action that shows it to the player.</summary>
    static (ErrorSeverity Gravity, Action Show) GetErrorNotice(CommandError error) =>
        error.Code switch
        {
            _ when svcPopupStringsMapper?.GetPopupStringKey(error.Code) is { Length: > 0 } key => CreateMessage(key),
            "SVC.00007" or "SVC.02005" => (ErrorSeverity.None, static () => { }),
            "SVC.00010" => (ErrorSeverity.Quit, () => ShowDefaultErrorPopup(error, UI.Quit)),
            "SVC.00021" => (ErrorSeverity.Update, UI.ShowForcedUpdate),
            "SVC.01003" => CreateMessage(
                "NOT_ENOUGH_STAMINA",
                static () => new WebRequest2().getStaminaInfo().LoadingRequest()
            ),
            "SVC.01022" => CreateMessage("TRANSFER_WRONG_CODE"),
            "SVC.01032" or "SVC.01033" => CreateMessage("NOT_USE_NICKNAME_2"),
            "SVC.01034" => (
                ErrorSeverity.Message,
                static () =>
                    UI.ShowMessage(
                        "",
                        StringAccessor.UI.GetText("AREA_IMPOSSIBLE_SELECT_MSG"),
                        closed: static () => new WebRequest2().getRegionCountList().LoadingRequest()
                    )
            ),
            "SVC.01043" => CreateMessage(
                "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
                static () => UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, removedSceneCount: 3)
            ),
            "SVC.01044" => (ErrorSeverity.Message, static () => UI.ShowToast("no more gift~ T.T")),
            "SVC.05001" => CreateMessage(
                error.Command switch
                {
                    WebProtocol.setFriendBreak => "SOCIAL_ALERT_FRIEND_BREAK_EXCEED",
                    WebProtocol.sendFriendRequest or WebProtocol.setFriendAllow => "SOCIAL_ALERT_NO_ROOM",
                    WebProtocol.setTradeEvent => "HX_TRADE_REWARD_EXCEED",
                    _ => "ALERT_COMMON_EXCEED",
                }
            ),
            "SVC.05008" => CreateMessage(
                "SOCIAL_ALERT_ALREADY_ALLOWED",
                static () => new WebRequest2().getFriendList().LoadingRequest()
            ),
            "SVC.05009" => CreateMessage("SOCIAL_ALERT_ALREADY_CANCELED"),
            "SVC.07001" or "SVC.07002" or "SVC.07003" or "SVC.07004" => CreateMessage($"COUPON_FAIL_{error.Code[^1]}"),
            "SVC.07107" => CreateMessage("GHOSTPVP_POPUP_TRY_COUNT_EXCEED"),
            "AUTH.00001" or "AUTH.00002" or "AUTH.00003" or "AUTH.00004" or "AUTH.00005" => (
                ErrorSeverity.Restart,
                static () => UI.ShowMessage("ERROR_INVALID_TOKEN", UI.Restart)
            ),
            _ => (ErrorSeverity.Restart, () => ShowDefaultErrorPopup(error, UI.Restart)),
        };

    static (ErrorSeverity, Action) CreateMessage(string key, Action? closed = null) =>
        (ErrorSeverity.Message, () => UI.ShowMessage(key, closed));

    /// <summary>
    /// Shows an error that has no message of its own. The message contains the ID of the command and, except on the
    /// live server, all details of the error.
    /// </summary>
    static void ShowDefaultErrorPopup(CommandError error, Action onClose)
    {
        UI.ClearScreen();
        var text = $"Invalid request... ({(int)error.Command})";
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE)
            text += $"\nProtocol: {error.Command}\nCode: {error.Code}\nMessage: {error.Message}";
        UI.ShowMessage("Network Error", text, closed: onClose);
    }

    /// <summary>An error that the caller of the command has not handled itself.</summary>
    sealed record CommandError(WebProtocol Command, string Code, string Message);
}
