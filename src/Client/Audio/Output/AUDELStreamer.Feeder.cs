using Orrik.Foundation;

namespace Velmora;

// The thread that decodes the sound in advance.
partial class AUDELStreamer
{
    /// <summary>The maximum time that the main thread waits for decoded data.</summary>
    static readonly TimeSpan maxWait = TimeSpan.FromSeconds(1);

    static int threadCount;

    /// <summary>Guards the queues and flags below. Signaled when one of them changes.</summary>
    readonly object gate = new();
    readonly Queue<Chunk> free = new(ChunkCount);
    readonly Queue<Chunk> filled = new(ChunkCount);
    readonly Thread thread;
    bool running = true;
    bool decoding;
    bool seeking;
    volatile bool failed;

    /// <summary>A block of decoded samples. A block that is not full contains the end of the sound.</summary>
    sealed class Chunk
    {
        public readonly byte[] SampleBuffer = new byte[ChunkSize];
        public int WrittenLength;
    }

    /// <summary>The number of decoding threads that are running.</summary>
    public static int ThreadCount => threadCount;

    public int FilledAudioChunkCount
    {
        get
        {
            lock (gate)
                return filled.Count;
        }
    }

    /// <summary>Whether all chunks are decoded, so that the thread has nothing to do.</summary>
    internal bool IsFull => FilledAudioChunkCount == ChunkCount;

    /// <summary>Whether one of the decoded chunks contains the end of the sound.</summary>
    bool HasDecodedEnd
    {
        get
        {
            lock (gate)
                return filled.Any(static chunk => chunk.WrittenLength < ChunkSize);
        }
    }

    void DecodeChunks()
    {
        Interlocked.Increment(ref threadCount);
        while (DequeueFreeChunk() is { } chunk)
        {
            Decode(chunk);
            lock (gate)
            {
                filled.Enqueue(chunk);
                decoding = false;
                Monitor.PulseAll(gate);
            }
        }
        Interlocked.Decrement(ref threadCount);
    }

    /// <summary>Waits for a chunk that can be filled. Returns null if the thread has to end.</summary>
    Chunk? DequeueFreeChunk()
    {
        lock (gate)
        {
            while (running && (seeking || free.Count == 0))
                Monitor.Wait(gate);
            decoding = running;
            return running ? free.Dequeue() : null;
        }
    }

    /// <summary>Fills a chunk with decoded samples. If decoding fails, the sound ends there.</summary>
    void Decode(Chunk chunk)
    {
        try
        {
            chunk.WrittenLength = failed ? 0 : audioLoader.Read(chunk.SampleBuffer);
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            failed = true;
            chunk.WrittenLength = 0;
        }
    }

    /// <summary>Returns the next decoded chunk, or null if there is none.</summary>
    Chunk? DequeueFilledChunk(bool wait)
    {
        lock (gate)
        {
            while (wait && filled.Count == 0 && Monitor.Wait(gate, maxWait)) { }
            return filled.TryDequeue(out var chunk) ? chunk : null;
        }
    }

    /// <summary>Lets the thread fill the chunk again.</summary>
    void Recycle(Chunk chunk)
    {
        lock (gate)
        {
            free.Enqueue(chunk);
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>
    /// Pauses the thread. Afterwards, the caller can use the audio loader until <see cref="ResumeDecoding"/>.
    /// </summary>
    void PauseDecoding()
    {
        lock (gate)
        {
            seeking = true;
            while (decoding)
                Monitor.Wait(gate);
        }
    }

    void ResumeDecoding()
    {
        lock (gate)
        {
            seeking = false;
            Monitor.PulseAll(gate);
        }
    }

    void DiscardFilledChunks()
    {
        lock (gate)
            while (filled.TryDequeue(out var chunk))
                free.Enqueue(chunk);
    }

    void StopThread()
    {
        lock (gate)
        {
            running = false;
            Monitor.PulseAll(gate);
        }
        thread.Join();
    }
}
