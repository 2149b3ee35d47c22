using Orrik.Host;

namespace Velmora;

// Mixing of this source into the sum of all sources.
partial class TrillSource
{
    /// <summary>If the first sample is louder than this, the sound starts in the middle of a wave.</summary>
    const float Silence = 0.01f * short.MaxValue;

    // The gains of the last frame that was mixed.
    float lastLeftGain;
    float lastRightGain;

    /// <summary>Whether the mixer has to call <see cref="Mix"/>.</summary>
    internal bool IsActive => state is SourceState.Waiting or SourceState.Playing;

    float LeftGain => gain * Math.Min(1, 1 - pan);
    float RightGain => gain * Math.Min(1, 1 + pan);

    /// <summary>Adds the next frames of this source to the sum.</summary>
    /// <param name="firstFrame">The index of the first of these frames, as counted by the device.</param>
    /// <param name="scratch">Temporary memory for the frames.</param>
    internal void Mix(long firstFrame, Span<float> scratch, Span<float> sum)
    {
        if (cursor.BufferIndex < count)
        {
            if (state == SourceState.Waiting)
                Begin();
            blockDeviceFrame = firstFrame;
            blockPosition = cursor.Position;
            int length = ISoundDevice.Channels * Read(scratch);
            Add(scratch[..length], sum, LeftGain, RightGain);
            if (length == scratch.Length)
                return;
        }
        state = usesQueue ? SourceState.Waiting : SourceState.Stopped;
    }

    /// <summary>
    /// Adds the next frames of this source to the sum while fading out. Returns the number of frames.
    /// </summary>
    /// <param name="scratch">Temporary memory for the frames.</param>
    internal int MixFadeOut(Span<float> scratch, Span<float> sum)
    {
        int frames = Read(scratch);
        Add(scratch[..(ISoundDevice.Channels * frames)], sum, 0, 0);
        return frames;
    }

    /// <summary>
    /// Starts at the current position: with a fade-in in the middle of a wave, otherwise at full volume.
    /// </summary>
    void Begin()
    {
        bool fadesIn = cursor.BufferIndex < count && GetPeak(buffers[cursor.BufferIndex], cursor.Frame) > Silence;
        lastLeftGain = fadesIn ? 0 : LeftGain;
        lastRightGain = fadesIn ? 0 : RightGain;
        state = SourceState.Playing;
    }

    void FadeOut()
    {
        if (state == SourceState.Playing)
            device.AddFadeOut(this);
    }

    /// <summary>Adds frames to the sum. If the gains have changed, they move gradually to the new values.</summary>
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
                lastLeftGain += leftStep;
                lastRightGain += rightStep;
                sum[i] += frames[i] * lastLeftGain;
                sum[i + 1] += frames[i + 1] * lastRightGain;
            }
            lastLeftGain = leftGain;
            lastRightGain = rightGain;
        }
        for (; i < frames.Length; i += 2)
        {
            sum[i] += frames[i] * leftGain;
            sum[i + 1] += frames[i + 1] * rightGain;
        }
    }

    /// <summary>
    /// Reads frames at the sample rate of the device, with alternating left and right samples. Returns the number of
    /// frames, which is smaller than the requested one at the end of the sound.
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

    /// <summary>
    /// Reads samples that already have the sample rate of the device. Returns the number of samples written.
    /// </summary>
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
