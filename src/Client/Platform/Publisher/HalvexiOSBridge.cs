using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Talks with the publisher on the other phones. Its plug-in answers with texts whose fields stand between "|||".
/// </summary>
public sealed class HalvexiOSBridge(IHalvexiOSPlugin plugin)
{
    const string NotReady = "初始化未完成";
    const string AgreementRejected = "用户拒绝协议";
    const string NotVerified = "用户还未实名认证";

    readonly Dictionary<RequestKind, Listener> handlers = [];

    enum RequestKind
    {
        LOGIN,
        LOGOUT,
        PAY,
    }

    public static HalvexiOSBridge Instance { get; } = new(new NullHalvexiOSPlugin());

    public void Login(Action<string>? success, Action<string>? failed)
    {
        handlers[RequestKind.LOGIN] = new(success, failed);
        plugin.Login();
    }

    /// <summary>Hears of every logout from now on.</summary>
    public void LogoutListener(Action<string>? success) => handlers[RequestKind.LOGOUT] = new(success, null);

    public void Purchase(PartnerPayInfoHelper payInfo, Action<string>? success, Action<string>? failed)
    {
        handlers[RequestKind.PAY] = new(success, failed);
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

    /// <summary>The plug-in tells something. What it doesn't tell whole counts for nothing.</summary>
    public void OnEvent(string result)
    {
        string[] fields = result.Split(HalvexSDK.Separator);
        Debug.Log($"#HalvexIOSBridge - ONEVENT : {fields[0]}"); // the rest may hold the player's token
        switch (fields)
        {
            case ["LOGINSUCCESS", var id, var name, var token, ..]:
                TakeListener(RequestKind.LOGIN)?.Success?.Invoke(string.Join(HalvexSDK.Separator, id, name, token));
                break;
            case ["LOGINFAILED"] or ["LOGINFAILED", NotReady, ..]:
                TakeListener(RequestKind.LOGIN)?.Failed?.Invoke(fields[0]);
                break;
            case ["LOGINFAILED", AgreementRejected, ..] or ["LOGINUICLOSED", ..]:
                TakeListener(RequestKind.LOGIN); // the player went away herself: there is nothing to tell her
                break;
            case ["LOGOUT", var message, ..]:
                handlers.GetValueOrDefault(RequestKind.LOGOUT)?.Success?.Invoke(message);
                break;
            case ["PAYSUCCESS", ..]:
                TakeListener(RequestKind.PAY)?.Success?.Invoke(fields[0]);
                break;
            case ["PAYFAILED", ..]:
                string reason = fields.ElementAtOrDefault(1) ?? "";
                TakeListener(RequestKind.PAY)
                    ?.Failed?.Invoke(
                        HalvexController.CreateFailure(
                            reason == NotVerified
                                ? HalvexSDK.eResaonCode.PAY_FAIL_AUTHERROR
                                : HalvexSDK.eResaonCode.NONE,
                            reason
                        )
                    );
                break;
        }
    }

    /// <summary>Who waits for this, once.</summary>
    Listener? TakeListener(RequestKind request) => handlers.Remove(request, out var listener) ? listener : null;

    sealed record Listener(Action<string>? Success, Action<string>? Failed);
}

partial class HalvexController
{
    /// <summary>Logs in on the other phones, and takes the answer as if it came from here.</summary>
    public void StartIOSLogin(HalvexiOSBridge bridge)
    {
        Debug.Log("#HalvexController : Login");
        bridge.Login(text => LoginResult(ParseIOSLogin(text)), _ => LoginResult(ParseIOSLogin("")));
    }

    /// <summary>Number, name and token of the user; with less than that the login has failed.</summary>
    internal static string ParseIOSLogin(string text) =>
        text.Split(HalvexSDK.Separator) is [var id, var username, var token, ..]
            ? Json.Write(
                new
                {
                    result = "1",
                    userinfo = new
                    {
                        id,
                        username,
                        token,
                    },
                }
            )
            : """{"result":"2"}""";
}
