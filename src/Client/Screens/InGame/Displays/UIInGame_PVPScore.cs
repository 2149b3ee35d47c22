using Orrik.Host;

namespace Velmora;

/// <summary>Shows the scores of both players in a duel, and a gauge whose hand points to the leading player.</summary>
public sealed partial class UIInGame_PVPScore : Component, IInGameScore, IOpponentScore
{
    const float kHandRange = 60;

    /// <summary>Degrees by which the hand starts to move when the player scores.</summary>
    const float HandImpulse = 2;

    /// <summary>Seconds between two steps of the hand's movement, independently of the frame rate.</summary>
    const double HandStepSeconds = 1 / 60.0;

    /// <summary>Seconds that a slow frame counts at most, so that the hand never has to catch up for long.</summary>
    const double MaxFrameSeconds = 0.25;

    int maxOpponentScore;
    int myScore;
    int opponentScore;

    // Estimated fraction of the final score that the opponent has reached.
    double opponentScoreRatio;
    long prevTick;
    long curTick;
    long finalNoteTick;
    float currTargetRotation;
    float currentRotation;

    // Degrees by which the hand turns in the next step.
    float power;

    // Seconds for which the hand has not been moved yet.
    double pendingSeconds;

    /// <summary>
    /// Whether the opponent's score is known from the history of their play. Otherwise, this display estimates it.
    /// </summary>
    public bool useLogBasedOpponentScoreCalculation { get; set; }

    /// <summary>Sets the progress of the song, which is needed to estimate the opponent's score.</summary>
    public void SetTime(long curTick, long finalNoteTick)
    {
        this.curTick = curTick;
        this.finalNoteTick = finalNoteTick;
    }

    public void SetThumbnailTextures(CharacterImageBase? myThumbnailBase, CharacterImageBase? rivalThumbnailBase)
    {
        mine.ShowFace(myThumbnailBase);
        rival.ShowFace(rivalThumbnailBase);
    }

    public void InitializeScoreData(int[] scorePointArr, int scoreMax)
    {
        SetVisible(true);
        opponentScoreRatio = 0;
        prevTick = 0;
        currTargetRotation = 0;
        currentRotation = 0;
        power = 0;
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
        // The estimated score grows slowly at first, and faster towards the end of the song.
        if (!useLogBasedOpponentScoreCalculation)
            opponentScore = (int)(Math.Pow(EstimateRatio(), 1.5) * maxOpponentScore);
        ShowScores();
    }

    public void SetNowNumber(int nowNumber) => gain.Show(nowNumber);

    public void SetColor_ByScoreBonus(string bonusScoreText) { }

    public void SetScoreNowNumberColor_ByPerformanceUp(bool isOn) => gain.IsIncreased = isOn;

    protected override void Frame()
    {
        pendingSeconds += Math.Min(MaxFrameSeconds, Clock.DeltaTime);
        while (pendingSeconds >= HandStepSeconds)
        {
            currentRotation += power;
            power = (power + (currTargetRotation - currentRotation) * 0.1f) * 0.7f;
            pendingSeconds -= HandStepSeconds;
        }
        SetHandRotation(currentRotation);
    }

    void ShowScores()
    {
        int lead = myScore - opponentScore;
        mine.Show(myScore, lead, isAhead: lead >= 0);
        rival.Show(opponentScore, -lead, isAhead: lead < 0);
        float relativeLead = Math.Clamp((float)lead / Math.Max(1, maxOpponentScore), -1, 1);
        currTargetRotation = MathF.Tanh(2 * relativeLead) * kHandRange;
    }

    /// <summary>
    /// Estimates the fraction of the final score that the opponent has reached. It is 1 from the last note on.
    /// </summary>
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
