using Velmora.Data;

namespace Velmora;

/// <summary>Shows the score on a gauge with the grades.</summary>
public sealed partial class UIInGame_Score : UIInGame_GaugedScore
{
    int m_BestScore;

    public override void InitializeScoreData(int[] scorePointArr, int scoreMax)
    {
        base.InitializeScoreData(scorePointArr, scoreMax);
        ShowGrade(null);
        bool hasBestScore = m_BestScore >= 1;
        bestScoreObject.Object.Active = hasBestScore;
        if (hasBestScore)
            bestScoreObject.Object.X = GetGaugeX(Math.Min(m_BestScore, m_ScoreMax));
    }

    /// <summary>
    /// Sets the best score. The next call of <see cref="InitializeScoreData"/> marks it on the gauge.
    /// </summary>
    public override void SetBestScore(int bestScore) => m_BestScore = bestScore;

    /// <summary>
    /// Returns whether the score exceeds the one that a grade requires. The highest grade is also reached when the
    /// gauge is full.
    /// </summary>
    protected override bool HasReached(int goal, int goalScore)
    {
        bool isGaugeFull = m_Score >= Math.Max(1, m_ScoreMax);
        return m_Score > goalScore || (goal == (int)ClassType.ClassSS && isGaugeFull);
    }

    protected override void OnReached(int goal)
    {
        ShowGrade((ClassType)goal);
        if (goal > 0)
            VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);
    }
}
