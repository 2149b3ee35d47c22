using Orrik.Host;

namespace Velmora;

// The playback position.
partial class TrillSource
{
    Cursor cursor;

    // The positions below are measured in frames of the sound and keep increasing when a loop or another buffer starts.

    /// <summary>The start of the oldest buffer in the queue.</summary>
    long queueStart;

    /// <summary>The position that was last returned by <see cref="GetOffset"/>.</summary>
    double lastPosition;

    /// <summary>The start of the block that was mixed last.</summary>
    double blockPosition;

    /// <summary>
    /// The index of the first frame of that block, as counted by the device. Null if nothing has been mixed since the
    /// last start or seek.
    /// </summary>
    long? blockDeviceFrame;

    /// <summary>The next frame to mix.</summary>
    struct Cursor
    {
        /// <summary>The index of the buffer.</summary>
        public int BufferIndex;

        /// <summary>The index of the frame in its buffer.</summary>
        public int Frame;

        /// <summary>The position between this frame and the next, from 0 to 1. Only used for resampling.</summary>
        public double Fraction;

        /// <summary>The number of frames from the start of the sound, including all loops and buffers.</summary>
        public double Position;

        // The last frame of the previous buffer. Only used for resampling.
        public float PreviousLeft;
        public float PreviousRight;
    }

    /// <summary>The sample rate of the current buffer.</summary>
    int Rate
    {
        get
        {
            int lastIndex = Math.Max(0, count - 1);
            int rate = buffers[Math.Clamp(cursor.BufferIndex, 0, lastIndex)].Format.SampleRate;
            return rate > 0 ? rate : ISoundDevice.Rate;
        }
    }

    /// <summary>
    /// Returns the position that the player hears now, in seconds from the start of the oldest buffer. It never moves
    /// backwards, except after a seek and when a loop starts again. It is negative while the player still hears the end
    /// of a buffer that has already left the queue.
    /// </summary>
    public double GetOffset()
    {
        double framesPlayed = device.FramesPlayed;
        lock (device.MixLock)
        {
            double rate = Rate;
            if (blockDeviceFrame is { } first)
            {
                double position = blockPosition + (framesPlayed - first) * rate / ISoundDevice.Rate;
                lastPosition = Math.Clamp(position, lastPosition, Math.Max(lastPosition, cursor.Position));
            }
            double frames = lastPosition - queueStart;
            if (looping && buffers[0].Frames > 0)
                frames %= buffers[0].Frames;
            return frames / rate;
        }
    }

    /// <summary>Continues at a frame of the first buffer.</summary>
    void MoveTo(double frame)
    {
        int length = buffers[0].Frames;
        frame = frame > 0 ? frame : 0;
        int start = (int)(looping && length > 0 ? frame % length : Math.Min(frame, length));
        cursor = new()
        {
            Frame = start,
            Position = start,
            BufferIndex = start == length ? count : 0,
        };
        queueStart = 0;
        lastPosition = start;
        blockDeviceFrame = null;
    }
}
