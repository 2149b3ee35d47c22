using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the adventures that there are, one a page, and lets the player into those that run.</summary>
[Scene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT), LoadingBlockDefinition(typeof(AdventureSceneSelectLoadingBlock))]
public sealed class AdventureSelectScene : SceneVL2<AdventureSelectSceneConfig>;

public sealed class AdventureSelectSceneInitData : SceneInitData;

public sealed class AdventureSceneSelectLoadingBlock : SceneLoadingBlock<AdventureSelectSceneInitData>;

/// <summary>A season as its page shows it.</summary>
public sealed class AdventureSeasonBaseInfoData : SceneHostSlotData
{
    public required IAdventureSeasonInfo SeasonInfo { get; init; }
    public required AdventureUI UI { get; init; }

    /// <summary>The legend who waits there, as she is when she is new.</summary>
    public CharacterData? LegendCharacterData { get; init; }

    /// <summary>Its page is the one that shows.</summary>
    public bool Select { get; set; }
}

/// <summary>The season that the player has entered last.</summary>
public sealed class AdventureSeasonLastSelected : PersistentState
{
    /// <summary>0 before the first time.</summary>
    public int SeasonId { get; set; }

    public static AdventureSeasonLastSelected Stored =>
        GameStateManager.Instance.GetState<AdventureSeasonLastSelected>();

    public void SetLastSelectedSeasonId(int seasonId)
    {
        SeasonId = seasonId;
        Save();
    }
}

public sealed partial class AdventureSelectSceneConfig : SceneVL2Config
{
    const int DefaultAnnouncementDays = 30;
    const float BusyDelay = 1;

    List<AdventureSeasonBaseInfoData> seasonInfoDataList = [];
    int currentDataIndex;
    int lastUpdateSecond;

    VLUAdventureManager Adventures => SceneVL2!.InitData!.Player.AdventureManager;
    VLMAdvantureManager Tables => SceneVL2!.InitData!.Tables.AdventureManager;
    AdventureSeasonBaseInfoData? Current => seasonInfoDataList.ElementAtOrDefault(currentDataIndex);

    public override void OnStart()
    {
        Tables.UnloadSeasonMap();
        Adventures.SetCurrentSeason(0);
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Adventure_Main01, VL2MusicChannelType.OutgameBgm1);
        seasonInfoDataList =
        [
            .. from season in Adventures.GetAllSeasonInfo().OfType<IAdventureSeasonInfo>()
            let ui = Tables.GetAdventureUI(season.SeasonID)
            where ui != null
            orderby season.SeasonID
            select new AdventureSeasonBaseInfoData
            {
                SeasonInfo = season,
                UI = ui,
                LegendCharacterData = CharacterDataFactory.Create(ui.LegendCharId, SceneVL2!.InitData!.Tables),
            },
        ];
        currentDataIndex = GetFirstPage(
            [.. seasonInfoDataList.Select(static page => page.SeasonInfo)],
            AdventureSeasonLastSelected.Stored.SeasonId
        );
        UpdateSeasonInfo();
        ani.Play(Intro);
    }

    public override void OnUpdate()
    {
        if ((int)Clock.FrameStartTime == lastUpdateSecond)
            return;
        lastUpdateSecond = (int)Clock.FrameStartTime;
        UpdateRemainTime();
    }

    /// <summary>The season of the last time, else the last one that is open, else the last.</summary>
    internal static int GetFirstPage(List<IAdventureSeasonInfo> seasons, int lastSelected) =>
        seasons.FindLastIndex(season => season.SeasonID == lastSelected) is >= 0 and var known ? known
        : seasons.FindLastIndex(static season => season.IsOpen) is >= 0 and var open ? open
        : seasons.Count - 1;

    /// <summary>Null for a season that is open for ever.</summary>
    /// <param name="days">What opens later than this has no date yet.</param>
    internal static string? GetRemainTimeText(IAdventureSeasonInfo season, int days)
    {
        if (season is { IsOpen: true, IsOpenPermanently: true })
            return null;
        if (season.GetRemainTime() is >= 1 and var left)
            return "ADVENTURE_TIME_REMAIN".UiLocalize(TimeSpan.FromSeconds(left).TimeSpanToDHMString());
        var untilOpening = TimeSpan.FromSeconds(season.GetRemainTimeToOpen());
        return untilOpening > TimeSpan.Zero && untilOpening.TotalDays < days
            ? "ADVENTURE_TIME_REMAIN_TOOPEN".UiLocalize(untilOpening.TimeSpanToDHMString())
            : "ADVENTURE_SEASON_NOT_OPEN".UiLocalize();
    }

    void OnSwipe()
    {
        int step = SwipeDetector.current?.Direction switch
        {
            SwipeDetector.SwipeDirection.Left => 1,
            SwipeDetector.SwipeDirection.Right => -1,
            _ => 0,
        };
        if (step == 0 || seasonInfoDataList.Count == 0 || ScenePopupTrack.Running)
            return;
        currentDataIndex = (currentDataIndex + step + seasonInfoDataList.Count) % seasonInfoDataList.Count;
        VL2AudioPlayer.Play(eSoundList.SFX_Achievement);
        StartTransition(step);
        UpdateSeasonInfo();
        ani.Play(Intro, speed: 2);
    }

    void OnClickAdventureMain()
    {
        if (Current?.SeasonInfo is not { } season)
            return;
        if (season.IsOpen)
            Run(Enter(season.SeasonID));
        else
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_SEASON_NOT_OPEN"));
    }

    void OnClickHelp() => ScenePopupTrack.Show<AdventureHelpPopup>();

    /// <summary>A season whose map can't be read isn't entered.</summary>
    IEnumerator<object?> Enter(int season)
    {
        using (InputLock.Acquire(this))
        using (LoadingIndicator.Show(this, BusyDelay))
        {
            Adventures.SetCurrentSeason(season);
            var map = Run(LoadMap(season));
            yield return map;
            if (map.Error != null)
            {
                Adventures.SetCurrentSeason(0);
                ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_SEASON_NOT_OPEN"));
                yield break;
            }
        }
        new WebRequest2()
            .getAdventureRecordList(season)
            .LoadingRequest(_ =>
            {
                new AdventureTalkPlayProcessor().StartIntro(season);
                AdventureSeasonLastSelected.Stored.SetLastSelectedSeasonId(season);
            });
    }

    IEnumerator<object?> LoadMap(int season)
    {
        yield return null; // from here on its errors are its own
        yield return Tables.CR_LoadSeasonMap(season);
    }
}
