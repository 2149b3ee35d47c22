using System.Runtime.InteropServices;
using Velmora.Data;

namespace Velmora;

/// <summary>Decoded samples that sources of the mixer can play.</summary>
public sealed class TrillBuffer
{
    internal short[] Samples { get; private set; } = [];
    internal int Frames { get; private set; }
    internal AUDELFormat Format { get; private set; }

    public double Seconds => Frames == 0 ? 0 : Frames / (double)Format.SampleRate;

    /// <summary>
    /// Copies 16-bit samples into the buffer. Reuses the buffer's memory, so no source may still be playing it.
    /// </summary>
    public void LoadAudioData(AUDELFormat format, ReadOnlySpan<byte> bytes)
    {
        var samples = MemoryMarshal.Cast<byte, short>(bytes);
        if (Samples.Length < samples.Length)
            Samples = new short[samples.Length];
        samples.CopyTo(Samples);
        Format = format;
        Frames = samples.Length / format.ChannelCount;
    }

    /// <summary>Uses the array as the new content, without a copy. The caller must not change it afterwards.</summary>
    public void LoadAudioData(AUDELFormat format, short[] samples)
    {
        Samples = samples;
        Format = format;
        Frames = samples.Length / format.ChannelCount;
    }

    public void Clear()
    {
        Samples = [];
        Frames = 0;
    }
}
