namespace Velmora;

/// <summary>
/// A source from the pool. In addition to a <see cref="TrillSource"/>, it can play a stream, and it distinguishes a
/// pause of the whole sound output from a pause by its owner.
/// </summary>
public sealed class AUDELSource
{
    readonly TrillSource trillSource;
    AUDELStreamer? streamer;

    /// <summary>Whether the whole sound output is paused.</summary>
    bool globalPaused;

    /// <summary>Whether the owner has paused this source.</summary>
    bool paused;

    internal AUDELSource(TrillSource trillSource) => this.trillSource = trillSource;

    /// <summary>Raised once, when the source returns to the pool.</summary>
    public event Action? OnReleaseEvent;

    public SourceState State => trillSource.State;

    /// <summary>Whether the source is playing. Stays true while a stream is waiting for data.</summary>
    public bool StillPlaying => State is SourceState.Waiting or SourceState.Playing;
    public bool Paused => State == SourceState.Paused;

    /// <summary>Whether the attached stream has decoded as far ahead as it can. Always true without a stream.</summary>
    internal bool IsBuffered => streamer == null || streamer.IsFull;

    /// <summary>Whether the source is playing or paused. Otherwise, the next update returns it to the pool.</summary>
    internal bool IsInUse => State is not (SourceState.None or SourceState.Stopped);

    /// <summary>The position that the player hears now, in seconds from the start of the sound.</summary>
    public double SecOffset => streamer?.GetStreamOffset(trillSource.GetOffset()) ?? trillSource.GetOffset();

    public string DebugInfo => streamer == null ? "No Info Available" : $"Streaming Source - {streamer}";

    /// <summary>The volume: 0 is silent, and 1 leaves the sound unchanged.</summary>
    public float Volume
    {
        get => trillSource.Gain;
        set => trillSource.Gain = value;
    }

    public bool Play(bool loop, float volume, double secOffset = 0, float pan = 0)
    {
        trillSource.Gain = volume;
        trillSource.Pan = pan;
        if (streamer == null)
        {
            trillSource.Looping = loop;
            trillSource.Seek(secOffset);
        }
        else
        {
            bool hasOutdatedData = streamer.SetLooping(loop);
            if (hasOutdatedData || secOffset > 0)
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

    /// <summary>Pauses the source. It continues when neither the whole sound output nor its owner pauses it.</summary>
    /// <param name="global">Whether the whole sound output pauses, instead of the owner of this source.</param>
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

    /// <summary>Ends a pause.</summary>
    /// <param name="global">Whether the whole sound output resumes, instead of the owner of this source.</param>
    public void Resume(bool global)
    {
        if (global)
            globalPaused = false;
        else
            paused = false;
        if (Paused && !paused && !globalPaused)
            trillSource.Play();
    }

    /// <summary>
    /// Moves to another position. Returns false if a stream is stopped or does not reach that position.
    /// </summary>
    public bool Seek(double seconds)
    {
        if (streamer != null)
            return SeekStream(seconds);
        trillSource.Seek(seconds);
        return true;
    }

    public void AttachBuffer(AUDELBuffer? buffer) => trillSource.AttachBuffer(buffer?.Buffer);

    /// <summary>
    /// Disposes of the current streamer, takes ownership of the new one and queues the data that it has decoded.
    /// </summary>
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
    /// Queues decoded data of the stream, and stops the source when nothing is left to play. Called once per frame.
    /// </summary>
    internal void Update()
    {
        if (!StillPlaying)
            return;
        if (streamer != null)
            Feed(streamer);
        bool isMoreExpected = streamer is { ReachedEndOfStream: false };
        if (trillSource.BufferCount == 0 && !isMoreExpected)
            trillSource.Stop();
    }

    /// <summary>Restores the initial state for the next owner and raises <see cref="OnReleaseEvent"/>.</summary>
    internal void Reset()
    {
        var handlers = OnReleaseEvent;
        OnReleaseEvent = null;
        AttachStreamer(null);
        trillSource.Reset();
        globalPaused = false;
        paused = false;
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
        if (paused)
            return true;
        return wasPlaying && DoPlay();
    }

    /// <summary>Queues as much decoded data as possible. Waits for the first buffer.</summary>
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
