namespace Velmora;

/// <summary>Shows the score of a play.</summary>
public interface IInGameScore
{
    /// <summary>Sets the scores at which grades or stars are reached, and the one that fills the gauge.</summary>
    void InitializeScoreData(int[] scorePointArr, int scoreMax);
    void SetBestScore(int bestScore);
    void SetRivalScoreMax(int scoreRivalMax);
    void SetRivalScore(int score);
    void SetScore(int score);

    /// <summary>Shows the points that were just gained.</summary>
    void SetNowNumber(int nowNumber);
    void SetColor_ByScoreBonus(string bonusScoreText);
    void SetScoreNowNumberColor_ByPerformanceUp(bool isOn);
}

/// <summary>Ignores the score, in modes that don't show it.</summary>
public sealed class UIInGame_DummyScore : IInGameScore
{
    public void InitializeScoreData(int[] scorePointArr, int scoreMax) { }

    public void SetBestScore(int bestScore) { }

    public void SetRivalScoreMax(int scoreRivalMax) { }

    public void SetRivalScore(int score) { }

    public void SetScore(int score) { }

    public void SetNowNumber(int nowNumber) { }

    public void SetColor_ByScoreBonus(string bonusScoreText) { }

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) { }
}
