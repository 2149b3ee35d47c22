using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The title: the game is ready once the player is logged in.</summary>
[Scene(3)]
public sealed class NewTitleScene : SceneVL2<NewTitleSceneConfig>;

/// <summary>Goes on at a touch, or by itself when the title's song is over.</summary>
public sealed partial class NewTitleSceneConfig : SceneVL2Config
{
    const int FrameRate = 30;

    /// <summary>Seconds from which on a touch counts, and after which the player is asked for it.</summary>
    const double FirstTouchSeconds = 3;
    const double PromptSeconds = 8;

    /// <summary>Seconds that the song lasts where there is none to hear, and that its start may take.</summary>
    const double SilentSongSeconds = 60;
    const double SongStartTimeout = 2;

    bool hasSongEnded;
    bool isLoginCompleted;
    bool isPromptDue;
    bool isLeaving;

    public override void OnStart()
    {
        Platform.Preferences.SetInt("GOTOINGAME", 0);
        versionLabel.Text = $"{VL2Settings.ServerType}: {VL2Settings.BundleVersion} ({VL2Settings.VersionCode})";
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

    /// <summary>How long it is shows once it plays.</summary>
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

    /// <summary>The lobby, or the story's beginning for a player without a name.</summary>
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
