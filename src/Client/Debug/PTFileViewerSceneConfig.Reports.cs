/*
 * Receives what happens in the play through IIngameScene and passes it on to the displays, while
 * reports without a display here are ignored. Scores go through m_Score, which is a dummy until
 * OnStart puts the real display in its place. The leader skill gauge belongs to the debug panel,
 * so its reports have to allow for a panel that doesn't exist yet.
 */
using System.Numerics;

namespace Velmora;

// Handles the reports of the rules engine and the playing field.
partial class PTFileViewerSceneConfig : IIngameScene
{
    static readonly Action noAction = static () => { };

    /// <summary>
    /// Never null, so score reports that arrive before OnStart need no check. They go to the dummy
    /// and don't appear on the real display later.
    /// </summary>
    IInGameScore m_Score = new UIInGame_DummyScore();
    /// <summary>
    /// Remembers the last report, because CreateDebugInfo may build the gauge long after it.
    /// </summary>
    bool hasLeaderSkill;

    public void InitScoreData(int[] scorePointArr, int scoreMax) =>
        m_Score.InitializeScoreData(scorePointArr, scoreMax);

    public void SetBestScore(int bestScore) => m_Score.SetBestScore(bestScore);

    public void SetHP(int HP, int HPMax) => m_HP.SetHP(HP, HPMax);

    public void SetScore(int score) => m_Score.SetScore(score);

    public void SetRivalScoreMax(int scoreRivalMax) => m_Score.SetRivalScoreMax(scoreRivalMax);

    public void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold)
    {
        m_UIJudgement.SetJudgement(judgement, comboMultiple);
        m_UIJudgement.SetCombo(judgement, (int)combo);
    }

    public void OnVibrate(VibrateReason reason) => VL2Util.Vibrate(reason);

    public void OnHapticFeedback(HapticType type) { }

    public void SetPerformance(int characterIdxInDeck, int nowNumber) { }

    public eInGameMode GetInGameMode() => m_PTFileViewerScene.m_InGameMode;

    public void SetSyncData(long syncTime)
    {
        // The number is narrowed to an int, while the text below keeps the full value.
        m_CalibrationDebugData.m_SyncTime = (int)syncTime;
        m_CalibrationDebugData.m_NowCalibration = m_Config.CALIBRATION;
        m_CalibrationDebugData.AddString(syncTime.ToString());
    }

    public void ExecuteCalibration(int index) { }

    public void ExecuteTutorial(int trackIdx, int attr) { }

    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) { }

    public float GetNoteSpeed() => m_Config.m_ScoreInfo.m_NoteSpeed;

    public float GetGearOuterLineTransparency() => 0;

    public void SetBoosterGauge(float chargeValue, float boostValue, float valueMax)
    {
        // Reports are dropped while the panel is hidden; this check also guards the gauge, which
        // is null before the first toggle. A running boost takes precedence: charge 30 and boost
        // 12 show 12, charge 30 and boost 0 show 30.
        if (IsDebugInfoVisible)
            m_LeaderSkillGauge.SetLeaderSkillGauge(boostValue > 0 ? boostValue : chargeValue, valueMax);
    }

    public void OnScoreBonus(string bonusScoreText) => m_Score.SetColor_ByScoreBonus(bonusScoreText);

    public void OnPerformanceUp(bool IsOn) => m_Score.SetScoreNowNumberColor_ByPerformanceUp(IsOn);

    public void OnJudgementBoost(bool IsOn) { }

    public void EnableLeaderSkillGauge(bool isEnable)
    {
        hasLeaderSkill = isEnable;
        // The gauge exists only together with the panel. Without one, the stored flag is enough.
        if (debugPanel != null)
            m_LeaderSkillGauge.Object.Active = isEnable;
    }

    /// <summary>
    /// Returns an empty action instead of null, so the caller can invoke it without a check.
    /// </summary>
    public Action GetOnIntroAnimationEndCallBack() => noAction;
}
