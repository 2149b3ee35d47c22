namespace Velmora;

/// <summary>Plays a chart: keeps its time, and fires all events that nobody has to hit.</summary>
public abstract class ScorePlayerBase(ScoreBase score)
{
    public enum STATE { Playing, Paused, Stop, Closed }

    /// <summary>The change that is under way.</summary>
    public enum WAIT_STATE { Ready, OpenLock, ResetLock, CloseLock }

    public ScoreBase Score => score;
    public STATE State { get; private set; } = STATE.Closed;
    public WAIT_STATE WaitState { get; private set; }

    /// <summary>The time of the play in milliseconds, and as ticks of the chart, whole and with their fraction.</summary>
    public long CurMsTime { get; private set; }
    public uint CurTick { get; private set; }
    public double CurPrecTick { get; private set; }

    /// <summary>Beats per minute.</summary>
    public float CurTempo { get; private set; } = 120;

    /// <summary>The player's own offset in milliseconds, and the times by which notes are judged.</summary>
    public int Calibration { get; set; }
    public long CurCalibrationMsTime { get; private set; }
    public uint CurCalibrationTick { get; private set; }

    public long PlusSyncTimeMs { get; protected set; }

    /// <summary>How many tracks hold notes to hit.</summary>
    public uint PlayTrackCnt { get; private set; }

    public void Open(ScoreLoadData loadData) => throw new NotImplementedException();

    /// <summary>Asked every frame after an opening, a reset or a close, until it answers false.</summary>
    public bool Waiting() => throw new NotImplementedException();
    public void Reset() => throw new NotImplementedException();
    public void Play(uint tick) => throw new NotImplementedException();
    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public void Close() => throw new NotImplementedException();

    /// <summary>One frame.</summary>
    public void Update(bool mainLoop) => throw new NotImplementedException();

    /// <summary>Plays the events of a track so many milliseconds earlier.</summary>
    public void SetTrackLatency(uint trackIdx, int latency) => throw new NotImplementedException();
}
