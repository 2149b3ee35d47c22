namespace Velmora;

/// <summary>The sound of an instrument of the chart.</summary>
public abstract class ScoreSoundBase
{
    public uint InsNo { get; private set; }
    public string SoundName { get; private set; } = "";

    /// <summary>Number of milliseconds by which the events of the sound's track are played early.</summary>
    public int CurrentTrackLatency { get; set; }

    internal bool Open(ScoreBase score, uint insNo, string filename, bool isStream, bool isForceCreate)
    {
        InsNo = insNo;
        SoundName = filename;
        return OnOpen(score, isStream, isForceCreate);
    }

    internal void Reset(ScoreBase score) => OnReset(score);

    internal void Close(ScoreBase score) => OnClose(score);

    /// <summary>Plays the sound. The result has no meaning.</summary>
    /// <param name="seekTimeMs">Position in the sound at which to start, in milliseconds.</param>
    /// <param name="playStartTimeMs">Time of the event that plays the sound, in milliseconds of the play.</param>
    /// <param name="plusSyncTimeMs">Sound offset of the device in milliseconds. It is only logged.</param>
    public abstract int Play(float vol, float pan, long seekTimeMs, long playStartTimeMs, long plusSyncTimeMs);
    public abstract void Update(long currentTimeMs);
    public abstract void Stop();
    public abstract void Pause();
    public abstract void Resume();
    public abstract void SetVolume(float vol);

    /// <summary>Prepares the sound. If it returns false, the chart does not open.</summary>
    protected abstract bool OnOpen(ScoreBase score, bool isStream, bool isForceCreate);
    protected abstract void OnReset(ScoreBase score);
    protected abstract void OnClose(ScoreBase score);
}
