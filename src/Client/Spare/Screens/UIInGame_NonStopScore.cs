/*
 * Implements IInGameScore with just the current score and a second label for the latest number
 * beside it. The methods for score goals, best score and rival are empty, so callers can use them
 * without checking which display is present. A score bonus starts a coroutine that colours the
 * score gold for a while.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows only the score itself, for plays without score goals.</summary>
public sealed class UIInGame_NonStopScore : Component, IInGameScore
{
    const double HighlightSeconds = 2;

    readonly Label m_ScoreText = new("0") { Size = 54, Color = SKColors.White };
    readonly GainedValueLabel nowNumberLabel = new();

    public void InitializeScoreData(int[] scorePointArr, int scoreMax) { }

    public void SetBestScore(int bestScore) { }

    public void SetRivalScoreMax(int scoreRivalMax) { }

    public void SetRivalScore(int score) { }

    /// <summary>
    /// N0 groups the digits and drops decimals, for example 1,234,567 in an English culture.
    /// </summary>
    public void SetScore(int score) => m_ScoreText.Text = $"{score:N0}";

    public void SetNowNumber(int nowNumber) => nowNumberLabel.Show(nowNumber);

    public void SetColor_ByScoreBonus(string bonusScoreText) => Run(ColorChangeTimer());

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) => nowNumberLabel.IsIncreased = isOn;

    protected override void Build() => Object.With(Layout.Row(18, m_ScoreText, nowNumberLabel).AtTopLeft(76, 34));

    IEnumerator<object?> ColorChangeTimer()
    {
        m_ScoreText.Color = Theme.Gold;
        yield return Wait.Seconds(HighlightSeconds);
        m_ScoreText.Color = SKColors.White;
    }
}
