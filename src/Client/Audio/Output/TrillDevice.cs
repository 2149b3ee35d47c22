using Orrik.Host;

namespace Velmora;

/// <summary>
/// The mixer: adds up all voices for the sound device, on the device's own thread. It allocates nothing there and holds
/// one short lock.
/// </summary>
public sealed class TrillDevice : IDisposable
{
    /// <summary>Voices that begin or end inside a wave take so many frames for it, so that nothing clicks.</summary>
    internal const int RampFrames = 256;
    const int MaxStepFrames = 512;

    readonly ISoundDevice output;
    readonly TrillSource[] sources;
    readonly float[] sum = new float[MaxStepFrames * ISoundDevice.Channels];
    readonly float[] sourceSamples = new float[MaxStepFrames * ISoundDevice.Channels];
    readonly float[] fadeOuts = new float[RampFrames * ISoundDevice.Channels];
    int fadeOutFrames;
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

    /// <summary>Guards the voices and all that is mixed.</summary>
    internal Lock MixLock { get; } = new();

    /// <summary>The device's count of the frames that the player has heard.</summary>
    internal double FramesHeard => output.Progress.FramesHeard;

    public void Suspend() => output.Suspend();

    public void Resume() => output.Resume();

    public void Dispose() => output.Stop();

    /// <summary>Lets a voice that ends here fade out in what is mixed next.</summary>
    internal void AddFadeOut(TrillSource source) =>
        fadeOutFrames = Math.Max(fadeOutFrames, source.MixFadeOut(sourceSamples.AsSpan(0, fadeOuts.Length), fadeOuts));

    internal void Mix(Span<short> samples)
    {
        // One request of the device may come in several blocks, and it counts them only at its end.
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

    /// <summary>Loud moments bend towards the loudest value that there is; all below stays as it is.</summary>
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
