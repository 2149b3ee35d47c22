/*
 * Bridges the time until the music is loaded and then opens the scene that plays the chart. OnOpen
 * stores the game mode in the configuration, whose OnStart fills the labels and starts
 * UpdateLoadIngame. That routine waits for LoadMusicFile, shows the full bar for a moment and
 * opens the next scene with the parameters it expects. The song and its folder come from
 * IngameBridgeData, which must be set before this scene starts.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Loads the music for a play without a stage. This scene exists only in the stand-alone game: in the regular one, its
/// ID belongs to the prologue.
/// </summary>
public sealed class StandAloneLoadingScene() : SceneHost<StandAloneLoadingSceneConfig>(GameDefine.ENUM_SCENE_PROLOGUE)
{
    protected override void OnOpen(object?[] param)
    {
        base.OnOpen(param);
        // The mode is optional. Without it the property keeps its value, which is the enum's
        // default if nothing has set it.
        if (param is [eInGameMode mode, ..])
            ((StandAloneLoadingSceneConfig)SceneConfig!).m_InGameMode = mode;
    }
}

/// <summary>Shows the name of the song, a tip and the progress while the music is loaded.</summary>
public sealed class StandAloneLoadingSceneConfig : SceneHostConfig
{
    const int m_iProgressMaxWidth = 1580;
    const double CompletedDisplaySeconds = 1.5;

    readonly Label m_StageName = Title("", SKColors.White);
    readonly Label m_TipLabel = SmallText("", Theme.White(0xa0));
    readonly Label m_PercentLabel = Text("", Theme.FontSizes.Tab, SKColors.White);
    readonly Bar m_Progress = ProgressBar(m_iProgressMaxWidth, 0);

    /// <summary>
    /// Passed on to the play scene by UpdateLoadIngame, except when that is the regular in-game
    /// scene, which gets a stage key instead.
    /// </summary>
    public eInGameMode m_InGameMode { get; set; }

    public override void OnStart()
    {
        // The folder name is set first as a fallback. It stays if the tables can't be read or
        // contain no song with this file name.
        m_StageName.Text = IngameBridgeData.m_FolderName;
        Log.TryRun(ShowSongName, "the song's name and a tip");
        SetProgress(0);
        Run(UpdateLoadIngame());
    }

    public void SetProgress(float progress)
    {
        // Only the upper end is limited: 1.2 becomes 1 and shows 100.00%, while 0.5 shows 50.00%.
        // The text uses the limited value, so it agrees with the bar.
        m_Progress.Value = Math.Min(progress, 1);
        m_PercentLabel.Text = $"{m_Progress.Value * 100:0.00}%";
    }

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            m_StageName.At(0, 60),
            m_TipLabel.At(0, -10),
            m_Progress.At(0, -420),
            m_PercentLabel.At(0, -380)
        );

    /// <summary>Shows the name of the song and a tip.</summary>
    void ShowSongName()
    {
        // Both tables are loaded before a label changes, so if either fails, the folder name and
        // the empty tip remain.
        var songs = new VLMSongManager();
        songs.Load(StandAloneScene.InstalledTables);
        var texts = new VLMStringManager();
        texts.Load(StandAloneScene.InstalledTables);
        var song = songs
            .GetAllSongBaseList()
            .FirstOrDefault(static candidate => candidate.FileName == IngameBridgeData.m_FolderName);
        if (song != null)
            m_StageName.Text = song.Name;
        // The tip is shown even if the song wasn't found. NameKeys adapts its text for play with
        // the keyboard.
        m_TipLabel.Text = KeyboardPlayInput.NameKeys(texts.GetLoadingTipString(LoadingTipType.Solo));
    }

    IEnumerator<object?> UpdateLoadIngame()
    {
        Platform.Device.PrepareVibration();
        yield return Run(LoadMusicFile(IngameBridgeData.m_AudioFolder, IngameBridgeData.m_FolderName));
        // The loader reports no steps in between, so the bar goes from 0 straight to full. This
        // also happens when the music is missing, because LoadMusicFile ends normally in both
        // cases.
        SetProgress(1);
        yield return Wait.Seconds(CompletedDisplaySeconds);
        Debug.Log("GoInGameScene()\n");
        if (StandAloneScene.PlaySceneId != GameDefine.ENUM_SCENE_INGAME)
        {
            // The mode has to be the first element, because PTFileViewerScene.OnOpen looks for it
            // there. The break below keeps the second scene from being opened as well.
            m_Scene!.OpenScene(StandAloneScene.PlaySceneId, [m_InGameMode]);
            yield break;
        }
        var key = new StageKey
        {
            StageMode = StageModeType.PTFileViewer,
            StageSubMode = StageSubModeType.PTFileViewer_Normal,
        };
        // The same stage goes into the game data and the selected stage below, so that the two
        // agree.
        var stage = MockUserManager.Instance.GetStageData();
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_INGAME,
            [
                new InGameSceneParam
                {
                    StageKey = key,
                    InGameData = InGameDataMaker.GetInGameData(key, stage, 0, ""),
                    SelectedStageData = stage,
                },
            ]
        );
    }

    /// <summary>Loads the music. If it is missing, a message says that the song is played without sound.</summary>
    static IEnumerator<object?> LoadMusicFile(string audioPath, string musicName)
    {
        Debug.Log("LoadToABSoundFile");
        string name = musicName + ".opus";
        string file =
            audioPath == ""
                ? PathHelper.GetLocalPathForRemoteFile("Music/" + name, isTempFile: false)
                : new Uri(Path.Combine(audioPath, name)).AbsoluteUri;
        // Has three states: null while loading, then true or false from one of the callbacks. The
        // wait below ends only when a callback has run.
        bool? loaded = null;
        VL2AudioPlayer.LoadMusicAsync(
            VL2MusicChannelType.IngameBgm,
            file,
            musicName,
            AudioLoadType.Normal,
            _ => loaded = true,
            _ => loaded = false
        );
        yield return Wait.Until(() => loaded != null);
        if (loaded == true)
            Debug.Log($"[완료] Load Sound File => {musicName}"); // "Completed"
        else
            Toast.Instance.ShowMiddleToast($"The song '{musicName}' isn't there: the play is silent.");
    }
}
