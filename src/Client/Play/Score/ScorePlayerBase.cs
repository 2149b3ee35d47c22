using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays a chart: keeps its time, and fires all events that nobody has to hit.
/// An opening, a reset and a close may take several frames; until <see cref="Waiting"/> answers false, nothing else is
/// allowed.
/// </summary>
public abstract partial class ScorePlayerBase
{
    readonly ScoreTimeSection timeSection = new();
    ScoreLoadData? nextChart; // to open once the last chart is closed
    bool wait;

    protected ScorePlayerBase(ScoreBase score)
    {
        Score = score;
        for (uint i = 0; i < trackInfo.Length; i++)
            trackInfo[i] = new(i);
    }

    public enum STATE
    {
        Playing,
        Paused,
        Stop,
        Closed,
    }

    /// <summary>The change that is under way.</summary>
    public enum WAIT_STATE
    {
        Ready,
        OpenLock,
        ResetLock,
        CloseLock,
    }

    public ScoreBase Score { get; }
    public ScoreTimeSection TimeSection => timeSection;
    public STATE State { get; private set; } = STATE.Closed;
    public WAIT_STATE WaitState { get; private set; }

    ScoreSoundBase? Music => Score.GetSound(ScoreSound.BGM_INS_ID);

    public void Open(ScoreLoadData loadData)
    {
        RequireReady();
        if (State != STATE.Closed)
        {
            Debug.Log("---------------------------------------------State is not Closed!\n");
            nextChart = loadData;
            Close();
            return;
        }
        BeginOperation(WAIT_STATE.OpenLock);
        try
        {
            Score.Open(loadData);
            timeSection.Open(Score);
            foreach (var scoreEvent in Score.Events)
                scoreEvent.MsTime = (uint)timeSection.CalcTickToTime(scoreEvent.Tick);
            OnOpen(loadData);
        }
        catch
        {
            // Nothing is open; the next chart may be.
            timeSection.Close();
            Score.Close();
            EndOperation(STATE.Closed);
            throw;
        }
        Waiting();
    }

    /// <summary>Asked every frame after an opening, a reset or a close, until it answers false.</summary>
    public bool Waiting()
    {
        if (!wait || (wait = OnWaiting(WaitState)))
            return wait;
        switch (WaitState)
        {
            case WAIT_STATE.OpenLock:
                WaitState = WAIT_STATE.Ready;
                Reset();
                break;
            case WAIT_STATE.ResetLock:
                EndOperation(STATE.Stop);
                break;
            case WAIT_STATE.CloseLock:
                EndOperation(STATE.Closed);
                if (nextChart is { } loadData)
                {
                    nextChart = null;
                    Open(loadData);
                }
                break;
        }
        return wait;
    }

    public void Reset()
    {
        RequireReady();
        BeginOperation(WAIT_STATE.ResetLock);
        Score.Reset();
        foreach (var track in trackInfo)
            track.Reset();
        curEventIdx = 0;
        OnReset();
        ResetClock();
        Waiting();
    }

    public void Close()
    {
        RequireReady();
        Debug.Log("SCORE BASE CLOSE");
        if (State == STATE.Closed)
            return;
        if (State != STATE.Stop)
            Stop();
        BeginOperation(WAIT_STATE.CloseLock);
        OnClose();
        timeSection.Close();
        Score.Close();
        Waiting();
    }

    /// <summary>Starts at a tick of the chart, with the music at its place.</summary>
    public void Play(uint tick)
    {
        RequireReady();
        if (State == STATE.Playing)
            throw new InvalidOperationException("ERROR: already playing");
        State = STATE.Playing;
        StartClock(tick);
        SetTempo(timeSection.GetTempo(tick));
        if (tick > 0)
            UpdateAutoPlayEvents(seek: true);
        OnPlay(tick);
        Update(mainLoop: true);
    }

    public void Pause()
    {
        RequireReady();
        if (State != STATE.Playing)
            throw new InvalidOperationException("ERROR: not playing");
        State = STATE.Paused;
        Music?.Pause();
        OnPause();
    }

    public void Resume()
    {
        RequireReady();
        if (State != STATE.Paused)
            throw new InvalidOperationException("ERROR: not paused");
        State = STATE.Playing;
        StartClock(CurTick);
        Music?.Resume();
        OnResume();
    }

    public void Stop()
    {
        RequireReady();
        if (State == STATE.Stop)
            throw new InvalidOperationException("ERROR: already stop");
        State = STATE.Stop;
        Music?.Stop();
        OnStop();
    }

    /// <summary>One frame.</summary>
    public void Update(bool mainLoop)
    {
        RequireReady();
        if (State == STATE.Playing)
        {
            UpdateTimer();
            Score.Update(CurMsTime);
            UpdateAutoPlayEvents(seek: false);
        }
        OnUpdate(mainLoop);
    }

    protected abstract void OnOpen(ScoreLoadData loadData);
    protected abstract void OnReset();
    protected abstract void OnClose();

    /// <summary>Whether the change still needs time.</summary>
    protected abstract bool OnWaiting(WAIT_STATE waitState);

    protected virtual void OnPlay(uint tick) { }

    protected virtual void OnStop() { }

    protected virtual void OnPause() { }

    protected virtual void OnResume() { }

    /// <summary>In every frame, whatever the state.</summary>
    protected abstract void OnUpdate(bool mainLoop);

    void BeginOperation(WAIT_STATE operation) => (WaitState, wait) = (operation, true);

    void EndOperation(STATE state) => (State, WaitState, wait) = (state, WAIT_STATE.Ready, false);

    void RequireReady()
    {
        if (wait)
            throw new InvalidOperationException($"ERROR: scorePlayer is lock. WS:{WaitState}, S:{State}");
    }
}
