using Velmora.Data;

namespace Velmora;

/// <summary>The rules of a play: score, HP and grade, and the features that hear of every judgement.</summary>
public sealed partial class VLProgram
{
    // Set by the scene before the first reset.
    public StageModeType StageMode { get; set; }
    public eInGameMode m_InGameMode { get; set; }
    public ElementType m_songElement { get; set; }
    public bool enableHitSound { get; set; } = true;
    public bool autoPlayLineChange { get; set; }

    /// <summary>In ten thousandths.</summary>
    public int m_NoteScoreRate { get; set; } = 10_000;
    public int m_BestScore { get; set; }
    public int m_PVPRivalScoreMax { get; set; }
    public IReadOnlyDictionary<int, IVLJudgement> m_JudgementList { get; set; } = new Dictionary<int, IVLJudgement>();

    public void SetProducerHP(int hp) { }
    public void SetStageScorePoint(IList<int> pointList, int pointMax) { }
    public void SetStageScorePoint(int pointC, int pointB, int pointA, int pointS, int pointSS, int pointMax) { }
    public void SetCharacters(List<IVLCharacter?> characterList, int leaderIndex) { }
    public void SetOpponentData(List<int>? tickDiffList, List<int>? scoreDiffList) { }

    public IReadOnlyList<IVLCharacter?> m_EquippedCharacters => [];
    public int m_LeaderIndex => 0;

    public void AddFeature(IVLProgramFeature feature) { }
    public IVLProgramFeature? GetFeature(Type type) => null;
    public T? GetFeature<T>() where T : class, IVLProgramFeature => GetFeature(typeof(T)) as T;

    // The player of the chart tells these.
    public void Open(VLScorePlayer scorePlayer) { }
    public void Reset(VLScorePlayer scorePlayer) { }
    public void Close(VLScorePlayer scorePlayer) { }
    public bool Waiting(VLScorePlayer scorePlayer, ScorePlayerBase.WAIT_STATE waitState) => false;
    public void Run(VLScorePlayer scorePlayer) { }
    public void Pause(VLScorePlayer scorePlayer) { }
    public void Resume(VLScorePlayer scorePlayer) { }
    public void Stop(VLScorePlayer scorePlayer) { }
    public void OnStartSong() { }
    public void OnEndSong() { }
    public void OnFinalNoteJudged(bool allCombo) { }
    public void OnUpdateJudgment(VLScorePlayer scorePlayer, VLScoreEvent noteEvent) { }
    public void OnShieldBreak(bool enableShield) { }

    // And asks these while it judges.

    /// <summary>Raises the note's judgement while a skill does so; answers whether it did.</summary>
    public bool CheckJudgementBoost(VLScoreEvent noteEvent) => false;

    /// <summary>Whether the rules hit this note for the player.</summary>
    public bool CheckAutoPlayNote(VLScoreEvent noteEvent, out Action? action)
    {
        action = null;
        return false;
    }

    public bool CheckShieldBreak() => false;
    public bool CheckGoodShieldBreak() => false;
    public bool CheckCombo() => false;

    /// <summary>How many steps of combo one hit gives.</summary>
    public int m_ComboMultiple { get; set; } = 1;

    // What skills do.
    public void AddScore(int amount) { }
    public void AddHP(int amount) { }
    public void AddMaxHP(int amount) { }
    public void AddHPPercent(float percent) { }
    public void RechargeHP() { }
    public void SetJudgementBoost(bool isBoost, SkillInvokeEffectType type) { }
    public int GetJudgementBoostCount() => 0;
    public void ResetJudgementBoost() { }
    public void EnableCombo() { }
    public void DisableCombo() { }
    public void EnableShield() { }
    public void DisableShield() { }
    public void EnableGoodShield() { }
    public void DisableGoodShield() { }
    public IVLJudgement GetJudgement(int judgement) => m_JudgementList[judgement];
    public void ClearStaffBonus() { }

    // What is shown, and what a result takes.
    public int GetScore() => 0;
    public int GetHP() => 0;
    public int GetHPMax() => 0;
    public int GetBestScore() => m_BestScore;
    public int GetScoreMax() => 0;
    public int[] GetScorePointArray() => [0];
    public int GetPVPRivalScore() => 0;
    public int GetPVPRivalScoreMax() => m_PVPRivalScoreMax;
    public int GetJustHitCharacterScore(int idx) => 0;
    public int GetGoldStrike() => 0;
    public int GetLeaderSkillCount() => 0;

    /// <summary>The steps of the score as text, once the song has ended.</summary>
    public string scoreLog { get; private set; } = "";
}
