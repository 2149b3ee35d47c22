using Velmora.Data;

namespace Velmora;

/// <summary>
/// What a voice is doing. One that waits sounds as soon as it has data and the mixer comes by, also when its stream had
/// run dry.
/// </summary>
public enum SourceState
{
    None,
    Waiting,
    Playing,
    Paused,
    Stopped,
}

/// <summary>One voice of the mixer. It plays one attached buffer, or a queue of buffers without a gap.</summary>
public sealed partial class TrillSource
{
    public const int StreamingBufferCount = 6;

    readonly TrillDevice device;
    readonly QueuedBuffer[] buffers = new QueuedBuffer[StreamingBufferCount];
    int count;
    bool usesQueue = true;
    bool looping;
    float gain = 1;
    float pan;
    SourceState state;

    internal TrillSource(TrillDevice device) => this.device = device;

    /// <summary>A buffer with the samples that it held when it came, whatever becomes of it.</summary>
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

    /// <summary>The buffers that it holds.</summary>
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

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan
    {
        set
        {
            lock (device.MixLock)
                pan = Math.Clamp(value, -1, 1);
        }
    }

    /// <summary>Whether an attached buffer begins again at its end.</summary>
    public bool Looping
    {
        set
        {
            lock (device.MixLock)
                looping = value;
        }
    }

    /// <summary>
    /// Plays this buffer from its start, or, with null, lets go of all that it held and takes a queue.
    /// </summary>
    public void AttachBuffer(TrillBuffer? buffer)
    {
        lock (device.MixLock)
        {
            FadeOut();
            Array.Clear(buffers);
            (count, usesQueue, looping) = (0, buffer == null, false);
            if (buffer != null)
                buffers[count++] = QueuedBuffer.Of(buffer);
            MoveTo(0);
        }
    }

    /// <summary>Adds a buffer behind the others; false when the queue is full.</summary>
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

    /// <summary>Takes the oldest buffer out of the queue if it has been played to its end.</summary>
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

    /// <summary>Starts, or goes on after a pause.</summary>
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
            var position = cursor;
            FadeOut();
            (cursor, state) = (position, SourceState.Paused);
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

    /// <summary>Goes to another place of the attached buffer. Behind its end it stops, unless it loops.</summary>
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

    /// <summary>As new, for its next owner.</summary>
    public void Reset()
    {
        AttachBuffer(null);
        lock (device.MixLock)
            (state, gain, pan) = (SourceState.None, 1, 0);
    }
}
