using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.eInGameMode;

namespace Velmora;

// Configures the rules and the displays for each game mode.
partial class InGameSceneConfig
{
    /// <summary>Scores for the grades C to SS if the tables define none for the chart.</summary>
    static readonly int[] defaultGradeScores = [0, 50_000, 100_000, 200_000, 500_000];

    /// <summary>Scores for the three stars of an adventure if its stage defines none.</summary>
    static readonly int[] defaultStarScores = [100_000, 400_000, 800_000];

    /// <summary>Passes the goals and settings of the stage to the rules.</summary>
    public void InitProgram()
    {
        var (rules, stage, mode) = (LD.m_Program, InitData.CurrentStage, GetInGameMode());
        if (mode is Tutorial or Calibration or PTFileViewer)
            return;
        rules.m_songElement = stage.Song?.Element ?? ElementType.EL_NONE;
        rules.enableHitSound = m_Config.EnableNoteSound;
        switch (mode)
        {
            case MainQuest or GhostPvp_Rehearsal:
                GetStarScores();
                rules.autoPlayLineChange = LD.m_InGameData.IsIntroductorySong;
                return;
            case GhostPvp_Normal or GhostPvp_Revenge:
                rules.SetOpponentData(LD.m_InGameData.OpponentTickList, LD.m_InGameData.OpponentScoreList);
                rules.m_BestScore = rules.m_PVPRivalScoreMax =
                    InitData.UserGhostPVPMapper.GetSelectedMatchItem()?.OpponentScore ?? 0;
                return;
            case Adventure:
                var goals = (stage as AdventureStageBase)?.StarScore;
                rules.SetStageScorePoint(
                    [
                        .. defaultStarScores.Select(
                            (usual, star) => goals?.ElementAtOrDefault(star) is > 0 and var goal ? goal : usual
                        ),
                    ],
                    pointMax: 0
                );
                break;
            default:
                GetStarScores();
                rules.m_BestScore = InitData.UserStageMapper.GetStageRecord(stage.StageId)?.Score ?? 0;
                break;
        }
        if (!LD.IsAutoPlay)
            return;
        autoPlayIndicator.Object.Active = true;
        AutoPlayGuideSetting(bInit: true);
    }

    /// <summary>
    /// Shows the progress of a series of automatic plays. Its plays can only be paused after the series was stopped.
    /// </summary>
    /// <param name="bInit">Whether to count this play, because it has just begun.</param>
    public void AutoPlayGuideSetting(bool bInit)
    {
        var option = LD.m_InGameData.autoPlayOptionData;
        pauseButton.SetActive(option is null or { AutoLoopState: AutoPlayOption.eAutoLoopState.STOP });
        autoplayLoopGuide.SetActive(option != null);
        if (option == null)
            return;
        if (bInit)
            option.InCreasePlayCount();
        autoplayLoopProgressCount.Text = "AUTOLOOP_GUIDE_PLAYCOUNT".UiLocalize(option.CurrentPlayCount);
        autoplayLoopTotalCount.Text = $"{option.CurrentPlayCount} / {option.SettedLoopCount}";
    }

    void GetStarScores()
    {
        var star = InitData.SongPatternMapper.GetSongPatternBase(
            InitData.CurrentStage.SongId,
            InitData.CurrentStage.Difficulty
        )
            is { scoreBaseForSS: > 0 } chart
            ? [chart.scoreBaseForC, chart.scoreBaseForB, chart.scoreBaseForA, chart.scoreBaseForS, chart.scoreBaseForSS]
            : defaultGradeScores;
        LD.m_Program.SetStageScorePoint(star, star[^1]);
    }

    void InitializeUI_ByInGameMode()
    {
        var mode = GetInGameMode();
        bool hasDeck = mode is not (Calibration or PTFileViewer);
        m_Score = mode switch
        {
            GhostPvp_Normal or GhostPvp_Revenge => m_PVPScore,
            Adventure => m_AdventureScore,
            Tutorial or Calibration or PTFileViewer => new UIInGame_DummyScore(),
            _ => m_TourScore,
        };
        foreach (var SetActive in (ReadOnlySpan<Component>)[m_TourScore, m_PVPScore, m_AdventureScore])
            SetActive.SetActive(SetActive == m_Score);
        foreach (var SetActive in (ReadOnlySpan<Component>)[m_HP, m_SkillSystemUI, m_LeaderSkillGauge, performanceSet])
            SetActive.SetActive(hasDeck);
        m_UIJudgement.m_IsActive = mode != Calibration;
        m_CalibrationUI.SetActive(mode == Calibration);
        m_QuestUI.SetActive(mode is Quick or MainQuest);
        m_handicapUI.SetActive(mode == Adventure);
        m_Renderer.m_CharacterSystem.SetActive(mode != Calibration);
        m_InGameModeText.Text = $"{(int)mode}";
        m_SkillSystemUI.ShowDeck(InitData.Deck, InitData.LeaderIndex);
        if (Leader is { } leader)
            m_LeaderSkillGauge.ShowStar(leader);
        if (m_Score == m_PVPScore)
            InitializeDuel();
        if (mode is MainQuest or Tutorial)
            Object.With(tutorialTouchGuide = new());
        if (mode != Calibration)
            return;
        m_CalibrationDebugData.Reset();
        m_CalibrationDebugData.m_NowCalibration = m_Config.CALIBRATION;
    }

    CharacterData? Leader => InitData.Deck.ElementAtOrDefault(InitData.LeaderIndex)?.CharacterData;

    void InitializeDuel()
    {
        m_HP.MoveBelowScore();
        m_PVPScore.SetThumbnailTextures(GetFace(Leader), GetFace(Scene.FindOpponentLeader()));

        static CharacterDotImageBase? GetFace(CharacterData? star) =>
            star?.CharacterBase is { } row ? new(row, star.CostumeBase) : null;
    }
}
