using Orrik.Foundation;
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
        var rules = LD.m_Program;
        var stage = InitData.CurrentStage;
        var mode = GetInGameMode();
        if (mode is Tutorial or Calibration or PTFileViewer)
            return;
        rules.m_songElement = stage.Song?.Element ?? ElementType.EL_NONE;
        rules.enableHitSound = m_Config.EnableNoteSound;
        switch (mode)
        {
            case MainQuest or GhostPvp_Rehearsal:
                SetGradeScores();
                rules.autoPlayLineChange = LD.m_InGameData.IsIntroductorySong;
                return;
            case GhostPvp_Normal or GhostPvp_Revenge:
                rules.SetOpponentData(LD.m_InGameData.OpponentTickList, LD.m_InGameData.OpponentScoreList);
                int opponentScore = InitData.UserGhostPVPMapper.GetSelectedMatchItem()?.OpponentScore ?? 0;
                rules.m_PVPRivalScoreMax = opponentScore;
                rules.m_BestScore = opponentScore;
                return;
            case Adventure:
                rules.SetStageScorePoint(GetStarScores(stage as AdventureStageBase), pointMax: 0);
                break;
            default:
                SetGradeScores();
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

    static int[] GetStarScores(AdventureStageBase? stage)
    {
        int[] scores = [.. defaultStarScores];
        for (int star = 0; star < scores.Length; star++)
            if (stage?.StarScore.ElementAtOrDefault(star) is > 0 and var score)
                scores[star] = score;
        return scores;
    }

    void SetGradeScores()
    {
        int[] scores = FindGradedChart() is { } chart
            ? [chart.scoreBaseForC, chart.scoreBaseForB, chart.scoreBaseForA, chart.scoreBaseForS, chart.scoreBaseForSS]
            : defaultGradeScores;
        LD.m_Program.SetStageScorePoint(scores, scores[^1]);
    }

    /// <summary>
    /// Returns the chart's row in the tables, or null if that doesn't define the scores for the grades.
    /// </summary>
    SongPatternBase? FindGradedChart()
    {
        var stage = InitData.CurrentStage;
        var chart = InitData.SongPatternMapper.GetSongPatternBase(stage.SongId, stage.Difficulty);
        return chart is { scoreBaseForSS: > 0 } ? chart : null;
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
        m_TourScore.SetActive(m_Score == m_TourScore);
        m_PVPScore.SetActive(m_Score == m_PVPScore);
        m_AdventureScore.SetActive(m_Score == m_AdventureScore);
        m_HP.SetActive(hasDeck);
        m_SkillSystemUI.SetActive(hasDeck);
        m_LeaderSkillGauge.SetActive(hasDeck);
        performanceSet.SetActive(hasDeck);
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
