using Velmora.Data;

namespace Velmora;

/// <summary>
/// The gameplay rules: score, HP and grades. Further rules are features, which are notified of all events of the song.
/// </summary>
public sealed partial class VLProgram
{
    readonly List<IVLProgramFeature> features = [];
    readonly Dictionary<Type, IVLProgramFeature> featureIx = [];
    readonly ScoreLoggerFeature scoreLogger;
    readonly IngameFGPVPOpponentScoreFXFeature opponentScore;

    public VLProgram()
    {
        // The features are notified in this order.
        AddFeature(new HandicapFeature(this));
        AddFeature(characterSystemFeature = new(this));
        AddFeature(skillSystemFeature = new(this));
        AddFeature(new QuestFeature(this));
        AddFeature(scoreLogger = new(this));
        AddFeature(new IngameAudienceFXFeature(this));
        AddFeature(new IngameMissFXFeature(this));
        AddFeature(new IngameRankupFXFeature(this));
        AddFeature(new IngameHighscoreFXFeature(this));
        AddFeature(new IngameAllComboFXFeature(this));
        AddFeature(new IngameBackgroundFXFeature(this));
        AddFeature(new IngameBlackScreenFXFeature(this));
        AddFeature(new IngameFGRankFXFeature(this));
        AddFeature(opponentScore = new(this));
    }

    public CharacterSystemFeature characterSystemFeature { get; }
    public SkillSystemFeature skillSystemFeature { get; }

    // The scene sets these properties before the first reset.
    public StageModeType StageMode { get; set; }
    public eInGameMode m_InGameMode { get; set; }
    public ElementType m_songElement { get; set; }
    public bool enableHitSound { get; set; } = true;

    /// <summary>Whether notes that change the lanes are hit automatically.</summary>
    public bool autoPlayLineChange { get; set; }

    /// <summary>Factor for the score of all notes, in units of 0.01 %.</summary>
    public int m_NoteScoreRate { get; set; } = 10_000;
    public int m_BestScore { get; set; }
    public int m_PVPRivalScoreMax { get; set; }
    public IReadOnlyDictionary<int, IVLJudgement> m_JudgementList { get; set; } = new Dictionary<int, IVLJudgement>();

    public void SetCharacters(List<IVLCharacter?> characterList, int leaderIndex) =>
        characterSystemFeature.SetCharacters(characterList, leaderIndex);

    /// <summary>
    /// Sets the recorded changes of a rival's score: for each of them, the ticks since the last one and the points.
    /// </summary>
    public void SetOpponentData(List<int>? tickDiffList, List<int>? scoreDiffList) =>
        opponentScore.SetOpponentData(tickDiffList, scoreDiffList);

    public IReadOnlyList<IVLCharacter?>? m_EquippedCharacters => characterSystemFeature.m_EquippedCharacters;
    public int m_LeaderIndex => characterSystemFeature.m_LeaderIndex;

    public void AddFeature(IVLProgramFeature feature)
    {
        features.Add(feature);
        featureIx.Add(feature.GetType(), feature);
    }

    public IVLProgramFeature? GetFeature(Type type) => featureIx.GetValueOrDefault(type);

    public T? GetFeature<T>()
        where T : class, IVLProgramFeature => (T?)GetFeature(typeof(T));

    // Called by the score player.

    public void Open(VLScorePlayer scorePlayer)
    {
        ResetSkillEffects();
        foreach (var feature in features)
            feature.OnOpen(scorePlayer);
    }

    public void Reset(VLScorePlayer scorePlayer)
    {
        ResetSkillEffects();
        ResetScore();
        ResetHP();
        ResetJudgementBoost();
        foreach (var feature in features)
            feature.OnReset(scorePlayer);
    }

    public void Close(VLScorePlayer scorePlayer)
    {
        ResetJudgementBoost();
        foreach (var feature in features)
            feature.OnClose(scorePlayer);
        ClearStaffBonus();
    }

    /// <summary>
    /// Returns whether the score player has to wait before it opens, resets or closes the chart. The rules never
    /// require that.
    /// </summary>
    public bool Waiting(VLScorePlayer scorePlayer, ScorePlayerBase.WAIT_STATE waitState) => false;

    public void Run(VLScorePlayer scorePlayer)
    {
        foreach (var feature in features)
            feature.OnRun(scorePlayer);
    }

    public void Pause(VLScorePlayer scorePlayer)
    {
        foreach (var feature in features)
            feature.OnPause(scorePlayer);
    }

    public void Resume(VLScorePlayer scorePlayer)
    {
        foreach (var feature in features)
            feature.OnResume(scorePlayer);
    }

    public void Stop(VLScorePlayer scorePlayer)
    {
        foreach (var feature in features)
            feature.OnStop(scorePlayer);
    }

    public void OnStartSong()
    {
        foreach (var feature in features)
            feature.OnStartSong();
        UpdateRivalScore();
    }

    public void OnEndSong()
    {
        foreach (var feature in features)
            feature.OnEndSong();
        scoreLog = scoreLogger.Json;
    }

    public void OnFinalNoteJudged(bool allCombo)
    {
        foreach (var feature in features)
            feature.OnFinalNoteJudged(allCombo);
    }

    public void OnShieldBreak(bool enableShield)
    {
        foreach (var feature in features)
            feature.OnShieldBreak(enableShield);
    }

    /// <summary>The encoded log of all score changes. Empty until the song has ended.</summary>
    public string scoreLog { get; private set; } = "";
}
