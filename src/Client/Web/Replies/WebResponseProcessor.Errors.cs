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
            .OrderByDescending(static entry => entry.Notice.Severity)
            .ToList();
        if (bySeverity.Count == 0)
            return ErrorSeverity.None;

        foreach (var (error, _) in bySeverity.Skip(1))
            Debug.LogWarning($"The server has also rejected '{error.Command}': {error.Code} {error.Message}");
        var mostSevere = bySeverity[0].Notice;
        mostSevere.Show();
        return mostSevere.Severity;
    }

    /// <summary>Returns the severity of an error, and the action that shows it to the player.</summary>
    static (ErrorSeverity Severity, Action Show) GetErrorNotice(CommandError error) =>
        error.Code switch
        {
            _ when svcPopupStringsMapper?.GetPopupStringKey(error.Code) is { Length: > 0 } key => CreateMessage(key),
            ErrorCodes.NotAvailable or ErrorCodes.Ignored => (ErrorSeverity.None, static () => { }),
            ErrorCodes.QuitRequired => (ErrorSeverity.Quit, () => ShowDefaultErrorPopup(error, UI.Quit)),
            ErrorCodes.UpdateRequired => (ErrorSeverity.Update, UI.ShowForcedUpdate),
            ErrorCodes.NoStamina => CreateMessage(
                "NOT_ENOUGH_STAMINA",
                static () => new WebRequest2().getStaminaInfo().LoadingRequest()
            ),
            ErrorCodes.WrongTransferCode => CreateMessage("TRANSFER_WRONG_CODE"),
            ErrorCodes.InvalidNickname or ErrorCodes.RejectedNickname => CreateMessage("NOT_USE_NICKNAME_2"),
            ErrorCodes.RegionFull => (
                ErrorSeverity.Message,
                static () =>
                    UI.ShowMessage(
                        "",
                        StringAccessor.UI.GetText("AREA_IMPOSSIBLE_SELECT_MSG"),
                        closed: static () => new WebRequest2().getRegionCountList().LoadingRequest()
                    )
            ),
            ErrorCodes.SeasonEnded => CreateMessage(
                "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
                static () => UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, removedSceneCount: 3)
            ),
            ErrorCodes.GiftNotFound => (ErrorSeverity.Message, static () => UI.ShowToast("no more gift~ T.T")),
            ErrorCodes.LimitReached => CreateMessage(
                error.Command switch
                {
                    WebProtocol.setFriendBreak => "SOCIAL_ALERT_FRIEND_BREAK_EXCEED",
                    WebProtocol.sendFriendRequest or WebProtocol.setFriendAllow => "SOCIAL_ALERT_NO_ROOM",
                    WebProtocol.setTradeEvent => "HX_TRADE_REWARD_EXCEED",
                    _ => "ALERT_COMMON_EXCEED",
                }
            ),
            ErrorCodes.AlreadyFriends => CreateMessage(
                "SOCIAL_ALERT_ALREADY_ALLOWED",
                static () => new WebRequest2().getFriendList().LoadingRequest()
            ),
            ErrorCodes.FriendRequestNotFound => CreateMessage("SOCIAL_ALERT_ALREADY_CANCELED"),
            // The last digit of the code selects the message.
            ErrorCodes.UnknownCoupon
            or ErrorCodes.UsedCoupon
            or ErrorCodes.ExpiredCoupon
            or ErrorCodes.ExhaustedCoupon => CreateMessage($"COUPON_FAIL_{error.Code[^1]}"),
            ErrorCodes.NoAttemptsLeft => CreateMessage("GHOSTPVP_POPUP_TRY_COUNT_EXCEED"),
            _ when ErrorCodes.IsLoginError(error.Code) => (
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
        string text = $"Invalid request... ({(int)error.Command})";
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE)
            text += $"\nProtocol: {error.Command}\nCode: {error.Code}\nMessage: {error.Message}";
        UI.ShowMessage("Network Error", text, closed: onClose);
    }

    /// <summary>An error that the caller of the command has not handled itself.</summary>
    sealed record CommandError(WebProtocol Command, string Code, string Message);
}
