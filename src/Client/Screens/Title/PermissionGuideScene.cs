using Orrik.Foundation;
using Orrik.Host;
using static Velmora.Constants.Android.Permission;

namespace Velmora;

/// <summary>Requests the permissions that the game needs from the device.</summary>
[Scene(GameDefine.ENUM_SCENE_PERMISSIONGUIDE)]
public sealed class PermissionGuideScene : SceneVL2<PermissionGuideSceneConfig>;

/// <summary>Continues immediately if the game already has all permissions.</summary>
public sealed partial class PermissionGuideSceneConfig : SceneHostConfig
{
    const string DenyCountKey = "PERMISSION_DENY_COUNT";

    /// <summary>Preference that skips the message about the settings. The game itself never sets it.</summary>
    const string GuideKey = "PERMISSION_GUIDE";

    /// <summary>The last API level on which apps receive all permissions automatically.</summary>
    const int LastLevelWithAutomaticPermissions = 22;

    static readonly Constants.Android.Permission[] PERMISSIONS =
    [
        WRITE_EXTERNAL_STORAGE,
        READ_EXTERNAL_STORAGE,
        READ_PHONE_STATE,
    ];

    /// <summary>How often the player has denied the permissions, including previous starts of the game.</summary>
    static int DenyCount
    {
        get => Platform.Preferences.GetInt(DenyCountKey);
        set
        {
            Platform.Preferences.SetInt(DenyCountKey, value);
            Platform.Preferences.Flush();
        }
    }

    public override void OnStart()
    {
        if (
            GetSDKLevel() <= LastLevelWithAutomaticPermissions
            || SDKManager.GetInstance().CheckPermissions(PERMISSIONS)
        )
        {
            OpenNextScene();
            return;
        }
        card.SetActive(true);
        OnClickNext();
    }

    /// <summary>Passes the back action on to open popups only, because there is no previous scene.</summary>
    public override bool OnPressedBackButton() => ScenePopupTrack.OnBack();

    public static int GetSDKLevel()
    {
        Debug.Log($"SDK version: {AndroidVersion.SDK_INT}");
        return AndroidVersion.SDK_INT;
    }

    /// <summary>
    /// Requests the permissions. If the player has denied them before, first explains why they are necessary.
    /// </summary>
    public void OnClickNext()
    {
        if (DenyCount < 1)
            RequestPermission();
        else
            Confirm("PERMISSION_REQUEST_NOTICE", RequestPermission, ShowGameExit);
    }

    /// <summary>
    /// Requests the permissions. If the player denies them, restarts the game the first time and quits it afterwards.
    /// </summary>
    public void RequestPermission() =>
        SDKManager
            .GetInstance()
            .GrantPermissions(
                PERMISSIONS,
                static _ => OpenNextScene(),
                _ =>
                {
                    DenyCount++;
                    if (DenyCount == 1)
                        ShowGameRestart();
                    else
                        ShowGameExit();
                }
            );

    /// <summary>
    /// Continues without the permissions, after a message that offers to open the settings of the system.
    /// </summary>
    public void OpenLoadingScene()
    {
        if (Platform.Preferences.GetInt(GuideKey) != 0)
            OpenNextScene();
        else
            Confirm("ALERT_MARSHMALLOW_TYPE_B", PermissionHelper.OpenSettings, OpenNextScene);
    }

    public static void ShowGameRestart() => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);

    public void ShowGameExit() =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx("PERMISSION_DENY_APP_QUIT", static _ => Platform.Device.Quit())
        );

    void Confirm(string popupKey, Action accepted, Action declined) =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                popupKey,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        accepted();
                    else
                        declined();
                }
            )
        );

    static void OpenNextScene() => SceneManager.OpenScene(GameDefine.ENUM_SCENE_LOADING, isUpdateGC: true);
}
