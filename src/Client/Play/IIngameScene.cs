using System.Numerics;

namespace Velmora;

public enum eInGameMode
{
    None,
    MainQuest,
    Quick,
    Rank,
    GhostPvp_Normal,
    GhostPvp_Revenge,
    GhostPvp_Rehearsal,
    Adventure,
    Tutorial,
    LivePvp_Normal,
    Calibration,
    PTFileViewer,
}

public enum VibrateReason
{
    NoteBreak,
    LiveEnd,
}

public enum HapticType
{
    LightImpact,
    MediumImpact,
    HeavyImpact,
    Selection,
    SuccessNotification,
    WarningNotification,
    ErrorNotification,
}

/// <summary>The scene around a play: it shows what rules and drawing report, and knows the player's settings.</summary>
public interface IIngameScene
{
    void InitScoreData(int[] scorePointArr, int scoreMax);
    void SetBestScore(int bestScore);
    void SetHP(int HP, int HPMax);
    void SetScore(int score);
    void SetRivalScoreMax(int scoreRivalMax);
    void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold);
    void OnVibrate(VibrateReason reason);
    void OnHapticFeedback(HapticType type);
    void SetPerformance(int characterIdxInDeck, int nowNumber);
    eInGameMode GetInGameMode();

    /// <summary>By how many milliseconds a hit was late, while the player's offset is measured.</summary>
    void SetSyncData(long syncTime);
    void ExecuteCalibration(int index);
    void ExecuteTutorial(int trackIdx, int attr);

    /// <param name="lr">0 left, 1 right.</param>
    /// <param name="basePos">In units of the UI, from its middle.</param>
    void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType);

    float GetNoteSpeed();
    float GetGearOuterLineTransparency();
    void SetBoosterGauge(float chargeValue, float boostValue, float valueMax);
    void OnScoreBonus(string bonusScoreText);
    void OnPerformanceUp(bool IsOn);
    void OnJudgementBoost(bool IsOn);
    void EnableLeaderSkillGauge(bool isEnable);

    /// <summary>Runs when the gear has unfolded.</summary>
    Action GetOnIntroAnimationEndCallBack();
}
