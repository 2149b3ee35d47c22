namespace Velmora;

/// <summary>Shows the score of the rival in a contest.</summary>
public interface IOpponentScore
{
    /// <summary>The rival's score is told, not estimated.</summary>
    bool useLogBasedOpponentScoreCalculation { set; }
    void SetRivalScore(int score);
}

/// <summary>Tells the display how the rival stands.</summary>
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
/// Plays the rival's score again, step by step, as it was made. Without its log the display estimates it.
/// </summary>
public sealed class IngameFGPVPOpponentScoreFXFeature(VLProgram program)
    : FXFeature<IngameFGPVPOpponentScoreFX>(program)
{
    readonly List<int> incrmTickList = [];
    readonly List<int> incrmScoreList = [];
    int myScore;
    int opponentScore;
    int lastProcessedIndex;
    bool useOldMethod = true;

    /// <summary>Takes the steps between the moments of the log, and those between their scores.</summary>
    public void SetOpponentData(IReadOnlyList<int>? tickDiffList, IReadOnlyList<int>? scoreDiffList)
    {
        incrmTickList.Clear();
        incrmScoreList.Clear();
        useOldMethod = tickDiffList == null || scoreDiffList == null || tickDiffList.Count != scoreDiffList.Count;
        if (useOldMethod)
            return;
        int tick = 0;
        int score = 0;
        for (int i = 0; i < tickDiffList!.Count; i++)
        {
            incrmTickList.Add(tick += tickDiffList[i]);
            incrmScoreList.Add(score += scoreDiffList![i]);
        }
    }

    /// <summary>A new try begins at the start of the log.</summary>
    public override void OnReset(VLScorePlayer scorePlayer) => myScore = opponentScore = lastProcessedIndex = 0;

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
