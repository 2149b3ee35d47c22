using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The title. Appears while the player's data is still being loaded.</summary>
[Scene(GameDefine.ENUM_SCENE_TITLE)]
public sealed class NewTitleScene : SceneVL2<NewTitleSceneConfig>;

/// <summary>
/// Opens the next scene when the player touches the screen or when the title's song has ended, but not before the login
/// is complete.
/// </summary>
public sealed partial class NewTitleSceneConfig : SceneVL2Config
{
    const int FrameRate = 30;
    const double LogoFadeSeconds = 0.3;

    /// <summary>Seconds after which touches are accepted if the login is complete by then.</summary>
    const double FirstTouchSeconds = 3;

    /// <summary>
    /// Seconds after which the player is asked to touch the screen. If the login takes longer, this happens at its end.
    /// </summary>
    const double PromptSeconds = 8;

    /// <summary>Seconds after which the song counts as ended if it can't be played.</summary>
    const double SilentSongSeconds = 60;

    /// <summary>Maximum number of seconds until the song starts.</summary>
    const double SongStartTimeout = 2;

    bool hasSongEnded;
    bool isLoginCompleted;
    bool isPromptDue;
    bool isLeaving;

    public override void OnStart()
    {
        // The deck screen sets this to 1 when a play starts. The game doesn't read the value itself.
        Platform.Preferences.SetInt("GOTOINGAME", 0);
        versionLabel.Text = $"{VL2Settings.ServerType}: {VL2Settings.BundleVersion} ({VL2Settings.VersionCode})";
        logo.FadeTo(1, LogoFadeSeconds);
        stage.ShowIdols(PlaySong);
        LoginProcessor.Instance.Reporter = new TitleLoginReporter(this);
        LoginProcessor.Instance.StartQueueLoop(this);
        Run(WaitForTouch());
    }

    public override void OnUpdate()
    {
        if (hasSongEnded && isLoginCompleted)
            OpenNextScene();
    }

    public override void OnStop()
    {
        base.OnStop();
        VL2AudioPlayer.StopBGM();
    }

    public void OnClickTouchToStart()
    {
        if (isLoginCompleted)
            OpenNextScene();
    }

    protected override void Created()
    {
        base.Created();
        touchArea.Object.GetOrAdd<Trigger>().Clicked.Add(OnClickTouchToStart);
        touchArea.SetActive(false);
        touchToStart.SetActive(false);
    }

    void OnLoginComplete()
    {
        isLoginCompleted = true;
        NetworkManager.Instance.TurnOn();
        if (isPromptDue)
            ShowPrompt();
    }

    IEnumerator<object?> WaitForTouch()
    {
        yield return Wait.Seconds(FirstTouchSeconds);
        if (isLoginCompleted)
            touchArea.SetActive(true);
        yield return Wait.Seconds(PromptSeconds - FirstTouchSeconds);
        isPromptDue = true;
        if (isLoginCompleted)
            ShowPrompt();
    }

    void ShowPrompt()
    {
        touchArea.SetActive(true);
        touchToStart.SetActive(true);
    }

    void PlaySong()
    {
        VariableFrameController.Current?.OverrideFrameRate(true, FrameRate);
        VL2AudioPlayer.PlayBGMAsync(eSoundList.BGM_Title, looping: false, VL2MusicChannelType.OutgameBgm1);
        Run(WaitForSongEnd());
    }

    /// <summary>Waits for the end of the song. Its length can only be determined while it is playing.</summary>
    IEnumerator<object?> WaitForSongEnd()
    {
        const VL2MusicChannelType channel = VL2MusicChannelType.OutgameBgm1;
        double startDeadline = Clock.Time + SongStartTimeout;
        while (VL2AudioPlayer.GetBGMNormalizedPosition(channel) <= 0 && Clock.Time < startDeadline)
            yield return null;
        float fraction = VL2AudioPlayer.GetBGMNormalizedPosition(channel);
        float position = VL2AudioPlayer.GetBGMPlayPosition(channel);
        yield return Wait.Seconds(fraction > 0 ? position / fraction - position : SilentSongSeconds);
        hasSongEnded = true;
    }

    /// <summary>Opens the lobby, or the prologue if the player has no name yet.</summary>
    void OpenNextScene()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Debug.Log("TitleScene.OpenNextScene()\n");
        VariableFrameController.Current?.OverrideFrameRate(false);
        VL2AudioPlayer.StopBGM();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        VL2AudioPlayer.Play(eSoundList.NARR_title_welcome);
        bool hasName = !string.IsNullOrEmpty(VL2Util.User.User.Asset.NickName);
        if (!hasName)
            Debug.Log("NickName == null");
        m_Scene!.OpenScene(hasName ? GameDefine.ENUM_SCENE_MAIN : GameDefine.ENUM_SCENE_PROLOGUE);
    }

    sealed class TitleLoginReporter(NewTitleSceneConfig config) : LoginReporter
    {
        public override void OnLoginComplete()
        {
            base.OnLoginComplete();
            config.OnLoginComplete();
        }
    }
}
