using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays a chart: runs its clock, and plays all events that the player doesn't have to hit. Opening, resetting and
/// closing a chart can take several frames. Until <see cref="Waiting"/> returns false, all other methods throw an
/// exception.
/// </summary>
public abstract partial class ScorePlayerBase
{
    readonly ScoreTimeSection timeSection = new();
    ScoreLoadData? nextChart; // The chart to open when the current one is closed.
    bool wait; // Whether an opening, a reset or a close is in progress.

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

    /// <summary>The operation that is in progress.</summary>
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

    /// <summary>Opens a chart. If another one is open, closes it first.</summary>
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
            // Close what was opened, so that another chart can be opened.
            timeSection.Close();
            Score.Close();
            EndOperation(STATE.Closed);
            throw;
        }
        Waiting();
    }

    /// <summary>
    /// Continues an opening, a reset or a close, and returns whether it needs more time. Has to be called in every
    /// frame until it returns false.
    /// </summary>
    public bool Waiting()
    {
        if (!wait)
            return false;
        wait = OnWaiting(WaitState);
        if (wait)
            return true;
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
        ResetClock(); // Before the effects are reset, because they start at the current time.
        OnReset();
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

    /// <summary>Starts the chart at a tick, and the music at the matching position.</summary>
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

    public void Stop() => Stop(stopMusic: true);

    /// <summary>Advances the play by one frame.</summary>
    /// <param name="mainLoop">Whether to update the rules and the display, too.</param>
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

    /// <summary>Ends the play. Its music continues until it ends, or until the chart is reset or closed.</summary>
    protected void StopWithoutMusic() => Stop(stopMusic: false);

    protected abstract void OnOpen(ScoreLoadData loadData);
    protected abstract void OnReset();
    protected abstract void OnClose();

    /// <summary>Whether an opening, a reset or a close needs more time. Called once per frame.</summary>
    protected abstract bool OnWaiting(WAIT_STATE waitState);

    protected virtual void OnPlay(uint tick) { }

    protected virtual void OnStop() { }

    protected virtual void OnPause() { }

    protected virtual void OnResume() { }

    /// <summary>Called in every frame, whatever the <see cref="State"/>.</summary>
    protected abstract void OnUpdate(bool mainLoop);

    void Stop(bool stopMusic)
    {
        RequireReady();
        if (State == STATE.Stop)
            throw new InvalidOperationException("ERROR: already stop");
        State = STATE.Stop;
        if (stopMusic)
            Music?.Stop();
        OnStop();
    }

    void BeginOperation(WAIT_STATE operation)
    {
        WaitState = operation;
        wait = true;
    }

    void EndOperation(STATE state)
    {
        State = state;
        WaitState = WAIT_STATE.Ready;
        wait = false;
    }

    void RequireReady()
    {
        if (wait)
            throw new InvalidOperationException($"ERROR: scorePlayer is lock. WS:{WaitState}, S:{State}");
    }
}
