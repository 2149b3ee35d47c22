using Orrik.Foundation;

namespace Velmora;

// The thread that decodes ahead of what is heard.
partial class AUDELStreamer
{
    /// <summary>The longest time that the main thread waits for the first part of a sound.</summary>
    static readonly TimeSpan maxWait = TimeSpan.FromSeconds(1);

    static int threadCount;

    readonly object gate = new(); // guards all below
    readonly Queue<Chunk> free = new(ChunkCount);
    readonly Queue<Chunk> filled = new(ChunkCount);
    readonly Thread thread;
    bool running = true;
    bool decoding;
    bool seeking;
    volatile bool failed;

    sealed class Chunk
    {
        public readonly byte[] SampleBuffer = new byte[ChunkSize];
        public int WrittenLength;
    }

    /// <summary>The threads that decode at the moment.</summary>
    public static int ThreadCount => threadCount;

    public int FilledAudioChunkCount
    {
        get
        {
            lock (gate)
                return filled.Count;
        }
    }

    /// <summary>All chunks lie ready, so its thread sleeps.</summary>
    internal bool IsFull => FilledAudioChunkCount == ChunkCount;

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

    /// <summary>Sleeps until there is room for more sound; null at the end.</summary>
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

    /// <summary>A reader that fails has reached the end of the sound.</summary>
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

    Chunk? DequeueFilledChunk(bool wait)
    {
        lock (gate)
        {
            while (wait && filled.Count == 0 && Monitor.Wait(gate, maxWait)) { }
            return filled.TryDequeue(out var chunk) ? chunk : null;
        }
    }

    void Recycle(Chunk chunk)
    {
        lock (gate)
        {
            free.Enqueue(chunk);
            Monitor.PulseAll(gate);
        }
    }

    /// <summary>Once this returns, the reader belongs to the caller.</summary>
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
