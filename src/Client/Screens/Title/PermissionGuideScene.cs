using Orrik.Foundation;
using Orrik.Host;
using static Velmora.Constants.Android.Permission;

namespace Velmora;

/// <summary>Asks for what the game needs of the machine.</summary>
[Scene(8)]
public sealed class PermissionGuideScene : SceneVL2<PermissionGuideSceneConfig>;

/// <summary>Goes on at once where nothing is missing.</summary>
public sealed partial class PermissionGuideSceneConfig : SceneHostConfig
{
    const string DenyCountKey = "PERMISSION_DENY_COUNT";
    const string GuideKey = "PERMISSION_GUIDE";

    /// <summary>The last version of the system that granted everything by itself.</summary>
    const int LastLevelWithAutomaticPermissions = 22;

    static readonly Constants.Android.Permission[] PERMISSIONS =
    [
        WRITE_EXTERNAL_STORAGE,
        READ_EXTERNAL_STORAGE,
        READ_PHONE_STATE,
    ];

    /// <summary>How often the player said no, over all starts.</summary>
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
        int level = GetSDKLevel();
        if (level <= LastLevelWithAutomaticPermissions || SDKManager.GetInstance().CheckPermissions(PERMISSIONS))
        {
            OpenNextScene();
            return;
        }
        card.SetActive(true);
        OnClickNext();
    }

    /// <summary>There is no scene to go back to, but a question may be open.</summary>
    public override bool OnPressedBackButton() => ScenePopupTrack.OnBack();

    public static int GetSDKLevel()
    {
        Debug.Log($"SDK version: {AndroidVersion.SDK_INT}");
        return AndroidVersion.SDK_INT;
    }

    /// <summary>Who has said no before is told first why it matters.</summary>
    public void OnClickNext()
    {
        if (DenyCount < 1)
            RequestPermission();
        else
            Confirm("PERMISSION_REQUEST_NOTICE", RequestPermission, ShowGameExit);
    }

    /// <summary>The first refusal starts the game again, a later one ends it.</summary>
    public void RequestPermission() =>
        SDKManager
            .GetInstance()
            .GrantPermissions(
                PERMISSIONS,
                static _ => OpenNextScene(),
                _ =>
                {
                    if (++DenyCount == 1)
                        ShowGameRestart();
                    else
                        ShowGameExit();
                }
            );

    /// <summary>Goes on without, but not without a hint to the settings.</summary>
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
                answer => (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK ? accepted : declined)()
            )
        );

    static void OpenNextScene() => SceneManager.OpenScene(GameDefine.ENUM_SCENE_LOADING, isUpdateGC: true);
}
