using Orrik.Host;

namespace Velmora;

partial class TrillSource
{
    Cursor cursor;

    // All in frames of the sound, counted on over loops and buffers.
    long queueStart;
    double lastPosition;
    double blockPosition;
    long? blockDeviceFrame;

    /// <summary>The next frame to mix: its buffer, its place there, and the frames played so far.</summary>
    struct Cursor
    {
        public int BufferIndex;
        public int Frame;
        public double Fraction;
        public double Position;
        public float PreviousLeft;
        public float PreviousRight;
    }

    int Rate =>
        buffers[Math.Clamp(cursor.BufferIndex, 0, Math.Max(0, count - 1))].Format.SampleRate is > 0 and var rate
            ? rate
            : ISoundDevice.Rate;

    /// <summary>
    /// Where the player's ears are, in seconds from the start of the oldest buffer that it holds; never backwards.
    /// After a start or a seek that is the new place at once. A buffer may be out of the queue just before its end is
    /// heard, then it is below 0.
    /// </summary>
    public double GetOffset()
    {
        double heard = device.FramesHeard;
        lock (device.MixLock)
        {
            double rate = Rate;
            if (blockDeviceFrame is { } first)
                lastPosition = Math.Clamp(
                    blockPosition + (heard - first) * rate / ISoundDevice.Rate,
                    lastPosition,
                    Math.Max(lastPosition, cursor.Position)
                );
            double frames = lastPosition - queueStart;
            if (looping && buffers[0].Frames > 0)
                frames %= buffers[0].Frames;
            return frames / rate;
        }
    }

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
        (queueStart, lastPosition, blockDeviceFrame) = (0, start, null);
    }
}
