using Orrik.Host;

namespace Velmora;

/// <summary>Asks the machine for the permissions that a phone's owner can refuse.</summary>
public static class PermissionHelper
{
    public static bool HasPermission(Constants.Android.Permission permission) =>
        Machine.Device.HasPermission(NameOf(permission));

    public static void GrantPermissions(IEnumerable<Constants.Android.Permission> permissions, Action<bool> answer) =>
        Machine.Device.AskPermissions([.. permissions.Select(NameOf)], answer);

    public static void OpenSettings() => Machine.Device.OpenSettings();

    static string NameOf(Constants.Android.Permission permission) => $"android.permission.{permission}";
}

/// <summary>Through which shop the game came to this machine.</summary>
public static class HalvexUtil
{
    public const string ChannelId = "local";
    public const int SubChannelId = 0;
}
