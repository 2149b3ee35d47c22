namespace Velmora;

/// <summary>The sound of one instrument of the chart.</summary>
public abstract class ScoreSoundBase
{
    public uint InsNo { get; private set; }
    public string SoundName { get; private set; } = "";

    /// <summary>How many milliseconds earlier the sounds of its track are played.</summary>
    public int CurrentTrackLatency { get; set; }

    internal bool Open(ScoreBase score, uint insNo, string filename, bool isStream, bool isForceCreate)
    {
        (InsNo, SoundName) = (insNo, filename);
        return OnOpen(score, isStream, isForceCreate);
    }

    internal void Reset(ScoreBase score) => OnReset(score);

    internal void Close(ScoreBase score) => OnClose(score);

    public abstract int Play(float vol, float pan, long seekTimeMs, long playStartTimeMs, long plusSyncTimeMs);
    public abstract void Update(long currentTimeMs);
    public abstract void Stop();
    public abstract void Pause();
    public abstract void Resume();
    public abstract void SetVolume(float vol);

    /// <summary>False when the sound can't be played; the chart then doesn't open.</summary>
    protected abstract bool OnOpen(ScoreBase score, bool isStream, bool isForceCreate);
    protected abstract void OnReset(ScoreBase score);
    protected abstract void OnClose(ScoreBase score);
}
