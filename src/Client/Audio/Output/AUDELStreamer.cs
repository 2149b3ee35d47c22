using Velmora.Data;

namespace Velmora;

/// <summary>
/// Decodes a sound while it plays: a thread of its own keeps a few chunks ready, the main thread brings them into the
/// source's buffers.
/// </summary>
public sealed partial class AUDELStreamer : IDisposable
{
    const int ChunkSize = 65_536;
    const int ChunkCount = 6;

    readonly IAudioLoader audioLoader;
    readonly List<AUDELBuffer> bufferList = new(TrillSource.StreamingBufferCount);
    readonly Queue<TrillBuffer> availableBufferQueue = new(TrillSource.StreamingBufferCount);
    bool reachedEndOfStream;
    bool disposed;
    double beginOffset;
    double playedSeconds;

    /// <summary>Takes the reader over, and its buffers from the pool.</summary>
    public AUDELStreamer(IAudioLoader audioLoader, AUDELBufferManager pool)
    {
        this.audioLoader = audioLoader;
        try
        {
            for (int i = 0; i < TrillSource.StreamingBufferCount; i++)
                bufferList.Add(pool.AllocBuffer());
        }
        catch
        {
            ReleaseBuffers();
            throw;
        }
        ReclaimAll();
        for (int i = 0; i < ChunkCount; i++)
            free.Enqueue(new());
        thread = new(DecodeChunks) { Name = "Sound stream", IsBackground = true };
        thread.Start();
    }

    public int BufferCount => bufferList.Count;
    public bool Looping => audioLoader.IsLoopingStream;

    /// <summary>All of the sound is in buffers. One that loops has no end, unless it can't be read any more.</summary>
    public bool ReachedEndOfStream => reachedEndOfStream && (failed || !Looping);

    /// <summary>A buffer with the next part of the sound, null when there is none yet, or none any more.</summary>
    public TrillBuffer? DequeueAndFill(bool waitForData)
    {
        if (availableBufferQueue.Count == 0 || DequeueFilledChunk(waitForData) is not { } chunk)
            return null;
        var buffer = chunk.WrittenLength > 0 ? availableBufferQueue.Dequeue() : null;
        buffer?.LoadAudioData(audioLoader.Format, chunk.SampleBuffer.AsSpan(0, chunk.WrittenLength));
        reachedEndOfStream |= chunk.WrittenLength < ChunkSize;
        Recycle(chunk);
        return buffer;
    }

    /// <summary>The buffer has been played to its end.</summary>
    public void Requeue(TrillBuffer buffer)
    {
        playedSeconds += buffer.Seconds;
        availableBufferQueue.Enqueue(buffer);
    }

    /// <summary>No source holds any of its buffers any more.</summary>
    public void ReclaimAll()
    {
        availableBufferQueue.Clear();
        foreach (var buffer in bufferList)
            availableBufferQueue.Enqueue(buffer.Buffer);
        playedSeconds = 0;
    }

    /// <summary>Goes on from there; false, with nothing changed, where the sound doesn't reach.</summary>
    public bool Seek(double seconds)
    {
        PauseDecoding();
        bool found = audioLoader.Seek(seconds);
        if (found)
        {
            (beginOffset, playedSeconds, reachedEndOfStream, failed) = (seconds, 0, false, false);
            DiscardFilledChunks();
        }
        ResumeDecoding();
        return found;
    }

    /// <summary>
    /// Sets whether the sound begins again at its end. True when its end has been decoded already: then what lies ready
    /// is wrong.
    /// </summary>
    public bool SetLooping(bool looping)
    {
        if (Looping == looping)
            return false;
        PauseDecoding();
        audioLoader.SetLooping(looping);
        bool late = reachedEndOfStream || HasDecodedEnd;
        ResumeDecoding();
        return late;
    }

    /// <summary>The place in the sound, from the place in the buffers that the source still holds.</summary>
    public double GetStreamOffset(double offsetInsideBuffers)
    {
        double offset = Math.Max(0, beginOffset + playedSeconds + offsetInsideBuffers);
        return Looping && audioLoader.LengthInSeconds > 0 ? offset % audioLoader.LengthInSeconds : offset;
    }

    public override string ToString() => $"Filled Chunk Count: {FilledAudioChunkCount}";

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        StopThread();
        ReleaseBuffers();
    }

    void ReleaseBuffers()
    {
        foreach (var buffer in bufferList)
            buffer.Dispose();
        bufferList.Clear();
        availableBufferQueue.Clear();
        audioLoader.Close();
    }
}
