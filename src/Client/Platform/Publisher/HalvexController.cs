using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Sends requests to the publisher of this platform, and passes each result to the handler of its request.
/// </summary>
public sealed partial class HalvexController
{
    readonly IPublisher publisher = Platform.Publisher;
    readonly Dictionary<RequestKind, HXEventHandler> handlers = [];

    HalvexController()
    {
        publisher.LoginListener = LoginResult;
        publisher.PayListener = PayResult;
    }

    enum RequestKind
    {
        LOGIN,
        LOGOUT,
        PAY,
        PERMISSION,
    }

    /// <summary>
    /// The controller of the current publisher. A new one is created after a test has replaced the publisher.
    /// </summary>
    public static HalvexController Instance
    {
        get
        {
            if (field?.publisher != Platform.Publisher)
                field = new();
            return field;
        }
    } = null!;

    /// <summary>The user of the last successful login. Not reset by a logout.</summary>
    public HXOnlineUser? User { get; private set; }
    public bool IsLogin { get; private set; }

    /// <summary>
    /// Called with "switch account" or "logout" when the player was logged out without a request of the game.
    /// </summary>
    public Action<string>? LogoutListener { get; set; }

    public static string Device => Platform.Device.Kind;

    public void Login(HXEventHandler handler)
    {
        Debug.Log("#HalvexController : Login-Start");
        handlers[RequestKind.LOGIN] = handler;
        publisher.Login("Login");
    }

    public void Logout(HXEventHandler handler)
    {
        handlers[RequestKind.LOGOUT] = handler;
        publisher.Logout("Logout");
    }

    public void Exit() => publisher.Exit();

    /// <summary>Returns the URL of the publisher's page from which new versions can be downloaded.</summary>
    public static string GetUpdateURL() =>
        $"{VL2Settings.DownloadPageUrl}/appdownload?channelid={HalvexUtil.ChannelId}&subchannelid={HalvexUtil.SubChannelId}";

    public bool IsCenterExist() => publisher.GetData("isUserCenterExist", "") == "YES";

    public void ShowCenter()
    {
        if (IsCenterExist())
            publisher.SetData("userCenter", "");
    }

    public void ShowFloatView(bool show) => publisher.SetData(show ? "showFloatView" : "hideFloatView", "");

    /// <summary>Returns the permissions that the user has not granted.</summary>
    public static Constants.Android.Permission[] HasPermissions(
        IEnumerable<Constants.Android.Permission> permissions
    ) => [.. permissions.Where(static permission => !PermissionHelper.HasPermission(permission))];

    public void GrantPermissions(IEnumerable<Constants.Android.Permission> permissions, HXEventHandler handler)
    {
        handlers[RequestKind.PERMISSION] = handler;
        PermissionHelper.GrantPermissions(
            permissions,
            areGranted => InvokeHandler(RequestKind.PERMISSION, areGranted, "")
        );
    }

    void LoginResult(string text)
    {
        if (ParseJson(text) is not { } json)
            return;
        string result = HXOnlineUser.GetText(json, "result");
        // Log nothing else, because the text contains the player's token.
        Debug.Log($"#HalvexController : LoginResult - {result}");
        switch (result)
        {
            case "1" when HXOnlineUser.Read(json) is { } user:
                User = user;
                IsLogin = true;
                UpdateDataToHalvex(HalvexSDK.SetDataKEY.submitLogin, user.ChannelUserId);
                InvokeHandler(RequestKind.LOGIN, success: true, text);
                break;
            case "1" or "2": // A successful login without a user counts as failed, too.
                IsLogin = false;
                InvokeHandler(RequestKind.LOGIN, success: false, text);
                break;
            case "0":
                IsLogin = false;
                if (InvokeHandler(RequestKind.LOGOUT, success: true, text))
                    break;
                bool switchesAccount = HXOnlineUser.GetText(json, "customParams") == "switchAccount";
                OnLogout(switchesAccount ? "switch account" : "logout");
                break;
        }
    }

    void OnLogout(string msg)
    {
        Debug.Log($"#HalvexController OnLogout : {msg}");
        LogoutListener?.Invoke(msg);
    }

    /// <summary>Removes the handler of a request and calls it. Returns false if there is none.</summary>
    bool InvokeHandler(RequestKind request, bool success, string msg)
    {
        if (!handlers.Remove(request, out var handler))
            return false;
        if (success)
            handler.Success?.Invoke(msg, handler.CustomData);
        else
            handler.Failed?.Invoke(msg, "");
        return true;
    }

    /// <summary>Returns null if the text is not valid JSON.</summary>
    static JsonElement? ParseJson(string text)
    {
        try
        {
            return JsonDocument.Parse(text).RootElement;
        }
        catch (JsonException)
        {
            Debug.LogError("The publisher's result was ignored, because it is not valid JSON.");
            return null;
        }
    }
}

/// <summary>
/// The callbacks of a request to the publisher. Both receive the text of the result. If the request has succeeded, the
/// second argument is <see cref="CustomData"/>, otherwise it is empty.
/// </summary>
public sealed record HXEventHandler(Action<string, string>? Success, Action<string, string>? Failed)
{
    /// <summary>Data of the game that belongs to the request, such as the order of a payment.</summary>
    public string CustomData { get; set; } = "";
}
