using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Prepares the game after its start. While the player is being logged in, updates the files, loads the tables and
/// initializes the player's managers.
/// </summary>
public sealed partial class LoadingSceneConfig : SceneVL2Config
{
    /// <summary>Seconds to wait for the publisher before the login button is shown.</summary>
    const double PublisherTimeoutSeconds = 1;
    const double FadeSeconds = 0.2;

    Routine? delayedLoginButton;

    static LoginProcessor Login => LoginProcessor.Instance;

    public override void OnStart()
    {
        star.FadeTo(1, FadeSeconds);
        // Tables are loaded over many frames, which takes less time at the full frame rate.
        VariableFrameController.Current?.OverrideFrameRate(true);
        Run(PrepareGame());
    }

    /// <summary>Passes the back action on to open popups only, because there is no previous scene.</summary>
    public override bool OnPressedBackButton() => ScenePopupTrack.OnBack();

    /// <summary>
    /// Shows a button that restarts the login if the publisher takes long to answer, or hides this button.
    /// </summary>
    public void ShowLoginButton(bool show)
    {
        delayedLoginButton?.Stop();
        loginButton.SetActive(false);
        delayedLoginButton = show ? Run(ShowLoginButtonAfterTimeout()) : null;
    }

    protected override void Created()
    {
        base.Created();
        VL2Util.SetCurrentBuildVersionToLabel(buildVersionLabel);
        loginButton.Clicked.Add(() => Login.StartLogin());
        ShowLoginButton(false);
        if (Log.Sink != null)
            Object.With(new PatchLogger());
    }

    IEnumerator<object?> ShowLoginButtonAfterTimeout()
    {
        yield return Wait.Seconds(PublisherTimeoutSeconds);
        loginButton.SetActive(true);
    }

    IEnumerator<object?> PrepareGame()
    {
        yield return OnDemandTextureLoader.Instance.PurgeTextureCache();
        if (SceneManager.IsRestart)
        {
            SceneManager.IsRestart = false;
            VL2AudioPlayer.StopBGM();
            SDKManager.GetInstance().Restart();
        }
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Loading, VL2MusicChannelType.OutgameBgm1);

        LoginProcessor.Restart();
        Login.Reporter = new LoginReporter();
        Login.OnPatchMessageAction = OnPatchMessage;
        Login.ShowLoginButtonAction = ShowLoginButton;
        Login.StartLogin();
        yield return BeginPatch();
    }

    IEnumerator<object?> BeginPatch()
    {
        while (!(Login.IsAppVersionChecked && Login.IsHalvexLoginChecked && Login.IsAdvertisePolicy))
        {
            if (ReportLoginFailure())
                yield break;
            yield return null;
        }
        new Patcher { Reporter = this }.StartPatch();
        while (!isPatched)
            yield return null;
        if (ReportLoginFailure())
            yield break;
        yield return DependencySetup.Load(_ => ShowErrorAndQuit("DATA_DAMAGED"));
        if (ReportLoginFailure())
            yield break;

        var player = VL2Util.User;
        PlayerDependencySetup.ConnectNotifications(player, WebRequest2.UI);
        Login.IsTablePrepared = true;
        VL2AudioPlayer.StopBGM();
        VL2FontSwitcher.Instance?.UpdateFontsForVL2();
        yield return star.FadeTo(0, FadeSeconds);
        SceneManager.OpenScene(GameDefine.ENUM_SCENE_TITLE, isUpdateGC: true);
    }

    void ShowErrorAndQuit(string popupKey) =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx(
                popupKey,
                static _ =>
                {
                    Debug.Log("ExitApp");
                    Platform.Device.Quit();
                }
            )
        );

    /// <summary>
    /// Shows pending errors of the login, and returns whether it has failed. If so, the game must not continue.
    /// </summary>
    static bool ReportLoginFailure()
    {
        Login.ProcessFailQueue();
        return Login.IsLoginFailed;
    }
}
