using Orrik.Host;

namespace Velmora;

// Playback of sounds whose sample rate differs from that of the device.
partial class TrillSource
{
    /// <summary>
    /// Reads frames and converts them to the sample rate of the device. Interpolates between two frames with a curve
    /// that also depends on the next frame on each side. Returns the number of samples written.
    /// </summary>
    int Resample(in QueuedBuffer buffer, Span<float> destination)
    {
        double step = buffer.Format.SampleRate / (double)ISoundDevice.Rate;
        int frame = cursor.Frame;
        int written = 0;
        int rightOffset = buffer.Format.ChannelCount - 1;
        int channels = buffer.Format.ChannelCount;
        double fraction = cursor.Fraction;
        var samples = buffer.Samples.AsSpan(0, buffer.Frames * channels);
        for (; written < destination.Length && frame < buffer.Frames; written += 2)
        {
            float x = (float)fraction;
            if (frame > 0 && frame + 2 < buffer.Frames)
            {
                var neighbors = samples.Slice((frame - 1) * channels, 4 * channels);
                destination[written] = Interpolate(
                    neighbors[0],
                    neighbors[channels],
                    neighbors[2 * channels],
                    neighbors[3 * channels],
                    x
                );
                destination[written + 1] =
                    rightOffset == 0
                        ? destination[written]
                        : Interpolate(neighbors[1], neighbors[3], neighbors[5], neighbors[7], x);
            }
            else
            {
                var a = GetFrameOrNeighbor(buffer, frame - 1);
                var b = GetFrameOrNeighbor(buffer, frame);
                var c = GetFrameOrNeighbor(buffer, frame + 1);
                var d = GetFrameOrNeighbor(buffer, frame + 2);
                destination[written] = Interpolate(a.Left, b.Left, c.Left, d.Left, x);
                destination[written + 1] = Interpolate(a.Right, b.Right, c.Right, d.Right, x);
            }
            fraction += step;
            int whole = (int)fraction;
            frame += whole;
            fraction -= whole;
        }
        cursor.Position += frame - cursor.Frame + fraction - cursor.Fraction;
        cursor.Frame = frame;
        cursor.Fraction = fraction;
        return written;
    }

    /// <summary>
    /// Interpolates between b (x = 0) and c (x = 1), where a and d are the values before and after them.
    /// </summary>
    static float Interpolate(float a, float b, float c, float d, float x) =>
        b + 0.5f * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a)));

    /// <summary>
    /// Returns a frame of the buffer. Indices outside the buffer refer to the buffers before and after it.
    /// </summary>
    (float Left, float Right) GetFrameOrNeighbor(in QueuedBuffer buffer, int frame)
    {
        if (frame < 0)
            return (cursor.PreviousLeft, cursor.PreviousRight);
        if (frame < buffer.Frames)
            return GetFrame(buffer, frame);
        int next = looping ? cursor.BufferIndex : cursor.BufferIndex + 1;
        frame -= buffer.Frames;
        return next < count && frame < buffers[next].Frames ? GetFrame(buffers[next], frame) : default;
    }

    static (float Left, float Right) GetFrame(in QueuedBuffer buffer, int frame)
    {
        int start = frame * buffer.Format.ChannelCount;
        return (buffer.Samples[start], buffer.Samples[start + buffer.Format.ChannelCount - 1]);
    }

    /// <summary>Returns the absolute value of the louder channel of a frame.</summary>
    static float GetPeak(in QueuedBuffer buffer, int frame)
    {
        var (left, right) = GetFrame(buffer, Math.Min(frame, buffer.Frames - 1));
        return Math.Max(Math.Abs(left), Math.Abs(right));
    }
}
