namespace Velmora;

/// <summary>Displays the score of the opponent in a contest.</summary>
public interface IOpponentScore
{
    /// <summary>
    /// Whether the score comes from <see cref="SetRivalScore"/>. Otherwise, the display estimates it.
    /// </summary>
    bool useLogBasedOpponentScoreCalculation { set; }
    void SetRivalScore(int score);
}

/// <summary>Passes the score of the opponent to its display.</summary>
public sealed class IngameFGPVPOpponentScoreFX
{
    IOpponentScore? pvpScore;

    public void SetScoreObj(IOpponentScore widget) => pvpScore = widget;

    public void UpdateScore(int myScore, int opponentScore)
    {
        if (pvpScore == null)
            return;
        pvpScore.useLogBasedOpponentScoreCalculation = true;
        pvpScore.SetRivalScore(opponentScore);
    }
}

public sealed class IngameFGPVPOpponentScoreFXRendererFeature
    : FXRendererFeature<IngameFGPVPOpponentScoreFXFeature, IngameFGPVPOpponentScoreFX>
{
    public IngameFGPVPOpponentScoreFXRendererFeature(IngameFGPVPOpponentScoreFX fx, IOpponentScore score)
        : base(fx) => fx.SetScoreObj(score);
}

/// <summary>
/// Repeats how the opponent's score developed, as recorded in the log of their play. Without a log, the display
/// estimates the score.
/// </summary>
public sealed class IngameFGPVPOpponentScoreFXFeature(VLProgram program)
    : FXFeature<IngameFGPVPOpponentScoreFX>(program)
{
    readonly List<int> incrmTickList = [];
    readonly List<int> incrmScoreList = [];
    int myScore;
    int opponentScore;
    int lastProcessedIndex;
    bool useOldMethod = true; // Whether the display estimates the score, because there is no log.

    /// <summary>Sets the log of the opponent's play. Without two lists of the same length, there is no log.</summary>
    /// <param name="tickDiffList">The ticks between two changes of the score.</param>
    /// <param name="scoreDiffList">The points of each change.</param>
    public void SetOpponentData(IReadOnlyList<int>? tickDiffList, IReadOnlyList<int>? scoreDiffList)
    {
        incrmTickList.Clear();
        incrmScoreList.Clear();
        useOldMethod = true;
        if (tickDiffList == null || scoreDiffList == null || tickDiffList.Count != scoreDiffList.Count)
            return;
        useOldMethod = false;
        int tick = 0;
        int score = 0;
        for (int i = 0; i < tickDiffList.Count; i++)
        {
            tick += tickDiffList[i];
            score += scoreDiffList[i];
            incrmTickList.Add(tick);
            incrmScoreList.Add(score);
        }
    }

    public override void OnReset(VLScorePlayer scorePlayer)
    {
        myScore = 0;
        opponentScore = 0;
        lastProcessedIndex = 0;
    }

    public override void OnRun(VLScorePlayer scorePlayer)
    {
        if (useOldMethod)
            return;
        int previousScore = opponentScore;
        while (
            lastProcessedIndex < incrmTickList.Count
            && incrmTickList[lastProcessedIndex] <= scorePlayer.CurCalibrationTick
        )
            opponentScore = incrmScoreList[lastProcessedIndex++];
        if (opponentScore != previousScore)
            fx?.UpdateScore(myScore, opponentScore);
    }

    public override void OnScoreChange(int newScore)
    {
        if (useOldMethod)
            return;
        myScore = newScore;
        fx?.UpdateScore(myScore, opponentScore);
    }
}
