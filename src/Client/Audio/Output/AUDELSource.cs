namespace Velmora;

/// <summary>What a source is doing, as its owners see it.</summary>
public enum SourceState { Invalid, None, Playing, Stopped, Paused }

/// <summary>A voice from the pool, with what the mixer doesn't know: who paused it, and the stream that feeds it.</summary>
public sealed class AUDELSource
{
    readonly TrillSource trillSource;
    AUDELStreamer? streamer;
    int queuedBufferCount;
    bool stillPlaying, globalPaused, paused;

    internal AUDELSource(TrillSource trillSource) => this.trillSource = trillSource;

    /// <summary>Told once, when the pool takes the source back.</summary>
    public event Action? OnReleaseEvent;

    public SourceState State => trillSource.State switch
    {
        SourceStateDetail.None => SourceState.None,
        SourceStateDetail.PlayRequested or SourceStateDetail.Playing => SourceState.Playing,
        SourceStateDetail.Paused => SourceState.Paused,
        SourceStateDetail.Stopped => SourceState.Stopped,
        _ => SourceState.Invalid,
    };

    public bool IsStreamingSource => streamer != null;

    /// <summary>Also while a stream has run dry for a moment.</summary>
    public bool StillPlaying => stillPlaying;
    public bool Paused => paused || globalPaused;

    /// <summary>What comes next is decoded already.</summary>
    internal bool IsFed => streamer is not { IsFull: false };

    /// <summary>Its owner may still need it.</summary>
    internal bool IsInUse => State is not (SourceState.None or SourceState.Stopped) || Paused || (IsStreamingSource && stillPlaying);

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

    /// <summary>Pauses for everybody (global) or for its owner. It goes on when neither wants the pause any more.</summary>
    public void Pause(bool global)
    {
        if (State == SourceState.Stopped && !(IsStreamingSource && stillPlaying)) return;
        if (global) globalPaused = true;
        else paused = true;
        trillSource.Pause();
    }

    public void Resume(bool global)
    {
        if (!Paused) return;
        if (global) globalPaused = false;
        else paused = false;
        if (Paused || State == SourceState.Playing) return;
        stillPlaying = true;
        trillSource.Play();
    }

    /// <summary>False where the sound doesn't reach.</summary>
    public bool Seek(double seconds)
    {
        if (IsStreamingSource) return SeekStream(seconds);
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
        (stillPlaying, queuedBufferCount, streamer) = (false, 0, newStreamer);
        if (streamer != null) FillStreamingBuffers();
    }

    /// <summary>Once a frame: brings the next parts of a stream into its queue.</summary>
    internal void Update()
    {
        if (streamer == null || Paused || !stillPlaying) return;
        while (trillSource.UnqueueProcessedBuffer() is { } played)
        {
            streamer.Requeue(played);
            queuedBufferCount--;
        }
        while (queuedBufferCount < streamer.BufferCount && !streamer.ReachedEndOfStream && QueueOne(waitForData: false)) { }

        if (queuedBufferCount > 0 && State == SourceState.Stopped) trillSource.Play();
        else if (queuedBufferCount == 0 && streamer.ReachedEndOfStream) stillPlaying = false;
    }

    /// <summary>As new, for its next owner.</summary>
    internal void Reset()
    {
        var told = OnReleaseEvent;
        OnReleaseEvent = null;
        AttachStreamer(null);
        trillSource.Reset();
        (globalPaused, paused) = (false, false);
        told?.Invoke();
    }

    bool DoPlay()
    {
        trillSource.Play();
        (paused, stillPlaying) = (false, true);
        return true;
    }

    bool SeekStream(double seconds)
    {
        if (!streamer!.Seek(seconds)) return false;
        bool played = State == SourceState.Playing || (stillPlaying && !Paused);
        if (played) trillSource.Stop();
        trillSource.AttachBuffer(null);
        streamer.ReclaimAll();
        (queuedBufferCount, stillPlaying) = (0, false);
        FillStreamingBuffers();
        return paused || (played && DoPlay());
    }

    void FillStreamingBuffers()
    {
        for (int i = 0; i < streamer!.BufferCount; i++)
            if (!QueueOne(waitForData: i == 0)) return;
    }

    bool QueueOne(bool waitForData)
    {
        if (streamer!.DequeueAndFill(waitForData) is not { } buffer || !trillSource.QueueBuffer(buffer)) return false;
        queuedBufferCount++;
        return true;
    }
}
