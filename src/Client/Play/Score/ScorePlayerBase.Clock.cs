namespace Velmora;

// How far the song is, in milliseconds and in ticks of its chart.
partial class ScorePlayerBase
{
    /// <summary>
    /// The play takes so long to follow the music, and changes its pace by no more than a hundredth: nobody sees that.
    /// </summary>
    const double CorrectionSeconds = 2;
    const double MaxCorrection = 0.01;

    // In units of the timer, so that no fraction is lost from frame to frame.
    long playTime;
    long lastTimerTick;

    /// <summary>
    /// The time of the play in milliseconds, and as ticks of the chart, whole and with their fraction.
    /// </summary>
    public long CurMsTime => playTime / ScoreTimer.UnitsPerMs;
    public uint CurTick => (uint)CurPrecTick;
    public double CurPrecTick { get; private set; }

    /// <summary>Beats per minute.</summary>
    public float CurTempo { get; private set; } = 120;

    /// <summary>The player's own offset in milliseconds: notes are judged by a time that is so far ahead.</summary>
    public int Calibration { get; set; }
    public long CurCalibrationMsTime => Math.Max(0, CurMsTime + Calibration);
    public uint CurCalibrationTick => (uint)Math.Max(0, CurTick + CalibrationTick);

    /// <summary>The same offset in whole ticks.</summary>
    int CalibrationTick => (int)(Calibration * (double)CurTempo * Score.TPB / 60_000);

    protected virtual void OnSetTempo(float tempo) { }

    protected void SetTempo(float tempo)
    {
        CurTempo = tempo;
        OnSetTempo(tempo);
    }

    void ResetClock()
    {
        playTime = 0;
        CurPrecTick = 0;
        CurTempo = 120;
    }

    /// <summary>Runs from the very start of a tick.</summary>
    void StartClock(uint tick)
    {
        lastTimerTick = ScoreTimer.GetTick();
        playTime = (long)Math.Ceiling(timeSection.CalcTickToPrecTime(tick) * ScoreTimer.UnitsPerMs);
        CurPrecTick = tick;
    }

    /// <summary>
    /// The time goes on by that of the frames, bent towards the music that is heard. The ticks follow from it, so that
    /// a tempo that changes between two frames shifts nothing.
    /// </summary>
    void UpdateTimer()
    {
        long timerTick = ScoreTimer.GetTick();
        if (timerTick == lastTimerTick)
            return;
        long elapsed = timerTick - lastTimerTick;
        playTime +=
            elapsed
            + (long)(
                elapsed
                * Math.Clamp(
                    ((Music as ScoreSound)?.LeadSeconds ?? 0) / CorrectionSeconds,
                    -MaxCorrection,
                    MaxCorrection
                )
            );
        lastTimerTick = timerTick;
        CurPrecTick = timeSection.CalcTimeToPrecTick((double)playTime / ScoreTimer.UnitsPerMs);
    }
}
