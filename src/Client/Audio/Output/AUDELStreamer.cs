using Velmora.Data;

namespace Velmora;

/// <summary>
/// Decodes a sound while it plays. A separate thread decodes a few chunks in advance, and the main thread copies them
/// into the buffers of the source.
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

    /// <summary>Allocates buffers from the pool and starts the thread. Takes ownership of the loader.</summary>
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

    /// <summary>
    /// Whether the end of the sound has been copied into a buffer. A sound that loops has no end, unless decoding
    /// fails.
    /// </summary>
    public bool ReachedEndOfStream => reachedEndOfStream && (failed || !Looping);

    /// <summary>
    /// Returns a buffer with the next part of the sound. Returns null if no buffer is free, if no data is decoded yet,
    /// or at the end of the sound.
    /// </summary>
    /// <param name="waitForData">Whether to wait for decoded data, for a limited time.</param>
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

    /// <summary>Takes back a buffer that has been played to its end.</summary>
    public void Requeue(TrillBuffer buffer)
    {
        playedSeconds += buffer.Seconds;
        availableBufferQueue.Enqueue(buffer);
    }

    /// <summary>Takes back all buffers. The source must not hold any of them.</summary>
    public void ReclaimAll()
    {
        availableBufferQueue.Clear();
        foreach (var buffer in bufferList)
            availableBufferQueue.Enqueue(buffer.Buffer);
        playedSeconds = 0;
    }

    /// <summary>
    /// Continues to decode from another position. Returns false and changes nothing if the sound does not reach it.
    /// </summary>
    public bool Seek(double seconds)
    {
        PauseDecoding();
        bool found = audioLoader.Seek(seconds);
        if (found)
        {
            beginOffset = seconds;
            playedSeconds = 0;
            reachedEndOfStream = false;
            failed = false;
            DiscardFilledChunks();
        }
        ResumeDecoding();
        return found;
    }

    /// <summary>
    /// Sets whether the sound starts again at its end. Returns true if the end has already been decoded. In that case,
    /// the caller has to seek in order to discard the decoded data.
    /// </summary>
    public bool SetLooping(bool looping)
    {
        if (Looping == looping)
            return false;
        PauseDecoding();
        audioLoader.SetLooping(looping);
        bool isEndDecoded = reachedEndOfStream || HasDecodedEnd;
        ResumeDecoding();
        return isEndDecoded;
    }

    /// <summary>Returns the position in the sound in seconds.</summary>
    /// <param name="offsetInsideBuffers">
    /// The position in seconds from the start of the oldest buffer that the source holds.
    /// </param>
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
