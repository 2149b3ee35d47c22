namespace Velmora;

// The clock of the play, in milliseconds and in ticks of the chart.
partial class ScorePlayerBase
{
    /// <summary>Time in which the clock corrects a difference to the music that is heard.</summary>
    const double CorrectionSeconds = 2;

    /// <summary>
    /// Largest correction, as a fraction of the normal speed. Players don't notice a change of 1 %.
    /// </summary>
    const double MaxCorrection = 0.01;

    // Both in units of ScoreTimer, so that no fraction of a millisecond is lost between frames.
    long playTime;
    long lastTimerTick;

    /// <summary>Time of the play in milliseconds.</summary>
    public long CurMsTime => playTime / ScoreTimer.UnitsPerMs;

    /// <summary><see cref="CurMsTime"/> of the previous frame.</summary>
    protected long PreviousMsTime { get; private set; }

    /// <summary>Current tick of the chart, rounded down.</summary>
    public uint CurTick => (uint)CurPrecTick;

    /// <summary>Current tick of the chart with its fraction.</summary>
    public double CurPrecTick { get; private set; }

    /// <summary>Current tempo in beats per minute.</summary>
    public float CurTempo { get; private set; } = 120;

    /// <summary>
    /// The player's own offset in milliseconds. It is added to the time of the play when notes are judged.
    /// </summary>
    public int Calibration { get; set; }
    public long CurCalibrationMsTime => Math.Max(0, CurMsTime + Calibration);
    public uint CurCalibrationTick => (uint)Math.Max(0, CurTick + CalibrationTick);

    /// <summary><see cref="Calibration"/> in whole ticks at the current tempo.</summary>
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

    /// <summary>Starts the clock at the beginning of a tick.</summary>
    void StartClock(uint tick)
    {
        lastTimerTick = ScoreTimer.GetTick();
        playTime = (long)Math.Ceiling(timeSection.CalcTickToPrecTime(tick) * ScoreTimer.UnitsPerMs);
        CurPrecTick = tick;
    }

    /// <summary>
    /// Converts a time of <see cref="Orrik.Host.Clock"/> near the latest frame to milliseconds of the play.
    /// </summary>
    public long GetMsTimeAt(double clockTime) =>
        CurMsTime + (long)Math.Round(clockTime * 1000 - (double)lastTimerTick / ScoreTimer.UnitsPerMs);

    /// <summary>
    /// Advances the clock by the time since the last frame, slightly corrected towards the music that is heard. The
    /// ticks are calculated from the total time, so tempo changes between two frames cause no error.
    /// </summary>
    void UpdateTimer()
    {
        PreviousMsTime = CurMsTime;
        long timerTick = ScoreTimer.GetTick();
        if (timerTick == lastTimerTick)
            return;
        long elapsed = timerTick - lastTimerTick;
        double leadSeconds = (Music as ScoreSound)?.LeadSeconds ?? 0;
        double correction = Math.Clamp(leadSeconds / CorrectionSeconds, -MaxCorrection, MaxCorrection);
        playTime += elapsed + (long)(elapsed * correction);
        lastTimerTick = timerTick;
        CurPrecTick = timeSection.CalcTimeToPrecTick((double)playTime / ScoreTimer.UnitsPerMs);
    }
}
