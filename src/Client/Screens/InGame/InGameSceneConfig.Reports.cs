using Velmora.Data;

namespace Velmora;

// Receives reports and requests of the rules and the renderer.
partial class InGameSceneConfig : IRulesScene
{
    IInGameScore m_Score = new UIInGame_DummyScore();

    // Number of active skills that increase the performance. Those of several stars may overlap.
    int m_PerformanceUpCount;

    IHandicapUI IRulesScene.m_handicapUI => m_handicapUI;
    ISkillSystemUI IRulesScene.m_SkillSystemUI => m_SkillSystemUI;
    IQuestUI IRulesScene.m_QuestUI => m_QuestUI;
    public MainQuestBase? StoryQuest => (ScenarioPlayer.Inst?.MainQuestData as MainQuestData)?.MainQuestBase;

    public QuestBase? GetCurrentSuddenMission() => VL2Util.userDataManager?.QuestManager.GetCurrentSuddenMission();

    public void InitScoreData(int[] scorePointArr, int scoreMax) =>
        m_Score.InitializeScoreData(scorePointArr, scoreMax);

    public void SetBestScore(int bestScore) => m_Score.SetBestScore(bestScore);

    public void SetHP(int HP, int HPMax) => m_HP.SetHP(HP, HPMax);

    public void SetScore(int score)
    {
        m_PVPScore.SetTime(LD.m_ScorePlayer.CurTick, LD.m_ScorePlayer.FinalNoteTick);
        m_Score.SetScore(score);
    }

    public void SetRivalScoreMax(int scoreRivalMax) => m_Score.SetRivalScoreMax(scoreRivalMax);

    public void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold)
    {
        m_UIJudgement.SetJudgement(judgement, comboMultiple);
        m_UIJudgement.SetCombo(judgement, (int)combo);
    }

    public void OnVibrate(VibrateReason reason) => VL2Util.Vibrate(reason);

    public void OnHapticFeedback(HapticType type) { }

    public void SetPerformance(int characterIdxInDeck, int nowNumber) =>
        performanceSet.SetPerformance(characterIdxInDeck, nowNumber);

    public eInGameMode GetInGameMode() => LD.m_InGameData.inGameMode;

    public float GetNoteSpeed() => m_Config.m_ScoreInfo.m_NoteSpeed;

    public float GetGearOuterLineTransparency() =>
        GameSettingManager.Instance.InactiveGearLineVisibility ? m_Config.m_ScoreInfo.m_GearOuterLineTransparency : 0;

    public void SetBoosterGauge(float chargeValue, float boostValue, float valueMax) =>
        m_LeaderSkillGauge.SetLeaderSkillGauge(chargeValue, boostValue, valueMax);

    public void OnScoreBonus(string bonusScoreText) => m_Score.SetColor_ByScoreBonus(bonusScoreText);

    public void OnPerformanceUp(bool IsOn)
    {
        m_PerformanceUpCount += IsOn ? 1 : -1;
        m_Score.SetScoreNowNumberColor_ByPerformanceUp(m_PerformanceUpCount > 0);
    }

    public void OnJudgementBoost(bool IsOn) { }

    public void EnableLeaderSkillGauge(bool isEnable) => m_LeaderSkillGauge.EnableGauge(isEnable);

    public Action GetOnIntroAnimationEndCallBack() => Scene.WhenIntroAnimationEnd;
}
