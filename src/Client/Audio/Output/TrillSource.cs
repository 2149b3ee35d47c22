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
    readonly Piece[] pieces = new Piece[StreamingBufferCount];
    int count;
    bool queued = true;
    bool looping;
    float gain = 1;
    float pan;
    SourceState state;

    internal TrillSource(TrillDevice device) => this.device = device;

    /// <summary>A buffer with the samples that it held when it came, whatever becomes of it.</summary>
    readonly record struct Piece(TrillBuffer Buffer, short[] Samples, int Frames, AUDELFormat Format)
    {
        public static Piece Of(TrillBuffer buffer) => new(buffer, buffer.Samples, buffer.Frames, buffer.Format);
    }

    public SourceState State
    {
        get
        {
            lock (device.Gate)
                return state;
        }
    }

    /// <summary>The buffers that it holds.</summary>
    public int BufferCount
    {
        get
        {
            lock (device.Gate)
                return count;
        }
    }

    public float Gain
    {
        get => gain;
        set
        {
            lock (device.Gate)
                gain = value;
        }
    }

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan
    {
        set
        {
            lock (device.Gate)
                pan = Math.Clamp(value, -1, 1);
        }
    }

    /// <summary>Whether an attached buffer begins again at its end.</summary>
    public bool Looping
    {
        set
        {
            lock (device.Gate)
                looping = value;
        }
    }

    /// <summary>
    /// Plays this buffer from its start, or, with null, lets go of all that it held and takes a queue.
    /// </summary>
    public void AttachBuffer(TrillBuffer? buffer)
    {
        lock (device.Gate)
        {
            FadeOut();
            Array.Clear(pieces);
            (count, queued, looping) = (0, buffer == null, false);
            if (buffer != null)
                pieces[count++] = Piece.Of(buffer);
            MoveTo(0);
        }
    }

    /// <summary>Adds a buffer behind the others; false when the queue is full.</summary>
    public bool QueueBuffer(TrillBuffer buffer)
    {
        lock (device.Gate)
        {
            if (!queued || count == StreamingBufferCount)
                return false;
            pieces[count++] = Piece.Of(buffer);
            return true;
        }
    }

    /// <summary>Takes the oldest buffer out of the queue if it has been played to its end.</summary>
    public TrillBuffer? UnqueueProcessedBuffer()
    {
        lock (device.Gate)
        {
            if (!queued || cursor.Piece == 0)
                return null;
            var (buffer, _, frames, _) = pieces[0];
            Array.Copy(pieces, 1, pieces, 0, --count);
            pieces[count] = default;
            cursor.Piece--;
            taken += frames;
            return buffer;
        }
    }

    /// <summary>Starts, or goes on after a pause.</summary>
    public void Play()
    {
        lock (device.Gate)
            if (state != SourceState.Playing)
                state = SourceState.Waiting;
    }

    public void Pause()
    {
        lock (device.Gate)
        {
            if (state == SourceState.Stopped)
                return;
            var here = cursor;
            FadeOut();
            (cursor, state) = (here, SourceState.Paused);
        }
    }

    public void Stop()
    {
        lock (device.Gate)
        {
            FadeOut();
            state = SourceState.Stopped;
        }
    }

    /// <summary>Goes to another place of the attached buffer. Behind its end it stops, unless it loops.</summary>
    public void Seek(double seconds)
    {
        lock (device.Gate)
        {
            if (queued)
                return;
            FadeOut();
            MoveTo(seconds * pieces[0].Format.SampleRate);
            if (state == SourceState.Playing)
                state = SourceState.Waiting;
        }
    }

    /// <summary>As new, for its next owner.</summary>
    public void Reset()
    {
        AttachBuffer(null);
        lock (device.Gate)
            (state, gain, pan) = (SourceState.None, 1, 0);
    }
}
