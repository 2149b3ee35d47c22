using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a song next to the list and lets the player select its difficulty.</summary>
[LoadingBlockDefinition(typeof(PatternSelectPopupLoadingBlock))]
public sealed partial class PatternSelectPopup : DataPopup
{
    const int ClicksForHint = 50;

    SongCharts charts = null!;
    StageDifficulty? questDifficulty;
    StageDifficulty selectedDifficulty;
    bool shouldStopPreviewBGM = true;
    bool writeLog = true;
    int albumTextureHitCount;

    PatternSelectPopupParam Param => ((PatternSelectPopupInitData)InitData!).Param;
    QuickPlaySongData Data => Param.StageData;
    SongBase Song => Data.SongBase.Song;

    public override void OnInitialize()
    {
        if (ScenarioPlayer.Inst?.MainQuestData is { } quest)
            questDifficulty = InitData!
                .Tables.SongManager.GetSongPatternBase(quest.MainQuestBase.SongPatternId)
                ?.Difficulty;
        var hardState = InitData!.Player.MenuContentsManager.GetMenuContentsState("HARD_PATTERN");
        charts = new(Data, isHardUnlocked: hardState == MenuState.ST_UNLOCK, questDifficulty);
        view.UpdateBaseUI(Song);
        view.UpdateBaseThumbnailTexture(Song);
        ShowMissions();
        foreach (var tile in tiles.Tiles)
        {
            tile.Object.Active = charts.HasChart(tile.Difficulty);
            if (!tile.Object.Active)
                continue;
            tile.IsLocked = charts.IsLocked(tile.Difficulty);
            tile.Show(Data.SongBase.StageBases[tile.Difficulty], charts.GetRecord(tile.Difficulty));
        }
        foreach (var (lamp, difficulty) in lamps.Zip(SongCharts.RegularDifficulties))
            lamp.Object.Active = charts.IsMastered(difficulty);
        Select(charts.GetInitialDifficulty(Param.InitialDifficulty, inStory: ScenarioPlayer.Inst != null));
    }

    protected override void OnOpen()
    {
        FA.LogScreen(nameof(PatternSelectPopup));
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(Song.SpriteName, errorCallback: null);
        InitData!.Player.CharacterManager.CheckTrainingComplete(showToast: true);
        InitData.Player.TourManager.CheckTourComplete(showToast: true);
        hiddenCommand = charts.CanOpenHiddenPattern()
            ? InitData.Tables.MenuContentsLoader.GetHiddenCommand(Song.SongId)?.UnlockPopupStringKey.Trim() ?? ""
            : "";
        Run(FlashLamps());
    }

    protected override void OnClose()
    {
        Param.CloseEvent?.Invoke();
        if (shouldStopPreviewBGM)
            OnDemandPreviewBGMPlayer.StopPreviewBGM();
        if (writeLog)
            SceneVL2.LogCurrentScreen();
    }

    void OnClickPattern(StageDifficulty difficulty)
    {
        bool isRevealed = TryCompleteHiddenCommand(difficulty);
        if (isRevealed)
            RevealHiddenPattern();
        VL2AudioPlayer.Play(isRevealed ? eSoundList.SFX_Game_LineChange : eSoundList.SFX_Com_Btn);
        Select(isRevealed ? StageDifficulty.SD_SC : difficulty);
    }

    void OnClickLockedPattern() =>
        NestedTrack.Show(NewCommonPopup.CreateOneEx(questDifficulty == null ? "LOCKED_EXPERT" : "LOCKED_STORY_CHART"));

    void Select(StageDifficulty difficulty)
    {
        selectedDifficulty = difficulty;
        tiles.Selected = difficulty;
        ShowRecord(charts.GetRecord(difficulty));
        if (Data.SongBase.StageBases.GetValueOrDefault(difficulty) is { } stage)
            view.UpdateBpmUI(stage);
        Param.DifficultyChangeEvent?.Invoke(difficulty);
    }

    /// <summary>Starts the song. New players have to confirm that they want to play on hard.</summary>
    void OnClickGameStart()
    {
        bool isNewPlayer = InitData!.Player.User.Level == 1;
        if (!isNewPlayer || selectedDifficulty != StageDifficulty.SD_HARD)
        {
            StartGame();
            return;
        }
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "PATTERNSELECT_WARNING_HARD",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        StartGame();
                }
            )
        );
    }

    /// <summary>
    /// Opens the scene in which the player prepares their deck. The preview of the song continues there.
    /// </summary>
    void StartGame()
    {
        if (!Data.SongBase.StageBases.TryGetValue(selectedDifficulty, out var stage))
            return;
        OnClosing = null;
        shouldStopPreviewBGM = false;
        writeLog = false;
        VL2AudioPlayer.StopOutgameBGM();
        Param.StartEvent?.Invoke(stage.StageId);
    }

    void OnClickShowMissionTab() =>
        new WebRequest2()
            .getQuickSongMissionList(Song.SongId)
            .LoadingRequest(_ =>
                Show<NewMissionStatusPopup>(
                    new NewMissionStatusPopupParam { SongId = Song.SongId, MissionCompleteRate = Data.MissionClearRate }
                )
            );

    void OnClickGrowthRecordButton()
    {
        var difficulty = selectedDifficulty;
        new WebRequest2()
            .getQuickPlaySongHistoryList(Song.SongId, StageDifficultyConverter.ToDescriptionString(difficulty))
            .SendWithReply<GetQuickPlaySongHistoryListResponse>(
                this,
                history =>
                {
                    if (history != null)
                        Show<GrowthRecordPopup>(
                            new GrowthRecordPopupParam
                            {
                                Song = Song,
                                Difficulty = difficulty,
                                WebResponse = history,
                            }
                        );
                }
            );
    }

    void OnClickSongAlbumTexture()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Note_def_1);
        if (++albumTextureHitCount >= ClicksForHint)
            hiddenCommandHint.Object.Active = Param.ShowHiddenCommandHint;
    }

    void Show<T>(PopupParam param)
        where T : DataPopup
    {
        if (IsAlive && !IsClosing)
            NestedTrack.Show<T>(param);
    }
}
