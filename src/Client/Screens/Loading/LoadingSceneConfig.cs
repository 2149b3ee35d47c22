using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Makes a game that can be played out of a start: while the login runs it brings the files up to date, loads the
/// tables, and puts the player's managers together.
/// </summary>
public sealed partial class LoadingSceneConfig : SceneVL2Config
{
    /// <summary>Seconds in which the publisher usually answers.</summary>
    const double PublisherTimeout = 1;

    Routine? delayedLoginButton;

    static LoginProcessor Login => LoginProcessor.Instance;

    public override void OnStart()
    {
        VariableFrameController.Current?.OverrideFrameRate(true); // tables load a few in each frame
        Run(PrepareGame());
    }

    /// <summary>There is no scene to go back to, but a question may be open.</summary>
    public override bool OnPressedBackButton() => ScenePopupTrack.OnBack();

    /// <summary>Lets the player log in by hand where the publisher takes long.</summary>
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
        yield return Wait.Seconds(PublisherTimeout);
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

    /// <summary>Whether the login has failed. Once the player hears of it nothing else happens here.</summary>
    static bool ReportLoginFailure()
    {
        Login.ProcessFailQueue();
        return Login.IsLoginFailed;
    }
}
