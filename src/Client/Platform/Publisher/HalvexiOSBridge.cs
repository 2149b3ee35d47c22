using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Sends requests to the publisher's plug-in for iOS, and passes each result to the listener of its request. The
/// results are texts whose fields are separated by "|||".
/// </summary>
public sealed class HalvexiOSBridge(IHalvexiOSPlugin plugin)
{
    // Reasons for failures, as the plug-in sends them.
    const string NotReady = "初始化未完成";
    const string AgreementRejected = "用户拒绝协议";
    const string NotVerified = "用户还未实名认证";

    readonly Dictionary<RequestKind, Listener> listeners = [];

    enum RequestKind
    {
        LOGIN,
        LOGOUT,
        PAY,
    }

    public static HalvexiOSBridge Instance { get; } = new(new NullHalvexiOSPlugin());

    public void Login(Action<string>? success, Action<string>? failed)
    {
        listeners[RequestKind.LOGIN] = new(success, failed);
        plugin.Login();
    }

    /// <summary>Sets the callback for logouts. It stays registered after the first one.</summary>
    public void LogoutListener(Action<string>? success) => listeners[RequestKind.LOGOUT] = new(success, Failed: null);

    public void Purchase(PartnerPayInfoHelper payInfo, Action<string>? success, Action<string>? failed)
    {
        listeners[RequestKind.PAY] = new(success, failed);
        plugin.Purchase(payInfo.ToString());
    }

    public void ShowFloatView(bool show)
    {
        Debug.Log($"#HalvexIOSBridge - ShowFloatView : {show}");
        if (show)
            plugin.ShowFloatingWindow();
        else
            plugin.HideFloatingWindow();
    }

    /// <summary>Handles an event of the plug-in. Unknown and incomplete ones are ignored.</summary>
    public void OnEvent(string result)
    {
        string[] fields = result.Split(HalvexSDK.Separator);
        // Log nothing else, because the text may contain the player's token.
        Debug.Log($"#HalvexIOSBridge - ONEVENT : {fields[0]}");
        switch (fields)
        {
            case ["LOGINSUCCESS", var id, var name, var token, ..]:
                TakeListener(RequestKind.LOGIN)?.Success?.Invoke(string.Join(HalvexSDK.Separator, id, name, token));
                break;
            case ["LOGINFAILED"] or ["LOGINFAILED", NotReady, ..]:
                TakeListener(RequestKind.LOGIN)?.Failed?.Invoke(fields[0]);
                break;
            case ["LOGINFAILED", AgreementRejected, ..] or ["LOGINUICLOSED", ..]:
                TakeListener(RequestKind.LOGIN); // The player has canceled the login, so no message is shown.
                break;
            case ["LOGOUT", var message, ..]:
                listeners.GetValueOrDefault(RequestKind.LOGOUT)?.Success?.Invoke(message);
                break;
            case ["PAYSUCCESS", ..]:
                TakeListener(RequestKind.PAY)?.Success?.Invoke(fields[0]);
                break;
            case ["PAYFAILED", ..]:
                string reason = fields.ElementAtOrDefault(1) ?? "";
                var code =
                    reason == NotVerified ? HalvexSDK.eResaonCode.PAY_FAIL_AUTHERROR : HalvexSDK.eResaonCode.NONE;
                TakeListener(RequestKind.PAY)?.Failed?.Invoke(HalvexController.CreateFailure(code, reason));
                break;
        }
    }

    /// <summary>Removes and returns the listener of a request, or returns null if there is none.</summary>
    Listener? TakeListener(RequestKind request) => listeners.Remove(request, out var listener) ? listener : null;

    sealed record Listener(Action<string>? Success, Action<string>? Failed);
}

// The login on iOS.
partial class HalvexController
{
    /// <summary>Logs in on iOS, and handles the result like one of the other platforms.</summary>
    public void StartIOSLogin(HalvexiOSBridge bridge)
    {
        Debug.Log("#HalvexController : Login");
        bridge.Login(text => LoginResult(ParseIOSLogin(text)), _ => LoginResult(ParseIOSLogin("")));
    }

    /// <summary>
    /// Converts the ID, name and token of a user, separated by "|||", to the JSON format of the other platforms. The
    /// result is a failed login if one of them is missing.
    /// </summary>
    internal static string ParseIOSLogin(string text)
    {
        if (text.Split(HalvexSDK.Separator) is not [var id, var username, var token, ..])
            return """{"result":"2"}""";
        var user = new
        {
            id,
            username,
            token,
        };
        return Json.Write(new { result = "1", userinfo = user });
    }
}
