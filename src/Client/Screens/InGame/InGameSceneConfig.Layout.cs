using Orrik.Host;

namespace Velmora;

partial class InGameSceneConfig
{
    readonly UIInGame_Judgement2 m_UIJudgement = new();
    readonly UIInGame_HP m_HP = new();
    readonly UIInGame_Score m_TourScore = new();
    readonly UIInGame_PVPScore m_PVPScore = new();
    readonly UIInGame_Adventure m_AdventureScore = new();
    readonly UIInGame_PerformanceSet performanceSet = new();
    readonly UIInGame_SkillSystem m_SkillSystemUI = new();
    readonly UIInGame_LeaderSkillGauge_Circle m_LeaderSkillGauge = new();
    readonly UIInGame_Quest m_QuestUI = new();
    readonly UIInGame_Handicap m_handicapUI = new();
    readonly UIInGame_Calibration m_CalibrationUI = new();
    readonly KDFPSDebug m_FPSDebugData = new();
    readonly KDWidgetScreenDebug m_CalibrationDebugData = new();

    protected override void Build() => Object.With(
        m_TourScore, m_PVPScore, m_AdventureScore, m_HP, performanceSet, m_SkillSystemUI, m_LeaderSkillGauge, m_QuestUI, m_handicapUI,
        m_CalibrationUI, m_FPSDebugData, m_CalibrationDebugData);
}
