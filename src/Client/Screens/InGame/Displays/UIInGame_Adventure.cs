using Orrik.Host;

namespace Velmora;

/// <summary>The score of an adventure, with three stars on its gauge.</summary>
public sealed partial class UIInGame_Adventure : Component, IInGameScore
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
