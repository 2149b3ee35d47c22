using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What the player sees when the server refuses.
partial class WebResponseProcessor
{
    /// <summary>What an error leads to, from the least to the gravest.</summary>
    enum Gravity
    {
        Nothing,
        Message,
        Restart,
        Quit,
        Update,
    }

    /// <summary>The server's own choice of messages; set once the tables are loaded.</summary>
    public static ISvcPopupStringsMapper? svcPopupStringsMapper { get; set; }

    /// <summary>Shows the gravest one. Another message would close it, and that counts as its answer.</summary>
    static Gravity ProcessDefaultErrors(IEnumerable<Refused> errors)
    {
        var byGravity = errors
            .Select(static error => (Error: error, Notice: NoticeOf(error)))
            .OrderByDescending(static entry => entry.Notice.Gravity)
            .ToList();
        foreach (var (error, _) in byGravity.Skip(1))
            Debug.LogWarning($"{error.Command} was refused, too: {error.Code} {error.Message}");
        if (byGravity is not [var gravest, ..])
            return Gravity.Nothing;
        gravest.Notice.Show();
        return gravest.Notice.Gravity;
    }

    static (Gravity Gravity, Action Show) NoticeOf(Refused error) =>
        error.Code switch
        {
            _ when svcPopupStringsMapper?.GetPopupStringKey(error.Code) is { Length: > 0 } key => Message(key),
            "SVC.00007" or "SVC.02005" => (Gravity.Nothing, static () => { }),
            "SVC.00010" => (Gravity.Quit, () => ShowDefaultErrorPopup(error, Front.Quit)),
            "SVC.00021" => (Gravity.Update, Front.ShowForcedUpdate),
            "SVC.01003" => Message(
                "NOT_ENOUGH_STAMINA",
                static () => new WebRequest2().getStaminaInfo().LoadingRequest()
            ),
            "SVC.01022" => Message("TRANSFER_WRONG_CODE"),
            "SVC.01032" or "SVC.01033" => Message("NOT_USE_NICKNAME_2"),
            "SVC.01034" => (
                Gravity.Message,
                static () =>
                    Front.ShowMessage(
                        "",
                        StringAccessor.UI.GetText("AREA_IMPOSSIBLE_SELECT_MSG"),
                        closed: static () => new WebRequest2().getRegionCountList().LoadingRequest()
                    )
            ),
            "SVC.01043" => Message(
                "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
                static () => Front.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, forget: 3)
            ),
            "SVC.01044" => (Gravity.Message, static () => Front.ShowToast("no more gift~ T.T")),
            "SVC.05001" => Message(
                error.Command switch
                {
                    WebProtocol.setFriendBreak => "SOCIAL_ALERT_FRIEND_BREAK_EXCEED",
                    WebProtocol.sendFriendRequest or WebProtocol.setFriendAllow => "SOCIAL_ALERT_NO_ROOM",
                    WebProtocol.setTradeEvent => "HX_TRADE_REWARD_EXCEED",
                    _ => "ALERT_COMMON_EXCEED",
                }
            ),
            "SVC.05008" => Message(
                "SOCIAL_ALERT_ALREADY_ALLOWED",
                static () => new WebRequest2().getFriendList().LoadingRequest()
            ),
            "SVC.05009" => Message("SOCIAL_ALERT_ALREADY_CANCELED"),
            "SVC.07001" or "SVC.07002" or "SVC.07003" or "SVC.07004" => Message($"COUPON_FAIL_{error.Code[^1]}"),
            "SVC.07107" => Message("GHOSTPVP_POPUP_TRY_COUNT_EXCEED"),
            "AUTH.00001" or "AUTH.00002" or "AUTH.00003" or "AUTH.00004" or "AUTH.00005" => (
                Gravity.Restart,
                static () => Front.ShowMessage("ERROR_INVALID_TOKEN", Front.Restart)
            ),
            _ => (Gravity.Restart, () => ShowDefaultErrorPopup(error, Front.Restart)),
        };

    static (Gravity, Action) Message(string key, Action? then = null) =>
        (Gravity.Message, () => Front.ShowMessage(key, then));

    /// <summary>Players see the number of the command, and testers all there is to know.</summary>
    static void ShowDefaultErrorPopup(Refused error, Action onClose)
    {
        Front.ClearScreen();
        var text = $"Invalid request... ({(int)error.Command})";
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE)
            text += $"\nProtocol: {error.Command}\nCode: {error.Code}\nMessage: {error.Message}";
        Front.ShowMessage("Network Error", text, closed: onClose);
    }

    /// <summary>An error with which the sender hasn't dealt himself.</summary>
    sealed record Refused(WebProtocol Command, string Code, string Message);
}
