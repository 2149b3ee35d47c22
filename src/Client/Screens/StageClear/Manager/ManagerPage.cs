using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AutoPlayOption;

namespace Velmora;

/// <summary>Last page of the results, with a remark by the manager and buttons for what to do next.</summary>
public sealed partial class ManagerPage : Component
{
    static readonly string[] remarkKeys =
    [
        .. from theme in Enumerable.Range(1, 5)
        from variant in (int[])[1, 2]
        select $"MANAGER_NOTICE_{theme}_{variant}",
    ];
    static readonly string[] rankRemarkKeys =
    [
        "MANAGER_NOTICE_GP_RANK_1",
        "MANAGER_NOTICE_GP_RANK_2",
        "MANAGER_NOTICE_GP_RANK_3",
    ];

    StageClearSceneConfig scene = null!;
    StageData stage = null!;
    QuickPlaySongData[] otherSongs = [];

    /// <summary>
    /// Copy of the auto-play settings at the last retry. If the server rejects the retry, the loop ends with them.
    /// </summary>
    AutoPlayOption? autoPlayOption;

    static IWebUI UI => WebRequest2.UI;

    StageClearSceneInitData Result => scene.InitData;
    StageModeType Mode => Result.StageKey.StageMode;

    public void Initialize(StageClearSceneConfig parent)
    {
        scene = parent;
        var stageBase = Result.CurrentStageBase;
        var userStage = Result.UserStageMapper.GetStage(stageBase.StageId) ?? Result.Play.StageData.UserStage;
        stage = new(userStage, stageBase, Result.Play.autoPlayOptionData);
        if (Mode == StageModeType.Quick)
            otherSongs =
            [
                .. Result
                    .Player.QuickPlayManager.GetQuickPlaySongDataList()
                    .Where(song =>
                        song.IsUnlocked && song.SongBase.Song.ShowSong && song.UserSong.SongId != stageBase.SongId
                    ),
            ];
        string[] keys = Mode == StageModeType.Rank ? rankRemarkKeys : remarkKeys;
        ManagerRemarkLabel.Text = keys[GameRandom.NextInt(keys.Length)].UiLocalize();
        SelectPatternButton.SetActive(Mode == StageModeType.Quick);
        OtherSongButton.SetActive(Mode == StageModeType.Quick);
        // Each song of the rehearsal can only be played once.
        RetryButton.SetActive(Result.StageKey.StageSubMode != StageSubModeType.GhostPvp_Rehearsal);
        OtherSongButton.SetEnabled(otherSongs.Length > 0);
        StaminaCostLabel.ApplyStaminaCost(stage);
        ShowPrice(RetryPayment.Get(Mode));
    }

    /// <summary>
    /// Locks the input until the buttons have reached their positions, so that the second click of a double click on a
    /// popup doesn't press one of them.
    /// </summary>
    protected override void Enabled()
    {
        var inputLock = InputLock.Acquire(this);
        clips.Play().Ended += _ => inputLock.Dispose();
    }

    public void OnHomeButtonClick() => Open(GameDefine.ENUM_SCENE_MAIN);

    /// <summary>Returns to the scene in which the player selects the stages of the mode.</summary>
    public void OnSelectStageButtonClick()
    {
        SceneStack.Instance.RemoveLast(2); // The scene that opens again, and the deck screen.
        if (Mode == StageModeType.Rank)
            ReturnToRankPlay();
        else if (Mode == StageModeType.Quick)
            Open(
                GameDefine.ENUM_SCENE_QUICK_PLAY,
                new QuickPlaySceneParam { StageCategoryId = Result.StageKey.StageCategoryId }
            );
        else if (Result.StageKey.StageSubMode == StageSubModeType.GhostPvp_Rehearsal)
            new GhostPVPEnterProcessor(Result.Player.GhostPVPManager).EnterRehearsal();
    }

    /// <summary>Returns to the selection of the difficulty, from which the player can also change the deck.</summary>
    public void OnStarDeckButtonClick()
    {
        SceneStack.Instance.RemoveLast(2); // The scene that opens again, and the deck screen.
        if (Mode == StageModeType.Rank)
            ReturnToRankPlay();
        else if (Mode == StageModeType.Quick)
            Open(
                GameDefine.ENUM_SCENE_QUICK_PLAY,
                new QuickPlaySceneParam
                {
                    StageCategoryId = Result.StageKey.StageCategoryId,
                    OpenPatternSelectPopup = true,
                }
            );
    }

    public void OnClickNextRandomSong()
    {
        if (otherSongs.Length == 0)
            return;
        var song = otherSongs[GameRandom.NextInt(otherSongs.Length)];
        SceneStack.Instance.RemoveLast(2); // The list of songs, which opens again, and the deck screen.
        Open(
            GameDefine.ENUM_SCENE_QUICK_PLAY,
            new QuickPlaySceneParam
            {
                StageCategoryId = Result.StageKey.StageCategoryId,
                SelectedSongId = song.UserSong.SongId,
                OpenPatternSelectPopup = true,
            }
        );
    }

    /// <summary>
    /// Plays the same stage again. If an auto-play loop has ended, the player can set up another one first.
    /// </summary>
    public void OnRetryButtonClick()
    {
        if (Mode == StageModeType.Rank && ShouldMoveToMainSceneForRankPlay())
            return;
        var play = Result.Play;
        var player = Result.Player;
        var playProcessor = new PlayProcessor(
            Result.StageKey,
            play.DeckData,
            play.LeaderIndex,
            player.User,
            player.CharacterManager,
            Result.Tables.ShopManager,
            userAdventureMapper: null,
            stage
        );
        if (playProcessor.CheckPlayGame(restart: false) == PlayProcessor.PlayGameResult.OK)
        {
            autoPlayOption = stage.AutoPlayData?.Clone() ?? autoPlayOption;
            if (play.UsedAutoPlay && autoPlayOption is { AutoLoopState: eAutoLoopState.STOP } endedLoop)
            {
                UI.QueuePopup(
                    "AutoLoopPopup",
                    new AutoLoopPopupParam
                    {
                        StageKey = Result.StageKey,
                        AutoLoopOptionEvent = selected =>
                        {
                            endedLoop.CopyData(selected);
                            stage.AutoPlayData?.CopyData(selected);
                            PlayGame(playProcessor, isAutoLoopPopupSetting: true);
                        },
                    }
                );
                return;
            }
        }
        // If the play can't start, PlayGame() tells the player why.
        PlayGame(playProcessor, isAutoLoopPopupSetting: false);
    }

    /// <summary>
    /// Returns whether the stage can't be played today anymore. If so, a message tells the player and leads to the
    /// lobby.
    /// </summary>
    bool ShouldMoveToMainSceneForRankPlay()
    {
        var rankPlay = Result.Player.RankPlayManager;
        if (rankPlay.GetRemainTimeOfCurrentDay() > 0)
            return false;
        UI.QueueMessage(rankPlay.IsWeekOver ? "GRANPRIX_RANKING_END" : "GRANPRIX_RANKING_OVERDATE", OnHomeButtonClick);
        return true;
    }

    void ReturnToRankPlay()
    {
        if (!ShouldMoveToMainSceneForRankPlay())
            new WebRequest2()
                .getRankStatus()
                .getMyRank()
                .LoadingRequest(_ => Open(GameDefine.ENUM_SCENE_GP_RANK_PLAY), failed: OnHomeButtonClick);
    }

    void PlayGame(PlayProcessor playProcessor, bool isAutoLoopPopupSetting)
    {
        playProcessor.SetSpeed(GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed);
        var result = playProcessor.PlayGame(
            restart: false,
            Result.Play.UsedAutoPlay,
            onPlayGameSuccess: null,
            onPlayGameFail: reason =>
            {
                if (reason == PlayProcessor.PlayGameResult.NOT_ENOUGH_STAMINA)
                    Open(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
            },
            onPlayGameError: _ => AutoLoopErrorProcess(isAutoLoopPopupSetting)
        );
        if (result == PlayProcessor.PlayGameResult.OK)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
    }

    /// <summary>
    /// Handles a retry with auto-play that the server has rejected: closes the popup in which the player has set up a
    /// loop, or ends the running loop.
    /// </summary>
    void AutoLoopErrorProcess(bool isAutoLoopPopupSetting)
    {
        if (!Result.Play.UsedAutoPlay)
            return;
        if (isAutoLoopPopupSetting)
            scene.ScenePopupTrack.CloseAll();
        else if (autoPlayOption is { AutoLoopState: eAutoLoopState.SETTED } runningLoop)
        {
            runningLoop.AutoLoopState = eAutoLoopState.STOP;
            scene.StopAutoLoop(runningLoop);
        }
    }

    void Open(int sceneId, params object?[] param) => scene.m_Scene!.OpenScene(sceneId, param);
}
