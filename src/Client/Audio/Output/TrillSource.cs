using Velmora.Data;

namespace Velmora;

/// <summary>The states of a <see cref="TrillSource"/>.</summary>
public enum SourceState
{
    None,

    /// <summary>
    /// Will play as soon as the mixer runs and there is data. Also the state of a queue that has run empty.
    /// </summary>
    Waiting,
    Playing,
    Paused,
    Stopped,
}

/// <summary>
/// A source of the mixer. It plays either a single attached buffer, or a queue of buffers without gaps between them.
/// </summary>
public sealed partial class TrillSource
{
    public const int StreamingBufferCount = 6;

    readonly TrillDevice device;
    readonly QueuedBuffer[] buffers = new QueuedBuffer[StreamingBufferCount];
    int count;

    /// <summary>Whether the source plays a queue instead of a single attached buffer.</summary>
    bool usesQueue = true;

    bool looping;
    float gain = 1;
    float pan;
    SourceState state;

    internal TrillSource(TrillDevice device) => this.device = device;

    /// <summary>A buffer, with the content that it had when it was attached or queued.</summary>
    readonly record struct QueuedBuffer(TrillBuffer Buffer, short[] Samples, int Frames, AUDELFormat Format)
    {
        public static QueuedBuffer Of(TrillBuffer buffer) => new(buffer, buffer.Samples, buffer.Frames, buffer.Format);
    }

    public SourceState State
    {
        get
        {
            lock (device.MixLock)
                return state;
        }
    }

    /// <summary>The number of buffers that the source holds.</summary>
    public int BufferCount
    {
        get
        {
            lock (device.MixLock)
                return count;
        }
    }

    public float Gain
    {
        get => gain;
        set
        {
            lock (device.MixLock)
                gain = value;
        }
    }

    /// <summary>The balance, from -1 (left) to 1 (right).</summary>
    public float Pan
    {
        set
        {
            lock (device.MixLock)
                pan = Math.Clamp(value, -1, 1);
        }
    }

    /// <summary>Whether an attached buffer starts again at its end.</summary>
    public bool Looping
    {
        set
        {
            lock (device.MixLock)
                looping = value;
        }
    }

    /// <summary>
    /// Removes all buffers. Then attaches the given buffer, or prepares the source for a queue if it is null.
    /// </summary>
    public void AttachBuffer(TrillBuffer? buffer)
    {
        lock (device.MixLock)
        {
            FadeOut();
            Array.Clear(buffers);
            count = 0;
            usesQueue = buffer == null;
            looping = false;
            if (buffer != null)
                buffers[count++] = QueuedBuffer.Of(buffer);
            MoveTo(0);
        }
    }

    /// <summary>Adds a buffer to the end of the queue. Returns false if the queue is full.</summary>
    public bool QueueBuffer(TrillBuffer buffer)
    {
        lock (device.MixLock)
        {
            if (!usesQueue || count == StreamingBufferCount)
                return false;
            buffers[count++] = QueuedBuffer.Of(buffer);
            return true;
        }
    }

    /// <summary>
    /// Removes the oldest buffer from the queue and returns it, or returns null if it has not been mixed completely.
    /// </summary>
    public TrillBuffer? UnqueueProcessedBuffer()
    {
        lock (device.MixLock)
        {
            if (!usesQueue || cursor.BufferIndex == 0)
                return null;
            var (buffer, _, frames, _) = buffers[0];
            Array.Copy(buffers, 1, buffers, 0, --count);
            buffers[count] = default;
            cursor.BufferIndex--;
            queueStart += frames;
            return buffer;
        }
    }

    /// <summary>Starts to play, or continues after a pause.</summary>
    public void Play()
    {
        lock (device.MixLock)
            if (state != SourceState.Playing)
                state = SourceState.Waiting;
    }

    public void Pause()
    {
        lock (device.MixLock)
        {
            if (state == SourceState.Stopped)
                return;
            // Fading out moves the cursor, so restore it afterwards.
            var position = cursor;
            FadeOut();
            cursor = position;
            state = SourceState.Paused;
        }
    }

    public void Stop()
    {
        lock (device.MixLock)
        {
            FadeOut();
            state = SourceState.Stopped;
        }
    }

    /// <summary>
    /// Moves to another position in the attached buffer. Playback ends there if the position is beyond the end, unless
    /// the buffer loops. Has no effect on a queue.
    /// </summary>
    public void Seek(double seconds)
    {
        lock (device.MixLock)
        {
            if (usesQueue)
                return;
            FadeOut();
            MoveTo(seconds * buffers[0].Format.SampleRate);
            if (state == SourceState.Playing)
                state = SourceState.Waiting;
        }
    }

    /// <summary>Restores the initial state for the next owner.</summary>
    public void Reset()
    {
        AttachBuffer(null);
        lock (device.MixLock)
        {
            state = SourceState.None;
            gain = 1;
            pan = 0;
        }
    }
}
