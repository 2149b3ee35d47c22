using Orrik.Host;

namespace Velmora;

/// <summary>Checks and requests the permissions that the user of a phone can deny.</summary>
public static class PermissionHelper
{
    public static bool HasPermission(Constants.Android.Permission permission) =>
        Platform.Device.HasPermission(GetSystemName(permission));

    public static void GrantPermissions(IEnumerable<Constants.Android.Permission> permissions, Action<bool> callback) =>
        Platform.Device.RequestPermissions([.. permissions.Select(GetSystemName)], callback);

    public static void OpenSettings() => Platform.Device.OpenSettings();

    static string GetSystemName(Constants.Android.Permission permission) => $"android.permission.{permission}";
}

/// <summary>Identifies the store from which the game was installed.</summary>
public static class HalvexUtil
{
    public const string ChannelId = "local";
    public const int SubChannelId = 0;
}
