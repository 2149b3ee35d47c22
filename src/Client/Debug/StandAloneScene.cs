using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Starts a play of a single chart, without server and account.</summary>
[Scene(GameDefine.ENUM_SCENE_STANDALONE)]
public sealed class StandAloneScene : SceneHost<StandAloneSceneConfig>
{
    /// <summary>The files that are installed with the program.</summary>
    public static string InstalledFolder => $"{ContentFolders.BuiltIn}/{ContentFolders.InstallPackName}";

    /// <summary>
    /// The tables that are installed with the program. The stand-alone game loads only the few that it needs.
    /// </summary>
    public static TableSource InstalledTables => new(TableFormat.Packs, $"{InstalledFolder}/{TableSource.FolderName}");

    /// <summary>
    /// The arguments of the program: its name, the song, the tick at which to start, the path of the chart and the
    /// folder of the music.
    /// </summary>
    public static IReadOnlyList<string> m_CommandLineArgs { get; set; } = [];

    /// <summary>ID of the scene that plays the chart: the chart viewer, or the scene for regular plays.</summary>
    public static int PlaySceneId { get; set; } = GameDefine.ENUM_SCENE_PTFILEVIEWER;

    protected override void OnStart(object?[] param)
    {
        VL2AudioPlayer.Init();
        base.OnStart(param);
        SetupTDM();
    }

    // "TDM" is the table data manager. A single chart is played without tables, so only the chart is selected here.
    void SetupTDM()
    {
        Debug.Log("SetupTDM");
        ClearStateAndTasks();
        Debug.Log("TDM.Open() End");
        SetupTDMFakeDataSet();
        Debug.Log("OpenNextScene()");
        OpenScene(
            GameDefine.ENUM_SCENE_PROLOGUE,
            [((StandAloneSceneConfig)SceneConfig!).m_HostConfig.GetStandAloneInGameMode()]
        );
    }

    static void SetupTDMFakeDataSet()
    {
        JudgementManager.Instance.InitJudgementData();
        if (m_CommandLineArgs is [_, var song, var tick, var chartPath, var musicFolder, ..])
        {
            IngameBridgeData.m_FolderName = song;
            IngameBridgeData.m_StartTick = uint.Parse(tick);
            IngameBridgeData.m_PTFilePath_Viewer = chartPath;
            IngameBridgeData.m_AudioFolder = musicFolder;
        }
        Debug.Log($"TDM_IG.m_FolderName : {IngameBridgeData.m_FolderName}");
        Debug.Log($"TDM_IG.m_PTFileName : {IngameBridgeData.m_PTFileName}");
        Debug.Log($"TDM_IG.m_PTFilePath_Viewer : {IngameBridgeData.m_PTFilePath_Viewer}");
        Debug.Log($"TDM_IG.m_AudioFolder : {IngameBridgeData.m_AudioFolder}");
    }
}

/// <summary>Shows a night sky while the playing field is created.</summary>
public sealed class StandAloneSceneConfig : SceneHostConfig
{
    public VLHostConfig m_HostConfig { get; private set; } = null!;

    public override void OnAwake()
    {
        Log.TryRun(LoadStageColors, "the colors of the song's cover");
        m_HostConfig = PTFileViewerSceneConfig.PrepareRenderer().Config;
    }

    protected override void Build() => Object.With(new NightSky());

    /// <summary>
    /// Takes the colors of the stage from the cover of the song, if it is installed with the program.
    /// </summary>
    static void LoadStageColors()
    {
        if (StandAloneScene.m_CommandLineArgs is not [_, var file, ..])
            return;
        var songs = new VLMSongManager();
        songs.Load(StandAloneScene.InstalledTables);
        if (songs.GetAllSongBaseList().FirstOrDefault(song => song.FileName == file) is not { SpriteName: var cover })
            return;
        var platform = PatchPlatformHelper.Current;
        using var bundle = Bundle.Open(
            $"{StandAloneScene.InstalledFolder}/{PatchPlatformHelper.GetPlatformPath(platform)}Textures/Album/{cover}"
                + PatchPlatformHelper.GetPlatformExtension(platform)
        );
        using var texture = bundle?.LoadTexture(cover);
        if (texture != null)
            StageColors.Current = StageColors.FromCover(texture.Image);
    }
}
