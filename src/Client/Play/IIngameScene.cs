using System.Numerics;

namespace Velmora;

/// <summary>The modes in which a song can be played. PTFileViewer is the chart viewer for developers.</summary>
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

/// <summary>
/// The scene that hosts a play. It displays what the rules and the renderer report, and provides the player's settings.
/// </summary>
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

    /// <summary>Shows how many points a star gained with the last judgement.</summary>
    void SetPerformance(int characterIdxInDeck, int nowNumber);
    eInGameMode GetInGameMode();

    /// <summary>Reports how precise a hit was, for the calibration of the player's offset.</summary>
    /// <param name="syncTime">How many milliseconds the hit was late; negative if it was early.</param>
    void SetSyncData(long syncTime);

    /// <summary>Called when the chart of a calibration play reaches one of its control events.</summary>
    /// <param name="index">The attribute of the event.</param>
    void ExecuteCalibration(int index);

    /// <summary>Called when the chart of a tutorial reaches one of its control events.</summary>
    void ExecuteTutorial(int trackIdx, int attr);

    /// <summary>Shows the player how to hit a kind of note.</summary>
    /// <param name="lr">0 for the left side, 1 for the right side.</param>
    /// <param name="basePos">Position on the virtual screen, relative to its center.</param>
    /// <param name="noteType">The kind of note, as the charts of tutorials number it.</param>
    void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType);

    float GetNoteSpeed();
    float GetGearOuterLineTransparency();
    void SetBoosterGauge(float chargeValue, float boostValue, float valueMax);
    void OnScoreBonus(string bonusScoreText);
    void OnPerformanceUp(bool IsOn);
    void OnJudgementBoost(bool IsOn);
    void EnableLeaderSkillGauge(bool isEnable);

    /// <summary>Returns the callback that runs when the opening animation of the lanes has ended.</summary>
    Action GetOnIntroAnimationEndCallBack();
}
