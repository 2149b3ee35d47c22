using Orrik.Host;

namespace Velmora;

/// <summary>
/// The mixer: adds up all sources on the thread of the sound device. It allocates no memory there, and it holds its
/// lock only briefly.
/// </summary>
public sealed class TrillDevice : IDisposable
{
    /// <summary>
    /// The number of frames over which a sound fades in or out if it starts or stops in the middle of a wave. This
    /// prevents audible clicks.
    /// </summary>
    internal const int RampFrames = 256;

    /// <summary>The maximum number of frames that are mixed in one step.</summary>
    const int MaxStepFrames = 512;

    readonly ISoundDevice output;
    readonly TrillSource[] sources;

    /// <summary>The sum of all sources in the current step.</summary>
    readonly float[] sum = new float[MaxStepFrames * ISoundDevice.Channels];

    /// <summary>The samples of a single source.</summary>
    readonly float[] sourceSamples = new float[MaxStepFrames * ISoundDevice.Channels];

    /// <summary>The sum of the sources that fade out, which is added to the next frames.</summary>
    readonly float[] fadeOuts = new float[RampFrames * ISoundDevice.Channels];

    /// <summary>The number of frames in <see cref="fadeOuts"/> that have not been played yet.</summary>
    int fadeOutFrames;

    /// <summary>The index of the next frame to mix, as counted by the device.</summary>
    long nextFrame;

    public TrillDevice(ISoundDevice output, int sourceCount)
    {
        this.output = output;
        sources = new TrillSource[sourceCount];
        for (int i = 0; i < sourceCount; i++)
            sources[i] = new(this);
        output.Start(Mix);
    }

    public IReadOnlyList<TrillSource> Sources => sources;

    /// <summary>Guards the state of the mixer and its sources.</summary>
    internal Lock MixLock { get; } = new();

    /// <summary>The number of frames that the player has heard so far, as counted by the device.</summary>
    internal double FramesPlayed => output.Progress.FramesPlayed;

    public void Suspend() => output.Suspend();

    public void Resume() => output.Resume();

    public void Dispose() => output.Stop();

    /// <summary>Lets a source that stops or jumps now fade out in the next frames.</summary>
    internal void AddFadeOut(TrillSource source)
    {
        int frames = source.MixFadeOut(sourceSamples.AsSpan(0, fadeOuts.Length), fadeOuts);
        fadeOutFrames = Math.Max(fadeOutFrames, frames);
    }

    internal void Mix(Span<short> samples)
    {
        // The device may request several blocks in a row, and updates its count only after the last one.
        long first = Math.Max(output.Progress.FramesTaken, nextFrame);
        nextFrame = first + samples.Length / ISoundDevice.Channels;
        lock (MixLock)
            for (int start = 0; start < samples.Length; start += sum.Length)
            {
                var part = samples[start..Math.Min(start + sum.Length, samples.Length)];
                MixStep(part, first + start / ISoundDevice.Channels);
            }
    }

    void MixStep(Span<short> samples, long firstFrame)
    {
        var total = sum.AsSpan(0, samples.Length);
        total.Clear();
        AddFadeOuts(total);
        foreach (var source in sources)
            if (source.IsActive)
                source.Mix(firstFrame, sourceSamples.AsSpan(0, samples.Length), total);
        for (int i = 0; i < total.Length; i++)
            samples[i] = Limit(total[i]);
    }

    void AddFadeOuts(Span<float> total)
    {
        if (fadeOutFrames == 0)
            return;
        int count = Math.Min(total.Length, fadeOutFrames * ISoundDevice.Channels);
        for (int i = 0; i < count; i++)
            total[i] += fadeOuts[i];
        fadeOuts.AsSpan(count).CopyTo(fadeOuts);
        fadeOuts.AsSpan(fadeOuts.Length - count).Clear();
        fadeOutFrames -= count / ISoundDevice.Channels;
    }

    /// <summary>
    /// Compresses loud samples so that they stay within the range of 16 bits. Quieter samples remain unchanged.
    /// </summary>
    static short Limit(float sample)
    {
        const float linearRange = 0.8f * short.MaxValue;
        const float headroom = short.MaxValue - linearRange;
        float excess = MathF.Abs(sample) - linearRange;
        if (excess <= 0)
            return (short)MathF.Round(sample);
        return (short)MathF.CopySign(linearRange + headroom * excess / (excess + headroom), sample);
    }
}
