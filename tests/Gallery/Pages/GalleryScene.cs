using System.Numerics;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The scene and the settings of a play that only shows its field, and hits every note itself.</summary>
sealed class GalleryScene : IIngameScene, IVLConfig
{
    public static IReadOnlyDictionary<int, IVLJudgement> Windows { get; } = new Dictionary<int, IVLJudgement>
    {
        [0] = new Window(150), [1] = new Window(100), [2] = new Window(60), [3] = new Window(30),
    };

    public eInGameMode Mode { get; set; } = eInGameMode.Quick;
    public float NoteSpeed { get; set; } = 1;
    public bool IsAuto { get; set; } = true;

    public eInGameMode GetInGameMode() => Mode;
    public float GetNoteSpeed() => NoteSpeed;
    public float GetGearOuterLineTransparency() => 0.5f;
    public Action GetOnIntroAnimationEndCallBack() => static () => { };
    public void InitScoreData(int[] scorePointArr, int scoreMax) { }
    public void SetBestScore(int bestScore) { }
    public void SetHP(int HP, int HPMax) { }
    public void SetScore(int score) { }
    public void SetRivalScoreMax(int scoreRivalMax) { }
    public void PlayJudgementAndCombo(int judgement, uint combo, int comboMultiple, int gold) { }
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

    public int BEAT_PER_COMBO => 4;
    public int CALIBRATION { get; set; }
    public int AudioCalibration { get; set; }
    public bool EnableNoteSound { get; set; }
    public long PLUS_SYNCTIMEMS => 0;
    public void Open(VLScorePlayer scorePlayer) { }
    public void Reset(VLScorePlayer scorePlayer) { }
    public void Close(VLScorePlayer scorePlayer) { }
    public bool IsInGameTestMode() => false;
    public void SetAutoPlayModeDebug(bool isOn) => IsAuto = isOn;
    public bool IsAutoPlayModeDebug() => IsAuto;
    public void ToggleAutoPlayModeDebug() => IsAuto = !IsAuto;
    public bool IsPTViewerMode() => false;
    public string GetPTFileNameAndPath() => "";
    public eInGameMode GetStandAloneInGameMode() => eInGameMode.None;
    public uint GetStartTick() => 0;

    sealed class Window(int ms) : IVLJudgement
    {
        public float Score => 0;
        public int HpGauge => 0;
        public float LeaderSkillGauge => 0;
        public int MsTimeDelta => ms;
        public void AddMsTimeDelta(int percent) { }
        public void OverrideMsTimeDelta(int ms) { }
        public void ResetMsTimeDelta() { }
    }
}

/// <summary>A star on her panel.</summary>
sealed class GalleryStar(NewCharacterBase star) : IVLCharacter
{
    public ElementType Element => star.Element;
    public CharacterFullImgBase FullImgBase { get; } = new(star, costume: null);
    public CharacterDotImageBase DotImgBase => new(star, costume: null);
    public int CharacterInvenIdx => 0;
    public int CharacterIdx => 0;
    public int DefaultGrade => 1;
    public PropertyType Property => default;
    public SkillData? Skill => null;
    public int SkillLevel => 0;
    public int GetPerformanceValue(StatType statType) => 0;
    public float GetElementMatchBonusRate() => 0;
    public float AddLeaderSkillGauge() => 0;
}
