using System.Numerics;
using Velmora.Data;

namespace Velmora;

// Starts the same song again.
partial class InGameSceneConfig
{
    /// <summary>
    /// Returns whether the song can be played again. The day of a rank play may have ended during the song.
    /// </summary>
    public bool CanRetry() =>
        LD.StageMode switch
        {
            StageModeType.Rank => CanRetryRankPlay(),
            StageModeType.GhostPvp or StageModeType.MainQuest => false,
            _ => true, // Live duels have no button for this.
        };

    bool CanRetryRankPlay()
    {
        if (InitData.UserRankPlayMapper.GetRemainTimeOfCurrentDay() > 0)
            return true;
        int day = InitData.UserRankPlayMapper.GetCurrentDay();
        // The ID of a stage is its day. The song of the day that has just ended can't be played again.
        bool hasDayOfStageEnded = day == InitData.CurrentStage.StageId + 1;
        return day < VLURankPlayManager.LastDay && !hasDayOfStageEnded;
    }

    /// <summary>Loads the same stage again, for which the player has to pay again.</summary>
    public void Restart()
    {
        if (LD.StageMode is StageModeType.MainQuest or StageModeType.LivePvp)
            return;
        // The request and the scene transition take locks of their own before this one is released.
        using var inputLock = InputLock.Acquire(this);
        var stage = new StageData(
            InitData.UserStageMapper.GetStage(InitData.CurrentStage.StageId) ?? InitData.UserStage,
            InitData.CurrentStage,
            InitData.StageData.AutoPlayData
        );
        var processor = new PlayProcessor(
            InitData.StageKey,
            InitData.Deck,
            InitData.LeaderIndex,
            InitData.UserStatusMapper,
            userCharacterMapper: null,
            characterInvenMapper: null,
            InitData.UserAdventureMapper,
            stage
        );
        processor.SetSpeed(GetNoteSpeed());
        processor.PlayGame(
            restart: true,
            LD.IsAutoPlay,
            onPlayGameSuccess: null,
            onPlayGameFail: null,
            onPlayGameError: null
        );
    }

    /// <summary>Resets the displays, so that the song can start again in the same scene.</summary>
    public void PrepareRestart()
    {
        m_UIJudgement.OnReset();
        m_SkillSystemUI.OnReset();
        m_LeaderSkillGauge.OnReset();
        m_QuestUI.OnReset();
        pauseButton.Object.Scale = Vector3.One;
        for (int slot = 0; slot < 4; slot++)
            SetPerformance(slot, 0);
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Ready);
    }

    /// <summary>Opens the popup in which the player can stop a series of automatic plays.</summary>
    public void OnClickAutoLoopPopup()
    {
        if (LD.m_InGameData.autoPlayOptionData is not { AutoLoopState: not AutoPlayOption.eAutoLoopState.STOP } option)
            return;
        WebRequest2.UI.QueuePopup(
            "AutoLoopPopup",
            new AutoLoopPopupParam
            {
                StageKey = InitData.StageKey,
                AutoPlayOption = option,
                AutoLoopOptionEvent = changed =>
                {
                    option.CopyData(changed);
                    if (IsAlive)
                        AutoPlayGuideSetting(bInit: false);
                },
            }
        );
    }
}
