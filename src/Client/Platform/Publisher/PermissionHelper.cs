using Orrik.Host;

namespace Velmora;

/// <summary>Asks the machine for the permissions that a phone's owner can refuse.</summary>
public static class PermissionHelper
{
    public static bool HasPermission(Constants.Android.Permission permission) =>
        Platform.Device.HasPermission(GetSystemName(permission));

    public static void GrantPermissions(IEnumerable<Constants.Android.Permission> permissions, Action<bool> callback) =>
        Platform.Device.RequestPermissions([.. permissions.Select(GetSystemName)], callback);

    public static void OpenSettings() => Platform.Device.OpenSettings();

    static string GetSystemName(Constants.Android.Permission permission) => $"android.permission.{permission}";
}

/// <summary>Through which shop the game came to this machine.</summary>
public static class HalvexUtil
{
    public const string ChannelId = "local";
    public const int SubChannelId = 0;
}
