using Orrik.Host;

namespace Velmora;

/// <summary>Two scores in a duel, and a hand between them that points to whoever leads.</summary>
public sealed partial class UIInGame_PVPScore : Component, IInGameScore, IOpponentScore
{
    public bool useLogBasedOpponentScoreCalculation { get; set; }

    /// <summary>How far the song has come, by which the rival's score is estimated.</summary>
    public void SetTime(long curTick, long finalNoteTick) { }

    public void SetThumbnailTextures(CharacterImageBase? myThumbnailBase, CharacterImageBase? rivalThumbnailBase) { }

    public void InitializeScoreData(int[] scorePointArr, int scoreMax) { }
    public void SetBestScore(int bestScore) { }
    public void SetRivalScoreMax(int scoreRivalMax) { }
    public void SetRivalScore(int score) { }
    public void SetScore(int score) { }
    public void SetNowNumber(int nowNumber) { }
    public void SetColor_ByScoreBonus(string bonusScoreText) { }
    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) { }
}
