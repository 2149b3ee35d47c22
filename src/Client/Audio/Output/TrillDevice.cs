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
    const int PartFrames = 512;

    readonly ISoundDevice output;
    readonly TrillSource[] sources;
    readonly float[] sum = new float[PartFrames * ISoundDevice.Channels];
    readonly float[] voice = new float[PartFrames * ISoundDevice.Channels];
    readonly float[] endings = new float[RampFrames * ISoundDevice.Channels];
    int endingFrames;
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
    internal Lock Gate { get; } = new();

    /// <summary>The device's count of the frames that the player has heard.</summary>
    internal double FramesHeard => output.Progress.FramesHeard;

    public void Suspend() => output.Suspend();

    public void Resume() => output.Resume();

    public void Dispose() => output.Stop();

    /// <summary>Lets a voice that ends here fade out in what is mixed next.</summary>
    internal void AddEnding(TrillSource source) =>
        endingFrames = Math.Max(endingFrames, source.MixEnding(voice.AsSpan(0, endings.Length), endings));

    internal void Mix(Span<short> samples)
    {
        // One request of the device may come in several blocks, and it counts them only at its end.
        long first = Math.Max(output.Progress.FramesTaken, nextFrame);
        nextFrame = first + samples.Length / ISoundDevice.Channels;
        lock (Gate)
            for (int at = 0; at < samples.Length; at += sum.Length)
            {
                var part = samples[at..Math.Min(at + sum.Length, samples.Length)];
                MixPart(part, first + at / ISoundDevice.Channels);
            }
    }

    void MixPart(Span<short> samples, long firstFrame)
    {
        var total = sum.AsSpan(0, samples.Length);
        total.Clear();
        AddEndings(total);
        foreach (var source in sources)
            if (source.Sounds)
                source.Mix(firstFrame, voice.AsSpan(0, samples.Length), total);
        for (int i = 0; i < total.Length; i++)
            samples[i] = Limit(total[i]);
    }

    void AddEndings(Span<float> total)
    {
        if (endingFrames == 0)
            return;
        int count = Math.Min(total.Length, endingFrames * ISoundDevice.Channels);
        for (int i = 0; i < count; i++)
            total[i] += endings[i];
        endings.AsSpan(count).CopyTo(endings);
        endings.AsSpan(endings.Length - count).Clear();
        endingFrames -= count / ISoundDevice.Channels;
    }

    /// <summary>Loud moments bend towards the loudest value that there is; all below stays as it is.</summary>
    static short Limit(float sample)
    {
        const float straight = 0.8f * short.MaxValue;
        const float room = short.MaxValue - straight;
        float loud = MathF.Abs(sample) - straight;
        if (loud <= 0)
            return (short)MathF.Round(sample);
        return (short)MathF.CopySign(straight + room * loud / (loud + room), sample);
    }
}
