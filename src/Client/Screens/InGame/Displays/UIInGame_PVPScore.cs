using Orrik.Host;

namespace Velmora;

/// <summary>Two scores in a duel, and a hand between them that points to whoever leads.</summary>
public sealed partial class UIInGame_PVPScore : Component, IInGameScore, IOpponentScore
{
    const float kHandRange = 60;
    const float HandImpulse = 2; // degrees
    const double HandStepSeconds = 1 / 60.0;
    const double MaxFrameSeconds = 0.25;

    int maxOpponentScore;
    int myScore;
    int opponentScore;
    double opponentScoreRatio; // how much of her last score the rival is thought to have
    long prevTick;
    long curTick;
    long finalNoteTick;
    float currTargetRotation;
    float currentRotation;
    float power;
    double pendingSeconds; // time that the hand has yet to move

    /// <summary>Her score comes from the log of her play. Otherwise it is estimated.</summary>
    public bool useLogBasedOpponentScoreCalculation { get; set; }

    /// <summary>How far the song has come, by which the rival's score is estimated.</summary>
    public void SetTime(long curTick, long finalNoteTick) =>
        (this.curTick, this.finalNoteTick) = (curTick, finalNoteTick);

    public void SetThumbnailTextures(CharacterImageBase? myThumbnailBase, CharacterImageBase? rivalThumbnailBase)
    {
        mine.ShowFace(myThumbnailBase);
        rival.ShowFace(rivalThumbnailBase);
    }

    public void InitializeScoreData(int[] scorePointArr, int scoreMax)
    {
        Show(true);
        (opponentScoreRatio, prevTick) = (0, 0);
        (currTargetRotation, currentRotation, power) = (0, 0, 0);
        SetHandRotation(0);
        mine.Reset();
        rival.Reset();
    }

    public void SetBestScore(int bestScore) { }

    public void SetRivalScoreMax(int scoreRivalMax) => maxOpponentScore = scoreRivalMax;

    public void SetRivalScore(int score)
    {
        opponentScore = score;
        ShowScores();
    }

    public void SetScore(int score)
    {
        if (score != myScore)
            power = HandImpulse;
        myScore = score;
        if (!useLogBasedOpponentScoreCalculation)
            opponentScore = (int)(Math.Pow(EstimateRatio(), 1.5) * maxOpponentScore);
        ShowScores();
    }

    public void SetNowNumber(int nowNumber) => mine.Gain.Show(nowNumber);

    public void SetColor_ByScoreBonus(string bonusScoreText) { }

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) => mine.Gain.IsIncreased = isOn;

    protected override void Frame()
    {
        for (
            pendingSeconds += Math.Min(MaxFrameSeconds, Clock.DeltaTime);
            pendingSeconds >= HandStepSeconds;
            pendingSeconds -= HandStepSeconds
        )
        {
            currentRotation += power;
            power = (power + (currTargetRotation - currentRotation) * 0.1f) * 0.7f;
        }
        SetHandRotation(currentRotation);
    }

    void ShowScores()
    {
        int lead = myScore - opponentScore;
        mine.Show(myScore, lead, isAhead: lead >= 0);
        rival.Show(opponentScore, -lead, isAhead: lead < 0);
        currTargetRotation =
            MathF.Tanh(2 * Math.Clamp((float)lead / Math.Max(1, maxOpponentScore), -1, 1)) * kHandRange;
    }

    /// <summary>She earns most where most of the song is left behind; at its end she has all.</summary>
    double EstimateRatio()
    {
        if (opponentScoreRatio >= 1 || curTick >= finalNoteTick)
            return 1;
        opponentScoreRatio = Math.Min(
            1,
            opponentScoreRatio + (1 - opponentScoreRatio) * (curTick - prevTick) / (finalNoteTick - curTick)
        );
        prevTick = curTick;
        return opponentScoreRatio;
    }
}
