namespace Velmora;

/// <summary>
/// A voice from the pool, with what the mixer doesn't know: who paused it, and the stream that feeds it.
/// </summary>
public sealed class AUDELSource
{
    readonly TrillSource trillSource;
    AUDELStreamer? streamer;
    bool globalPaused;
    bool paused; // who holds it

    internal AUDELSource(TrillSource trillSource) => this.trillSource = trillSource;

    /// <summary>Told once, when the pool takes the source back.</summary>
    public event Action? OnReleaseEvent;

    public SourceState State => trillSource.State;

    /// <summary>Also while a stream has run dry for a moment.</summary>
    public bool StillPlaying => State is SourceState.Waiting or SourceState.Playing;
    public bool Paused => State == SourceState.Paused;

    /// <summary>What comes next is decoded already.</summary>
    internal bool IsBuffered => streamer is not { IsFull: false };

    /// <summary>Its owner may still need it.</summary>
    internal bool IsInUse => State is not (SourceState.None or SourceState.Stopped);

    /// <summary>What the player hears now, in seconds from the start of the sound.</summary>
    public double SecOffset => streamer?.GetStreamOffset(trillSource.GetOffset()) ?? trillSource.GetOffset();

    public string DebugInfo => streamer == null ? "No Info Available" : $"Streaming Source - {streamer}";

    /// <summary>From 0 for silence; 1 is the sound as it is.</summary>
    public float Volume
    {
        get => trillSource.Gain;
        set => trillSource.Gain = value;
    }

    public bool Play(bool loop, float volume, double secOffset = 0, float pan = 0)
    {
        (trillSource.Gain, trillSource.Pan) = (volume, pan);
        if (streamer == null)
        {
            trillSource.Looping = loop;
            trillSource.Seek(secOffset);
        }
        else if (streamer.SetLooping(loop) || secOffset > 0)
        {
            SeekStream(secOffset);
        }
        return DoPlay();
    }

    public bool Stop()
    {
        trillSource.Stop();
        AttachBuffer(null);
        AttachStreamer(null);
        paused = false;
        return true;
    }

    /// <summary>
    /// Pauses for everybody (global) or for its owner. It goes on when neither wants the pause any more.
    /// </summary>
    public void Pause(bool global)
    {
        if (State == SourceState.Stopped)
            return;
        if (global)
            globalPaused = true;
        else
            paused = true;
        trillSource.Pause();
    }

    public void Resume(bool global)
    {
        if (global)
            globalPaused = false;
        else
            paused = false;
        if (Paused && !paused && !globalPaused)
            trillSource.Play();
    }

    /// <summary>False where the sound doesn't reach.</summary>
    public bool Seek(double seconds)
    {
        if (streamer != null)
            return SeekStream(seconds);
        trillSource.Seek(seconds);
        return true;
    }

    public void AttachBuffer(AUDELBuffer? buffer) => trillSource.AttachBuffer(buffer?.Buffer);

    /// <summary>Takes the streamer over and queues what it has ready.</summary>
    public void AttachStreamer(AUDELStreamer? newStreamer)
    {
        if (streamer != null)
        {
            trillSource.Stop();
            trillSource.AttachBuffer(null);
            streamer.Dispose();
        }
        streamer = newStreamer;
        if (streamer != null)
            FillStreamingBuffers();
    }

    /// <summary>
    /// Once a frame: brings the next parts of a stream into its queue, and ends what has nothing left to play.
    /// </summary>
    internal void Update()
    {
        if (!StillPlaying)
            return;
        if (streamer != null)
            Feed(streamer);
        if (trillSource.BufferCount == 0 && streamer is not { ReachedEndOfStream: false })
            trillSource.Stop();
    }

    /// <summary>As new, for its next owner.</summary>
    internal void Reset()
    {
        var handlers = OnReleaseEvent;
        OnReleaseEvent = null;
        AttachStreamer(null);
        trillSource.Reset();
        (globalPaused, paused) = (false, false);
        handlers?.Invoke();
    }

    bool DoPlay()
    {
        trillSource.Play();
        paused = false;
        return true;
    }

    bool SeekStream(double seconds)
    {
        if (!streamer!.Seek(seconds))
            return false;
        bool wasPlaying = StillPlaying;
        if (wasPlaying)
            trillSource.Stop();
        trillSource.AttachBuffer(null);
        streamer.ReclaimAll();
        FillStreamingBuffers();
        return paused || (wasPlaying && DoPlay());
    }

    void FillStreamingBuffers()
    {
        for (int i = 0; i < streamer!.BufferCount; i++)
            if (!QueueOne(streamer, waitForData: i == 0))
                return;
    }

    void Feed(AUDELStreamer stream)
    {
        while (trillSource.UnqueueProcessedBuffer() is { } played)
            stream.Requeue(played);
        while (!stream.ReachedEndOfStream && QueueOne(stream, waitForData: false)) { }
    }

    bool QueueOne(AUDELStreamer stream, bool waitForData) =>
        stream.DequeueAndFill(waitForData) is { } buffer && trillSource.QueueBuffer(buffer);
}
