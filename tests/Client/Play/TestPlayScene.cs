/*
 * Supplies the scene, the judgements and the settings that a play needs, with fixed or settable
 * answers. The scene keeps the numbers of the judgements and drops points, HP and other display
 * calls. TestPlay gives the same judgement table to its player and its program, which works
 * because the entries cannot change. In the settings, auto play is the one switch that the
 * interface's own methods can change.
 */
using System.Numerics;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Records the judgements that it has to display.</summary>
class TestPlayScene : IIngameScene
{
    public List<int> Judgements { get; } = [];
    /// <summary>
    /// Read again at each call of GetInGameMode, so a test can change it at any time.
    /// </summary>
    public eInGameMode Mode { get; set; } = eInGameMode.Quick;
    public float NoteSpeed { get; set; } = 1;

    public void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold) =>
        Judgements.Add(judgement);

    public eInGameMode GetInGameMode() => Mode;

    public float GetNoteSpeed() => NoteSpeed;

    public float GetGearOuterLineTransparency() => 0.5f;

    /// <summary>
    /// Returns an empty action and not null, so the caller can invoke it without a check.
    /// </summary>
    public Action GetOnIntroAnimationEndCallBack() => static () => { };

    public void InitScoreData(int[] scorePointArr, int scoreMax) { }

    public void SetBestScore(int bestScore) { }

    public void SetHP(int HP, int HPMax) { }

    public void SetScore(int score) { }

    public void SetRivalScoreMax(int scoreRivalMax) { }

    public void OnVibrate(VibrateReason reason) { }

    public void OnHapticFeedback(HapticType type) { }

    public void SetPerformance(int characterIdxInDeck, int nowNumber) { }

    public void SetSyncData(long syncTime) { }

    public void ExecuteCalibration(int index) { }

    public void ExecuteTutorial(int trackIdx, int attr) { }

    public void PlayTutorialAnimation(int lr, Vector2 basePos, int noteType) { }

    public void SetBoosterGauge(float chargeValue, float boostValue, float valueMax) { }

    public void OnScoreBonus(string bonusScoreText) { }

    public void OnPerformanceUp(bool IsOn) { }

    public void OnJudgementBoost(bool IsOn) { }

    public void EnableLeaderSkillGauge(bool isEnable) { }
}

/// <summary>A judgement with its time window and its effects.</summary>
/// <param name="ms">Largest difference between the hit and the note, in milliseconds.</param>
sealed class TestJudgement(int ms, float score = 0, int hp = 0, float gauge = 0) : IVLJudgement
{
    /// <summary>
    /// The judgements by their number. Hits within 30, 60 and 100 ms earn 100, 80 and 50 % of the points and 2, 1 and 0
    /// HP. A miss costs 20 HP.
    /// </summary>
    public static IReadOnlyDictionary<int, IVLJudgement> All { get; } =
        new Dictionary<int, IVLJudgement>
        {
            [0] = new TestJudgement(150, 0, -20),
            [1] = new TestJudgement(100, 0.5f),
            [2] = new TestJudgement(60, 0.8f, 1, 5),
            [3] = new TestJudgement(30, 1, 2, 10),
        };

    /// <summary>
    /// Share of a note's points: 0.8 earns 80 %.
    /// </summary>
    public float Score => score;
    /// <summary>
    /// Change of HP, negative for a loss.
    /// </summary>
    public int HpGauge => hp;
    public float LeaderSkillGauge => gauge;
    public int MsTimeDelta => ms;

    /// <summary>
    /// Ignored like the two methods below, so the best judgement keeps its 30 ms. The table is
    /// static, and a changed window would carry over into other tests.
    /// </summary>
    public void AddMsTimeDelta(int percent) { }

    /// <summary>
    /// This parameter hides the one of the constructor, which MsTimeDelta returns.
    /// </summary>
    public void OverrideMsTimeDelta(int ms) { }

    public void ResetMsTimeDelta() { }
}

/// <summary>The settings of a play without a scene.</summary>
sealed class TestPlayConfig : IVLConfig
{
    /// <summary>
    /// The only state behind the three auto play methods below, so setting it directly has the same
    /// effect as calling them.
    /// </summary>
    public bool IsAuto { get; set; }

    public int BEAT_PER_COMBO => 4;
    /// <summary>
    /// Both calibrations start at 0, and so does the fixed extra time below, so no offset applies
    /// unless a test sets one.
    /// </summary>
    public int CALIBRATION { get; set; }
    public int AudioCalibration { get; set; }
    public bool EnableNoteSound { get; set; }
    public long PLUS_SYNCTIMEMS => 0;

    public void Open(VLScorePlayer player) { }

    public void Reset(VLScorePlayer player) { }

    public void Close(VLScorePlayer player) { }

    public bool IsInGameTestMode() => false;

    public void SetAutoPlayModeDebug(bool isOn) => IsAuto = isOn;

    public bool IsAutoPlayModeDebug() => IsAuto;

    public void ToggleAutoPlayModeDebug() => IsAuto = !IsAuto;

    public bool IsPTViewerMode() => false;

    public string GetPTFileNameAndPath() => "";

    public eInGameMode GetStandAloneInGameMode() => eInGameMode.None;

    public uint GetStartTick() => 0;
}
