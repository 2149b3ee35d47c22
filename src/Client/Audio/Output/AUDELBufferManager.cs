namespace Velmora;

/// <summary>The pool of buffers. Can be used on any thread, because sounds are decoded on other threads, too.</summary>
public sealed class AUDELBufferManager
{
    readonly Lock gate = new();
    readonly Queue<AUDELBuffer> usableBuffers;

    public AUDELBufferManager(int maxBufferCount)
    {
        usableBuffers = new(maxBufferCount);
        for (int i = 0; i < maxBufferCount; i++)
            usableBuffers.Enqueue(new(this, new()));
    }

    public int FreeCount
    {
        get
        {
            lock (gate)
                return usableBuffers.Count;
        }
    }

    /// <summary>Returns the buffer that has been free for the longest time.</summary>
    /// <exception cref="AUDELException">All buffers are in use.</exception>
    public AUDELBuffer AllocBuffer()
    {
        lock (gate)
            return usableBuffers.TryDequeue(out var buffer) ? buffer : throw new AUDELException("BufferList is full");
    }

    internal void ReleaseObject(AUDELBuffer buffer)
    {
        buffer.Buffer.Clear();
        lock (gate)
            usableBuffers.Enqueue(new(this, buffer.Buffer));
    }
}
