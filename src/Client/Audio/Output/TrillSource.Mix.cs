using Orrik.Host;

namespace Velmora;

partial class TrillSource
{
    /// <summary>A sound that begins louder than this begins inside a wave.</summary>
    const float Silence = 0.01f * short.MaxValue;

    float lastLeftGain;
    float lastRightGain; // the gains that the last frame had

    internal bool IsActive => state is SourceState.Waiting or SourceState.Playing;

    float LeftGain => gain * Math.Min(1, 1 - pan);
    float RightGain => gain * Math.Min(1, 1 + pan);

    /// <summary>Adds its next frames to the sum. The first of them is this one of the device's count.</summary>
    internal void Mix(long firstFrame, Span<float> scratch, Span<float> sum)
    {
        if (cursor.BufferIndex < count)
        {
            if (state == SourceState.Waiting)
                Begin();
            (blockDeviceFrame, blockPosition) = (firstFrame, cursor.Position);
            int length = ISoundDevice.Channels * Read(scratch);
            Add(scratch[..length], sum, LeftGain, RightGain);
            if (length == scratch.Length)
                return;
        }
        state = usesQueue ? SourceState.Waiting : SourceState.Stopped;
    }

    /// <summary>Adds the next frames to the sum, ever more quietly.</summary>
    internal int MixFadeOut(Span<float> scratch, Span<float> sum)
    {
        int frames = Read(scratch);
        Add(scratch[..(ISoundDevice.Channels * frames)], sum, 0, 0);
        return frames;
    }

    /// <summary>Begins at the cursor: softly in the middle of a wave, else with its full attack.</summary>
    void Begin()
    {
        bool fadesIn = cursor.BufferIndex < count && GetPeak(buffers[cursor.BufferIndex], cursor.Frame) > Silence;
        (lastLeftGain, lastRightGain) = fadesIn ? (0, 0) : (LeftGain, RightGain);
        state = SourceState.Playing;
    }

    void FadeOut()
    {
        if (state == SourceState.Playing)
            device.AddFadeOut(this);
    }

    void Add(ReadOnlySpan<float> frames, Span<float> sum, float leftGain, float rightGain)
    {
        int i = 0;
        if (lastLeftGain != leftGain || lastRightGain != rightGain)
        {
            int ramp = Math.Min(frames.Length, ISoundDevice.Channels * TrillDevice.RampFrames);
            float leftStep = 2 * (leftGain - lastLeftGain) / ramp;
            float rightStep = 2 * (rightGain - lastRightGain) / ramp;
            for (; i < ramp; i += 2)
            {
                sum[i] += frames[i] * (lastLeftGain += leftStep);
                sum[i + 1] += frames[i + 1] * (lastRightGain += rightStep);
            }
            (lastLeftGain, lastRightGain) = (leftGain, rightGain);
        }
        for (; i < frames.Length; i += 2)
        {
            sum[i] += frames[i] * leftGain;
            sum[i + 1] += frames[i + 1] * rightGain;
        }
    }

    /// <summary>
    /// Reads frames at the device's rate, left and right in turn. Answers fewer than there is room for when the sound
    /// ends.
    /// </summary>
    int Read(Span<float> destination)
    {
        int written = 0;
        while (written < destination.Length && cursor.BufferIndex < count)
        {
            ref readonly var buffer = ref buffers[cursor.BufferIndex];
            written +=
                buffer.Format.SampleRate == ISoundDevice.Rate
                    ? Copy(buffer, destination[written..])
                    : Resample(buffer, destination[written..]);
            if (cursor.Frame >= buffer.Frames)
                MoveToNextBuffer(buffer);
        }
        return written / ISoundDevice.Channels;
    }

    void MoveToNextBuffer(in QueuedBuffer buffer)
    {
        if (buffer.Frames > 0)
            (cursor.PreviousLeft, cursor.PreviousRight) = GetFrame(buffer, buffer.Frames - 1);
        cursor.Frame -= buffer.Frames;
        if (!looping || buffer.Frames == 0)
            cursor.BufferIndex++;
    }

    int Copy(in QueuedBuffer buffer, Span<float> destination)
    {
        int frames = Math.Min(buffer.Frames - cursor.Frame, destination.Length / ISoundDevice.Channels);
        int channels = buffer.Format.ChannelCount;
        var samples = buffer.Samples.AsSpan(cursor.Frame * channels, frames * channels);
        if (channels == ISoundDevice.Channels)
            for (int i = 0; i < samples.Length; i++)
                destination[i] = samples[i];
        else
            for (int i = 0; i < samples.Length; i++)
                destination[2 * i] = destination[2 * i + 1] = samples[i];
        cursor.Frame += frames;
        cursor.Position += frames;
        return frames * ISoundDevice.Channels;
    }
}
