using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What the player sees when the server refuses.
partial class WebResponseProcessor
{
    /// <summary>The server's own choice of messages; set once the tables are loaded.</summary>
    public static ISvcPopupStringsMapper? svcPopupStringsMapper { get; set; }

    /// <summary>False where the player sees nothing of it.</summary>
    static bool ProcessDefaultError(WebProtocol command, string code, string message)
    {
        if (svcPopupStringsMapper?.GetPopupStringKey(code) is { Length: > 0 } key)
        {
            Front.ShowMessage(key);
            return true;
        }
        switch (code)
        {
            case "SVC.00007" or "SVC.02005":
                return false;
            case "SVC.00010":
                ShowDefaultErrorPopup(command, code, message, Front.Quit);
                break;
            case "SVC.00021":
                Front.ShowForcedUpdate();
                break;
            case "SVC.01003":
                Front.ShowMessage("NOT_ENOUGH_STAMINA", static () => new WebRequest2().getStaminaInfo().LoadingRequest());
                break;
            case "SVC.01034":
                Front.ShowMessage("", StringAccessor.UI.GetText("AREA_IMPOSSIBLE_SELECT_MSG"), closed: static () => new WebRequest2().getRegionCountList().LoadingRequest());
                break;
            case "SVC.01043":
                Front.ShowMessage("ADVENTURE_SEASON_JUST_CLOSE_NOTICE", static () => Front.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, forget: 3));
                break;
            case "SVC.01044":
                Front.ShowToast("no more gift~ T.T");
                break;
            case "SVC.05008":
                Front.ShowMessage("SOCIAL_ALERT_ALREADY_ALLOWED", static () => new WebRequest2().getFriendList().LoadingRequest());
                break;
            case "AUTH.00001" or "AUTH.00002" or "AUTH.00003" or "AUTH.00004" or "AUTH.00005":
                Front.ShowMessage("ERROR_INVALID_TOKEN", Front.Restart);
                break;
            default:
                if (MessageOf(command, code) is { } only) Front.ShowMessage(only);
                else ShowDefaultErrorPopup(command, code, message, Front.Restart);
                break;
        }
        return true;
    }

    /// <summary>Errors that are told and done with.</summary>
    static string? MessageOf(WebProtocol command, string code) => code switch
    {
        "SVC.01022" => "TRANSFER_WRONG_CODE",
        "SVC.01032" or "SVC.01033" => "NOT_USE_NICKNAME_2",
        "SVC.05001" => command switch
        {
            WebProtocol.setFriendBreak => "SOCIAL_ALERT_FRIEND_BREAK_EXCEED",
            WebProtocol.setTradeEvent => "HX_TRADE_REWARD_EXCEED",
            _ => "ALERT_COMMON_EXCEED",
        },
        "SVC.05009" => "SOCIAL_ALERT_ALREADY_CANCELED",
        "SVC.07001" or "SVC.07002" or "SVC.07003" or "SVC.07004" => $"COUPON_FAIL_{code[^1]}",
        "SVC.07107" => "GHOSTPVP_POPUP_TRY_COUNT_EXCEED",
        _ => null,
    };

    /// <summary>Players see the number of the command, and testers all there is to know.</summary>
    static void ShowDefaultErrorPopup(WebProtocol command, string code, string message, Action onClose)
    {
        Front.ClearScreen();
        var text = $"Invalid request... ({(int)command})";
        if (VL2Settings.ServerType != GameDefine.ServerType.LIVE) text += $"\nProtocol: {command}\nCode: {code}\nMessage: {message}";
        Front.ShowMessage("Network Error", text, closed: onClose);
    }
}
