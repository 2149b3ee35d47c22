using Velmora.Data;

namespace Velmora;

// The score, and the grade or the number of stars that it has reached.
partial class VLProgram
{
    /// <summary>
    /// If the maximum of the score gauge is unknown, the last goal lies at this percentage of the gauge.
    /// </summary>
    const float LastGoalPercent = 90;

    int m_TotalScore;
    int m_TotalScoreMax;
    int m_PVPRivalScore;
    int[]? m_ScorePointList;
    ClassType currentGrade;
    int currentStar;
    bool hitBrightFX; // Whether the first change of the number of stars has been celebrated.

    /// <summary>
    /// Sets the scores to reach. Five values are the goals for the grades C, B, A, S and SS, three values are those for
    /// one to three stars.
    /// </summary>
    /// <param name="pointMax">
    /// The score at which the gauge is full, or 0 if it is to be derived from the last goal.
    /// </param>
    public void SetStageScorePoint(IList<int> pointList, int pointMax)
    {
        m_ScorePointList = [.. pointList];
        m_TotalScoreMax =
            pointMax == 0 && pointList.Count > 0 ? (int)(pointList[^1] * 100L / LastGoalPercent) : pointMax;
    }

    public void SetStageScorePoint(int pointC, int pointB, int pointA, int pointS, int pointSS, int pointMax) =>
        SetStageScorePoint([pointC, pointB, pointA, pointS, pointSS], pointMax);

    public int GetScore() => m_TotalScore;

    public int GetBestScore() => m_BestScore;

    public int GetScoreMax() => m_TotalScoreMax;

    public int[] GetScorePointArray() => [.. m_ScorePointList ?? [0]];

    /// <summary>Returns how many points the player still needs to reach the score of the rival.</summary>
    public int GetPVPRivalScore() => m_PVPRivalScore;

    public int GetPVPRivalScoreMax() => m_PVPRivalScoreMax;

    public void AddScore(int amount)
    {
        m_TotalScore += amount;
        foreach (var feature in features)
            feature.OnScoreChange(m_TotalScore);
        // Every play has at least the grade C, so its goal doesn't matter.
        if (m_ScorePointList is [_, var b, var a, var s, var ss])
            UpdateGrade(CountReachedGoals(b, a, s, ss));
        if (m_ScorePointList is [var one, var two, var three])
            UpdateStars(CountReachedGoals(one, two, three));
    }

    /// <summary>
    /// Resets the score and the grade. The number of stars is not reset, because its effect is only shown once.
    /// </summary>
    void ResetScore()
    {
        m_TotalScore = 0;
        currentGrade = ClassType.ClassC;
    }

    int CountReachedGoals(params ReadOnlySpan<int> goals)
    {
        int count = goals.Length;
        while (count > 0 && m_TotalScore < goals[count - 1])
            count--;
        return count;
    }

    void UpdateGrade(int goals)
    {
        var grade = ClassType.ClassC + goals;
        if (grade == currentGrade)
            return;
        ChangeGrade(grade);
        currentGrade = grade;
    }

    /// <summary>
    /// Updates the number of stars. Only its first change is celebrated, with the effect for a grade.
    /// </summary>
    void UpdateStars(int stars)
    {
        if (stars == currentStar)
            return;
        if (!hitBrightFX)
            ChangeGrade(ClassType.ClassA);
        hitBrightFX = true;
        currentStar = stars;
    }

    void ChangeGrade(ClassType grade)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);
        foreach (var feature in features)
            feature.OnGradeChange(grade);
    }

    void UpdateRivalScore()
    {
        if (m_InGameMode is eInGameMode.GhostPvp_Normal or eInGameMode.GhostPvp_Revenge)
            m_PVPRivalScore = Math.Max(0, m_PVPRivalScoreMax - m_TotalScore);
    }
}
