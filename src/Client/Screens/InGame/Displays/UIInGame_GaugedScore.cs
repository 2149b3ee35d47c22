using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the score, a gauge with the goals of the stage, and the points that notes and skills add.
/// </summary>
public abstract partial class UIInGame_GaugedScore : Component, IInGameScore
{
    const float BonusSeconds = 2;
    const float FlashSeconds = 1;

    readonly Queue<string> directionQueue = [];
    readonly int[] goalScores;

    // Index of the highest goal that has been reached, or -1.
    int highestReachedGoal = -1;
    Routine? updateScoreFromSkill;
    Routine? bonusScoreAddtionLoop;

    protected int m_Score { get; private set; }
    protected int m_ScoreMax { get; private set; }

    public virtual void InitializeScoreData(int[] scorePointArr, int scoreMax)
    {
        if (scorePointArr.Length < goalScores.Length)
            return;
        Array.Copy(scorePointArr, goalScores, goalScores.Length);
        // By default, the highest goal is at 90 percent of the gauge.
        m_ScoreMax = scoreMax > 0 ? scoreMax : (int)(goalScores[^1] * 100L / 90);
        if (m_ScoreMax == 0)
        {
            KDDebug.LogError("SetStartsPosition()\nZero devide warning");
            m_ScoreMax = 1;
        }
        highestReachedGoal = -1;
        for (int i = 0; i < goals.Length; i++)
        {
            goals[i].Object.X = GetGaugeX(goalScores[i]);
            goals[i].IsReached = false;
        }
    }

    public virtual void SetBestScore(int bestScore) { }

    public void SetRivalScoreMax(int scoreRivalMax) { }

    public void SetRivalScore(int score) { }

    public void SetScore(int score)
    {
        m_Score = score;
        scoreText.Text = $"{score:N0}";
        gauge.Value = (float)score / Math.Max(1, m_ScoreMax);
        int goal = goalScores.Length - 1;
        while (goal >= 0 && !HasReached(goal, goalScores[goal]))
            goal--;
        if (goal <= highestReachedGoal)
            return;
        highestReachedGoal = goal;
        for (int i = 0; i <= goal; i++)
            goals[i].IsReached = true;
        OnReached(goal);
    }

    public void SetNowNumber(int nowNumber) => nowNumberLabel.Show(nowNumber);

    public void SetColor_ByScoreBonus(string bonusScoreText)
    {
        updateScoreFromSkill?.Stop();
        updateScoreFromSkill = Run(UpdateScoreFromSkill());
        if (bonusScoreText == "")
            return;
        directionQueue.Enqueue(bonusScoreText);
        if (bonusScoreAddtionLoop is not { IsDone: false })
            bonusScoreAddtionLoop = Run(BonusScoreAddtionLoop());
    }

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) => nowNumberLabel.IsIncreased = isOn;

    protected abstract bool HasReached(int goal, int goalScore);

    /// <summary>
    /// Called when a goal is reached. If several are reached at once, it is only called for the highest one.
    /// </summary>
    protected abstract void OnReached(int goal);

    IEnumerator<object?> UpdateScoreFromSkill()
    {
        scoreText.Color = Theme.Gold;
        yield return Wait.Seconds(FlashSeconds);
        scoreText.Color = SKColors.White;
    }

    /// <summary>Shows the waiting bonuses one after another.</summary>
    IEnumerator<object?> BonusScoreAddtionLoop()
    {
        bonusScoreLabel.Object.Active = true;
        while (directionQueue.TryDequeue(out string? text))
        {
            bonusScoreLabel.Text = text;
            animation.Play(BonusClip);
            yield return Wait.Seconds(BonusSeconds);
        }
        bonusScoreLabel.Object.Active = false;
    }
}
