using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Gallery;

/// <summary>A complete play with the stars of the sample account. It plays itself.</summary>
sealed class InGamePage() : ScenePage(BackdropScene.Id, new BackdropSceneParam(Open))
{
    protected internal override double SecondsBeforeScreenshot => 9;

    static void Open()
    {
        ShowSky(false); // It would cover the lanes.
        VLHostRenderer.DestroyRenderer(immediate: true);
        VLHostRenderer.CreateRenderer();
        VLHostRenderer.PreplayAllNow();
        VLHostRenderer.GetInstance()!.Config.SetAutoPlayModeDebug(true);
        var stage = VL2Util.tableDataManager!.QuickPlayManager.GetAllStageList()[0];
        var key = new StageKey
        {
            StageMode = StageModeType.Quick,
            StageSubMode = StageSubModeType.Quick_Normal,
            StageId = stage.StageId,
        };
        var data = new StageData(new UserStage(), stage);
        var play = InGameDataMaker.GetInGameData(key, data, 10_000, "");
        using var chart = new MemoryStream();
        B2File.Write(
            chart,
            PlayPage.CreateChart(
                "7:96 10:144:0:48 7:192 8:240 9:240 6:288 11:336:50 7:384 8:408 9:432 10:456 6:480 11:504 7:528 10:552",
                lines: 6
            )
        );
        play.PTData = chart.ToArray();
        SceneManager.OpenScene(
            GameDefine.ENUM_SCENE_INGAME,
            false,
            new InGameSceneParam
            {
                StageKey = key,
                InGameData = play,
                SelectedStageData = data,
            }
        );
    }

    protected override void Destroyed()
    {
        VLHostRenderer.DestroyRenderer(immediate: false);
        ShowSky(true);
        base.Destroyed();
    }

    /// <summary>
    /// Shows or hides the night sky behind the pages of the gallery. It belongs to the UI, which would cover the lanes
    /// of a play.
    /// </summary>
    internal static void ShowSky(bool visible)
    {
        foreach (var sky in GameHost.Current!.UiRoot.FindAllInChildren<NightSky>().ToList())
            sky.Object.Active = visible;
    }
}
