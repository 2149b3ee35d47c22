using Velmora.Data;

namespace Velmora;

// The same song once more.
partial class InGameSceneConfig
{
    const int LastRankDay = 6;

    /// <summary>A day of rank play may be over meanwhile.</summary>
    public bool CanRetry() =>
        LD.StageMode switch
        {
            StageModeType.Rank => InitData.UserRankPlayMapper.GetRemainTimeOfCurrentDay() > 0
                || InitData.UserRankPlayMapper.GetCurrentDay() is <= LastRankDay and var day
                    && day != InitData.CurrentStage.StageId + 1,
            StageModeType.GhostPvp or StageModeType.MainQuest => false,
            _ => true,
        };

    /// <summary>Pays again, and loads the same stage.</summary>
    public void Restart()
    {
        if (LD.StageMode is StageModeType.MainQuest or StageModeType.LivePvp)
            return;
        using var inputLock = InputLock.Acquire(this); // the request and the cover hold their own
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
            null,
            null,
            InitData.UserAdventureMapper,
            stage
        );
        processor.SetSpeed(GetNoteSpeed());
        processor.PlayGame(restart: true, LD.IsAutoPlay, null, null, null);
    }

    /// <summary>The displays forget the play, for a restart in place.</summary>
    public void PrepareRestart()
    {
        m_UIJudgement.OnReset();
        m_SkillSystemUI.OnReset();
        m_LeaderSkillGauge.OnReset();
        m_QuestUI.OnReset();
        for (int slot = 0; slot < 4; slot++)
            SetPerformance(slot, 0);
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Ready);
    }

    /// <summary>Asks whether the loop of plays shall end.</summary>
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
