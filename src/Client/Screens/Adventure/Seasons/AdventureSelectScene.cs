using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows each season of the adventure on a page, and lets the player enter those that are open.</summary>
[Scene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT), LoadingBlockDefinition(typeof(AdventureSceneSelectLoadingBlock))]
public sealed class AdventureSelectScene : SceneVL2<AdventureSelectSceneConfig>;

public sealed class AdventureSelectSceneInitData : SceneInitData;

public sealed class AdventureSceneSelectLoadingBlock : SceneLoadingBlock<AdventureSelectSceneInitData>;

/// <summary>The data that the page of a season shows.</summary>
public sealed class AdventureSeasonBaseInfoData : SceneHostSlotData
{
    public required IAdventureSeasonInfo SeasonInfo { get; init; }
    public required AdventureUI UI { get; init; }

    /// <summary>The final boss of the season, who is displayed like a new star.</summary>
    public CharacterData? LegendCharacterData { get; init; }

    /// <summary>Whether the page of this season is the current one.</summary>
    public bool Select { get; set; }
}

/// <summary>Stores which season the player has entered last.</summary>
public sealed class AdventureSeasonLastSelected : PersistentState
{
    /// <summary>ID of the season, or 0 if the player has not entered any.</summary>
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
    const float IndicatorDelaySeconds = 1;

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

    /// <summary>
    /// Returns the index of the season to show first: the one that the player entered most recently, otherwise the
    /// newest open season, otherwise the newest season. Returns -1 if there are no seasons.
    /// </summary>
    internal static int GetFirstPage(List<IAdventureSeasonInfo> seasons, int lastSelected)
    {
        int lastVisited = seasons.FindLastIndex(season => season.SeasonID == lastSelected);
        if (lastVisited >= 0)
            return lastVisited;
        int lastOpen = seasons.FindLastIndex(static season => season.IsOpen);
        return lastOpen >= 0 ? lastOpen : seasons.Count - 1;
    }

    /// <summary>Returns when a season ends or opens, as a text, or null if the season is open permanently.</summary>
    /// <param name="days">The time is only announced for seasons that open in less than this many days.</param>
    internal static string? GetRemainTimeText(IAdventureSeasonInfo season, int days)
    {
        if (season is { IsOpen: true, IsOpenPermanently: true })
            return null;
        int secondsLeft = season.GetRemainTime();
        if (secondsLeft >= 1)
            return "ADVENTURE_TIME_REMAIN".UiLocalize(TimeSpan.FromSeconds(secondsLeft).TimeSpanToDHMString());
        var untilOpening = TimeSpan.FromSeconds(season.GetRemainTimeToOpen());
        if (untilOpening > TimeSpan.Zero && untilOpening.TotalDays < days)
            return "ADVENTURE_TIME_REMAIN_TOOPEN".UiLocalize(untilOpening.TimeSpanToDHMString());
        return "ADVENTURE_SEASON_NOT_OPEN".UiLocalize();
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

    /// <summary>Enters a season after loading its map. If the map can't be loaded, shows a message instead.</summary>
    IEnumerator<object?> Enter(int season)
    {
        using (InputLock.Acquire(this))
        using (LoadingIndicator.Show(this, IndicatorDelaySeconds))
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
        // An exception before the first yield would be thrown to the caller, and later ones end only this routine.
        yield return null;
        yield return Tables.CR_LoadSeasonMap(season);
    }
}
