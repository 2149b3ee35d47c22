using System.Runtime.InteropServices;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Decoded sound that voices of the mixer play. Whoever plays it holds on to the samples of that moment.
/// </summary>
public sealed class TrillBuffer
{
    internal short[] Samples { get; private set; } = [];
    internal int Frames { get; private set; }
    internal AUDELFormat Format { get; private set; }

    public double Seconds => Frames == 0 ? 0 : Frames / (double)Format.SampleRate;

    /// <summary>Takes a copy. The memory is used again: load nothing while a voice still plays the last.</summary>
    public void LoadAudioData(AUDELFormat format, ReadOnlySpan<byte> bytes)
    {
        var samples = MemoryMarshal.Cast<byte, short>(bytes);
        if (Samples.Length < samples.Length)
            Samples = new short[samples.Length];
        samples.CopyTo(Samples);
        (Format, Frames) = (format, samples.Length / format.ChannelCount);
    }

    /// <summary>Takes the samples as they are; nobody else changes them from now on.</summary>
    public void LoadAudioData(AUDELFormat format, short[] samples) =>
        (Samples, Format, Frames) = (samples, format, samples.Length / format.ChannelCount);

    public void Clear() => (Samples, Frames) = ([], 0);
}
