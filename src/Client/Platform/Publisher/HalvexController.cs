using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Talks with the publisher of this machine: sends what the game wants, and hands each answer to whoever waits for it.
/// </summary>
public sealed partial class HalvexController
{
    readonly IPublisher publisher = Platform.Publisher;
    readonly Dictionary<RequestKind, HXEventHandler> handlers = [];

    HalvexController()
    {
        publisher.LoginListener = LoginResult;
        publisher.PayListener = PayResult;
        publisher.ExitListener = static _ => { };
    }

    enum RequestKind
    {
        LOGIN,
        LOGOUT,
        PAY,
        PERMISSION,
    }

    /// <summary>One for each publisher: tests put others in its place.</summary>
    public static HalvexController Instance
    {
        get => field?.publisher == Platform.Publisher ? field : field = new();
    } = null!;

    /// <summary>Whom the last login named.</summary>
    public HXOnlineUser? User { get; private set; }
    public bool IsLogin { get; private set; }

    /// <summary>Hears that the publisher has ended the login by itself: "switch account" or "logout".</summary>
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

    /// <summary>The publisher's page for new versions.</summary>
    public static string GetUpdateURL() =>
        $"{VL2Settings.DownloadPageUrl}/appdownload?channelid={HalvexUtil.ChannelId}&subchannelid={HalvexUtil.SubChannelId}";

    public bool IsCenterExist() => publisher.GetData("isUserCenterExist", "") == "YES";

    public void ShowCenter()
    {
        if (IsCenterExist())
            publisher.SetData("userCenter", "");
    }

    public void ShowFloatView(bool show) => publisher.SetData(show ? "showFloatView" : "hideFloatView", "");

    /// <summary>Those that the player hasn't given.</summary>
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
        var result = HXOnlineUser.GetText(json, "result");
        Debug.Log($"#HalvexController : LoginResult - {result}"); // the rest holds the player's token
        switch (result)
        {
            case "1" when HXOnlineUser.Read(json) is { } user:
                (User, IsLogin) = (user, true);
                UpdateDataToHalvex(HalvexSDK.SetDataKEY.submitLogin, user.ChannelUserId);
                InvokeHandler(RequestKind.LOGIN, true, text);
                break;
            case "1" or "2": // a login that names nobody has failed, too
                IsLogin = false;
                InvokeHandler(RequestKind.LOGIN, false, text);
                break;
            case "0":
                IsLogin = false;
                if (!InvokeHandler(RequestKind.LOGOUT, true, text))
                    OnLogout(
                        HXOnlineUser.GetText(json, "customParams") == "switchAccount" ? "switch account" : "logout"
                    );
                break;
        }
    }

    void OnLogout(string msg)
    {
        Debug.Log($"#HalvexController OnLogout : {msg}");
        LogoutListener?.Invoke(msg);
    }

    /// <summary>Tells who waits, once. False when nobody does.</summary>
    bool InvokeHandler(RequestKind request, bool success, string msg)
    {
        if (!handlers.Remove(request, out var handler))
            return false;
        (success ? handler.Success : handler.Failed)?.Invoke(msg, success ? handler.CustomData : "");
        return true;
    }

    static JsonElement? ParseJson(string text)
    {
        try
        {
            return JsonDocument.Parse(text).RootElement;
        }
        catch (JsonException)
        {
            Debug.LogError("The publisher's answer can't be read.");
            return null;
        }
    }
}

/// <summary>
/// Who waits for an answer of the publisher. Both hear its text, and what the game has added to the question.
/// </summary>
public sealed record HXEventHandler(Action<string, string>? Success, Action<string, string>? Failed)
{
    public string CustomData { get; set; } = "";
}
