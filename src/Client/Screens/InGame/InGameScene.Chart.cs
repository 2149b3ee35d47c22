using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.QFLU;

namespace Velmora;

// Opens the chart of a play, and handles charts that can't be opened.
partial class InGameScene
{
    void LoadPTFile(LoadedData play)
    {
        var data = play.m_InGameData;
        string chart = $"pt/{data.folderName}/{data.PTFileName}";
        string music = $"{PathHelper.DocumentRootPath}/pt/{data.folderName}/";
        Debug.Log($"_patternFilePath : {chart}\n_audioFilePath : {music}");
        play.m_StartTick = play.m_Config.GetStartTick();
        Debug.Log($"StartTick : {play.m_StartTick}");
        if (play.StageMode == StageModeType.PTFileViewer)
        {
            Config.Run(LoadingTask(play, data.PTFileName, IngameBridgeData.m_AudioFolder, data.PTData, PATH_T.Custom));
            return;
        }
        bool isOnline = play.StageMode is >= StageModeType.Quick and <= StageModeType.Adventure;
        if (isOnline && data.PTData == null)
            Debug.LogError("Ingame mode is online but downloaded ptFile is null\n");
        Config.Run(LoadingTask(play, chart, music, data.PTData, isOnline ? null : PATH_T.BuiltInAssets));
    }

    /// <summary>Opens the chart. If that fails, offers to load the play again.</summary>
    /// <param name="bytes">The downloaded chart. Ignored if the chart is read from a file.</param>
    /// <param name="root">The folder that contains the file of the chart, or null if the chart was downloaded.</param>
    IEnumerator<object?> LoadingTask(LoadedData play, string chartPath, string musicPath, byte[]? bytes, PATH_T? root)
    {
        Debug.Log("InGameScene::LoadingTask()\n");
        play.m_LoadingState = INGAME_LOADING_STATE.Loading;
        if (root is { } folder)
        {
            yield return LoadYield(folder, RES_T.Bytes, chartPath, result => bytes = result.Datas[0].Bytes);
            yield return null;
        }
        try
        {
            if (bytes == null)
                throw new FileNotFoundException($"The chart '{chartPath}' was neither downloaded nor found as a file.");
            var chart = ScoreLoadDataBytesParser.Parse(
                bytes,
                play.m_InGameData.folderName,
                chartPath,
                isUsingAudioPath: true,
                musicPath
            );
            play.m_ScorePlayer.IsTutorial = play.m_InGameData.IsIntroductorySong;
            play.m_ScorePlayer.Open(chart);
            play.m_LoadingState = INGAME_LOADING_STATE.Done;
            Debug.Log("InGameScene.LoadingTask()\nLoading Complete!()\n");
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            play.m_LoadingState = INGAME_LOADING_STATE.Error;
        }
        if (play.m_LoadingState == INGAME_LOADING_STATE.Error)
            yield return OfferReload();
    }

    /// <summary>
    /// Offers to load the play again, because the player has already paid for it. Players who decline return to the
    /// previous screen.
    /// </summary>
    IEnumerator<object?> OfferReload()
    {
        ClearStateAndTasks();
        yield return Wait.While(static () => InternalSceneTransition.IsFadeOut);
        CloseMovie();
        var loader = Config.Object.GetOrAdd<LoadingCommon>();
        string? problem = "The chart can't be opened.";
        while (problem != null)
        {
            yield return loader.ErrorPopup(problem, backAction: null);
            if (loader.HasGivenUp)
                yield break;
            problem = null;
            if (openingParam.LoadingParam != null)
                yield return LoadingCommon.RefreshOneTimeUrl(message => problem = message);
        }
        if (openingParam.LoadingParam is { } loadingParam)
            GoNextScene(GameDefine.ENUM_SCENE_INGAME_LOADING, loadingParam);
        else
            PlayAgain();
    }
}
