using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The score with a gauge on which the grades stand.</summary>
public sealed partial class UIInGame_Score : Component, IInGameScore
{
    const float BonusSeconds = 2, FlashSeconds = 1;

    readonly Queue<string> directionQueue = [];
    readonly int[] points = new int[(int)ClassType.MaxClassType];
    int m_Score, m_ScoreMax, m_BestScore;
    int reached = -1; // the highest grade that has been celebrated
    Routine? updateScoreFromSkill, bonusScoreAddtionLoop;

    public void InitializeScoreData(int[] scorePointArr, int scoreMax)
    {
        if (scorePointArr.Length < points.Length) return;
        Array.Copy(scorePointArr, points, points.Length);
        m_ScoreMax = scoreMax > 0 ? scoreMax : (int)(points[^1] * 100L / 90);
        if (m_ScoreMax == 0)
        {
            KDDebug.LogError("SetStartsPosition()\nZero devide warning");
            m_ScoreMax = 1;
        }
        reached = -1;
        ShowGrade(null);
        for (int i = 0; i < marks.Length; i++)
        {
            marks[i].Object.X = GaugeLeft + GaugeWidth * points[i] / m_ScoreMax;
            marks[i].IsReached = false;
        }
        bestScoreObject.Object.Active = m_BestScore >= 1;
        bestScoreObject.Object.X = GaugeLeft + GaugeWidth * Math.Min(1, (float)m_BestScore / m_ScoreMax);
    }

    /// <summary>Seen from the next try on.</summary>
    public void SetBestScore(int bestScore) => m_BestScore = bestScore;
    public void SetRivalScoreMax(int scoreRivalMax) { }
    public void SetRivalScore(int score) { }

    public void SetScore(int score)
    {
        m_Score = score;
        scoreText.Text = $"{score:N0}";
        SetScoreGauge((float)score / Math.Max(1, m_ScoreMax));
    }

    public void SetNowNumber(int nowNumber)
    {
        nowNumberLabel.Object.Active = nowNumber != 0;
        if (nowNumber == 0) return;
        nowNumberLabel.Text = $"+{nowNumber}";
        animation.Play(NowNumber);
    }

    public void SetColor_ByScoreBonus(string bonusScoreText)
    {
        updateScoreFromSkill?.Stop();
        updateScoreFromSkill = Run(UpdateScoreFromSkill());
        if (bonusScoreText == "") return;
        directionQueue.Enqueue(bonusScoreText);
        if (bonusScoreAddtionLoop is not { Done: false }) bonusScoreAddtionLoop = Run(BonusScoreAddtionLoop());
    }

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) => nowNumberLabel.Color = isOn ? Theme.Gold : SKColors.White;

    /// <summary>A grade is reached above its points, the last one also at the end of the gauge.</summary>
    void SetScoreGauge(float share)
    {
        gauge.Value = share;
        int grade = points.Length - 1;
        while (grade >= 0 && m_Score <= points[grade] && !(grade == points.Length - 1 && share >= 1)) grade--;
        if (grade <= reached) return;
        reached = grade;
        for (int i = 0; i <= grade; i++) marks[i].IsReached = true;
        ShowGrade((ClassType)grade);
        if (grade > 0) VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);
    }

    IEnumerator<object?> UpdateScoreFromSkill()
    {
        scoreText.Color = Theme.Gold;
        yield return Wait.Seconds(FlashSeconds);
        scoreText.Color = SKColors.White;
    }

    /// <summary>Several bonuses are shown one after another.</summary>
    IEnumerator<object?> BonusScoreAddtionLoop()
    {
        bonusScoreText.Object.Active = true;
        while (directionQueue.TryDequeue(out string? text))
        {
            bonusScoreText.Text = text;
            animation.Play(Bonus);
            yield return Wait.Seconds(BonusSeconds);
        }
        bonusScoreText.Object.Active = false;
    }
}
